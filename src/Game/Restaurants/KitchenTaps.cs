using Harborbite.Core.Sound;
using Harborbite.Engine.Inputs;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Devices;
using Harborbite.Kitchen.Mechanisms;
using Harborbite.Kitchen.TmTouch;

namespace Harborbite.Restaurants;

/// <summary>What taps on the objects of a kitchen mean: a step of its description, a chore, or with a double tap the bin.</summary>
internal sealed class KitchenTaps(KitchenController shop)
{
    private readonly Dictionary<TmTouchData, Tappable> tappables = [];
    private readonly TapLessons lessons = new(shop);

    /// <summary>What was tapped while a step of its chore still ran.</summary>
    private Tappable? earlyTap;

    /// <summary>Only a tap that could do nothing else, on something that can be thrown away, begins a double tap.</summary>
    public void HandleTap(TmTouchData touch)
    {
        if (!shop.CanTouch() || !tappables.TryGetValue(touch with { TType = ETouchCType.ETCSingle }, out var tapped))
            return;
        TouchResponser responser = tapped.Touch;
        responser.SetIsCanDoubleClick(false);
        if (IsAtWork(tapped))
        {
            earlyTap = tapped;
            return;
        }
        if (TryHandle(tapped))
            return;

        // If there is a way on for the food by now, the first tap of the two only came a little early.
        var waste = tapped.WasteNow();
        if (touch.TType == ETouchCType.ETCDouble && waste != Waste.None)
        {
            tapped.Throw!();
            return;
        }
        tapped.Refuse();
        responser.SetIsCanDoubleClick(waste != Waste.None);
        responser.IsCostly = waste == Waste.Good;
    }

    /// <summary>Gives the last tap that came too soon for a chore its answer, once the step is done that it met.</summary>
    public void HandleEarlyTap()
    {
        if (earlyTap is not { } tapped || IsAtWork(tapped))
            return;
        earlyTap = null;
        if (shop.CanTouch())
            TryHandle(tapped);
    }

    public void Register(SlotRow row, TmProductContainer slot) => Register(new Tappable(slot.Node)
    {
        Tap = () => TryTapRowOrSlot(row, slot) || TryTapMachineAround(row, slot),
        Refuse = () => Refuse(row, [slot], slot.Node),
        WasteNow = () => WasteOf(row.ThrowableAt(slot)),
        Throw = () => row.ThrowAt(slot),
    });

    /// <summary>The machine takes the taps for its row.</summary>
    public void RegisterHandle(SlotRow row, Node machine) => Register(new Tappable(machine)
    {
        Tap = () => TryTapRow(row),
        Refuse = () => Refuse(row, row.Slots, machine),
        WasteNow = () => WasteOf(row.ThrowableAt()),
        Throw = () => row.ThrowAt(),
    });

    public void Register(StationSpec station, Node node) => Register(new Tappable(node)
    {
        Tap = () => TryTapSource(station),
        Refuse = () => Refuse(node, station.IsQuietWhenFull),
        WasteNow = () => shop.GaugeOf(node) is { IsSpoilt: true } ? Waste.Spoilt : Waste.None,
        Throw = () => ThrowSpoilt(node),
    });

    public void Register(MachineSpec machine, Node node) => Register(new Tappable(node)
    {
        Tap = () => TryTapSource(machine) || node.Components.OfType<DeviceHandle>().Any(handle => handle.TryTakeTap()),
    });

    /// <summary>The machine does the chores of a row.</summary>
    public void RegisterChores(MachineSpec machine, Node node, SlotRow row) => Register(new Tappable(node)
    {
        Tap = () =>
        {
            bool isDone = TryTapChoreOf(row);
            if (isDone)
                KitchenEffects.Work(machine, node);
            return isDone;
        },
    });

    public void Register(MachineSpec machine, Gauge gauge) => Register(new Tappable(gauge.Node)
    {
        Tap = () =>
        {
            if (!gauge.TryRestore())
                return false;
            gauge.Tended.Raise();
            KitchenEffects.Work(machine, gauge.Node);
            return true;
        },
    });

    public void Register(AfternoonTeaTower tower) => Register(new Tappable(tower.Node)
    {
        Tap = () => shop.PassTower2Customer(isAuto: false),
        WasteNow = () => tower.TowerCount > 0 ? Waste.Good : Waste.None,
        Throw = () => tower.Clear(isThrown: true),
    });

    private static bool IsAtWork(Tappable tapped) => tapped.Node.Get<Chore>() is { IsAtWork: true };

    /// <summary>Whether the tap was meant for its chore, or did something.</summary>
    private static bool TryHandle(Tappable tapped) => tapped.Node.Get<Chore>()?.TryTap() == true || tapped.Tap();

    private static Waste WasteOf(TmProductContainer? thrown)
    {
        if (thrown is null)
            return Waste.None;
        return thrown.ProductIsBurned() ? Waste.Spoilt : Waste.Good;
    }

    private static bool TryTapChoreOf(SlotRow row)
    {
        foreach (var slot in row.Slots)
        {
            if (slot.Node.Get<Chore>()?.TryTap() == true)
                return true;
        }
        return false;
    }

    private static void Refuse(Node fixture, bool isQuiet = false)
    {
        KitchenEffects.Refuse(fixture.Get<TmProductContainer>()?.GetIngredientGroup() ?? fixture.Require<TmDevice>().Body);
        if (!isQuiet)
            KitchenEffects.PlaySound(SoundIds.CupSound, fixture);
    }

    /// <summary>Done food that finds no room says so, and whatever takes that room up shakes too.</summary>
    private void Refuse(SlotRow row, IEnumerable<TmProductContainer> tapped, Node fixture)
    {
        if (row.Spec.Onto is [] || tapped.FirstOrDefault(row.CanMoveOn) is not { } waiting)
        {
            Refuse(fixture);
            return;
        }
        KitchenEffects.ShowNoRoom(waiting.GetIngredientGroup()!);
        foreach (var place in row.Spec.Onto.SelectMany(next => shop.Row(next).Slots))
        {
            if (place.GetIngredientGroup() is { } inTheWay)
                KitchenEffects.Refuse(inTheWay);
        }
    }

    private void Register(Tappable tappable)
    {
        if (tappable.Node.Get<TouchResponser>() is not { } touch)
            return;
        touch.GameTouchHandle.Add(shop.OnTouchHandle);
        tappables.Add(touch.Data, tappable);
    }

    private bool TryTapSource(SourceSpec source)
    {
        bool isDone = TryCarryOutFirst(source);
        lessons.NoteTap(source, isDone, hasFood: shop.IsFree(source));
        return isDone;
    }

    private bool TryCarryOutFirst(SourceSpec source)
    {
        foreach (var step in shop.Steps)
        {
            if (step.Source == source && shop.TryCarryOut(step, null))
                return true;
        }
        return false;
    }

    private bool TryTapRowOrSlot(SlotRow row, TmProductContainer slot)
    {
        bool standsForRow = row.Spec.InTurn || row.Spec.Piled || row.Spec.Together;
        return standsForRow ? TryTapRow(row) : TryTapSlot(row, slot);
    }

    private bool TryTapSlot(SlotRow row, TmProductContainer slot)
    {
        bool isDone = TryCarryOutFirst(row, [slot]);
        lessons.NoteTap(row.Spec, isDone, hasFood: row.CanMoveOn(slot), slot);
        return isDone;
    }

    /// <summary>The bowls within a machine stand for it while any of them is empty, as most clicks on it land on one.</summary>
    private bool TryTapMachineAround(SlotRow row, TmProductContainer slot)
    {
        if (!row.Slots.Any(each => each.IsEmpty()))
            return false;
        foreach (var machine in shop.Kitchen.Machines.Where(machine => machine.Makes > 0 && machine.Row == row.Spec.Name))
        {
            bool isAround = shop.NodeOf(machine) is { } node && KitchenController.IsInside(node.Get<HitArea>(), [slot.Node]);
            if (isAround && TryTapSource(machine))
                return true;
        }
        return false;
    }

    private bool TryTapRow(SlotRow row)
    {
        bool isDone = TryCarryOutFirst(row, row.SlotsInTurn);
        lessons.NoteTap(row.Spec, isDone, hasFood: row.Slots.Any(row.CanMoveOn));
        return isDone;
    }

    /// <summary>Carries out the row's first step that one of these slots allows.</summary>
    private bool TryCarryOutFirst(SlotRow row, IEnumerable<TmProductContainer> slots)
    {
        foreach (var step in row.Steps)
        {
            foreach (var slot in slots)
            {
                if (shop.TryCarryOut(step, slot))
                    return true;
            }
        }
        return false;
    }

    private void ThrowSpoilt(Node station)
    {
        KitchenController.SpecialCookDestoryProduct(station);
        VoiceManager.PlayTrashThrow(from: station);
        shop.GaugeOf(station)!.Restock();
    }

    /// <summary>What a double tap would throw away.</summary>
    private enum Waste { None, Spoilt, Good }

    private sealed record Tappable(Node Node)
    {
        public TouchResponser Touch => Node.Require<TouchResponser>();

        /// <summary>Answers whether the tap did something.</summary>
        public required Func<bool> Tap { get; init; }

        /// <summary>Answers a tap that did nothing.</summary>
        public Action Refuse { get; init; } = () => KitchenTaps.Refuse(Node);

        public Func<Waste> WasteNow { get; init; } = () => Waste.None;

        public Action? Throw { get; init; }
    }
}
