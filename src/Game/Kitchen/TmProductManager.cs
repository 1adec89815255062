using Harborbite.ConfigureTable;
using Harborbite.Kitchen.Description;
using Harborbite.Save;

namespace Harborbite.Kitchen;

/// <summary>The level's dish factory: it knows which dish some ingredients make, and builds dishes for slots and order bubbles.</summary>
public class TmProductManager : Component
{
    public const string ScenePath = "GameManagerSlotObject/ProductManagerObj";

    /// <summary>How far apart the plates of a stacked dish lie in an order bubble, and how small they are.</summary>
    private const float StackStep = 30;

    private const float StackScale = 0.6f;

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
        if (Dishes.GetDishSub(MenuProductID) is not { } plates)
        {
            AddMenuDish(MenuProductID, entry);
            return entry;
        }

        for (int i = plates.Count - 1; i >= 0; i--)
        {
            var tier = new Node($"Tower{i}", entry) { Scale = new Vector2(StackScale) };
            tier.LocalPosition = new Vector2(0, ((plates.Count - 1) / 2f - i) * StackStep);
            AddMenuDish(plates[i], tier);
        }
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

    private void AddMenuDish(int dishId, Node entry)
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
            return;
        dish.Node.Scale = new Vector2(first.Spec.MenuScale);
        dish.Node.LocalPosition = KitchenDescription.Upright(first.Spec.MenuAt);
    }
}
