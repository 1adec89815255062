using Harborbite.ConfigureTable;
using Harborbite.GameAds;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Core;

// The diamonds for a video. They are paid here, since the panel that offered it may be gone by then.
public sealed partial class Global
{
    private const float VideoRewardDelay = 0.3f;

    /// <summary>Shows one more video, for one more diamond.</summary>
    public static void WatchMoreAdsShow()
    {
        AdsManager.SetRewardAdsHandlers(() => PayForVideo(PlayerRuntimeData.WatchAdsType.WatchMore), null);
        AdsManager.ShowRewardedAd(AdPlacement.RewardedVideoWatchMoreAd);
    }

    /// <summary>Counts a watched video, pays its diamonds and shows them.</summary>
    public static void PayForVideo(PlayerRuntimeData.WatchAdsType kind, WinBase? offer = null)
    {
        int diamonds = PlayerRuntimeData.GetWatchAdsGetReward(kind);
        PlayerRuntimeData.PlayerDiamons(diamonds);
        var paid = new UIParam { ["rewards"] = new List<int> { (int)EProp.EP_PropDiamonds }, ["counts"] = new List<int> { diamonds } };
        ShowVideoReward(Common.WatchAdsRewardsPanel, paid, offer);
    }

    /// <summary>After a short breath, closes the panel that offered the video and opens the one that shows what it has paid.</summary>
    public static void ShowVideoReward(string panel, UIParam paid, WinBase? offer) => Instance.After(VideoRewardDelay, () =>
    {
        if (IsJumpingScene)
            return;
        offer.Alive()?.Close();
        UIManager.OpenPanel(panel, paid);
    });
}
