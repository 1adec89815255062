using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.GameAds;

/// <summary>Offers gold for a video, watched to its end or not.</summary>
public sealed class FreeCoinsDialog : StandardPanel
{
    private const AdPlacement Placement = AdPlacement.RewardedVideoHUDAddGolds;
    private const EAdsRewardType Kind = EAdsRewardType.EART_Upgrade;
    private const int infoLanguageID = 200656;
    private const int NoOfferText = 539011;

    [Child("BG/WatchAdBtn")] private readonly Button watchAdBtn = null!;
    [Child("BG/Info/InfoTxt")] private readonly Label infoTxt = null!;

    private int coinsNum;

    protected override EUIRootType Layer => EUIRootType.EURT_Medium;

    private static int Restaurant => PlayerRuntimeData.PlayerMaxRegion();

    public void OnAdsBtnClick()
    {
        if (Common.OpenCommNetErrorDialog() || !AdsManager.IsRewardedAdReady(Placement))
            return;
        watchAdBtn.Interactable = false;
        AdsManager.SetRewardAdsHandlers(OnRewardedAdCompleted, OnRewardedAdCompleted);
        AdsManager.ShowRewardedAd(Placement);
    }

    protected override void Fill()
    {
        bool isOffered = AdvertisingData.CheckNeedShowAdsNodeByRestaurantID(Restaurant, Kind) && AdsManager.IsRewardedAdReady(Placement);
        watchAdBtn.Interactable = isOffered;
        coinsNum = AdvertisingData.GetADSReward(Restaurant, Kind, 0)[0].itemCount;
        infoTxt.Text = isOffered
            ? LanguageManager.Instance.GetText(infoLanguageID, coinsNum)
            : LanguageManager.Instance.GetText(NoOfferText);
        DataAnalysis.RecordAdPlacementImpression(Placement, AdType.REWARDED_VIDEO);
    }

    private void OnRewardedAdCompleted()
    {
        PropManager.AddProp(EProp.EP_PropGolds, coinsNum);
        AdvertisingData.GetReward(Kind, Restaurant, coinsNum);
        var paid = new UIParam { ["ids"] = new List<int> { (int)EProp.EP_PropGolds }, ["counts"] = new List<int> { coinsNum } };
        Global.ShowVideoReward(Common.RewardsPanel, paid, offer: this);
    }
}
