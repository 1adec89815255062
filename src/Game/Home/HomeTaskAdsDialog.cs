using Harborbite.Analytics;
using Harborbite.GameAds;
using Harborbite.Items.Rewards;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Home;

/// <summary>Offers yacht gold for a video, now and then after a task.</summary>
public sealed class HomeTaskAdsDialog : StandardDialog
{
    private const AdPlacement Placement = AdPlacement.RewardedVideoYachtTasks;

    /// <summary>Opens the dialog if the player is due an offer and a video is to be had.</summary>
    public static bool OpenIfDue()
    {
        if (BeginnerGuideManager.IsTutorialOpening || !PlayerRuntimeData.isHaveAdsTask() || !AdsManager.IsRewardedAdReady(Placement))
            return false;
        DataAnalysis.RecordAdPlacementImpression(Placement, AdType.REWARDED_VIDEO);
        UIManager.OpenPanel(Common.HomeTaskAdsDialog);
        return true;
    }

    public void Watch() => CloseAfter(() =>
    {
        var gift = new RewardsPanel.Show { Box = CommonRewardPanelBoxColor.Yellow };
        AdsManager.ShowRewardedAd(Placement, () => PlayerRuntimeData.CompleteAdsTask(gift));
    });
}
