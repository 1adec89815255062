/*
 * Plays the store and the check of its receipts inside the process, with a ledger file for the
 * receipts that are not yet finished. A purchase goes from the dialog to Sell, which enters a
 * receipt, saves the ledger and reports only when that write has ended. The receipt stays there
 * until Finish strikes it out, and until then Initialize hands it over again with the catalog.
 * Where a ledger is left out, its state must not be changed, so the methods that need it answer
 * that the store is unreachable.
 */
using System.Collections.Frozen;
using System.Security.Cryptography;
using System.Text;
using Harborbite.Core.Language;
using Harborbite.Engine.Storage;
using Harborbite.Online.Outside;
using Harborbite.Shop;

namespace Harborbite.Services.Store;

/// <summary>Stands in for the store and for the check of its receipts. Its prices are make-believe, and it charges nothing.</summary>
public sealed class LocalStore : IStore, IReceiptValidator
{
    /// <summary>
    /// Describe falls back on this for an id that the table below lacks, so an unknown product can
    /// still be shown and bought.
    /// </summary>
    private const decimal DefaultPrice = 4.99m;

    private static readonly FrozenDictionary<string, decimal> prices = new Dictionary<string, decimal>
    {
        ["diamond_pack1"] = 0.99m,
        ["diamond_pack2"] = 4.99m,
        ["diamond_pack3"] = 9.99m,
        ["diamond_pack4"] = 19.99m,
        ["diamond_pack5"] = 49.99m,
        ["diamond_pack6"] = 99.99m,
        ["welcomepacktier1"] = 1.99m,
        ["weekendpacktier2"] = 4.99m,
        ["merchantpacktier2"] = 2.99m,
        ["limitedpacktier1"] = 1.99m,
        ["limitedpacktier2"] = 4.99m,
        ["limitedpacktier3"] = 9.99m,
        ["festivalpacktier2"] = 4.99m,
        ["dailyloginpack"] = 4.99m,
        ["goldenticket"] = 4.99m,
        ["piggybank1"] = 0.99m,
        ["piggybank2"] = 1.99m,
        ["piggybank3"] = 2.99m,
        ["bundle1"] = 2.99m,
        ["bundle2"] = 7.99m,
        ["bundle3"] = 17.99m,
        ["bundle4"] = 44.99m,
    }.ToFrozenDictionary();

    /// <summary>All that was ever on sale.</summary>
    public static IReadOnlyList<string> Products => prices.Keys;

    private readonly ServiceLine line = new(OutsideService.Store);
    /// <summary>
    /// Receipts are checked under another service's switch, so buying can work while validation
    /// fails, and the other way round.
    /// </summary>
    private readonly ServiceLine validation = new(OutsideService.AppServices);
    private readonly ServiceFile<Ledger> ledger = new("store", isAwaited: true);

    public string Name => "LOCAL";

    public void Initialize(IReadOnlyCollection<string> productIds, Action<ServiceReply<StoreCatalog>> done)
    {
        List<StoreProduct> products = [.. productIds.Select(Describe)];
        if (ledger.IsLeftOut)
            ledger.ReadAgain(line, Answer);
        else
            Answer();

        // ReadAgain calls back whether or not it succeeded, hence the second look at the ledger.
        // An error keeps the game from taking an unread ledger for one without unfinished
        // purchases.
        void Answer() => line.Answer(
            done,
            () => ledger.IsLeftOut ? ServiceError.Unreachable : new StoreCatalog(products, [.. ledger.State.Unfinished]),
            () => new StoreCatalog([], [Forged(products[0].Id)]));
    }

    public void Purchase(string productId, Action<bool> windowShown, Action<ServiceReply<StoreReceipt>> done) => line.After(0, () =>
    {
        // After pays no heed to the switch, so being offline is checked here, before any window
        // opens. A failing or confused store shows the dialog first and goes wrong in Sell.
        if (line.Condition == ServiceCondition.Offline || ledger.IsLeftOut)
        {
            done(ServiceError.Unreachable);
            return;
        }
        windowShown(true);
        StoreDialog.Ask(Describe(productId), isConfirmed => line.After(0, () =>
        {
            windowShown(false);
            if (isConfirmed)
                Sell(productId, done);
            else
                done(IStore.Cancelled);
        }));
    });

    /// <summary>While the ledger is left out, nothing happens. The game then finishes the purchase after the next start.</summary>
    public void Finish(string transactionId) => line.Answer<Done>(_ => { }, () =>
    {
        if (ledger.IsLeftOut)
            return ServiceError.Unreachable;
        // An id that is unknown or already finished removes nothing, and the answer is still a
        // success.
        ledger.State.Unfinished.RemoveAll(receipt => receipt.TransactionId == transactionId);
        ledger.Save();
        return new Done();
    });

    /// <summary>
    /// Needs no ledger: the signature is worked out anew from the two ids, so a receipt stays valid
    /// after the ledger is lost.
    /// </summary>
    public void Validate(StoreReceipt receipt, Action<ServiceReply<bool>> done) =>
        validation.Answer(done, () => receipt.Signature == Sign(receipt.TransactionId, receipt.ProductId));

    private static StoreProduct Describe(string id)
    {
        decimal price = prices.GetValueOrDefault(id, DefaultPrice);
        return new StoreProduct(id, price, LocalNumbers.Dollars(price), "USD");
    }

    /// <summary>A checksum is enough where no money is at stake.</summary>
    private static string Sign(string transactionId, string productId) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{transactionId}/{productId}")));

    /// <summary>
    /// The signature cannot pass Validate, which expects 64 hexadecimal digits.
    /// </summary>
    private static StoreReceipt Forged(string productId) => new("?", productId, "<html>");

    /// <summary>
    /// Answers when the disk has the receipt: from then on the player gets what he has bought, whatever happens to the game.
    /// </summary>
    private void Sell(string productId, Action<ServiceReply<StoreReceipt>> done)
    {
        // Stays null when the switch keeps AddReceipt from running. The wait then ends at once,
        // and the error or forged receipt goes on unchanged.
        FileWrite? written = null;
        line.Answer(WaitForDisk, AddReceipt, nonsense: () => Forged(productId));

        ServiceReply<StoreReceipt> AddReceipt()
        {
            StoreReceipt receipt = Issue(productId);
            ledger.State.Unfinished.Add(receipt);
            // Save serializes the state during the call, so the receipt has to be in the list
            // before.
            written = ledger.Save();
            return receipt;
        }

        void WaitForDisk(ServiceReply<StoreReceipt> reply) => line.When(() => written?.IsDone != false, () => Deliver(reply));

        void Deliver(ServiceReply<StoreReceipt> reply) => done(written?.Failure is null ? reply : TakeBack(reply.Value));
    }

    /// <summary>The time keeps the numbers apart from those in the save when the ledger has been lost.</summary>
    private StoreReceipt Issue(string productId)
    {
        // Counted up before use, so a new ledger's first id ends in "-1". TakeBack does not lower
        // it, so a failed sale's number is not given out again.
        ledger.State.Sales++;
        string id = $"{Time.LocalNow.Ticks:x}-{ledger.State.Sales}";
        return new StoreReceipt(id, productId, Sign(id, productId));
    }

    /// <summary>
    /// Strikes the receipt out and saves again, or a later save would keep a purchase that the game
    /// was told had failed.
    /// </summary>
    private ServiceError TakeBack(StoreReceipt? receipt)
    {
        ledger.State.Unfinished.RemoveAll(unfinished => unfinished == receipt);
        ledger.Save();
        return ServiceError.Internal;
    }

    private sealed class Ledger
    {
        public int Sales { get; set; }
        public List<StoreReceipt> Unfinished { get; set; } = [];
    }
}
