/*
 * Turns the entry node of an ordered dish into what the bubble shows. A tower dish has its items
 * moved from the entry onto the tiers of a loaded tower, sorted by dish group; other dishes keep
 * their items where they are. The scale is set on the entry last, so it shrinks a tower along with
 * its items.
 */
using Harborbite.ConfigureTable;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Kitchen;

namespace Harborbite.Level.Customers;

/// <summary>Fits a dish into an order's bubble: its size, and for the afternoon tea its tower.</summary>
internal static class MenuEntries
{
    private const string TowerPath = "Assets/Prefabs/Special/Tower_";
    /// <summary>
    /// Must contain "IngredientGroup", since CustomerLayoutGroup finds an order's entries by that
    /// part of the name.
    /// </summary>
    private const string TowerProductGroupName = "IngredientGroup-dummy";
    private const int TowerGroups = 3;

    private static DishInfoTable Dishes => CDManager.Table<DishInfoTable>();

    public static void Shape(Node entry, DemandData demand, int index)
    {
        var tiers = Dishes.GetDishSub(demand.DemandProductID)?.Count ?? 0;
        if (demand.Type == DemandType.Special_Tower && tiers > 0)
            BuildTower(entry, tiers, index);
        if (ScaleOf(demand.DemandProductID, tiers) is { } scale)
            entry.Scale = new Vector2(scale);
    }

    /// <summary>The later restaurants' items bring their own scale.</summary>
    private static float? ScaleOf(int dish, int tiers) => (EShopType)GameModeBase.ShopType switch
    {
        EShopType.EST_CupCake or EShopType.EST_FriedFish => 0.75f,
        EShopType.EST_BeefSteak or EShopType.EST_SeaFood or EShopType.EST_Snack => 0.9f,
        EShopType.EST_Breakfast => 0.8f,
        EShopType.EST_AfternoonTea when tiers > 0 => 0.8f,
        EShopType.EST_AfternoonTea => Dishes.GetIngredients(dish) switch { [3000710, ..] => 0.9f, [3000712, ..] => 0.8f, _ => 1 },
        _ => null,
    };

    private static void BuildTower(Node entry, int tiers, int index)
    {
        // Listed before the tower joins the entry; otherwise the last step would hide the tower
        // too.
        List<Node> items = [.. entry.Children];
        if (Assets.Load<Template>($"{TowerPath}{tiers}.prefab")?.Instantiate(entry) is not { } tower)
            return;
        (entry.Name, tower.Name) = (TowerProductGroupName, $"Tower{index}");
        if (tiers == 1)
        {
            items.ForEach(item => Lay(item, tower.Child("Top")));
            return;
        }

        // The highest group gets the tower's first child: with groups 3 and 1, group 3 goes to the
        // first and group 1 to the second. Groups beyond the tower's children are dropped.
        var courses = items.GroupBy(DishGroupOf).Where(course => course.Key is >= 1 and <= TowerGroups).OrderByDescending(course => course.Key);
        foreach (var (course, tier) in courses.Zip(tower.Children))
        {
            foreach (var item in course)
            {
                item.Order = item.EffectiveOrder + tier.EffectiveOrder;
                Lay(item, tier);
            }
        }
        // Whatever found no tier still hangs on the entry and is hidden.
        items.ForEach(item => item.Active = item.Parent != entry);
    }

    /// <summary>
    /// Items that are no product get 0, which no tier takes.
    /// </summary>
    private static int DishGroupOf(Node item) => item.Get<TmProduct>() is { } food
        ? CDManager.Table<IngredientInfoTable>().GetDishGroup(IngredientInfoTable.MakeIngredientTableID(GameModeBase.ShopType, food.IngredientGameID))
        : 0;

    private static void Lay(Node item, Node tier)
    {
        item.SetParent(tier);
        item.LocalPosition = tier.Find("meatcenter")?.LocalPosition ?? Vector2.Zero;
    }
}
