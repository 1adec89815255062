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

    public static ref QuickBuyType buyType => ref Shared.BuyType;

    /// <summary>A quick buy has gone on to a purchase, so the shop reports to this dialog.</summary>
    public static ref bool sIsPurchasing => ref Shared.IsPurchasing;

    /// <summary>That purchase succeeded.</summary>
    public static ref bool sPurchasingStatus => ref Shared.HasSucceeded;

    /// <summary>The button of the running level that opened the dialog, if one did.</summary>
    public static ref PropItem? sHUDPropItem => ref Shared.Opener;

    /// <summary>The picture of what was bought in the shop.</summary>
    public Image? InfoImg { get; set; }

    protected override EUIRootType Layer => EUIRootType.EURT_Medium;

    protected override float Dim => UIManager.CheckPanelOpeningByName(Common.PauseBgPanel) ? LightDim : UsualDim;

    private static QuickBuy Shared => Session.Get<QuickBuy>();

    private bool CanAfford => PlayerRuntimeData.PlayerDiamons() >= mCost;

    /// <summary>Opens the dialog for a booster.</summary>
    public static void Offer(int propID, int cost, QuickBuyType from)
    {
        UIManager.Open(new Args(propID, cost));
        buyType = from;
    }

    public static BoostBoughtLocation ConvertToBoostBoughtLocation(QuickBuyType type) => type switch
    {
        QuickBuyType.FromLevSelect => BoostBoughtLocation.LEVEL_START,
        QuickBuyType.FromPauseGame => BoostBoughtLocation.LEVEL_PAUSE,
        QuickBuyType.FromSweet => BoostBoughtLocation.LEVEL_HUD,
        QuickBuyType.FromFailGame => BoostBoughtLocation.LEVEL_FAIL,
        _ => BoostBoughtLocation.None,
    };

    public void SetQuickBuyType(QuickBuyType type) => buyType = type;

    public void SetPropID(int propID) => mPropID = propID;

    public void NeedShowDiamondBuyResult(Image image) => InfoImg = image;

    /// <summary>What was bought in the shop flies to its counter when the result view closes.</summary>
    public void Begin(Payment paid) => bought = paid.HoldWhile(() => !IsDestroyed && bought == paid && sIsPurchasing);

    public void NomalRefresh() => UpdateInfo(mStatus);

    public void UpdateInfo(int status)
    {
        mStatus = status;
        if (status is not (OfferView or ResultView))
            return;
        bool isOffer = status == OfferView;
        PropPart.Active = buyFace.Active = CloseBtn!.Node.Active = isOffer;
        BuyResultPart.Active = doneFace.Active = !isOffer;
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
        PorpNumJumpNumAndRefresh();
        EndQuickBuy();
    }

    protected override void Fill()
    {
        bought = null;
        sIsPurchasing = sPurchasingStatus = false;
        (mPropID, mCost, int view) = Given<Args>() ?? new Args(0, UnknownCost);
        UpdateInfo(view);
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

    protected override void Destroyed()
    {
        base.Destroyed();
        EndQuickBuy();
    }

    private static void EndQuickBuy() =>
        (sIsPurchasing, sPurchasingStatus, buyType, sHUDPropItem) = (false, false, QuickBuyType.None, null);

    /// <summary>A player who has stayed in the shop for something else comes back to a level that has waited.</summary>
    private static void ResumeLevel()
    {
        if (UIManager.GetExistencePanelByName<ShopPanel>(Common.ShopPanel) is { IsOpened: true } shop)
            shop.SetCloseCallBack(static () => RunningLevel.SetPaused(false));
        else
            RunningLevel.SetPaused(false);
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
        sIsPurchasing = true;
        sPurchasingStatus = PropManager.BuyProp(mPropID, PackSize, mCost, ConvertToBoostBoughtLocation(buyType));
        Close();
    }

    private void OnOpenShop()
    {
        if (Common.OpenCommNetErrorDialog() || UIManager.GetPanelByName<ShopPanel>(Common.ShopPanel) is not { } shop)
            return;
        sIsPurchasing = true;
        if (buyType is QuickBuyType.FromFailGame or QuickBuyType.FromLevSelect)
        {
            shop.SetAutoCloseShop(true);
        }
        else
        {
            // The shop buys what this dialog promised, which may be less than the row's full price.
            CDManager.Table<StoreInfoTable>().GetStoreInfoFromPropID(mPropID, out int storeID, out _, out _, out _);
            shop.SetWantBuyDiamonds(storeID, mPropID, PackSize, mCost, 0, true);
        }
        UIManager.OpenPanel(Common.ShopPanel);
        DataAnalysis.RecordShopEntered();
    }

    private void PorpNumJumpNumAndRefresh()
    {
        if (sHUDPropItem.Alive() is { } button)
        {
            button.RefreshPropCount(true);
            ResumeLevel();
            if (sPurchasingStatus && PropManager.HaveProp(button.PropID))
                button.PropButterON();
        }
        else if (sIsPurchasing && sPurchasingStatus)
        {
            if (Scenes.FindAll<SelectPanelItem>() is [_, ..] slots)
                slots.Find(slot => slot.itemID == mPropID)?.SelectPropQuickBuyRefresh();
            else
                Scenes.FindAll<PausePanelItem>().Find(item => item.ItemID == mPropID)?.PausePropQuickBuyRefresh();
        }
    }

    private sealed class QuickBuy
    {
        public QuickBuyType BuyType;
        public bool IsPurchasing;
        public bool HasSucceeded;
        public PropItem? Opener;
    }

    public sealed record Args(int PropID, int Cost, int View = OfferView) : PanelArgs(Common.PurchaseItemDialog);
}
