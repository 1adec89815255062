using Harborbite.ConfigureTable;
using Harborbite.Engine.Tweens;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Rules;
using Harborbite.Save;

namespace Harborbite.Kitchen;

/// <summary>A dish, in a slot or in an order bubble: its items, which recipe they make, and its flight to the customer.</summary>
public sealed class IngredientGroup : Component
{
    public const float FlightSeconds = 0.3f;

    /// <summary>How far the flight bends aside, as a share of its length.</summary>
    private const float Bend = 0.2f;

    /// <summary>The drawing orders that one step of <see cref="ReCheckSortOrder"/> spans.</summary>
    private const int OrderBand = 10;

    /// <summary>Where it lies, which decides some of its pictures.</summary>
    public FoodPlace Place { get; set; }

    /// <summary>It brings its own plate: in an order bubble, and in flight.</summary>
    public bool IsNeedPlate { get; set; }

    /// <summary>The dish that the items make; 0 while they make none.</summary>
    public int ProductGroupID { get; set; }

    /// <summary>It is on its way to a customer.</summary>
    public bool IsCanPresent { get; private set; }

    /// <summary>The items in the order in which they were added. The first stands for the dish.</summary>
    public IReadOnlyList<TmProduct> Items => items;

    /// <summary>The items' ingredient numbers.</summary>
    public IReadOnlyList<int> Numbers => numbers;

    public Food Food { get; private set; }

    /// <summary>Its ingredient numbers in the order of the recipe, if they make one.</summary>
    public IReadOnlyList<int> Recipe => ProductGroupID == 0 ? numbers : TmProductManager.NumbersOf(ProductGroupID);

    /// <summary>Where its pictures take it to be.</summary>
    public FoodPlace SeenPlace
    {
        get
        {
            bool looksOtherwise = IsInAir && items.Exists(item => item.Layers.Any(layer => layer.Spec.In.Contains(WayThere)));
            return looksOtherwise ? WayThere : Place;
        }
    }

    /// <summary>It is on its way into its slot, where the side of the bowl that covers it already stands.</summary>
    public bool IsInAir { get; private set; }

    /// <summary>It, or an item that has just joined it, is not yet seen in its slot.</summary>
    public bool IsArriving => IsInAir || items.Exists(item => item.Layers.Any(layer => layer.Lift != default));

    /// <summary>How large it is drawn; 0 where one picture shows it and the device in which it is.</summary>
    public float Size
    {
        get
        {
            bool isOneWithDevice = Place == FoodPlace.Stove && Layers.Any(layer => layer.Spec.LevelOfDevice > 0);
            return isOneWithDevice ? 0 : SizeOf(Drawn, Node);
        }
    }

    public bool IsCompleted => items.TrueForAll(item => item.IsCompleted);

    public bool IsBurnt => items.Exists(item => item.IsBurn);

    private IEnumerable<FoodLayer> Layers => items.SelectMany(item => item.Layers).Where(layer => layer.Node.Active);

    private Rect Drawn => Layers.Select(layer => layer.Drawn).DefaultIfEmpty().Aggregate((all, part) => all.Union(part));

    private FoodPlace WayThere => Place switch
    {
        FoodPlace.Stove => FoodPlace.IntoStove,
        FoodPlace.Store => FoodPlace.IntoStore,
        FoodPlace.Plate => FoodPlace.IntoPlate,
        _ => Place,
    };

    private readonly List<TmProduct> items = [];
    private readonly List<int> numbers = [];

    public int GetProductGroupID() => ProductGroupID;

    /// <summary>The items' table identifiers, in a new list.</summary>
    public List<int> GetIngredientIDs() =>
        numbers.ConvertAll(number => IngredientInfoTable.MakeIngredientTableID(PlayerRuntimeData.LevelRegion, number));

    public bool IsHaveIngredient(int IngredientGameID) => numbers.Contains(IngredientGameID);

    public bool HaveIngredient(int itemId) => GetIngredientIDs().Contains(itemId);

    public void ChangeIsCanPresent(bool IsCanPre) => IsCanPresent = IsCanPre;

    public bool GetIsCanPresent() => IsCanPresent;

    public void AddIngredient2GroupDic(TmProduct item)
    {
        items.Add(item);
        numbers.Add(item.IngredientGameID);
        Food += Food.Of(item.IngredientGameID);
        SetPosition();
    }

    /// <summary>Puts the dish into the middle of a room around its parent's origin, smaller than this scale if it does not fit.</summary>
    public void FitInto(Vector2 room, float scale)
    {
        Rect drawn = Drawn;
        scale = Math.Min(scale, Math.Min(room.X / drawn.Width, room.Y / drawn.Height));
        Node.Scale = new Vector2(scale);
        Node.LocalPosition = -scale * drawn.Center;
    }

    /// <summary>The ingredient that the recipe puts before this one. Items that make no dish count in the order of their coming.</summary>
    public int IngredientBefore(int IngredientGameID) =>
        Recipe.TakeWhile(number => number != IngredientGameID).LastOrDefault(IngredientGameID);

    public void MoveTo(FoodPlace place)
    {
        Place = place;
        SetPosition();
    }

    /// <summary>Gives it the look that it has on its way into a slot, and takes it away again.</summary>
    public void ShowInAir(bool isFlying)
    {
        if (IsInAir == isFlying)
            return;
        IsInAir = isFlying;
        SetPosition();
    }

    /// <summary>Lays the pictures out for the ingredients that the dish now has.</summary>
    public void SetPosition()
    {
        foreach (var item in items)
            item.SetPosition(this, CheckSpecialProduct(item));
        SortOrder();
    }

    /// <summary>
    /// Lifts the whole dish over the things around it, or with a negative offset lowers it, as when it slides into an oven.
    /// </summary>
    public void ReCheckSortOrder(int Offset)
    {
        Tween.StopAll(Node, complete: true);
        Node.Order = Node.EffectiveOrder + OrderBand * Offset;
    }

    /// <summary>Flies to an entry of a customer's order bubble, and ends there.</summary>
    public void PresentProductToCusAnim(Node? TargetTrans)
    {
        if (TargetTrans is null)
        {
            Log.Error($"{ProductGroupID}ProductGroupID目标是空的");
            return;
        }

        IsNeedPlate = true;
        SetPosition();
        Tween.StopAll(Node, complete: true);
        Node.SetParent(null, keepWorldPlace: true);
        Node picture = TargetTrans.GetBelow<IngredientGroup>()?.Node ?? TargetTrans;
        KitchenEffects.FlyToCustomer(Node, TargetTrans, picture, FlightSeconds);
    }

    /// <summary>
    /// The side of a square of the same area, in world units. A skewer that stood in its pot may lie on a plate.
    /// </summary>
    internal static float SizeOf(Rect drawn, Node on) => MathF.Sqrt(drawn.Width * drawn.Height) * MathF.Abs(on.WorldScale.X);

    /// <summary>The point, beside the middle of the straight line, through which a flight passes.</summary>
    internal static Vector2 ControlPoint(Vector2 from, Vector2 to, bool left) =>
        (from + to) / 2 + new Vector2(from.Y - to.Y, to.X - from.X) * (left ? Bend : -Bend);

    /// <summary>The place that one of the kitchen's layouts gives the item in this company; null where it lies as drawn.</summary>
    private PlaceSpec? CheckSpecialProduct(TmProduct item)
    {
        foreach (var layout in item.Kitchen.Layouts)
        {
            if (layout.PlaceOf(item.IngredientGameID, numbers, item.Kitchen.GroupOf(numbers[0])) is { } place)
                return place;
        }
        return null;
    }

    private void SortOrder()
    {
        foreach (var layer in items.SelectMany(item => item.Layers).OrderBy(layer => layer.Depth))
            layer.Node.MoveToFront();
    }
}
