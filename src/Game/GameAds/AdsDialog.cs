/*
 * Asks for a rewarded video on a click and pays diamonds through VideoRewards only if it is
 * completed; a skipped one is merely logged.
 */
using Harborbite.Analytics;
using Harborbite.Online;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.GameAds;

/// <summary>Offers diamonds for a video; the first ones of a period pay most.</summary>
public sealed class AdsDialog : StandardDialog
{
    private const AdPlacement Placement = AdPlacement.RewardedVideoCloseStore;

    public void OnClickWatchBtn()
    {
        if (Common.OpenCommNetErrorDialog())
            return;
        AdsManager.ShowRewardedAd(Placement, OnRewardedAdCompleted, OnRewardedAdSkipped);
        // Also sets the watch-more count to zero, so the follow-up videos of WatchAdsRewardsPanel
        // are counted afresh.
        PlayerRuntimeData.ReSetWatchAdsActCdTime();
    }

    public void OnRewardedAdCompleted() => VideoRewards.PayDiamonds(WatchAdsType.NormalWatch, offer: this);

    public static void OnRewardedAdSkipped() => Log.Info("The video was skipped, and pays nothing.");

    protected override void Fill() => DataAnalysis.RecordAdPlacementImpression(Placement, AdType.REWARDED_VIDEO);
}
