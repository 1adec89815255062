using Harborbite.Core.Sound;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Devices;
using Harborbite.Level.Customers;

namespace Harborbite.Restaurants.London;

/// <summary>The afternoon-tea house. Drinks are handed over one by one; all food goes out on the tower.</summary>
public sealed class AfternoonTeaGameLogicManager : KitchenController
{
    private const int MousseCake = 7;
    private const int BlackTea = 10;
    private const float MousseDoorSeconds = 0.5f;

    public AfternoonTeaTower Tower { get; private set; } = null!;

    protected override bool CountsIngredients => false;

    /// <summary>The cups that were empty when the tea began to pour.</summary>
    private List<TmProductContainer> pouredCups = [];

    public override void Initialize()
    {
        base.Initialize();
        Tower = Scenes.Find(KitchenDescription.SceneObject)!.Child<AfternoonTeaTower>(Kitchen.Tower!.Name);
        Answer(Tower.Node, () => PassTower2Customer(isAuto: false), () => Tower.Clear(isThrown: true));
    }

    /// <summary>The booster serves the tower, and no drinks.</summary>
    public override void AutoServer() => PassTower2Customer(isAuto: true);

    protected override bool Move(SlotRow row, TmProductContainer slot) =>
        row.Spec.Stacks ? Tower.AddNewProductToTower(slot) : base.Move(row, slot);

    /// <summary>A scone in the oven can only be thrown away once it is burnt.</summary>
    protected override void Throw(TmProductContainer slot)
    {
        if (!slot.Cooks || slot.ProductIsBurned())
            base.Throw(slot);
    }

    protected override void TapMachine(MachineSpec machine)
    {
        Node node = NodeOf(machine)!;
        List<TmProductContainer> empty = [.. Row(machine.Row!).Slots.Where(slot => slot.IsEmpty())];
        if (machine.Makes is MousseCake or BlackTea && (empty is [] || node.Require<CountDownMachine>().IsWorking))
            Refuse(node);
        else if (machine.Makes == MousseCake)
            MakeMousseCake(machine, node, empty[0]);
        else
        {
            base.TapMachine(machine);
            if (machine.Makes == BlackTea)
                Pour(node.Require<DrinkInTurnAniCtrl>(), empty);
        }
    }

    protected override void Deliver(MachineSpec machine)
    {
        if (machine.Makes != BlackTea)
        {
            base.Deliver(machine);
            return;
        }
        foreach (var cup in pouredCups)
            Land(machine, cup);
    }

    /// <summary>The cakes are ready in their cabinet, so there is no wait.</summary>
    private void MakeMousseCake(MachineSpec machine, Node cabinet, TmProductContainer pan)
    {
        MakeRestaurantProduct(pan, MousseCake, IsAchievement: false, from: cabinet.Position, finished: true);
        cabinet.Require<DeviceRunningAnimHandle>().PlayRunningAnim(MousseDoorSeconds);
        VoiceManager.CommonPlaySound(machine.Sound, true);
    }

    private void Pour(DrinkInTurnAniCtrl pot, List<TmProductContainer> cups)
    {
        pouredCups = cups;
        foreach (var cup in cups)
            pot.DrinkMachineDoSth(Array.IndexOf(pot.SlotTarget, cup));
    }

    private void PassTower2Customer(bool isAuto)
    {
        int dish = Tower.Dish;
        if (dish == 0 && Tower.TowerCount > 0 && !isAuto)
            Log.Info($"dont find dish in shop {LevelRegion}{string.Concat(Tower.Plates.Select((plate, i) => $"\ndish {i} {plate}"))}");
        if (CusManager.GetDemandCustomerBySatisfaction(dish, DemandType.Special_Tower) is not { } customer)
        {
            if (!isAuto)
                Refuse(Tower.Node);
            return;
        }

        Node entry = customer.MenuEntryOf(dish, DemandType.Special_Tower);
        Tower.PresentProductToCusAnim(entry);
        Sell(dish, customer, countsForTasks: false);
        ComboAnimationHandle(entry);
        VoiceManager.PlayServingSound();
    }
}
