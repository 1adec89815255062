/*
 * Finds shop entries by their own id, by category or by the item they sell. An entry id carries
 * its category in the hundreds, and MakeDirectory uses that to group the rows into StoreInfos.
 * Lookups by entry id scan the rows, while those by category or by item read the groups and need
 * MakeDirectory first. Missing entries mostly come back as −1 or null.
 */
namespace Harborbite.ConfigureTable;

/// <summary>What the shop sells: boosters for diamonds, and packs of diamonds.</summary>
public sealed class StoreInfoTable : ConfigTable<StoreInfo>
{
    public const int CategoryMask = 100;
    public const int CategoryPropMask = 10000;
    /// <summary>
    /// The highest entry id that still counts as a booster, itself included.
    /// </summary>
    public const int contMaxBoostID = 200;
    public const int BoosterCategory = 1;
    public const int DiamondCategory = 2;
    public const int TokenCategory = 4;

    /// <summary>The badge or discount of an entry.</summary>
    public enum StoreItemFlag
    {
        /// <summary>
        /// Rows store these as numbers, so the order must stay: a flag of 4 is Discount80 and gives
        /// the factor 0.8.
        /// </summary>
        Deleted,
        Normal,
        HOT,
        Discount90,
        Discount80,
        Discount70,
        Discount60,
        Discount50,
        Preferential,
    }

    /// <summary>
    /// The table's own row list, not a copy.
    /// </summary>
    public List<StoreInfo> StoreInfo => Rows;

    /// <summary>The entries by category.</summary>
    public Dictionary<int, List<StoreInfo>> StoreInfos { get; } = [];

    /// <summary>
    /// Whole division drops the position: entry 203 gives 203 / 100 = 2, a diamond pack.
    /// </summary>
    public static int GetTypeFromSortID(int sortID) => sortID / CategoryMask;

    /// <summary>The category in which an item would be sold; 0 for none.</summary>
    public static int GetTypeFromPropID(int propID) => (propID % CategoryPropMask) switch
    {
        < 400 => BoosterCategory,
        < 700 => DiamondCategory,
        1901 => TokenCategory,
        _ => 0,
    };

    public override void MakeDirectory()
    {
        StoreInfos.Clear();
        Rows.ForEach(row => StoreInfos.Group(GetTypeFromSortID(row.id)).Add(row));
    }

    public StoreInfo? GetStoreInfo(int sortID) => Rows.Find(row => row.id == sortID);
    public int GetItemID(int sortID) => GetStoreInfo(sortID)?.itemId ?? -1;
    public int GetItemCount(int sortID) => GetStoreInfo(sortID)?.itemCount ?? -1;
    public int GetItemCost(int sortID) => GetStoreInfo(sortID)?.price ?? -1;
    public int GetNameID(int sortID) => GetStoreInfo(sortID)?.textId ?? -1;
    /// <summary>
    /// An unknown entry gives −1, which matches no flag, so GetDiscount leaves its price at factor
    /// 1.
    /// </summary>
    public int GetFlag(int sortID) => GetStoreInfo(sortID)?.flag ?? -1;
    public int GetExtraAdd(int sortID) => GetStoreInfo(sortID)?.bonus ?? -1;

    public StoreInfo? GetStoreInfo(int sortID, out int count, out int cost)
    {
        count = GetItemCount(sortID);
        cost = GetItemCost(sortID);
        return GetStoreInfo(sortID);
    }

    /// <summary>The factor on an entry's price.</summary>
    public float GetDiscount(int sortID) => (StoreItemFlag)GetFlag(sortID) switch
    {
        StoreItemFlag.Discount90 => 0.9f,
        StoreItemFlag.Discount80 => 0.8f,
        StoreItemFlag.Discount70 => 0.7f,
        StoreItemFlag.Discount60 => 0.6f,
        StoreItemFlag.Discount50 => 0.5f,
        _ => 1,
    };

    /// <summary>
    /// A category without entries has no group at all, so it answers −1 and not 0.
    /// </summary>
    public int GetCategoryCount(int category) => StoreInfos.GetValueOrDefault(category)?.Count ?? -1;

    /// <summary>
    /// Hands out the group itself, so changing the list changes the index; null when the category
    /// has no entries.
    /// </summary>
    public void GetItemsFromCategory(int category, out List<StoreInfo>? items) => items = StoreInfos.GetValueOrDefault(category);

    public bool GetStoreInfoFromPropID(int propID, out int storeID, out int count, out int cost, out string iconResourceName)
    {
        // The item's id decides which group is searched, so an entry filed under another category
        // is not found even if it sells the item.
        var entry = StoreInfos.GetValueOrDefault(GetTypeFromPropID(propID))?.Find(row => row.itemId == propID);
        storeID = entry?.id ?? -1;
        count = entry?.itemCount ?? -1;
        cost = entry?.price ?? -1;
        // The text is the word null when nothing is found and empty when an entry is.
        iconResourceName = entry is null ? "null" : "";
        return entry is not null;
    }

    /// <summary>
    /// Only the first entry that sells the item counts. Without one the comparison is with null,
    /// which is false.
    /// </summary>
    public bool IsMallBoost(int boostID) => Rows.Find(row => row.itemId == boostID)?.id <= contMaxBoostID;
}
