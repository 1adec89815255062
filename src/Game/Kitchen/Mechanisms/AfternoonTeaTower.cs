using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Kitchen.Description;

namespace Harborbite.Kitchen.Mechanisms;

/// <summary>The serving tower. It holds one plate of each kind, sorted by dish group, and has as many tiers as plates.</summary>
public sealed class AfternoonTeaTower : Component
{
    public const float FlightSeconds = 0.5f;

    /// <summary>The tiers, from the bottom up.</summary>
    public TmProductContainer[] Places { get; set; } = [];

    /// <summary>Its plates, from the top down.</summary>
    public IReadOnlyList<int> Plates => plates;

    public int TowerCount => plates.Count;

    /// <summary>What its plates make together; 0 for nothing.</summary>
    public int Dish { get; private set; }

    [Child("Body")]
    public Node Body { get; private set; } = null!;

    private static DishInfoTable Dishes => CDManager.Table<DishInfoTable>();

    private readonly List<int> plates = [];

    /// <summary>Takes over a slot's dish; false if that is no dish yet, or one of its kind is here.</summary>
    public bool AddNewProductToTower(TmProductContainer OriginContainer)
    {
        int dish = OriginContainer.GetIngredientGroupID();
        int group = Dishes.GetDishgroup(dish);
        if (dish == 0 || plates.Exists(plate => Dishes.GetDishgroup(plate) == group))
            return false;

        int tier = plates.Count(plate => Dishes.GetDishgroup(plate) < group);
        for (int above = TowerCount; above > tier; above--)
            MovePlate(Places[above - 1], Places[above]);
        MovePlate(OriginContainer, Places[tier]);
        plates.Insert(TowerCount - tier, dish);
        Refresh();
        KitchenEffects.Squash(Body);
        VoiceManager.PlayPutBreadSound(from: Node);
        return true;
    }

    /// <param name="isThrown">Every plate counts as thrown food.</param>
    public void Clear(bool isThrown)
    {
        foreach (var place in Places)
            place.DestroyCurrentProduct(isThrown);
        plates.Clear();
        Refresh();
    }

    /// <summary>Sends a copy of the tower to an entry of a customer's order, and is empty again.</summary>
    public void PresentProductToCusAnim(Node TargetTrans)
    {
        var factory = TmProductManager.InScene;
        TowerSpec spec = factory.Kitchen.Tower!;
        Node copy = factory.CreateMenu(Dish, null);
        copy.Position = (Places[0].Node.Position + Places[TowerCount - 1].Node.Position) / 2;
        copy.Scale = new Vector2(spec.Scale / spec.MenuScale / View.PixelsPerUnit);
        KitchenEffects.FlyToCustomer(copy, TargetTrans, TargetTrans, FlightSeconds);
        Clear(isThrown: false);
    }

    private static void MovePlate(TmProductContainer from, TmProductContainer to)
    {
        TmProductManager.InScene.CreateProduct(from.GetIngredientGroupID(), to);
        KitchenEffects.HopIn(to.GetIngredientGroup()!, from.TakeOff);
        from.DestroyCurrentProduct(IsDouble: false);
    }

    private void Refresh() => Dish = Dishes.FindTrustDishFromDishList(plates, TmProductManager.InScene.Kitchen.Restaurant);
}
