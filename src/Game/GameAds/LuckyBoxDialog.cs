/*
 * Fill draws a reward for each box, and a clicked box comes back through OnAdsBtnClick to show its
 * video and be paid. The end of each video raises watchedAdsNum, and the last one hands this panel
 * to AfterVideo to be closed. Closing counts the bubble as used, however many boxes were opened.
 */
using Harborbite.Analytics;
using Harborbite.Engine.Templates;
using Harborbite.Items.Rewards;
using Harborbite.Online;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.GameAds;

/// <summary>Three boxes, each of which a video opens. Leaving them uses up the bubble that has brought them.</summary>
public sealed class LuckyBoxDialog : StandardPanel
{
    private const AdPlacement Placement = AdPlacement.RewardedVideoLuckyBox;
    private const EAdsRewardType Kind = EAdsRewardType.EART_Bubble;

    [Child("BG/RewardBoxItems")] private readonly Node rewardBoxParentTrans = null!;
    private int watchedAdsNum;

    protected override EUIRootType Layer => EUIRootType.EURT_Medium;

    private static int Restaurant => PlayerRuntimeData.PlayerMaxRegion();

    /// <summary>Called by a box that was clicked.</summary>
    internal void OnAdsBtnClick(LuckyBox box)
    {
        if (Common.OpenCommNetErrorDialog() || !AdsManager.IsRewardedAdReady(Placement))
            return;
        box.SetOffered(false);
        AdsManager.ShowRewardedAd(Placement, Pay, Pay);

        // Runs for a completed and a skipped video alike. The box may be gone by then, hence
        // Alive, but its drawn content is still paid.
        void Pay()
        {
            watchedAdsNum++;
            box.Alive()?.Open();
            // With three boxes, the first two payments pass null and leave the panel open; the
            // third passes the panel itself.
            bool isLast = watchedAdsNum == rewardBoxParentTrans.Children.Count;
            VideoRewards.PayDrawn(box.Content, Kind, Restaurant, new AfterVideo(new RewardsPanel.Show(), isLast ? this : null));
        }
    }

    protected override void Fill()
    {
        watchedAdsNum = 0;
        bool isShow = AdvertisingData.CheckNeedShowAdsNodeByRestaurantID(Restaurant, Kind) && AdsManager.IsRewardedAdReady(Placement);
        // The index picks the reward: 0 and 1 draw their own table entry, while 2 draws entry 2 or
        // 3 by chance. An empty list leaves the box's button disabled.
        foreach ((int index, LuckyBox box) in rewardBoxParentTrans.AllBelow<LuckyBox>().Index())
            box.Fill(index, isShow ? AdvertisingData.GetADSReward(Restaurant, Kind, index) : []);
        DataAnalysis.RecordAdPlacementImpression(Placement, AdType.REWARDED_VIDEO);
    }

    protected override void Closing()
    {
        AdvertisingData.ConsumeBubbleCount();
        Given<Args>()?.Closed();
    }

    public sealed record Args(Action Closed) : PanelArgs(Common.LuckyBoxDialog);
}
