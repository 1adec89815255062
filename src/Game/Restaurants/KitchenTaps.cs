using Harborbite.Core.Sound;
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

    /// <summary>Only a tap that could do nothing else, on something that can be thrown away, begins a double tap.</summary>
    public void Take(TmTouchData touch)
    {
        if (!shop.CanTouch() || !tappables.TryGetValue(touch with { TType = ETouchCType.ETCSingle }, out var tapped))
            return;
        tapped.Touch.SetIsCanDoubleClick(false);
        Node node = tapped.Touch.Node;
        var waste = tapped.WasteNow?.Invoke() ?? Waste.None;
        if (touch.TType == ETouchCType.ETCDouble && waste != Waste.None)
            tapped.Throw!();
        else if (node.Get<Chore>()?.Tap() != true && !tapped.Tap())
        {
            Refuse(node);
            tapped.Touch.SetIsCanDoubleClick(waste != Waste.None);
            tapped.Touch.IsCostly = waste == Waste.Good;
        }
    }

    public void Await(SlotRow row, TmProductContainer slot) => Await(
        slot.Node, row.Spec.InTurn || row.Spec.Piled || row.Spec.Together ? () => TapRow(row) : () => TapSlot(row, slot),
        () => WasteOf(row.ThrowableAt(slot)), () => row.ThrowAt(slot));

    /// <summary>The machine takes the taps for its row.</summary>
    public void AwaitForRow(SlotRow row, Node machine) =>
        Await(machine, () => TapRow(row), () => WasteOf(row.ThrowableAt()), () => row.ThrowAt());

    public void Await(StationSpec station, Node node) =>
        Await(node, () => TapSource(station), () => shop.KeeperOf(node) is { IsSpoilt: true } ? Waste.Spoilt : Waste.None,
            () => ThrowSpoilt(node));

    public void Await(MachineSpec machine, Node node) =>
        Await(node, () => TapSource(machine) || node.Components.OfType<DeviceHandle>().Any(handle => handle.TakeTap()));

    /// <summary>The machine does the chores of a row.</summary>
    public void AwaitChores(MachineSpec machine, Node node, SlotRow row) =>
        Await(node, () => row.Slots.Any(slot => slot.Node.Get<Chore>()?.Tap() == true) && Stir(machine, node));

    public void Await(MachineSpec machine, Gauge gauge) => Await(gauge.Node, () =>
    {
        if (!gauge.Restore())
            return false;
        gauge.Tended.Raise();
        return Stir(machine, gauge.Node);
    });

    public void Await(AfternoonTeaTower tower) =>
        Await(tower.Node, () => shop.PassTower2Customer(isAuto: false), () => tower.TowerCount > 0 ? Waste.Good : Waste.None,
            () => tower.Clear(isThrown: true));

    private static Waste WasteOf(TmProductContainer? thrown) =>
        thrown is null ? Waste.None : thrown.ProductIsBurned() ? Waste.Spoilt : Waste.Good;

    private static bool Stir(MachineSpec machine, Node node)
    {
        KitchenEffects.Work(machine, node);
        return true;
    }

    private static void Refuse(Node fixture)
    {
        KitchenEffects.Refuse(fixture.Get<TmProductContainer>()?.GetIngredientGroup() ?? fixture.Require<TmDevice>().Body);
        KitchenEffects.PlaySound(SoundIds.CupSound);
    }

    /// <param name="tap">Answers whether the tap did something.</param>
    private void Await(Node target, Func<bool> tap, Func<Waste>? wasteNow = null, Action? throwAway = null)
    {
        if (target.Get<TouchResponser>() is not { } touch)
            return;
        touch.GameTouchHandle.Add(shop.OnTouchHandle);
        tappables.Add(touch.Data, new Tappable(touch, tap, wasteNow, throwAway));
    }

    private bool TapSource(SourceSpec source) =>
        lessons.Heed(source, shop.Steps.Any(step => step.Source == source && shop.Carry(step, null)), shop.IsFree(source));

    private bool TapSlot(SlotRow row, TmProductContainer slot) =>
        lessons.Heed(row.Spec, row.Steps.Exists(step => shop.Carry(step, slot)), row.CanMoveOn(slot), slot);

    private bool TapRow(SlotRow row) => lessons.Heed(
        row.Spec, row.Steps.Exists(step => row.Slots.Any(slot => shop.Carry(step, slot))), row.Slots.Any(row.CanMoveOn));

    private void ThrowSpoilt(Node station)
    {
        KitchenController.SpecialCookDestoryProduct(station);
        VoiceManager.PlayTrashThrow();
        shop.KeeperOf(station)!.Restock();
    }

    /// <summary>What a double tap would throw away now.</summary>
    private enum Waste { None, Spoilt, Good }

    private sealed record Tappable(TouchResponser Touch, Func<bool> Tap, Func<Waste>? WasteNow, Action? Throw);
}
