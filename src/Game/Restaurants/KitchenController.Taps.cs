using Harborbite.Core.Sound;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Mechanisms;
using Harborbite.Kitchen.TmTouch;

namespace Harborbite.Restaurants;

// From a tap to the step that it means, and from a double tap to the bin.
public abstract partial class KitchenController
{
    private readonly Dictionary<TmTouchData, Tappable> tappables = [];

    private TapLessons Lessons => field ??= new TapLessons(this);

    /// <summary>Only a tap that could do nothing else, on something that can be thrown away, begins a double tap.</summary>
    public override void OnTouchHandle(TmTouchData TouchData)
    {
        if (!CanTouch() || !tappables.TryGetValue(TouchData with { TType = ETouchCType.ETCSingle }, out var tapped))
            return;
        tapped.Touch.SetIsCanDoubleClick(false);
        Node node = tapped.Touch.Node;
        if (TouchData.TType == ETouchCType.ETCDouble && tapped.CanThrow?.Invoke() == true)
            tapped.Throw!();
        else if (node.Get<Chore>()?.Tap() != true && !tapped.Tap())
        {
            Refuse(node);
            tapped.Touch.SetIsCanDoubleClick(tapped.CanThrow?.Invoke() == true);
        }
    }

    /// <summary>Lets an object's taps come to these answers. A restaurant does this for objects of its own.</summary>
    /// <param name="tap">Answers whether the tap did something.</param>
    protected void Answer(Node target, Func<bool> tap, Func<bool>? canThrow = null, Action? throwAway = null)
    {
        if (target.Get<TouchResponser>() is not { } touch)
            return;
        touch.GameTouchHandle.Add(OnTouchHandle);
        tappables.Add(touch.Data, new Tappable(touch, tap, canThrow, throwAway));
    }

    private static void Refuse(Node fixture)
    {
        KitchenEffects.Refuse(fixture.Get<TmProductContainer>()?.GetIngredientGroup() ?? fixture.Require<TmDevice>().Body);
        PlaySound(SoundIds.CupSound);
    }

    private static void PlaySound(int number)
    {
        if (number > 0)
            VoiceManager.CommonPlaySound(number, true);
    }

    /// <summary>What a double tap on a slot, or on the row as a whole, would throw away. Burnt food goes first.</summary>
    private static TmProductContainer? ThrowableOf(SlotRow row, TmProductContainer? tapped = null) =>
        (tapped is null || row.Spec.Piled ? row.Slots : row.With(tapped)).Where(row.CanThrow).MaxBy(slot => slot.ProductIsBurned());

    private static void Throw(SlotRow row, TmProductContainer slot)
    {
        foreach (var each in row.With(slot))
            each.DestroyCurrentProduct(IsDouble: true);
    }

    private static bool TapGauge(MachineSpec machine, Gauge gauge)
    {
        if (!gauge.Restore())
            return false;
        gauge.Tended.Raise();
        ShowGiving(machine, gauge.Node, StirSeconds);
        return true;
    }

    private static bool Tend(MachineSpec machine, Node node, SlotRow row)
    {
        if (!row.Slots.Any(slot => slot.Node.Get<Chore>()?.Tap() == true))
            return false;
        ShowGiving(machine, node, StirSeconds);
        return true;
    }

    private bool TapSource(SourceSpec source) =>
        Lessons.Heed(source, steps.Exists(step => step.Source == source && Carry(step, null)), IsFree(source));

    private bool TapSlot(SlotRow row, TmProductContainer slot) =>
        Lessons.Heed(row.Spec, row.Steps.Exists(step => Carry(step, slot)), row.CanMoveOn(slot), slot);

    private bool TapRow(SlotRow row) =>
        Lessons.Heed(row.Spec, row.Steps.Exists(step => row.Slots.Any(slot => Carry(step, slot))), row.Slots.Any(row.CanMoveOn));

    private Gauge? KeeperOf(Node station)
    {
        foreach (var gauge in gauges)
        {
            if (gauge.Kept.Contains(station))
                return gauge;
        }
        return null;
    }

    private void ThrowSpoilt(Node station)
    {
        SpecialCookDestoryProduct(station);
        VoiceManager.PlayTrashThrow();
        KeeperOf(station)!.Restock();
    }

    private sealed record Tappable(TouchResponser Touch, Func<bool> Tap, Func<bool>? CanThrow, Action? Throw);
}
