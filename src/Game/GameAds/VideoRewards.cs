using Harborbite.Analytics;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.GameAds;

/// <summary>After a short breath, closes the panel that offered a video and shows what that has paid.</summary>
public sealed record AfterVideo(IRewardShow Show, WinBase? Offer = null) : IRewardShow
{
    private const float BreathSeconds = 0.3f;

    public void Begin(Payment paid)
    {
        // One more click would show another video before this one has paid.
        Offer.Alive()?.SetTakesClicks(false);
        Routine breath = Global.Instance.After(BreathSeconds, () =>
        {
            if (Global.IsJumpingScene)
                return;
            Offer.Alive()?.Close();
            Show.Begin(paid);
        });
        paid.HoldWhile(() => !breath.IsDone);
    }
}

/// <summary>What videos pay. It is paid here, since the panel that offered one may be gone by its end.</summary>
public static class VideoRewards
{
    /// <summary>Shows one more video, for one more diamond.</summary>
    public static void WatchMoreAdsShow() =>
        AdsManager.ShowRewardedAd(AdPlacement.RewardedVideoWatchMoreAd, () => PayDiamonds(WatchAdsType.WatchMore));

    /// <summary>Counts a watched video, pays its diamonds and shows them.</summary>
    public static void PayDiamonds(WatchAdsType kind, WinBase? offer = null) =>
        Wallet.Pay(
            [new(Reward.Diamonds, PlayerRuntimeData.GetWatchAdsGetReward(kind))], new AfterVideo(new WatchAdsRewardsPanel.Show(), offer));

    /// <summary>Pays what was drawn for a video, and books its gold against the restaurant's limits.</summary>
    public static void PayDrawn(IReadOnlyList<Reward> drawn, EAdsRewardType kind, int restaurant, AfterVideo show)
    {
        foreach (Reward gold in drawn.Where(reward => reward.Item == Reward.Gold))
            AdvertisingData.GetReward(kind, restaurant, gold.Count);
        Wallet.Pay(drawn, show);
    }
}
