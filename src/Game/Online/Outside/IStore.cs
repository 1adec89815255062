namespace Harborbite.Online.Outside;

/// <summary>Something that the store sells, with its price as the player's country writes it.</summary>
public sealed record StoreProduct(string Id, decimal Price, string PriceText, string CurrencyCode);

/// <summary>The store's proof of one purchase.</summary>
public sealed record StoreReceipt(string TransactionId, string ProductId, string Signature);

/// <summary>What the store has for sale, and the purchases that the game has not finished yet.</summary>
public sealed record StoreCatalog(IReadOnlyList<StoreProduct> Products, IReadOnlyList<StoreReceipt> Unfinished);

/// <summary>The store. It hands a purchase over at every initialisation, until the game has finished it.</summary>
public interface IStore
{
    static ServiceError Cancelled { get; } = new(499, "The player has cancelled the purchase.");

    string Name { get; }

    void Initialize(IReadOnlyCollection<string> productIds, Action<ServiceReply<StoreCatalog>> done);

    /// <summary>Asks the player, in a window of the store's own, and sells the product.</summary>
    /// <param name="windowShown">Told when that window comes and goes.</param>
    void Purchase(string productId, Action<bool> windowShown, Action<ServiceReply<StoreReceipt>> done);

    /// <summary>Says that the goods are safely with the player.</summary>
    void Finish(string transactionId);
}

/// <summary>The attribution service's check of receipts.</summary>
public interface IReceiptValidator
{
    /// <summary>Answers whether the store has issued this receipt.</summary>
    void Validate(StoreReceipt receipt, Action<ServiceReply<bool>> done);
}
