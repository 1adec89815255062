using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.GameAds;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.LevelUI.Boosters;
using Harborbite.LevelUI.Loss;
using Harborbite.Online;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Shop;

/// <summary>The shop, with a page each for bundles, diamond packs and boosters. What an opener asks of it holds until it closes.</summary>
public sealed class ShopPanel : StandardPanel
{
    private const string CardFolder = Template.Folder + "Shop/";

    [Child("BG/BundlesToggle")] private readonly Toggle bundlesTab = null!;
    [Child("BG/DiamondsToggle")] private readonly Toggle diamondsTab = null!;
    [Child("BG/BoostersToggle")] private readonly Toggle boostersTab = null!;
    [Child("BG/Page/Bundles")] private readonly Node bundlesPage = null!;
    [Child("BG/Page/Diamonds")] private readonly Node diamondsPage = null!;
    [Child("BG/Page/Boosters")] private readonly Node boostersPage = null!;
    [Child("BG/Page/Boosters/Viewport/Content")] private readonly Node boosterList = null!;
    private readonly List<MallItem> cards = [];
    private Visit visit = new();

    /// <summary>Opens the shop and records from where; without a connection it tells the player so and answers null.</summary>
    public static ShopPanel? Enter(EShopEnterSource source)
    {
        if (Common.OpenCommNetErrorDialog())
            return null;
        DataAnalysis.SetShopEnterSource(source);
        DataAnalysis.RecordShopEntered();
        return UIManager.OpenPanel(Common.ShopPanel) as ShopPanel;
    }

    public override void Open()
    {
        if (!IsOpened)
        {
            base.Open();
            return;
        }

        // The status bar's "+" was clicked above the open shop.
        if (FindOpen<EnergyBuyPanel>(Common.EnergyBuyPanel) is { Node.Active: true } hearts)
            hearts.Close();
        ShowPage(diamondsTab);
    }

    /// <summary>Lets the next opening begin with the bundles in place of the diamonds.</summary>
    public void ShowBundles() => visit.BeginsWithBundles = true;

    /// <summary>Closes the shop after the next purchase from the store.</summary>
    public void SetAutoCloseShop(bool isAutoClose) => visit.ClosesItself = isAutoClose;

    public void SetCloseCallBack(Action? callback) => visit.Closed = callback;

    public void SetCannotOpenAdsPanelAfterClose() => visit.OffersNoVideo = true;

    /// <summary>Turns to the diamonds, and remembers to buy these boosters with them.</summary>
    public void SetWantBuyDiamonds(int storeID, int itemID, int count, int cost, int missingDiamonds, bool isAutoClose)
    {
        visit.Planned = new PlannedPurchase(storeID, itemID, count, cost, missingDiamonds, isAutoClose);
        visit.BeginsWithBundles = false;
        visit.OffersNoVideo = true;
        if (!IsOpened)
            return;
        ShowPage(diamondsTab);
        Refresh();
    }

    /// <summary>
    /// After diamonds were bought: buys what they were wanted for, unless it came with them, and closes if that was asked.
    /// </summary>
    public void CheckAutoBuyItem(Payment? bought)
    {
        PlannedPurchase? planned = visit.Planned;
        visit.Planned = null;
        if (planned is not null)
        {
            bool hasItem = bought?.CountOf(planned.ItemID) > 0 || AutoBuy(planned);
            if (hasItem && planned.ClosesShop)
                BuyResultDialog.WhenClosed(static () => FindOpen<WaitFinishPanel>(Common.WaitFinishPanel)?.WaitFinishPanelRefresh());
        }
        RefreshAfterPurchase();
        if (planned?.ClosesShop ?? visit.ClosesItself)
            Close();
    }

    /// <summary>Ends the quick buy that has led here, because the player has gone for something else.</summary>
    public void AbandonQuickBuy()
    {
        if (PurchaseItemDialog.Purchasing is not { } quickBuy)
            return;
        visit.Planned = null;
        visit.OffersNoVideo = true;
        quickBuy.Abandon();
    }

    public override void ReviveAnimFinishCallback()
    {
        base.ReviveAnimFinishCallback();
        if (IsOpened)
            return;
        Visit ended = visit;
        visit = new Visit();
        ended.Closed?.Invoke();
        if (ended is { Closed: null, ClosesItself: false, OffersNoVideo: false })
            OfferVideo();
    }

    /// <summary>Brings the cards, and the panels that wait below the shop, up to date with what the player owns now.</summary>
    internal void RefreshAfterPurchase()
    {
        visit.OffersNoVideo = true;
        Refresh();
        FindOpen<WaitFinishPanel>(Common.WaitFinishPanel)?.RefreshInfo();
        FindOpen<PurchaseItemDialog>(Common.PurchaseItemDialog)?.NomalRefresh();
    }

    protected override void Init()
    {
        base.Init();
        foreach (ShopProduct bundle in ShopProduct.Bundles)
            AddCard("Bundle", bundlesPage, bundle.Id, bundle, null);
        foreach (ShopProduct pack in ShopProduct.DiamondPacks)
            AddCard("DiamondPack", diamondsPage, pack.Id, pack, pack.Pack);
        foreach (StoreInfo row in ShopProduct.RowsOnSale(StoreInfoTable.BoosterCategory).OrderBy(row => !Booster.IsUnlocked(row.itemId)))
            AddCard("BoosterRow", boosterList, $"booster{row.id}", null, row);
        foreach (Toggle tab in (Toggle[])[bundlesTab, diamondsTab, boostersTab])
            tab.Changed.Add(_ => ShowChosenPage());
        PurchaseManager.Initialized.Add(Refresh);
    }

    protected override void Fill()
    {
        PurchaseManager.InitializePurchasing();
        ShowPage(visit.BeginsWithBundles ? bundlesTab : diamondsTab);
        Refresh();
    }

    /// <summary>A player whom a lesson has brought here was only looking.</summary>
    protected override void Closing() => visit.OffersNoVideo |= BeginnerGuideManager.IsTutorialOpening;

    protected override void Destroyed()
    {
        base.Destroyed();
        PurchaseManager.Initialized.Remove(Refresh);
    }

    private static T? FindOpen<T>(string name) where T : WinBase =>
        UIManager.GetExistencePanelByName<T>(name) is { IsOpened: true } panel ? panel : null;

    private static bool AutoBuy(PlannedPurchase planned)
    {
        Log.Info($"Auto buy item: {planned.ItemID}");

        // A quick buy shows the diamonds that were bought, and no more.
        Flight? flight = PurchaseItemDialog.sIsPurchasing ? null : Flight.Scattered;
        return PropManager.PlayerBuyItem(planned.StoreID, planned.Count, planned.Cost, BoostBoughtLocation.None, flight);
    }

    /// <summary>A player who is back on the map empty-handed may earn a few diamonds instead.</summary>
    private static void OfferVideo()
    {
        bool isOnQuietMap = Scenes.Kind == SceneKind.City && MultiPanelCtrl.IsClear;
        if (isOnQuietMap && !BeginnerGuideManager.IsTutorialOpening && UIManager.Exists(Common.AdsDialog)
            && PlayerRuntimeData.CheckIfCanWatchActAds() && AdsManager.IsRewardedAdReady(AdPlacement.RewardedVideoCloseStore))
            UIManager.OpenPanel(Common.AdsDialog);
    }

    private void AddCard(string template, Node page, string name, ShopProduct? product, StoreInfo? row)
    {
        if (Assets.Load<Template>(CardFolder + template)?.Instantiate(page).Require<MallItem>() is not { } card)
            return;
        card.Node.Name = name;
        card.Product = product;
        card.Row = row;
        cards.Add(card);
    }

    private void ShowPage(Toggle chosen)
    {
        // On first, as a group does not let its last tab go off.
        chosen.SetQuietly(true);
        foreach (Toggle tab in (Toggle[])[bundlesTab, diamondsTab, boostersTab])
            tab.SetQuietly(tab == chosen);
        ShowChosenPage();
    }

    private void ShowChosenPage()
    {
        bundlesPage.Active = bundlesTab.IsOn;
        diamondsPage.Active = diamondsTab.IsOn;
        boostersPage.Active = boostersTab.IsOn;
    }

    private void Refresh()
    {
        cards.ForEach(card => card.Refresh());
        List<MallItem> packs = cards.FindAll(card => card.Product?.Pack is not null);
        MallItem? smallestThatWillDo = packs.Find(card => card.Row!.itemCount + card.Product!.Bonus >= visit.Planned?.Missing);
        packs.ForEach(card => card.SetRecommended(card == smallestThatWillDo));
    }

    private sealed record PlannedPurchase(int StoreID, int ItemID, int Count, int Cost, int Missing, bool ClosesShop);

    private sealed class Visit
    {
        public bool BeginsWithBundles;
        public bool ClosesItself;
        public bool OffersNoVideo;
        public PlannedPurchase? Planned;
        public Action? Closed;
    }
}
