using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Shop;

/// <summary>A bundle or a diamond pack: what the shop sells through the store.</summary>
/// <param name="GiftID">A bundle's reward package, or the item that comes with a pack.</param>
/// <param name="Pack">A diamond pack's row of the store table; null for a bundle.</param>
public sealed record ShopProduct(string Id, int NameTextID, string PicturePath, int GiftID, StoreInfo? Pack = null)
{
    private const int FirstBundlePackage = 8109001;

    public static IEnumerable<ShopProduct> Bundles =>
        new[] { TextIds.SnackBag, TextIds.PicnicBasket, TextIds.HarborCrate, TextIds.CaptainsChest }
            .Select((name, i) => new ShopProduct($"bundle{i + 1}", name, $"shop/bundle-{i + 1}", FirstBundlePackage + i));

    public static IEnumerable<ShopProduct> DiamondPacks => RowsOnSale(StoreInfoTable.DiamondCategory)
        .Select(row => new ShopProduct($"diamond_pack{NumberOf(row)}", row.textId, $"shop/diamonds-{row.picId}", row.giftId, row));

    public static IEnumerable<ShopProduct> All => Bundles.Concat(DiamondPacks);

    public string Name => LanguageManager.Instance.GetText(NameTextID);

    public Sprite? Picture => Assets.Load<Sprite>(PicturePath);

    /// <summary>The extra diamonds of a pack that has never been bought.</summary>
    public int Bonus => Pack is null || PlayerRuntimeData.GetShopFirstBuy(Pack.id) ? 0 : Pack.bonus;

    public static ShopProduct? Find(string id) => All.FirstOrDefault(product => product.Id == id);

    public static IEnumerable<StoreInfo> RowsOnSale(int category) =>
        (CDManager.Table<StoreInfoTable>().StoreInfos.GetValueOrDefault(category) ?? [])
        .Where(row => row.flag != (int)StoreInfoTable.StoreItemFlag.Deleted)
        .OrderBy(row => row.display);

    /// <summary>What it holds; a pack's diamonds come first.</summary>
    public IReadOnlyList<Reward> Items(bool withBonus)
    {
        if (Pack is null)
            return Reward.Package(GiftID);
        var diamonds = new Reward(Pack.itemId, Pack.itemCount + (withBonus ? Bonus : 0));
        return Pack.giftCount > 0 ? [diamonds, new(Pack.giftId, Pack.giftCount)] : [diamonds];
    }

    /// <summary>Gives it to the player.</summary>
    public Payment Grant()
    {
        Payment paid = Wallet.Pay(Items(withBonus: true));
        if (Pack is not null)
            PlayerRuntimeData.SetShopFirstBuy(NumberOf(Pack), true);
        if (Pack is { noAD: > 0 })
            PlayerRuntimeData.SetSpecialDoneFlag(SthSpecialDoneFlag.SSDF_NoAds);
        return paid;
    }

    /// <summary>Grants a purchase that was cut off, and says so if that interrupts nothing.</summary>
    internal void GrantLate() => BuyResultDialog.TellOfLateDelivery(this, Grant());

    private static int NumberOf(StoreInfo row) => row.id % StoreInfoTable.CategoryMask;
}
