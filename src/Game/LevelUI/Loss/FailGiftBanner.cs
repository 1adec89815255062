/*
 * Runs the video offer beside the fail panel. Prepare decides whether there is one, draws the
 * rewards and moves the node to its start height; the enter slide then brings it to its resting
 * place, and a click leads through the ad to Grant. Prepare has to come before the enter slide,
 * because it stores the height where that slide ends.
 */
using Harborbite.Analytics;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.GameAds;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Online;

namespace Harborbite.LevelUI.Loss;

/// <summary>The banner beside the fail panel that pays a small consolation for a video, watched to its end or not.</summary>
public sealed class FailGiftBanner : Component
{
    private const AdPlacement Placement = AdPlacement.RewardedVideoGameFail;
    private const float AdStartPosY = 1200;
    private const float MoveSeconds = 0.5f;

    [Child("adBtn")] private readonly Button adBtn = null!;

    private List<Reward> rewards = [];
    private float AdEndPosY;

    private static int Restaurant => RunningLevel.Info.region;

    /// <summary>Decides whether there is an offer, and draws its reward.</summary>
    public void Prepare()
    {
        bool isOffered = AdvertisingData.CheckNeedShowAdsNodeByRestaurantID(Restaurant, EAdsRewardType.EART_Failed)
            && AdsManager.IsRewardedAdReady(Placement);
        Node.Active = isOffered;
        // Has to be read before the next line moves the node away, or the enter slide would end
        // where it began.
        AdEndPosY = Node.LocalPosition.Y;
        Node.LocalPosition = Node.LocalPosition with { Y = AdStartPosY };
        if (!isOffered)
            return;
        rewards = AdvertisingData.GetADSReward(Restaurant, EAdsRewardType.EART_Failed, 0);
        DataAnalysis.RecordAdPlacementImpression(Placement, AdType.REWARDED_VIDEO);
    }

    public void PlayAdLabelEnterAnim() => Node.MoveLocalYTo(AdEndPosY, MoveSeconds).Eased(Ease.OutQuart);

    public void PlayAdLabelExitAnim()
    {
        // An enter slide still under way would pull against the exit.
        Tween.StopAll(Node);
        Node.MoveLocalYTo(AdStartPosY, MoveSeconds).Eased(Ease.InQuad);
    }

    public void OnAdsBtnClick()
    {
        if (Common.OpenCommNetErrorDialog() || !AdsManager.IsRewardedAdReady(Placement))
            return;
        adBtn.Interactable = false;
        // Both callbacks are Grant, so the reward does not depend on which one is called.
        AdsManager.ShowRewardedAd(Placement, Grant, Grant);
    }

    private void Grant()
    {
        // Takes the drawn list and leaves an empty one, so a second call could not hand on the
        // same rewards.
        List<Reward> earned = rewards;
        rewards = [];
        var show = new RewardsPanel.Show { Closed = PlayAdLabelExitAnim };
        VideoRewards.PayDrawn(earned, EAdsRewardType.EART_Failed, Restaurant, new AfterVideo(show));
    }
}
