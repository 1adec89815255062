/*
 * Fill decides whether gold can be offered and keeps the amount in coins; a click then shows the
 * video, and its end pays that same amount. Payment goes through VideoRewards, which books the
 * gold against the restaurant's limits and closes this panel after a short pause.
 */
using Harborbite.Analytics;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Online;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.GameAds;

/// <summary>Offers gold for a video, watched to its end or not.</summary>
public sealed class FreeCoinsDialog : StandardPanel
{
    private const AdPlacement Placement = AdPlacement.RewardedVideoHUDAddGolds;
    private const EAdsRewardType Kind = EAdsRewardType.EART_Upgrade;
    private const int infoLanguageID = TextIds.FreeGoldOffer;

    [Child("BG/WatchAdBtn")] private readonly Button watchAdBtn = null!;
    [Child("BG/Info/InfoTxt")] private readonly Label infoTxt = null!;

    private Reward coins;

    private static int Restaurant => PlayerRuntimeData.PlayerMaxRegion();

    public void OnAdsBtnClick()
    {
        if (Common.OpenCommNetErrorDialog() || !AdsManager.IsRewardedAdReady(Placement))
            return;
        watchAdBtn.Interactable = false;
        // Both outcomes get the same handler, so a skipped video pays as well.
        AdsManager.ShowRewardedAd(Placement, OnRewardedAdCompleted, OnRewardedAdCompleted);
    }

    protected override void Fill()
    {
        // The upgrade kind must pass two limits: with a daily limit of 3, a dailyLimit of 2 still
        // passes and 3 does not, and the prize pool must not be used up.
        bool isOffered = AdvertisingData.CheckNeedShowAdsNodeByRestaurantID(Restaurant, Kind) && AdsManager.IsRewardedAdReady(Placement);
        watchAdBtn.Interactable = isOffered;
        coins = AdvertisingData.GetADSReward(Restaurant, Kind, 0)[0];
        infoTxt.Text = isOffered
            ? LanguageManager.Instance.GetText(infoLanguageID, coins.Count)
            : LanguageManager.Instance.GetText(TextIds.NoVideoNow);
        DataAnalysis.RecordAdPlacementImpression(Placement, AdType.REWARDED_VIDEO);
    }

    private void OnRewardedAdCompleted() => VideoRewards.PayDrawn([coins], Kind, Restaurant, new AfterVideo(new RewardsPanel.Show(), this));
}
