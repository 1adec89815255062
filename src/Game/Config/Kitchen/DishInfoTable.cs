/*
 * Answers what each restaurant serves, what a dish costs and how its ingredients or plates
 * combine. MakeDirectory files the rows by dish and by restaurant, and AddActivityInfoTable then
 * adds the festival's dishes through the same Index method. Questions about one dish go through
 * Find, those about a restaurant through Menu. Questions about an ingredient go through MenuWith,
 * which asks IngredientInfoTable for its restaurant, so that table must be ready too. Prices also
 * depend on the player's saved upgrade levels.
 */
using Harborbite.Save;

namespace Harborbite.ConfigureTable;

/// <summary>What the restaurants serve: recipes, prices and which ingredient goes on which.</summary>
public sealed class DishInfoTable : ConfigTable<DishInfo>
{
    /// <summary>The dish group of a restaurant's drink.</summary>
    public const int DrinkType = 31;

    /// <summary>
    /// These are dish ids: 6010102 is city 1, restaurant 1, dish 2. They must follow any
    /// renumbering of the rows.
    /// </summary>
    public const int contCake = 6010102;
    public const int contDough = 6020704;
    public const int contIceCream = 6010410;
    public const int contChessCake = 6010310;
    public const int contLobster = 6010302;
    public const int contCocaCola = 6010403;
    public const int contCoffee = 6020603;
    public const int contCoffeeID = contCoffee;
    public const int contSteakSale = 6010210;
    public const int contAfternootSale = 6020616;

    /// <summary>The dishes that ring when they are ready.</summary>
    public static readonly IReadOnlyList<int> rcontUseFoodComplSounds =
        [contCake, contDough, contIceCream, contChessCake, contLobster, contCocaCola, contCoffee];

    public OrderedDictionary<int, DishInfo> DishInfos { get; } = [];

    /// <summary>Restaurant, then dish.</summary>
    public OrderedDictionary<int, OrderedDictionary<int, DishInfo>> ShopDishInfos { get; } = [];

    /// <summary>
    /// Clearing also drops merged festival dishes, so AddActivityInfoTable has to run after this,
    /// and again after each rebuild.
    /// </summary>
    public override void MakeDirectory()
    {
        DishInfos.Clear();
        ShopDishInfos.Clear();
        Rows.ForEach(Index);
    }

    public void AddActivityInfoTable(List<DishInfo>? rows)
    {
        // The filter is evaluated as the loop advances, so an id repeated within the new rows is
        // skipped as well. Dishes already present win over new ones, and null adds nothing.
        foreach (var row in (rows ?? []).Where(row => !DishInfos.ContainsKey(row.id)))
            Index(row);
    }

    public List<int> GetComponentIngredient(int id) => [.. Find(id)?.foods ?? []];
    public List<int> GetDishes(int id) => [.. GetDishSub(id) ?? []];
    /// <summary>
    /// The dish's own list, so it must not be changed; GetDishes gives a copy. Null means a plain
    /// or an unknown dish.
    /// </summary>
    public List<int>? GetDishSub(int id) => Find(id)?.dishes;
    public List<int> GetWeights(int id) => [.. Find(id)?.weights ?? []];
    /// <summary>
    /// The index must lie within the dish's weights. An unknown dish has none, so any index throws.
    /// </summary>
    public int GetWeight(int id, int index) => GetWeights(id)[index];
    public List<int> GetTipRange(int id) => [.. Find(id)?.tipRange ?? []];
    public int GetDishgroup(int id) => Find(id)?.dishGroup ?? 0;
    public int GetCityID(int id) => Find(id)?.cityID ?? 0;
    public int GetRestaurant(int id) => Find(id)?.region ?? -1;
    public int GetMiniUsableLevel(int id) => Find(id)?.minLevel ?? -1;
    public float GetDishCmplx(int id) => (float)(Find(id)?.cmplx ?? 0);
    public string GetFoodName(int id) => Find(id)?.name ?? "";
    public bool IsPartOfDish(int id, int ingredient) => Find(id)?.foods.Contains(ingredient) ?? false;

    public OrderedDictionary<int, DishInfo>? GetDishInfosByRegion(int restaurant) => ShopDishInfos.GetValueOrDefault(restaurant);

    public int GetFoodsInShop(int restaurant, out List<int> dishes)
    {
        dishes = Ids(Menu(restaurant));
        return dishes.Count;
    }

    /// <summary>The restaurant's dishes by dish group.</summary>
    public OrderedDictionary<int, List<int>> GetFoodsInDishgroup(int restaurant) =>
        new(Menu(restaurant).GroupBy(dish => dish.dishGroup, (group, dishes) => KeyValuePair.Create(group, Ids(dishes))));

    public List<int>? GetFoodsByDishgroup(int restaurant, int group, int level)
    {
        // Null tells an unknown restaurant from one that merely has no dish of the group at this
        // level, which gives an empty list.
        if (!ShopDishInfos.ContainsKey(restaurant))
            return null;
        return Ids(Menu(restaurant).Where(dish => dish.dishGroup == group && dish.minLevel <= level));
    }

    public List<int> DishesForRegionAndLevel(int restaurant, int level) => Ids(Menu(restaurant).Where(dish => dish.minLevel <= level));

    /// <summary>
    /// The first drink on the menu, whatever its unlock level; 0 when there is none.
    /// </summary>
    public int GetDrinkTypeFoodID(int restaurant) => Menu(restaurant).FirstOrDefault(dish => dish.dishGroup == DrinkType)?.id ?? 0;

    /// <summary>The sum of a dish's ingredients, at the levels to which the player has raised them in that restaurant.</summary>
    public int GetDishPrice(int restaurant, int dish)
    {
        var ingredients = CDManager.Table<IngredientInfoTable>();
        int price = 0;
        // An ingredient that occurs twice in the recipe is paid twice. An unknown dish has no
        // ingredients and costs 0.
        foreach (int id in GetComponentIngredient(dish))
        {
            // The level is looked up by the number from GetIngredientSunID, the price by the full
            // ingredient id.
            int level = PlayerRuntimeData.PlayerIngredientLevel(restaurant, ingredients.GetIngredientSunID(id));
            price += ingredients.GetPrice(id, level);
        }
        return price;
    }

    /// <summary>The composite dish that a stack of plates makes; one plate is its own dish, and 0 means none.</summary>
    public int FindTrustDishFromDishList(IReadOnlyList<int> sub, int shop, bool isOrder = true)
    {
        // A single plate is returned as it is, without checking that the restaurant serves it.
        if (sub.Count == 1)
            return sub[0];
        // Plain dishes have no plates and are passed over. If several composites match, the first
        // on the menu wins.
        return Menu(shop).FirstOrDefault(dish => dish.dishes is { } plates && Matches(plates))?.id ?? 0;

        // Without order both sides are sorted before comparing, so plates 7, 5 match 5, 7. Repeats
        // still count: 5, 5, 7 does not match 5, 7, 7.
        bool Matches(List<int> plates) => isOrder ? plates.SequenceEqual(sub) : plates.Order().SequenceEqual(sub.Order());
    }

    /// <summary>Whether some recipe puts an ingredient directly on the other.</summary>
    public bool IsCanOverring(int preIngredientID, int ingredientID) =>
        MenuWith(ingredientID).Any(dish => dish.foods.Zip(dish.foods.Skip(1)).Contains((preIngredientID, ingredientID)));

    /// <summary>Whether some dish begins with the ingredient.</summary>
    public bool IsPivotalIngredient(int ingredient) => MenuWith(ingredient).Any(dish => dish.foods[0] == ingredient);

    /// <summary>
    /// An ingredient used in several groups answers with that of the first dish on the menu.
    /// </summary>
    public int GetDishGroupIDFromIngredientID(int ingredient) => MenuWith(ingredient).FirstOrDefault()?.dishGroup ?? -1;

    /// <summary>Adds every beginning of a recipe that ends in the ingredient.</summary>
    public void GetTransfers(int ingredient, List<List<int>> paths)
    {
        foreach (var dish in MenuWith(ingredient))
        {
            // The scan goes on after a hit because an ingredient may recur: for the recipe A, B, A
            // and ingredient A it adds A and then A, B, A. Each path is a new list, and beginnings
            // shared by several recipes are added once per recipe.
            for (var i = 0; i < dish.foods.Count; i++)
            {
                if (dish.foods[i] == ingredient)
                    paths.Add(dish.foods[..(i + 1)]);
            }
        }
    }

    /// <summary>Weighs dishes for the stage that the menu has reached; false when one is listed twice.</summary>
    public bool GetDishWeightDic(IReadOnlyList<int> dishes, out Dictionary<int, int> weights)
    {
        // Each different unlock level among the dishes is one stage, counted from 0. Levels 1, 1
        // and 5 make two stages, so index 1 of each dish's weights is used, and each dish needs
        // that many entries.
        var stage = dishes.Select(GetMiniUsableLevel).Distinct().Count() - 1;
        weights = [];
        foreach (var dish in dishes)
        {
            // On a repeated dish the dictionary keeps what was added before it, so callers should
            // use it only after true.
            if (!weights.TryAdd(dish, GetWeight(dish, stage)))
                return false;
        }
        return true;
    }

    private static List<int> Ids(IEnumerable<DishInfo> dishes) => [.. dishes.Select(dish => dish.id)];

    private DishInfo? Find(int id) => DishInfos.GetValueOrDefault(id);

    /// <summary>
    /// An unknown restaurant gives an empty menu, which spares the callers a null check.
    /// </summary>
    private IEnumerable<DishInfo> Menu(int restaurant) => GetDishInfosByRegion(restaurant)?.Values ?? Enumerable.Empty<DishInfo>();

    /// <summary>
    /// Only the ingredient's own restaurant is searched. The dishes returned contain the
    /// ingredient, so their recipes are never empty and IsPivotalIngredient can read the first
    /// entry.
    /// </summary>
    private IEnumerable<DishInfo> MenuWith(int ingredient) =>
        Menu(CDManager.Table<IngredientInfoTable>().GetIngredientRegion(ingredient)).Where(dish => dish.foods.Contains(ingredient));

    private void Index(DishInfo row)
    {
        // A dish enters its restaurant's menu only if the main index took it, which keeps the two
        // in step.
        if (AddUnique(DishInfos, row.id, row))
            ShopDishInfos.Group(row.region)[row.id] = row;
    }
}
