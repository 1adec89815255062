/*
 * Draws one shop card and carries its purchase through. Product and Row together tell the kind: a
 * bundle has only a Product, boosters only a Row, a diamond pack both, so ShopPanel sets them
 * before the first Refresh or Buy. Store goods go through PurchaseManager, whose answer comes
 * later to a static callback that grants the goods and then informs the shop. Boosters are paid
 * from the player's diamonds at once, or lead to PromptPanel when these fall short.
 */
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.LevelUI.Boosters;
using Harborbite.Online;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;
using Harborbite.UI.Widgets;
using static Harborbite.ConfigureTable.StoreInfoTable;

namespace Harborbite.Shop;

/// <summary>One card of the shop: a bundle or a diamond pack from the store, or boosters for diamonds.</summary>
public sealed class MallItem : Component
{
    private const int FirstBuyTextID = TextIds.FirstBuyBonus;
    /// <summary>
    /// Stands in until the store has answered with the product; ShopPanel refreshes the cards when
    /// PurchaseManager raises Initialized.
    /// </summary>
    private const string UnknownPrice = "…";

    [Child("Picture")] private readonly Image picture = null!;
    [Child("NameTxt")] private readonly Label nameText = null!;
    [Child("BuyBtn")] private readonly Node buyButton = null!;
    [Child("BuyBtn/Text")] private readonly Label priceText = null!;
    [Child("Badge/Text", Optional = true)] private readonly Label? badge = null;
    [Child("Items", Optional = true)] private readonly Node? items = null;
    [Child("Glow", Optional = true)] private readonly Node? glow = null;
    [Child("BonusTxt", Optional = true)] private readonly Label? bonusText = null;
    [Child("CountTxt", Optional = true)] private readonly Label? countText = null;
    [Child("DescriptionTxt", Optional = true)] private readonly Label? description = null;
    [Child("Lock", Optional = true)] private readonly Node? padlock = null;
    private bool isTutorialProp;
    /// <summary>
    /// Must not be readonly: Begin changes the struct in place, and on a readonly field it would
    /// change a copy.
    /// </summary>
    private PurchasePause pause;

    /// <summary>Null on a card of boosters.</summary>
    public ShopProduct? Product { get; internal set; }

    /// <summary>Null on a bundle's card.</summary>
    public StoreInfo? Row { get; internal set; }

    private static ShopPanel? Shop => UIManager.GetExistencePanelByName<ShopPanel>(Common.ShopPanel);

    /// <summary>Grants a diamond pack, and lets what the diamonds were wanted for go on.</summary>
    public static void BuyDiamondsResult(bool isSuccess, string product, int giftID)
    {
        // Read before anything is granted, because CheckAutoBuyItem may buy the planned boosters
        // and close the shop, while the steps below depend on the quick buy that was waiting when
        // the answer came.
        PurchaseItemDialog? quickBuy = PurchaseItemDialog.Purchasing;
        Payment? granted = isSuccess ? ShopProduct.Find(product)?.Grant() : null;
        if (granted is not null)
            Shop?.CheckAutoBuyItem(granted);
        if (quickBuy is null)
        {
            ShowGranted(granted);
            return;
        }

        if (granted is not null)
        {
            quickBuy.Begin(granted);
            return;
        }
        // Nothing was granted, so the quick buy returns to its offer and the shop that it led to
        // closes.
        quickBuy.UpdateInfo(PurchaseItemDialog.OfferView);
        UIManager.ClosePanel(Common.ShopPanel);
    }

    /// <summary>Marks the boosters that the tutorial sends the player to buy, which are then for sale even if still locked.</summary>
    public void SetIsTutorialProp()
    {
        isTutorialProp = true;
        Refresh();
    }

    public void SetRecommended(bool isRecommended) => glow?.Active = isRecommended;

    public void Refresh()
    {
        if (Product is null)
            ShowBoosters(Row!);
        else
            ShowProduct(Product);
        if (badge is null)
            return;
        // A bundle's card has no Row, so its template must have no badge and leave by the return
        // above.
        badge.Text = BadgeOf(Row!);
        // Follows the buy button, so a locked booster shows no badge either.
        badge.Node.Parent!.Active = badge.Text != "" && buyButton.Active;
    }

    public void Buy()
    {
        if (Shop is not { IsOpened: true } shop)
            return;
        if (Product is null)
            BuyBoosters(shop, Row!);
        else
            BuyProduct(shop, Product);
    }

    /// <summary>In decimals, as 30 times a float's 0.8 is a little over 24 and would be rounded up to 25.</summary>
    private static int CostOf(StoreInfo row) =>
        (int)Math.Ceiling(row.price * (decimal)CDManager.Table<StoreInfoTable>().GetDiscount(row.id));

    /// <summary>
    /// For other flags the badge is worked out from the share still paid: 0.8 gives 100 - 80 = 20.
    /// Rounding comes before the cast, which would cut a float just below a whole number down by
    /// one.
    /// </summary>
    private static string BadgeOf(StoreInfo row) => (StoreItemFlag)row.flag switch
    {
        StoreItemFlag.HOT => LanguageManager.Instance.GetText(TextIds.Popular),
        StoreItemFlag.Preferential => LanguageManager.Instance.GetText(TextIds.BestValue),
        StoreItemFlag.Normal => "",
        _ => LocalNumbers.Discount((int)Math.Round(100 - 100 * CDManager.Table<StoreInfoTable>().GetDiscount(row.id))),
    };

    /// <summary>
    /// A failure needs nothing more, as PurchaseManager has told the player. On success the shop
    /// gets the payment, so that a planned booster which came in the bundle is not bought again.
    /// </summary>
    private static void BuyBundleResult(bool isSuccess, string product, int giftID)
    {
        if (!isSuccess)
            return;
        Payment? granted = ShopProduct.Find(product)?.Grant();
        Shop?.CheckAutoBuyItem(granted);
        ShowGranted(granted);
    }

    /// <summary>Ads come between levels only when a campaign allows them: nobody else is promised their end.</summary>
    private static bool HasAdsToRemove =>
        Global.IsCanShowInterstitialAds && !PlayerRuntimeData.GetSpecialDoneFlag(SthSpecialDoneFlag.SSDF_NoAds);

    /// <summary>
    /// Relies on PurchaseManager opening the result dialog before it calls back; the goods are then
    /// added to what it shows.
    /// </summary>
    private static void ShowGranted(Payment? granted)
    {
        if (granted is not null)
            BuyResultDialog.Shown?.ShowItems(granted);
    }

    private void ShowProduct(ShopProduct product)
    {
        PurchaseManager.GetProductPriceAndText(product.Id, out string? price, out _);
        picture.Sprite = product.Picture;
        nameText.Text = product.Name;
        priceText.Text = price ?? UnknownPrice;
        // The bonus is left out because a diamond pack shows it in a label of its own.
        IReadOnlyList<Reward> content = product.Items(withBonus: false);
        if (product.Pack is not { } pack)
        {
            ItemList.Show(items!, content);
            return;
        }

        countText!.Text = $"{pack.itemCount}";
        bonusText!.Text = product.Bonus > 0 ? LanguageManager.Instance.GetText(FirstBuyTextID, product.Bonus) : "";
        // Drops the first reward, as countText already gives the pack's main count; this depends
        // on the order of Items.
        ItemList.Show(items!, content.Skip(1), ItemList.Line);
        if (pack.noAD > 0 && HasAdsToRemove)
            ItemList.Add(items!, (int)EProp.EP_SpecialNoAds, LanguageManager.Instance.GetText(TextIds.NoAds), ItemList.Line);
    }

    private void ShowBoosters(StoreInfo row)
    {
        bool isForSale = isTutorialProp || Booster.IsUnlocked(row.itemId);
        picture.Sprite = Booster.Icon(row.itemId);
        picture.Grey = isForSale ? 0 : 1;
        nameText.Text = Booster.Name(row.itemId);
        countText!.Text = $"x{row.itemCount}";
        description!.Text = isForSale ? Booster.Description(row.itemId) : Booster.LockMessage(row.itemId);
        buyButton.Active = isForSale;
        padlock!.Active = !isForSale;
        priceText.Text = $"{CostOf(row)}";
        priceText.MarkPrice(PlayerRuntimeData.PlayerDiamons() >= CostOf(row));
    }

    private void BuyProduct(ShopPanel shop, ShopProduct product)
    {
        if (Common.OpenCommNetErrorDialog())
            return;
        if (!PurchaseManager.CheckInitialized())
        {
            // OnPurchaseClicked, which otherwise hands the item to the dialog, is not reached on
            // this path.
            UIManager.GetPanelByName<BuyResultDialog>(Common.BuyResultDialog)?.SetItem(product.Picture, product.Name, null);
            Common.OpenCommPurchaseDialog(isSuccess: false);
            return;
        }
        // A bundle ends a waiting quick buy, but a diamond pack must keep it, since
        // BuyDiamondsResult continues it.
        if (product.Pack is null)
            shop.AbandonQuickBuy();
        PurchaseCallback onResult = product.Pack is null ? BuyBundleResult : BuyDiamondsResult;
        PurchaseManager.OnPurchaseClicked(product.Id, onResult, banDialog: false, picture, product.Name, null);
    }

    private void BuyBoosters(ShopPanel shop, StoreInfo row)
    {
        if (!pause.IsOver)
            return;
        shop.AbandonQuickBuy();
        int cost = CostOf(row);
        int missing = cost - PlayerRuntimeData.PlayerDiamons();
        if (missing > 0)
        {
            // With a cost of 24 and 20 diamonds, 4 are missing. The plan reaches the shop only
            // once the player confirms, and keeps the cost worked out at this click.
            PromptPanel.Offer(missing, row.itemId, () => shop.SetWantBuyDiamonds(row.id, row.itemId, row.itemCount, cost, missing, false));
        }
        else if (PropManager.PlayerBuyItem(row.id, row.itemCount, cost, BoostBoughtLocation.STORE, Flight.From(picture.Node)))
        {
            // Begins only after a successful purchase, so a refused one can be tried again at
            // once.
            pause.Begin();
            shop.RefreshAfterPurchase();
        }
    }
}
