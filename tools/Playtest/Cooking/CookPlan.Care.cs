using Harborbite.Kitchen;
using Harborbite.Kitchen.Mechanisms;
using Harborbite.Kitchen.Rules;
using Harborbite.Level;

namespace Harborbite.Playtest.Cooking;

// What the kitchen asks for whatever is ordered: a turn, wood, a brush.
public sealed partial class CookPlan
{
    /// <summary>Food is rescued when it would burn within this many taps.</summary>
    private const int TapsOfSafety = 6;

    private CookMove? Rescue() => FirstOfSlots(static (plan, row, slot) => plan.Rescue(row, slot)) ?? TendGauges();

    private CookMove? Rescue(SlotRow row, TmProductContainer slot)
    {
        if (slot.ProductNeedChangeSide)
            return Turn(row, slot);
        bool burnsSoon = slot.Speed > 0 && slot.SecondsUntilBurnt < skill.SecondsPerTap * TapsOfSafety;
        if (!burnsSoon)
            return null;
        CookMove? move = TakeOut(row, slot) ?? MoveOn(row, slot, onlyToEmpty: false);
        return move is null && !GameModeBase.IsCanBurned ? ThrowAway(row, slot) : move;
    }

    private CookMove? Turn(SlotRow row, TmProductContainer slot) => controller.Steps
        .Where(step => step.Kind == StepKind.Turn && step.To == row.Spec)
        .Select(step => TapFor(step, row, slot))
        .FirstOrDefault(move => move is not null);

    private CookMove? TendGauges()
    {
        for (int i = 0; i < controller.Gauges.Count; i++)
        {
            Gauge gauge = controller.Gauges[i];
            if (gauge.IsSpoilt && GameModeBase.IsCanAbandon)
                return new CookMove(gauge.Kept[0], Twice: true);
            if (gauge is { IsFresh: true, Left: <= Gauge.Low } && (gauge.Kept.Count > 0 || gauge.Slots.Any(slot => slot.Working)))
                return new CookMove(gauge.Node);
        }
        return null;
    }

    private CookMove? DoChores() => controller.Chores.FirstOrDefault(chore => chore.WantsTap) is { } due ? new CookMove(due.Node) : null;

    private CookMove? Tidy() => FirstOfSlots(static (plan, row, slot) => plan.Tidy(row, slot));

    private CookMove? Tidy(SlotRow row, TmProductContainer slot)
    {
        if (TakeOut(row, slot) is { } takeOut)
            return takeOut;
        if (slot.ProductIsBurned())
            return ThrowAway(row, slot);
        if (slot.SecondsUntilBurnt is not null)
            return MoveOn(row, slot, onlyToEmpty: false);

        // The food is safe here. Further on it might burn before somebody orders it, so it stays where nothing may be wasted.
        bool mayMove = !KitchenState.ForbidsWaste && slot.Cooks && !claims.ContainsKey(slot) && row.Spec.Ripens is [];
        return mayMove ? MoveOn(row, slot, onlyToEmpty: true) : null;
    }

    private static CookMove? TakeOut(SlotRow row, TmProductContainer slot) =>
        slot is { IsInOven: true, Working: false } ? Tap(row, slot) : null;

    private CookMove? MoveOn(SlotRow row, TmProductContainer slot, bool onlyToEmpty)
    {
        if (!row.CanMoveOn(slot))
            return null;
        foreach (var step in row.Steps)
        {
            if (step.Kind == StepKind.Move && controller.Row(step.To).TargetOf(step, slot.Food) is { } target)
                return !onlyToEmpty || target.IsEmpty() ? Tap(row, slot) : null;
        }
        return null;
    }

    private CookMove? FirstOfSlots(Func<CookPlan, SlotRow, TmProductContainer, CookMove?> moveOf)
    {
        for (int i = 0; i < controller.Rows.Count; i++)
        {
            SlotRow row = controller.Rows[i];
            for (int j = 0; j < row.Slots.Count; j++)
            {
                if (moveOf(this, row, row.Slots[j]) is { } move)
                    return move;
            }
        }
        return null;
    }
}
