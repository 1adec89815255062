using Harborbite.Analytics;
using Harborbite.Core.Gating;
using Harborbite.Engine.Drawing;
using Harborbite.LevelUI.Boosters;
using Harborbite.Online;
using Harborbite.Online.Outside;
using Harborbite.Save;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

namespace Harborbite.Shop;

/// <summary>Hears how a purchase has ended, and on success grants the goods before it returns.</summary>
/// <param name="info">The product, or what went wrong.</param>
/// <param name="giftID">The reward package of a bundle, or the gift of a diamond pack; else 0.</param>
public delegate void PurchaseCallback(bool isSuccess, string info, int giftID);

/// <summary>
/// Purchases from the store. A receipt is validated, its goods and its number go into one save, and once the cloud's copy has them too the
/// store is told to finish it. Wherever that is cut off, the store hands the receipt over again and the save knows whether it is still
/// owed. So it is when another device's progress takes the save's place.
/// </summary>
public static class PurchaseManager
{
    private const string DefaultCurrency = "USD";

    /// <summary>The store has answered with its products.</summary>
    public static bool IsInitialized => State.Products.Count > 0;

    /// <summary>Raised whenever it has.</summary>
    public static Signal Initialized => State.Initialized;

    private static Purchases State => Session.Get<Purchases>();

    private static IStore? Store => Session.Find<IStore>();

    /// <summary>Whether the store is ready; if not, it is asked.</summary>
    public static bool CheckInitialized()
    {
        if (!IsInitialized)
            InitializePurchasing();
        return IsInitialized;
    }

    /// <summary>Asks the store for its prices, and delivers the shop's goods that are still owed.</summary>
    public static void InitializePurchasing() => Store?.Initialize([.. State.Wanted], OnInitialized);

    /// <summary>
    /// Puts a campaign's product on sale. The action runs at once if the store knows it, and when the store has answered.
    /// </summary>
    public static void AddProductInitializePurchase(string productName, Action? ready)
    {
        if (State.Products.ContainsKey(productName))
            ready?.Invoke();
        if (ready is not null)
            State.ProductListeners.Add((productName, ready));
        State.Wanted.Add(productName);
        InitializePurchasing();
    }

    /// <summary>No text and 0 while the store does not know the product.</summary>
    public static void GetProductPriceAndText(string productId, out string? priceText, out decimal price)
    {
        StoreProduct? product = State.Products.GetValueOrDefault(productId);
        priceText = product?.PriceText;
        price = product?.Price ?? 0;
    }

    public static string GetProductCurrencyCode(string productId) =>
        State.Products.GetValueOrDefault(productId)?.CurrencyCode ?? DefaultCurrency;

    /// <summary>Buys a product. If the store is not ready or does not sell it, nothing happens and nobody is called back.</summary>
    /// <param name="banDialog">Leaves it to the caller to tell the player how it went.</param>
    public static void OnPurchaseClicked(
        string productId, PurchaseCallback callback, bool banDialog, Image? itemImage, string itemName, Image? giftImage)
    {
        UIManager.GetPanelByName<BuyResultDialog>(Common.BuyResultDialog)?.SetItem(itemImage?.Sprite, itemName, giftImage?.Sprite);
        UIManager.GetPanelByName<PurchaseItemDialog>(Common.PurchaseItemDialog)?.InfoImg = itemImage;
        if (Store is not { } store || !State.Products.ContainsKey(productId))
        {
            Log.Warning($"The store is not ready to sell \"{productId}\".");
            return;
        }

        var order = new Order(callback, banDialog, itemName);
        SetBusy(true);
        if (State.Owed.Find(receipt => receipt.ProductId == productId) is { } paid)
            Validate(paid, order);
        else
            store.Purchase(productId, isWindowShown => SetBusy(!isWindowShown), reply => OnPurchased(reply, order));
    }

    private static void SetBusy(bool isBusy) =>
        Common.ChangePlayerGameState(isBusy ? EPlayerGameStatus.EPGS_Busyness : EPlayerGameStatus.EPGS_Idle);

    private static void OnInitialized(ServiceReply<StoreCatalog> reply)
    {
        if (!reply.Succeeded || reply.Value.Products.Count == 0)
        {
            Log.Warning($"The store could not be initialised: {(reply.Error ?? ServiceError.Unreadable).Message}");
            return;
        }
        foreach (StoreProduct product in reply.Value.Products)
            State.Products[product.Id] = product;
        foreach (StoreReceipt receipt in reply.Value.Unfinished)
            Recover(receipt);

        // An answer that was under way knows nothing of a product that was added since.
        List<(string Product, Action Ready)> served =
            State.ProductListeners.FindAll(waiting => State.Products.ContainsKey(waiting.Product));
        State.ProductListeners.RemoveAll(served.Contains);
        served.ForEach(waiting => waiting.Ready());
        Initialized.Raise();
    }

    /// <summary>A campaign's product waits until the player asks for it again, unless its feature can grant it late.</summary>
    private static void Recover(StoreReceipt receipt)
    {
        if (PlayerRuntimeData.IsTransactionGranted(receipt.TransactionId))
        {
            FinishWhenKept(receipt);
            return;
        }
        AddOwed(receipt);
        bool isKnown = ShopProduct.Find(receipt.ProductId) is not null || SellerOf(receipt) is not null;
        if (isKnown && !State.InValidation.Contains(receipt))
            Validate(receipt, order: null);
    }

    private static ICampaignGoods? SellerOf(StoreReceipt receipt) =>
        FeatureList.Of<ICampaignGoods>().FirstOrDefault(seller => seller.Sells(receipt.ProductId));

    private static void AddOwed(StoreReceipt receipt)
    {
        if (!State.Owed.Contains(receipt))
            State.Owed.Add(receipt);
    }

    private static void OnPurchased(ServiceReply<StoreReceipt> reply, Order order)
    {
        if (!reply.Succeeded)
        {
            Fail(order, reply.Error);
            return;
        }
        AddOwed(reply.Value);
        SetBusy(true);
        Validate(reply.Value, order);
    }

    /// <param name="order">Null if the player is not waiting for this purchase.</param>
    private static void Validate(StoreReceipt receipt, Order? order)
    {
        State.InValidation.Add(receipt);
        Session.Find<IReceiptValidator>()?.Validate(receipt, reply =>
        {
            State.InValidation.Remove(receipt);
            if (reply.Succeeded)
                State.Owed.Remove(receipt);
            if (reply is { Succeeded: true, Value: true })
                Deliver(receipt, order);
            else if (order is not null)
                Fail(order, reply.Error ?? ServiceError.Unreadable);
        });
    }

    private static void Deliver(StoreReceipt receipt, Order? order)
    {
        if (order is not null)
            SetBusy(false);
        if (PlayerRuntimeData.SaveDataRef is null || PlayerRuntimeData.IsTransactionGranted(receipt.TransactionId))
            return;

        ShopProduct? goods = ShopProduct.Find(receipt.ProductId);
        GetProductPriceAndText(receipt.ProductId, out _, out decimal price);
        string title = order?.ItemName ?? goods?.Name ?? receipt.ProductId;
        DataAnalysis.RecordTransaction(
            receipt.ProductId, title, price, Store!.Name, receipt.TransactionId, receipt.Signature,
            currencyCode: GetProductCurrencyCode(receipt.ProductId));

        PlayerRuntimeData.SetTransactionGranted(receipt.TransactionId);
        if (order is { BansDialog: false } && !PurchaseItemDialog.sIsPurchasing)
            Common.OpenCommPurchaseDialog(isSuccess: true);
        if (order is not null)
            order.Callback(true, receipt.ProductId, goods?.GiftID ?? 0);
        else if (goods is not null)
            goods.GrantLate();
        else
            SellerOf(receipt)!.GrantLate(receipt.ProductId);
        FinishWhenKept(receipt);
        Global.SaveNetData();
    }

    private static void FinishWhenKept(StoreReceipt receipt)
    {
        State.Granted.Add(receipt.TransactionId);
        FinishKept();
    }

    private static void FinishKept()
    {
        foreach (string transaction in State.Granted.Where(PlayerRuntimeData.IsKept).ToList())
        {
            State.Granted.Remove(transaction);
            Store?.Finish(transaction);
        }
    }

    private static void Fail(Order order, ServiceError error)
    {
        Log.Warning($"The purchase has failed: {error.Message}");
        if (error != IStore.Cancelled)
            DataAnalysis.RecordProcessPurchaseError(error.Message);
        SetBusy(false);
        if (!order.BansDialog)
            Common.OpenCommPurchaseDialog(isSuccess: false, isCancelled: error == IStore.Cancelled);
        order.Callback(false, error.Message, 0);
    }

    private sealed record Order(PurchaseCallback Callback, bool BansDialog, string ItemName);

    private sealed class Purchases
    {
        public readonly HashSet<string> Wanted = [.. ShopProduct.All.Select(product => product.Id)];
        public readonly Dictionary<string, StoreProduct> Products = [];

        /// <summary>Bought, but neither granted nor found to be forged.</summary>
        public readonly List<StoreReceipt> Owed = [];

        /// <summary>Granted, and not finished with the store.</summary>
        public readonly HashSet<string> Granted = [];

        /// <summary>With the validator right now.</summary>
        public readonly List<StoreReceipt> InValidation = [];

        public readonly Signal Initialized = new();

        /// <summary>Who wants to hear of a campaign's product as soon as the store has answered with it.</summary>
        public readonly List<(string Product, Action Ready)> ProductListeners = [];

        public Purchases() => PlayerRuntimeData.CloudCopyKnown.Add(FinishKept);
    }
}
