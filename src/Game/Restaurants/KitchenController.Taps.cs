using Harborbite.Core.Sound;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Devices;
using Harborbite.Level;
using Harborbite.Save;

namespace Harborbite.Restaurants;

// The rules that all kitchens share: what a tap on a station, a slot or a machine does.
public abstract partial class KitchenController
{
    /// <summary>A soft clink.</summary>

    /// <summary>How long a station stirs after a tap that starts no cooking.</summary>
    private const float StirSeconds = 0.5f;

    /// <summary>The slot to which an ingredient from a station or a row would go now: the first that fits.</summary>
    public TmProductContainer? TargetOf(SourceSpec source, int ingredient) => Targets(source, ingredient).FirstOrDefault();

    protected virtual void TapStation(StationSpec station)
    {
        Node node = NodeOf(station)!;
        var targets = Targets(station, station.Ingredient).Take(station.FillsAll ? int.MaxValue : 1).ToList();
        if (targets is [])
        {
            Refuse(node);
            return;
        }

        KitchenEffects.Squash(node.Require<TmDevice>().Body);
        foreach (var slot in targets)
            MakeRestaurantProduct(slot, station.Ingredient, IsAchievement: true, from: node.Position);
        node.Require<DeviceRunningAnimHandle>().PlayRunningAnim(Math.Max(StirSeconds, targets[0].GetRemainWorkTime()));
        PlaySound(station.Sound);
    }

    /// <summary>Turns what waits for it, and serves or moves on what is ready.</summary>
    protected virtual void TapSlot(SlotRow row, TmProductContainer slot)
    {
        if (slot.ProductNeedChangeSide)
            slot.ChangeProductSide();
        else if (!PassOn(row, slot))
            Refuse(slot.Node);
    }

    /// <summary>Starts a machine that makes something; any other passes the tap on to its row's first finished slot.</summary>
    protected virtual void TapMachine(MachineSpec machine)
    {
        Node node = NodeOf(machine)!;
        if (machine.Makes > 0 && StartMachine(machine))
            KitchenEffects.Squash(node.Require<TmDevice>().Body);
        else if (machine is { Makes: 0, Row: { } name } && Row(name).FirstReady is { } ready)
            TapSlot(Row(name), ready);
        else
            Refuse(node);
    }

    /// <summary>Throws a slot's dish away, unless it is still cooking.</summary>
    protected virtual void Throw(TmProductContainer slot)
    {
        if (!slot.IsWorking())
            slot.DestroyCurrentProduct(IsDouble: true);
    }

    /// <summary>Offers a slot's dish to the customers, and answers whether one took it.</summary>
    protected virtual bool Serve(SlotRow row, TmProductContainer slot, bool isAuto = false)
    {
        Node? entry = null;
        AfterPassedCustomer(slot, ref entry, isAuto);
        if (entry is null)
            return false;
        VoiceManager.PlayServingSound();
        if (!isAuto && row.Spec.Task is { } task)
            Deeds.Report(task);
        return true;
    }

    /// <summary>Moves a finished dish to the first slot of the next row that takes it; false if there is none.</summary>
    protected virtual bool Move(SlotRow row, TmProductContainer slot)
    {
        List<int> ingredients = [.. slot.Held];
        if (TargetOf(row.Spec, ingredients[0]) is not { } target)
            return false;
        Vector2 from = slot.DishPlace.Position;
        slot.DestroyCurrentProduct(IsDouble: false);
        foreach (int ingredient in ingredients)
            MakeRestaurantProduct(target, ingredient, IsAchievement: false, from, finished: target is { Cooks: false, KeepsRaw: false });
        return true;
    }

    /// <summary>Puts what a machine has made into every empty slot of its row.</summary>
    protected virtual void Deliver(MachineSpec machine)
    {
        PlaySound(machine.DoneSound);
        foreach (var slot in Row(machine.Row!).Slots.Where(slot => slot.IsEmpty()))
        {
            if (machine.FallSeconds <= 0 || KitchenState.CooksAtOnce)
            {
                Land(machine, slot);
                continue;
            }
            NodeOf(machine)!.Get<SaladDragonAniCtrl>()?.PlaySalaDownAni(slot.Node);
            After(machine.FallSeconds, () => Land(machine, slot));
        }
    }

    /// <summary>Puts one portion of what a machine has made into a slot, if that is still empty.</summary>
    protected void Land(MachineSpec machine, TmProductContainer slot)
    {
        if (!slot.IsEmpty())
            return;
        MakeRestaurantProduct(slot, machine.Makes, IsAchievement: false, finished: true);
        if (KitchenState.CooksAtOnce)
            KitchenEffects.Finished(slot.GetIngredientGroup()!);
    }

    private static void PlaySound(int number)
    {
        if (number > 0)
            VoiceManager.CommonPlaySound(number, true);
    }

    private bool PassOn(SlotRow row, TmProductContainer slot) => slot.IsFreshProduct
        ? ProductManager.DishOf(slot.Held) != 0 && Move(row, slot)
        : slot.IsReady && ((row.Spec.Serves && Serve(row, slot)) || Move(row, slot));

    private IEnumerable<TmProductContainer> Targets(SourceSpec source, int ingredient) => source.Onto is null
        ? []
        : Row(source.Onto).Slots.Where(slot =>
            source.Fits(ingredient, slot.Held) && (slot.IsEmpty() || slot.IsReady || slot.IsFreshProduct));

    private bool StartMachine(MachineSpec machine)
    {
        int level = PlayerRuntimeData.PlayerDeviceLevel(LevelRegion, machine.Device);
        if (!NodeOf(machine)!.Require<CountDownMachine>().Begin(
            Kitchen.Device(machine.Device).CookSeconds[level - 1], () => Deliver(machine)))
            return false;
        PlaySound(machine.Sound);
        return true;
    }
}
