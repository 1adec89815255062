using Harborbite.Analytics;
using Harborbite.City.LevelSelect;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.LevelUI.Pause;
using Harborbite.Online;
using Harborbite.Save;
using Harborbite.Shop;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.LevelUI.Boosters;

/// <summary>Where a quick buy was opened from.</summary>
public enum QuickBuyType { None, FromLevSelect, FromPauseGame, FromSweet, FromFailGame }

/// <summary>
/// Sells three of a booster for diamonds at the moment the player wants one, by way of the shop if the diamonds do not suffice.
/// </summary>
public sealed class PurchaseItemDialog : StandardPanel, IRewardShow
{
    public const int PackSize = 3;
    public const int OfferView = 0;
    public const int ResultView = 1;

    private const int contSuccess = TextIds.PurchaseComplete;
    private const int UnknownCost = 999;
    private const float ResultFlightSeconds = 1;

    [Child("BG/TitleImg/TitleTxt")] private readonly Label title = null!;
    [Child("BG/PropPart")] private readonly Node PropPart = null!;
    [Child("BG/PropPart/PropImg")] private readonly Image mPropImg = null!;
    [Child("BG/PropPart/NameTxt")] private readonly Label nameText = null!;
    [Child("BG/PropPart/DescriptionTxt")] private readonly Label mDescriptTxt = null!;
    [Child("BG/BuyResultPart")] private readonly Node BuyResultPart = null!;
    [Child("BG/BuyResultPart/NeedShowImg")] private readonly Image resultPicture = null!;
    [Child("BG/EnterBtn/BuyPropBtn")] private readonly Node buyFace = null!;
    [Child("BG/EnterBtn/BuyPropBtn/Price/Text")] private readonly Label mDiaCountTxt = null!;
    [Child("BG/EnterBtn/BuyResultBtn")] private readonly Node doneFace = null!;

    private int mPropID;
    private int mCost;
    private int mStatus;
    private Payment? bought;
    private QuickBuy? underWay;

    /// <summary>A quick buy has gone on to a purchase, so the shop reports to this dialog.</summary>
    public static bool sIsPurchasing => Purchasing is not null;

    /// <summary>The dialog to which the shop reports, if there is one.</summary>
    public static PurchaseItemDialog? Purchasing =>
        UIManager.GetExistencePanelByName<PurchaseItemDialog>(Common.PurchaseItemDialog) is { underWay.IsPurchasing: true } dialog
            ? dialog
            : null;

    /// <summary>The picture of what was bought in the shop.</summary>
    public Image? InfoImg { get; set; }

    /// <summary>The level waits until the opener has heard how the quick buy ended.</summary>
    public override bool CanHold => base.CanHold || underWay is not null;

    protected override EUIRootType Layer => EUIRootType.EURT_Medium;

    protected override float Dim => UIManager.CheckPanelOpeningByName(Common.PauseBgPanel) ? LightDim : DefaultDim;

    private bool CanAfford => PlayerRuntimeData.PlayerDiamons() >= mCost;

    /// <summary>Opens the dialog for a booster.</summary>
    /// <param name="opener">The button of the running level that wants to use it.</param>
    public static void Offer(int propID, int cost, QuickBuyType from, PropItem? opener = null) =>
        UIManager.Open(new Args(propID, cost) { From = from, Opener = opener });

    public static BoostBoughtLocation ConvertToBoostBoughtLocation(QuickBuyType type) => type switch
    {
        QuickBuyType.FromLevSelect => BoostBoughtLocation.LEVEL_START,
        QuickBuyType.FromPauseGame => BoostBoughtLocation.LEVEL_PAUSE,
        QuickBuyType.FromSweet => BoostBoughtLocation.LEVEL_HUD,
        QuickBuyType.FromFailGame => BoostBoughtLocation.LEVEL_FAIL,
        _ => BoostBoughtLocation.None,
    };

    public void SetPropID(int propID) => mPropID = propID;

    public void NeedShowDiamondBuyResult(Image image) => InfoImg = image;

    /// <summary>What was bought in the shop flies to its counter when the result view closes.</summary>
    public void Begin(Payment paid)
    {
        underWay?.HasSucceeded = true;
        bought = paid.HoldWhile(() => bought == paid && Purchasing == this);
        UpdateInfo(ResultView);
    }

    /// <summary>Closes, since the player has gone for something else in the shop.</summary>
    public void Abandon()
    {
        underWay?.IsPurchasing = false;
        Close();
    }

    public void NomalRefresh() => UpdateInfo(mStatus);

    public void UpdateInfo(int status)
    {
        mStatus = status;
        if (status is not (OfferView or ResultView))
            return;
        bool isOffer = status == OfferView;
        HoldsBar = !isOffer;
        PropPart.Active = isOffer;
        buyFace.Active = isOffer;
        CloseBtn!.Node.Active = isOffer;
        BuyResultPart.Active = !isOffer;
        doneFace.Active = !isOffer;
        title.Text = LanguageManager.Instance.GetText(isOffer ? TextIds.GetBoosters : contSuccess);
        if (isOffer)
            ShowOffer();
        else
            resultPicture.Sprite = InfoImg?.Sprite ?? resultPicture.Sprite;
    }

    public void OnConfirm()
    {
        if (!IsOpened)
            return;
        if (mStatus == ResultView)
            Close();
        else if (CanAfford)
            OnPurchase();
        else
            OnOpenShop();
    }

    public override void ReviveAnimFinishCallback()
    {
        base.ReviveAnimFinishCallback();
        if (IsOpened || underWay is not { } ended)
            return;
        underWay = null;
        PorpNumJumpNumAndRefresh(ended);
    }

    protected override void Fill()
    {
        Args offer = Given<Args>() ?? new Args(0, UnknownCost);
        bought = null;
        underWay = new QuickBuy(offer.From, offer.Opener);
        mPropID = offer.PropID;
        mCost = offer.Cost;
        if (offer.Opener is not null)
            RunningLevel.SetPaused(this, true);
        UpdateInfo(offer.View);
    }

    protected override void AnimateClosing()
    {
        if (mStatus != ResultView)
        {
            base.AnimateClosing();
            return;
        }
        if (bought is not null)
            (Flight.Scattered with { Icons = reward => reward.Item == Reward.Diamonds ? IconCount.Usual(reward) : 0 }).Begin(bought);
        After(ResultFlightSeconds, base.AnimateClosing);
    }

    /// <summary>A player who has stayed in the shop for something else comes back to a level that has waited.</summary>
    private void ResumeLevel()
    {
        if (UIManager.GetExistencePanelByName<ShopPanel>(Common.ShopPanel) is { IsOpened: true } shop)
            RunningLevel.SetPaused(shop, true);
        RunningLevel.SetPaused(this, false);
    }

    private void ShowOffer()
    {
        mPropImg.Sprite = Booster.BigIcon(mPropID);
        nameText.Text = Booster.Name(mPropID);
        mDescriptTxt.Text = Booster.Description(mPropID);
        mDiaCountTxt.Text = $"{mCost}";
        mDiaCountTxt.MarkPrice(CanAfford);
    }

    private void OnPurchase()
    {
        underWay!.IsPurchasing = true;
        underWay.HasSucceeded = PropManager.BuyProp(mPropID, PackSize, mCost, ConvertToBoostBoughtLocation(underWay.From));
        Close();
    }

    private void OnOpenShop()
    {
        if (Common.OpenCommNetErrorDialog() || UIManager.GetPanelByName<ShopPanel>(Common.ShopPanel) is not { } shop)
            return;
        underWay!.IsPurchasing = true;
        if (underWay.From is QuickBuyType.FromFailGame or QuickBuyType.FromLevSelect)
        {
            shop.SetAutoCloseShop(true);
        }
        else
        {
            // The shop buys what this dialog promised, which may be less than the row's full price.
            CDManager.Table<StoreInfoTable>().GetStoreInfoFromPropID(mPropID, out int storeID, out _, out _, out _);
            shop.SetWantBuyDiamonds(storeID, mPropID, PackSize, mCost, mCost - PlayerRuntimeData.PlayerDiamons(), true);
        }

        // Whoever has left the shop empty-handed and comes there again is only shopping, and hears of it from the shop.
        QuickBuy quickBuy = underWay;
        shop.SetCloseCallBack(() => quickBuy.IsPurchasing = quickBuy.HasSucceeded);
        UIManager.OpenPanel(Common.ShopPanel);
        DataAnalysis.RecordShopEntered();
    }

    private void PorpNumJumpNumAndRefresh(QuickBuy ended)
    {
        if (ended.Opener.Alive() is { } button)
        {
            button.RefreshPropCount(true);
            ResumeLevel();
            if (ended.HasSucceeded && PropManager.HaveProp(button.PropID))
                button.PropButterON();
        }
        else if (ended is { IsPurchasing: true, HasSucceeded: true })
        {
            if (Scenes.FindAll<SelectPanelItem>() is [_, ..] slots)
                slots.Find(slot => slot.itemID == mPropID)?.SelectPropQuickBuyRefresh();
            else
                Scenes.FindAll<PausePanelItem>().Find(item => item.ItemID == mPropID)?.PausePropQuickBuyRefresh();
        }
    }

    public sealed record Args(int PropID, int Cost, int View = OfferView) : PanelArgs(Common.PurchaseItemDialog)
    {
        public QuickBuyType From { get; init; }

        public PropItem? Opener { get; init; }
    }

    /// <summary>One opening of the dialog, until the opener has heard how it ended.</summary>
    private sealed record QuickBuy(QuickBuyType From, PropItem? Opener)
    {
        public bool IsPurchasing { get; set; }

        public bool HasSucceeded { get; set; }
    }
}
