/*
 * Takes the numbers of a purchase that lacks gold through FillInfo, which has to run before
 * opening because Fill shows them. The dialog takes no payment itself: UpGradeItem hands the
 * agreed price to EnterUpgradePanel, which buys. The way to the shop only sets IsGoShop, and
 * ReviveAnimFinishCallback acts on it. The reward for a video is fetched while filling, kept in
 * rewards, and paid when the ad reports back.
 */
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.GameAds;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Online;
using Harborbite.Save;
using Harborbite.Shop;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.City.Upgrades;

/// <summary>The ways out when gold is short for an upgrade: diamonds for the rest, a video, or the shop.</summary>
public sealed class NotEnoughCoinDialog : StandardDialog
{
    private const AdPlacement Placement = AdPlacement.RewardedVideoUpgradeItem;

    /// <summary>The number by which the tutorial knows the panel where diamonds stand in for gold.</summary>
    private const int TutorialParameter = 13;

    [Child("BG/Info/PropImg")] private readonly Image goldImg = null!;
    [Child("BG/Info/Text")] private readonly Label coinTxt = null!;
    [Child("BG/HintTxt")] private readonly UIText hintTxt = null!;
    [Child("BG/EnterBuyBtn")] private readonly Button EnterBuyBtn = null!;
    [Child("BG/EnterBuyBtn/Price")] private readonly PriceTag price = null!;
    [Child("BG/AdsLabel")] private readonly Node adLabel = null!;
    [Child("BG/AdsLabel/Coins")] private readonly Image adGoldImg = null!;
    [Child("BG/AdsLabel/AdsBtn")] private readonly Button adBtn = null!;
    [Child("BG/AdsLabel/Text")] private readonly Label adTxt = null!;
    private int CurGolds;
    private int NeedGolds;
    private int? DiamondNum;
    private int ShopID;
    private bool IsGoShop;
    /// <summary>
    /// Holds what the label promised until it is paid, so that the player gets the same rewards
    /// that were shown.
    /// </summary>
    private List<Reward> rewards = [];

    /// <summary>
    /// A comparison with null is false, so without a diamond offer this is false however many
    /// diamonds the player has.
    /// </summary>
    private bool CanPay => PlayerRuntimeData.PlayerDiamons() >= DiamondNum;

    /// <param name="diamondNum">What is asked beside all the player's gold; null where gold cannot be had for diamonds.</param>
    public void FillInfo(int curGolds, int needGolds, int? diamondNum, int shopId)
    {
        CurGolds = curGolds;
        NeedGolds = needGolds;
        DiamondNum = diamondNum;
        ShopID = shopId;
    }

    public void UpGradeItem()
    {
        if (DiamondNum is not { } diamonds)
            return;
        // The price is all the gold held when the dialog was filled, plus the diamonds, such as
        // 700 and 5 for a step listed at 1000 and 2. Upgrade.Buy checks both against the purse
        // again.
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
        // Keeps a second click from asking for another ad; InitAds turns the button on again at
        // the next filling.
        adBtn.Interactable = false;
        AdsManager.ShowRewardedAd(Placement, OnRewardedAdCompleted, OnRewardedAdCompleted);
    }

    public override void ReviveAnimFinishCallback()
    {
        if (IsGoShop)
            ShopPanel.Enter(EShopEnterSource.MENU_UPGRADE)?.SetCannotOpenAdsPanelAfterClose();
        // Cleared so that the next closing does not lead to the shop again.
        IsGoShop = false;
        base.ReviveAnimFinishCallback();
    }

    public override void OpenAnimFinishCallback()
    {
        base.OpenAnimFinishCallback();
        // The tutorial step is about paying with diamonds, so it waits for a dialog that has that
        // button.
        if (IsOpened && EnterBuyBtn.Node.Active)
            BeginnerGuideManager.CheckTutorial(TriggerType.EnterPanel, TutorialParameter);
    }

    protected override void Fill()
    {
        RefreshDisplay();
        InitAds();
    }

    private void RefreshDisplay()
    {
        goldImg.Sprite = ItemIcons.Gold();
        adGoldImg.Sprite = ItemIcons.Gold();
        coinTxt.Text = $"{CurGolds}/{NeedGolds}";
        hintTxt.ChangeKey(CanPay ? TextIds.PayRestInDiamonds : TextIds.EarnMoreGold);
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
        // Only gold is counted in the label, so 100 and 50 gold give "+150", while the whole list
        // is paid out.
        adTxt.Text = $"+{rewards.Where(reward => reward.Item == Reward.Gold).Sum(gold => gold.Count)}";
        adBtn.Interactable = true;
        DataAnalysis.RecordAdPlacementImpression(Placement, AdType.REWARDED_VIDEO);
    }

    private void OnRewardedAdCompleted()
    {
        // Emptied before paying, because ShowRewardedAd is given this handler twice: a second call
        // finds nothing and returns.
        List<Reward> earned = rewards;
        rewards = [];
        if (earned.Count == 0)
            return;
        VideoRewards.PayDrawn(earned, EAdsRewardType.EART_Upgrade, ShopID, new AfterVideo(new RewardsPanel.Show()));
        // Comes after the payment, which therefore does not depend on the dialog still being
        // there.
        this.Alive()?.Close();
    }
}
