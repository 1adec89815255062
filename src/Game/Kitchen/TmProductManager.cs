using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Kitchen.Description;
using Harborbite.Level.Customers;
using Harborbite.Save;

namespace Harborbite.Kitchen;

/// <summary>The level's dish factory: it knows which dish some ingredients make, and builds dishes for slots and order bubbles.</summary>
public class TmProductManager : Component
{
    public const string ScenePath = "GameManagerSlotObject/ProductManagerObj";

    public static TmProductManager InScene => Scenes.Find(ScenePath)!.Require<TmProductManager>();

    public KitchenDescription Kitchen => kitchen ??= KitchenDescription.Of(PlayerRuntimeData.LevelRegion);

    private static DishInfoTable Dishes => CDManager.Table<DishInfoTable>();

    private IEnumerable<DishInfo> Menu => Dishes.GetDishInfosByRegion(Kitchen.Restaurant)?.Values ?? Enumerable.Empty<DishInfo>();

    /// <summary>The room that a dish has in an order bubble, in pixels.</summary>
    private static readonly Vector2 orderRoom = new(138, 98);

    private KitchenDescription? kitchen;

    /// <summary>A dish's ingredient numbers, in the order of its recipe.</summary>
    public static List<int> NumbersOf(int dish) =>
        Dishes.GetComponentIngredient(dish).ConvertAll(IngredientInfoTable.GetIngredientIDFromTableID);

    /// <summary>Whether some of this food, given by its table identifier, is being made or waits to be served.</summary>
    public static bool IsBegun(int food)
    {
        int number = IngredientInfoTable.GetIngredientIDFromTableID(food);
        return Scenes.FindAll<TmProductContainer>().Exists(slot => slot.Held.Contains(number) || slot.HaveFreshIngredient(number));
    }

    /// <summary>The plain dish of these ingredient table identifiers, in any order; 0 for none.</summary>
    public int GetProductIDByIngredients(List<int> Ingredients)
    {
        DishInfo? match = Menu.FirstOrDefault(dish =>
            dish.dishes is null && dish.foods.Count == Ingredients.Count && dish.foods.TrueForAll(Ingredients.Contains));
        return match?.id ?? 0;
    }

    /// <summary>The same by ingredient numbers.</summary>
    public int DishOf(IEnumerable<int> ingredients) => GetProductIDByIngredients([.. ingredients.Select(TableIdOf)]);

    /// <summary>Whether some dish of the group uses an ingredient together with all of the others.</summary>
    public bool CouldAddSlot(int dishGroup, int slotId, List<int> containsList)
    {
        var group = Menu.Where(dish => dish.dishGroup == dishGroup).ToList();
        bool could = group.Exists(dish => dish.foods.Contains(slotId) && Common.ContainsAll(dish.foods, containsList));
        if (!could && group.Count > 0)
            Log.Info($"ingredientGourp : {dishGroup}, slot : {slotId},is not have same dishList!!!!!!!!");
        return could;
    }

    /// <summary>
    /// Whether what joins these ingredients, given by their numbers, or the slot's raw ones, is shown as several portions.
    /// </summary>
    public bool checkUseingMulityList(IEnumerable<int> list, TmProductContainer? tempCpmtainer = null) =>
        tempCpmtainer is { IsFreshProduct: true } || list.Any(Kitchen.SpecialIngredients.Contains);

    /// <summary>A raw item of an ingredient, given by its number, below a dish.</summary>
    public TmProduct MakeProduct(int ingredient, IngredientGroup dish, bool useMultiIngredients)
    {
        var item = new Node($"Item{ingredient}", dish.Node).Add<TmProduct>();
        item.Init(Kitchen, Kitchen.Ingredient(ingredient), useMultiIngredients);
        return item;
    }

    /// <summary>The entry of an order bubble, in pixels: the dish lies around its origin and fits a row of about 100.</summary>
    public Node CreateMenu(int MenuProductID, Node? Parent)
    {
        var entry = new Node(nameof(IngredientGroup), Parent);
        var plates = Dishes.GetDishSub(MenuProductID) ?? [MenuProductID];
        if (Kitchen.Tower is { } tower && tower.Groups.Contains(Dishes.GetDishgroup(plates[0])))
            AddMenuTower(tower, plates, entry);
        else if (AddMenuDish(MenuProductID, entry, FoodPlace.Order) is { Items: [var first, ..] } dish)
            dish.FitInto(orderRoom, first.Spec.MenuScale);
        return entry;
    }

    /// <summary>Puts a finished dish into an empty slot.</summary>
    public void CreateProduct(int ProductID, TmProductContainer slot)
    {
        foreach (int ingredient in NumbersOf(ProductID))
            AddTo(slot, ingredient, finished: true);
    }

    /// <summary>Adds an ingredient to a slot's dish, or begins one with it; refuses one that is there already.</summary>
    public void AddTo(TmProductContainer slot, int ingredient, bool finished = false, bool useMulit = false)
    {
        if (MakeFor(slot, ingredient, useMulit) is { } item)
            slot.AddProduct(item, DishOf([.. slot.Held, ingredient]), finished);
    }

    /// <summary>As <see cref="AddTo"/>, for an ingredient that is to stay raw.</summary>
    public void AddFreshTo(TmProductContainer slot, int ingredient)
    {
        if (MakeFor(slot, ingredient, useMulit: false) is { } item)
            slot.AddFreshProduct(item);
    }

    /// <summary>Shows how a drink runs into an empty slot, in which a machine will have made it after these seconds.</summary>
    public void PourInto(TmProductContainer slot, int ingredient, float seconds)
    {
        var dish = new Node("Poured", slot.DishPlace).Add<IngredientGroup>();
        slot.BeginPouring(dish, MakeProduct(ingredient, dish, useMultiIngredients: false), seconds);
    }

    private int TableIdOf(int ingredient) => IngredientInfoTable.MakeIngredientTableID(Kitchen.Restaurant, ingredient);

    private TmProduct? MakeFor(TmProductContainer slot, int ingredient, bool useMulit)
    {
        if (!Kitchen.Ingredients.Exists(known => known.Number == ingredient))
        {
            Log.Error($"CreateProductObj() can't find the productID. {ingredient}");
            Log.Error($"CreateProductObj() can't find the ingredient. {TableIdOf(ingredient)}");
            return null;
        }
        if (slot.IsEmpty())
            slot.SetIngredientGroup(new Node(nameof(IngredientGroup), slot.DishPlace).Add<IngredientGroup>());
        return slot.Held.Contains(ingredient) ? null : MakeProduct(ingredient, slot.IngredientGroup!, useMulit);
    }

    /// <summary>A stand with as many tiers as plates, which are listed from the top down.</summary>
    private void AddMenuTower(TowerSpec spec, List<int> plates, Node entry)
    {
        float rise = (plates.Count - 1) * spec.TierHeight;
        entry.Add<TallEntry>().ExtraHeight = rise * spec.MenuScale;
        var tower = new Node("Tower", entry) { Scale = new Vector2(spec.MenuScale) };
        tower.LocalPosition = -spec.MenuScale * (spec.PlaceOf(0) + new Vector2(0, rise / 2));
        tower.Add<Image>(stand => stand.Sprite = Assets.Load<Sprite>(Kitchen.PicturePath(spec.Stands[plates.Count - 1]))).SetNativeSize();
        for (int tier = 0; tier < plates.Count; tier++)
        {
            IngredientGroup dish = AddMenuDish(plates[^(tier + 1)], tower, FoodPlace.Tower);
            dish.Node.LocalPosition = spec.PlaceOf(tier);
        }
    }

    private IngredientGroup AddMenuDish(int dishId, Node entry, FoodPlace place)
    {
        var dish = new Node("Dish", entry).Add<IngredientGroup>();
        dish.ProductGroupID = dishId;
        dish.Place = place;
        dish.IsNeedPlate = true;
        var recipe = NumbersOf(dishId);
        bool useMultiIngredients = checkUseingMulityList(recipe);
        foreach (int ingredient in recipe)
        {
            TmProduct item = MakeProduct(ingredient, dish, useMultiIngredients);
            item.OnCompletion(isCookingDone: false);
            dish.AddIngredient2GroupDic(item);
        }
        return dish;
    }
}
