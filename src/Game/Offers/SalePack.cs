using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using System.Globalization;

namespace Harborbite.Offers;

/// <summary>What a pack of an offer holds, and how it stands with it.</summary>
public static class SalePack
{
    extension(TmSaveData.SalePackData pack)
    {
        /// <summary>The goods as they were announced, without any that this game does not know.</summary>
        public IReadOnlyList<Reward> Goods =>
            Reward.FromOutside((pack.RewardsDic ?? []).Select(entry => new Reward(Number(entry.Key), Number(entry.Value))));

        public SalePackInfo? Looks => CDManager.Table<SalePackInfoTable>().Get(pack.ProductnName);

        public int SecondsLeft => (int)Math.Max(0, pack.EndTime - SaveDates.SecondsSinceYear1(Global.GetServerTimeUtc()));

        /// <summary>Bought once in an announcement, it stays bought when that comes again.</summary>
        public bool IsBought => pack.Mark.IsPaid;

        public bool IsOnSale => pack.SecondsLeft > 0 && !pack.IsBought;

        internal PaidMark Mark => new("offer", (long)pack.EndTime, pack.ProductnName);
    }

    /// <summary>What the content puts into a pack, in the form of an announcement: counts by the ids of their items.</summary>
    public static Dictionary<string, string> Rewards(this SalePackInfo row) =>
        Reward.Package(row.package).ToDictionary(reward => $"{reward.Item}", reward => $"{reward.Count}");

    /// <summary>The pack as the content has it, for a sale without an end of its own.</summary>
    public static TmSaveData.SalePackData ToPack(this SalePackInfo row) => new()
    {
        Titlekey = row.textId,
        ProductnName = row.product,
        Discount = row.discount,
        RewardsDic = row.Rewards(),
    };

    private static int Number(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number : 0;
}
