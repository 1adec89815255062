using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Rules;

namespace Harborbite.Kitchen.Mechanisms;

/// <summary>The open slots of one row, and what the rules allow in them now.</summary>
public sealed class SlotRow(RowSpec spec, KitchenRules rules, List<TmProductContainer> slots)
{
    public RowSpec Spec => spec;

    public IReadOnlyList<TmProductContainer> Slots => slots;

    /// <summary>The order in which a tap on the row as a whole tries its slots.</summary>
    public IEnumerable<TmProductContainer> SlotsInTurn => spec.FromLast ? slots.AsEnumerable().Reverse() : slots;

    /// <summary>The open steps that a tap on it may carry out, in the order in which they are tried.</summary>
    public List<Step> Steps { get; } = [];

    /// <summary>The machine that takes taps for it, if any.</summary>
    public Node? Handle { get; set; }

    public bool IsEmpty => slots.TrueForAll(slot => slot.IsEmpty());

    /// <summary>Its machine waits for a chore, and hands nothing out.</summary>
    public bool IsShut => Handle?.Get<Chore>() is { IsDue: true };

    public static bool IsBlocked(TmProductContainer slot) => slot.Node.Get<Chore>() is { IsDue: true };

    public Plate PlateIn(TmProductContainer slot) => new(spec, slot.Food, slot.Doneness);

    /// <summary>What to tap for a slot.</summary>
    public Node HandleOf(TmProductContainer slot) => spec.Tap is null ? Handle ?? slot.Node : slot.Node;

    /// <summary>Of a pile only the top is, or the bottom while it is empty.</summary>
    public bool IsWithinReach(TmProductContainer slot)
    {
        if (!spec.Piled)
            return true;
        TmProductContainer top = slots.FindLast(each => !each.IsEmpty()) ?? slots[0];
        return slot == top;
    }

    public bool CanServe(TmProductContainer slot) => slot is { IsReady: true, IsInOven: false } && IsWithinReach(slot) && !IsShut;

    public bool CanMoveOn(TmProductContainer slot) => IsAtRest(slot) && IsWithinReach(slot) && !IsShut && rules.CanMoveOn(PlateIn(slot));

    public bool CanThrow(TmProductContainer slot)
    {
        if (!IsWorthThrowing(slot) || !IsWithinReach(slot))
            return false;
        return rules.ThrowingFrom(spec) switch
        {
            Throwing.Always => true,
            Throwing.UnlessCooking => !slot.Working,
            Throwing.Burnt => slot.ProductIsBurned() || (!slot.Working && slot.Food.HasAny(Food.Of(spec.ThrowsDone))),
            Throwing.Unfinished => !slot.Working && rules.IsUnfinished(PlateIn(slot)),
            _ => false,
        };
    }

    /// <summary>What a double tap on a slot, or on the row as a whole, would throw away. Burnt food goes first.</summary>
    public TmProductContainer? ThrowableAt(TmProductContainer? tapped = null)
    {
        IReadOnlyList<TmProductContainer> candidates = tapped is null || spec.Piled ? slots : With(tapped);
        return candidates.Where(CanThrow).MaxBy(slot => slot.ProductIsBurned());
    }

    /// <inheritdoc cref="ThrowableAt"/>
    public void ThrowAt(TmProductContainer? tapped = null)
    {
        if (ThrowableAt(tapped) is not { } thrown)
            return;
        foreach (var slot in With(thrown))
            slot.DestroyCurrentProduct(IsDouble: true);
    }

    /// <summary>Whether a step can act on a slot now.</summary>
    /// <param name="moved">The food that it brings from another slot.</param>
    /// <param name="joins">It comes in the same moment as what the row has just been given.</param>
    public bool Accepts(Step step, TmProductContainer slot, Food moved = default, bool joins = false)
    {
        if (!IsAtRest(slot))
            return false;
        bool isOpen = slot.IsEmpty() ? CanBegin(slot, joins) : IsWithinReach(slot);
        return isOpen && rules.Result(step, PlateIn(slot), moved) is not null;
    }

    /// <summary>The first slot on which a step can act now.</summary>
    public TmProductContainer? TargetOf(Step step, Food moved = default, bool joins = false)
    {
        TmProductContainer? first = null;
        foreach (var slot in slots)
        {
            if (!Accepts(step, slot, moved, joins))
                continue;
            if (step.Prefers.IsEmpty || slot.Food.HasAny(step.Prefers))
                return slot;
            first ??= slot;
        }
        return first;
    }

    /// <summary>The slots on which a step would act now.</summary>
    public List<TmProductContainer> TargetsOf(Step step, Food moved = default, bool joins = false)
    {
        if (step.FillsAll)
            return slots.FindAll(slot => Accepts(step, slot, moved, joins));
        return TargetOf(step, moved, joins) is { } first ? [first] : [];
    }

    /// <summary>The slots that go with one: all of a row that keeps together.</summary>
    public IReadOnlyList<TmProductContainer> With(TmProductContainer slot) => spec.Together ? slots : [slot];

    /// <summary>Whether an empty slot takes food. A row that cooks together takes nothing new until all of it is empty.</summary>
    private bool CanBegin(TmProductContainer slot, bool joins)
    {
        bool cooksTogether = spec.Together && spec.Cooks;
        return !IsBlocked(slot) && (joins || !cooksTogether || IsEmpty);
    }

    private bool IsWorthThrowing(TmProductContainer slot) =>
        !slot.IsEmpty() && !slot.IsInOven && slot.Food.Count >= spec.ThrowsFrom;

    private static bool IsAtRest(TmProductContainer slot) => !slot.Working && !slot.ProductIsBurned();
}
