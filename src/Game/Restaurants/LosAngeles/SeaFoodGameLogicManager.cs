using Harborbite.Kitchen;
using Harborbite.Kitchen.Description;

namespace Harborbite.Restaurants.LosAngeles;

/// <summary>The seafood restaurant. Its fish go onto the grill together and leave it together.</summary>
public sealed class SeaFoodGameLogicManager : KitchenController
{
    private SlotRow Grate => Row("Grate");

    public override void Initialize()
    {
        base.Initialize();
        MachineSpec grill = Kitchen.Machines.First(machine => machine.Row == Grate.Spec.Name);
        if (NodeOf(grill) is not { } node)
            return;

        // All fish keep the same time, so the first one drives the grill's clock.
        Grate.Slots[0].Clock = node.Child<CountDownItem>("CountDown");
        Answer(node, () => TapMachine(grill), () => Throw(Grate.Slots[0]));
    }

    /// <summary>Fish for which no plate is free are lost, as long as one found a plate.</summary>
    protected override bool Move(SlotRow row, TmProductContainer slot)
    {
        if (row != Grate)
            return base.Move(row, slot);
        if (TargetOf(row.Spec, slot.Held[0]) is null)
            return false;
        foreach (var fish in row.Slots)
        {
            if (!fish.IsReady || !base.Move(row, fish))
                fish.DestroyCurrentProduct(IsDouble: false);
        }
        return true;
    }

    /// <summary>Here food can be thrown away even while it cooks.</summary>
    protected override void Throw(TmProductContainer slot)
    {
        foreach (var each in Grate.Slots.Contains(slot) ? Grate.Slots : [slot])
            each.DestroyCurrentProduct(IsDouble: true);
    }
}
