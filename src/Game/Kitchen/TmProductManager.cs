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

    private KitchenDescription? kitchen;

    /// <summary>The plain dish of these ingredient table identifiers, in any order; 0 for none.</summary>
    public int GetProductIDByIngredients(List<int> Ingredients) => Menu
        .FirstOrDefault(dish => dish.dishes is null && dish.foods.Count == Ingredients.Count && dish.foods.TrueForAll(Ingredients.Contains))?.id ?? 0;

    /// <summary>Whether some dish of the group uses an ingredient together with all of the others.</summary>
    public bool CouldAddSlot(int dishGroup, int slotId, List<int> containsList) =>
        Menu.Any(dish => dish.dishGroup == dishGroup && dish.foods.Contains(slotId) && Common.ContainsAll(dish.foods, containsList));

    /// <summary>A raw item of an ingredient, given by its number, below a dish.</summary>
    public TmProduct MakeProduct(int ingredient, IngredientGroup dish)
    {
        var item = new Node($"Item{ingredient}", dish.Node).Add<TmProduct>();
        item.Init(Kitchen, Kitchen.Ingredient(ingredient));
        return item;
    }

    /// <summary>The entry of an order bubble, in pixels: the dish lies around its origin and fits a row of about 100.</summary>
    public Node CreateMenu(int MenuProductID, Node? Parent)
    {
        var entry = new Node(nameof(IngredientGroup), Parent);
        var plates = Dishes.GetDishSub(MenuProductID) ?? [MenuProductID];
        if (Kitchen.Tower is { } tower && tower.Groups.Contains(Dishes.GetDishgroup(plates[0])))
            AddMenuTower(tower, plates, entry);
        else
            AddMenuDish(MenuProductID, entry);
        return entry;
    }

    /// <summary>Puts a finished dish into an empty slot.</summary>
    public void CreateProduct(int ProductID, TmProductContainer slot)
    {
        foreach (int ingredient in NumbersOf(ProductID))
            AddTo(slot, ingredient, finished: true);
    }

    /// <summary>Adds an ingredient to a slot's dish, or begins one with it; refuses one that is there already.</summary>
    public void AddTo(TmProductContainer slot, int ingredient, bool finished = false)
    {
        if (slot.Held.Contains(ingredient))
            return;
        var dish = DishOf(slot);
        List<int> recipe = [.. dish.GetIngredientIDs(), IngredientInfoTable.MakeIngredientTableID(Kitchen.Restaurant, ingredient)];
        slot.AddProduct(MakeProduct(ingredient, dish), GetProductIDByIngredients(recipe), finished);
    }

    /// <summary>As <see cref="AddTo"/>, for an ingredient that is to stay raw.</summary>
    public void AddFreshTo(TmProductContainer slot, int ingredient)
    {
        if (!slot.Held.Contains(ingredient))
            slot.AddFreshProduct(MakeProduct(ingredient, DishOf(slot)));
    }

    private static List<int> NumbersOf(int dish) => Dishes.GetComponentIngredient(dish).ConvertAll(IngredientInfoTable.GetIngredientIDFromTableID);

    private static IngredientGroup DishOf(TmProductContainer slot)
    {
        if (slot.IsEmpty())
            slot.SetIngredientGroup(new Node(nameof(IngredientGroup), slot.DishPlace).Add<IngredientGroup>());
        return slot.IngredientGroup!;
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
            Node dish = AddMenuDish(plates[^(tier + 1)], tower);
            (dish.LocalPosition, dish.Scale) = (spec.PlaceOf(tier), Vector2.One);
        }
    }

    private Node AddMenuDish(int dishId, Node entry)
    {
        var dish = new Node("Dish", entry).Add<IngredientGroup>();
        dish.ProductGroupID = dishId;
        foreach (var item in NumbersOf(dishId).Select(ingredient => MakeProduct(ingredient, dish)))
        {
            item.OnCompletion();
            dish.AddIngredient2GroupDic(item);
        }
        dish.SetPosition(withPlate: true);
        if (dish.Items is not [var first, ..])
            return dish.Node;
        dish.Node.Scale = new Vector2(first.Spec.MenuScale);
        dish.Node.LocalPosition = KitchenDescription.Upright(first.Spec.MenuAt);
        return dish.Node;
    }
}
