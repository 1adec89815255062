using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.GameAds;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.Shop;
using Harborbite.UI;

namespace Harborbite.City.Upgrades;

/// <summary>The ways out when gold is short for an upgrade: diamonds for the rest, a video, or the shop.</summary>
public sealed class NotEnoughCoinDialog : StandardDialog
{
    private const AdPlacement Placement = AdPlacement.RewardedVideoUpgradeItem;
    private const int ExchangeHintID = 534040;
    private const int EarnHintID = 534041;
    private const float RewardDelay = 0.3f;

    [Child("BG/Info/PropImg")] private readonly Image goldImg = null!;
    [Child("BG/Info/Text")] private readonly Label coinTxt = null!;
    [Child("BG/HintTxt")] private readonly UIText hintTxt = null!;
    [Child("BG/EnterBuyBtn")] private readonly Button EnterBuyBtn = null!;
    [Child("BG/EnterBuyBtn/Price")] private readonly PriceTag price = null!;
    [Child("BG/AdsLabel")] private readonly Node adLabel = null!;
    [Child("BG/AdsLabel/AdsBtn")] private readonly Button adBtn = null!;
    [Child("BG/AdsLabel/Text")] private readonly Label adTxt = null!;
    private int CurGolds;
    private int NeedGolds;
    private int? DiamondNum;
    private int ShopID;
    private bool IsGoShop;
    private List<AdvertisingData.RewardInfo> rewards = [];

    private bool CanPay => PlayerRuntimeData.PlayerDiamons() >= DiamondNum;

    /// <param name="diamondNum">What is asked beside all the player's gold; null where gold cannot be had for diamonds.</param>
    public void FillInfo(int curGolds, int needGolds, int? diamondNum, int shopId) =>
        (CurGolds, NeedGolds, DiamondNum, ShopID) = (curGolds, needGolds, diamondNum, shopId);

    public void UpGradeItem()
    {
        if (DiamondNum is not { } diamonds)
            return;
        if (CanPay)
            CloseAfter(() => UIManager.GetPanelByName<EnterUpgradePanel>(Common.EnterUpgradePanel)?.UseDiamondUpgrade(CurGolds, diamonds));
        else
            GoShop();
    }

    public void GoShop() => CloseAfter(() => IsGoShop = true);

    public void OnAdsBtnClick()
    {
        if (Common.OpenCommNetErrorDialog() || !AdsManager.IsRewardedAdReady(Placement))
            return;
        adBtn.Interactable = false;
        AdsManager.SetRewardAdsHandlers(OnRewardedAdCompleted, OnRewardedAdCompleted);
        AdsManager.ShowRewardedAd(Placement);
    }

    public override void ReviveAnimFinishCallback()
    {
        if (IsGoShop)
            ShopPanel.Enter(EShopEnterSource.MENU_UPGRADE)?.SetCannotOpenAdsPanelAfterClose();
        IsGoShop = false;
        base.ReviveAnimFinishCallback();
    }

    protected override void Fill()
    {
        RefreshDisplay();
        InitAds();
    }

    private static bool IsGold(AdvertisingData.RewardInfo reward) => reward.itemID == (int)EProp.EP_PropGolds;

    private void RefreshDisplay()
    {
        goldImg.Sprite = ItemIcons.Gold();
        coinTxt.Text = $"{CurGolds}/{NeedGolds}";
        hintTxt.ChangeKey(CanPay ? ExchangeHintID : EarnHintID);
        EnterBuyBtn.Node.Active = DiamondNum is not null;
        price.Show(CurGolds, DiamondNum ?? 0);
    }

    private void InitAds()
    {
        adLabel.Active = AdvertisingData.CheckNeedShowAdsNodeByRestaurantID(ShopID, EAdsRewardType.EART_Upgrade)
            && AdsManager.IsRewardedAdReady(Placement);
        if (!adLabel.Active)
            return;
        rewards = AdvertisingData.GetADSReward(ShopID, EAdsRewardType.EART_Upgrade, 0);
        adTxt.Text = $"+{rewards.Where(IsGold).Sum(reward => reward.itemCount)}";
        adBtn.Interactable = true;
        DataAnalysis.RecordAdPlacementImpression(Placement, AdType.REWARDED_VIDEO);
    }

    private void OnRewardedAdCompleted()
    {
        (List<AdvertisingData.RewardInfo> earned, rewards) = (rewards, []);
        if (earned.Count == 0)
            return;
        foreach (AdvertisingData.RewardInfo reward in earned)
        {
            PropManager.AddProp(reward.itemID, reward.itemCount, false);
            if (IsGold(reward))
                AdvertisingData.GetReward(EAdsRewardType.EART_Upgrade, ShopID, reward.itemCount);
        }
        this.Alive()?.Close();
        var shown = new UIParam
        {
            ["ids"] = earned.ConvertAll(reward => reward.itemID),
            ["counts"] = earned.ConvertAll(reward => reward.itemCount),
        };
        Tween.After(RewardDelay, () => UIManager.OpenPanel(Common.RewardsPanel, shown), this);
    }
}
