/*
 * Answers questions about ingredients by table id, on top of the indexes that UpgradeTable fills
 * in MakeDirectory and AddActivityInfoTable. Lookups go through Find, so one of those must run
 * first; an unknown id gives a fallback such as −1, 0 or null, while a level outside a row's
 * upgrade lists throws. PlayerLevelOf and TopLevelOf supply the two levels that the inherited
 * IsAllAtTop compares.
 */
using Harborbite.Save;

namespace Harborbite.ConfigureTable;

/// <summary>The ingredients of all restaurants, with their prices and upgrades. Upgrade levels count from 1.</summary>
public sealed class IngredientInfoTable() : UpgradeTable<IngredientInfo>(PictureFolder)
{
    public const string PictureFolder = "Assets/Textures/Ingredients/";
    public const int IngredientIDMask = 3000000;
    public const int IngredientShopMask = 100;

    public List<IngredientInfo> IngredientInfo => Rows;
    public OrderedDictionary<int, IngredientInfo> IngredientInfos => ById;
    public OrderedDictionary<int, OrderedDictionary<int, IngredientInfo>> ShopIngredientInfos => ByRestaurant;

    /// <summary>
    /// The number must stay below 100 and the restaurant below 1000 for the next two methods to
    /// undo this: restaurant 12, number 5 gives 3001205, from which they read 5 and 12.
    /// </summary>
    public static int MakeIngredientTableID(int restaurant, int number) => IngredientIDMask + restaurant * IngredientShopMask + number;
    public static int GetIngredientIDFromTableID(int id) => id % IngredientShopMask;
    public static int GetIngredientShopType(int id) => id / IngredientShopMask % 1000;

    public int GetIngredientRegion(int id) => Find(id)?.region ?? -1;
    public int GetIngredientSunID(int id) => Find(id)?.num ?? -1;
    public int GetIngredientNameID(int id) => Find(id)?.textId ?? -1;
    public string? GetIngredientName(int id) => Find(id)?.name;
    public int GetUsableLevel(int id) => Find(id)?.minLevel ?? -1;
    public int GetDishGroup(int id) => Find(id)?.dishGroup ?? 0;
    public int GetPrice(int id, int level) => Find(id)?.gold[level - 1] ?? -1;
    public int GetUpgradeGold(int id, int level) => Find(id)?.upgradeGold[level - 1] ?? -1;
    public int GetUpgradeDiamond(int id, int level) => Find(id)?.upgradeDiamond[level - 1] ?? -1;
    public int GetMaxLevel(int id) => Find(id)?.upgradeGold.Count ?? -1;

    public string? GetIngredientImage(int id, int level) => Image(id, level);
    public string? GetIngredientImagePath(int id, int level) => PathOf(Image(id, level));
    public string? GetIngredientStoreImage(int id, int level) => StoreImage(id, level);
    public string? GetIngredientStoreImagePath(int id, int level) => PathOf(StoreImage(id, level));
    /// <summary>
    /// Built from the id alone, without a lookup, so an unknown id still gets a path.
    /// </summary>
    public string GetIngredientStoreSpritePath(int id, int level) => PathOf($"Ingredient_{id}_{level}");
    public float GetStoreImageScale(int id) => StoreImageScale(id);

    public override int PlayerLevelOf(int id) => PlayerRuntimeData.PlayerIngredientLevel(GetIngredientRegion(id), GetIngredientSunID(id));

    public int GetIngredientIDsByShop(int restaurant, out List<int> ids) => IdsOf(restaurant, out ids);

    /// <summary>What rises with an ingredient, at no further cost.</summary>
    public IReadOnlyList<IngredientInfo> CompanionsOf(int id)
    {
        if (Find(id) is not { } risen)
            return [];
        // The leader is a number within a restaurant, not a table id, so the region must match
        // too.
        return [.. ById.Values.Where(row => row.region == risen.region && row != risen && LeaderOf(row) == LeaderOf(risen))];
    }

    /// <summary>For each dish group of a restaurant, its smallest ingredient number.</summary>
    public Dictionary<int, int> GetIngredientSkinIDDic(int restaurant) => ById.Values
        .Where(row => row.region == restaurant)
        .GroupBy(row => row.dishGroup, row => row.num)
        .ToDictionary(group => group.Key, group => group.Min());

    /// <summary>
    /// A row that names no leader leads itself: number 2 and a number 4 with risesWith 2 share
    /// leader 2 and are companions both ways. Only one step is followed.
    /// </summary>
    private static int LeaderOf(IngredientInfo row) => row.risesWith > 0 ? row.risesWith : row.num;

    protected override int TopLevelOf(int id) => GetMaxLevel(id);
}
