using Harborbite.Kitchen;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Mechanisms;
using Harborbite.Kitchen.Rules;

namespace Harborbite.Playtest.Cooking;

// What can be done before anybody orders it.
public sealed partial class CookPlan
{
    /// <summary>With nothing else to do: starts the machines, and cooks as many bases as there are plates to take them.</summary>
    private CookMove? Stock()
    {
        foreach (var step in menu.StockOf(controller))
        {
            if ((step.Kind == StepKind.Make || HasRoomAhead(controller.Row(step.To))) && Begin(step) is { } move)
                return move;
        }
        return null;
    }

    private bool HasRoomAhead(SlotRow row) => KitchenState.NothingBurns
        || row.Spec.Onto is not [var next, ..]
        || row.Slots.Count(slot => !slot.IsEmpty() && !slot.ProductIsBurned()) < controller.Row(next).Slots.Count(slot => slot.IsEmpty());

    /// <summary>While the next device works, the one before it may begin anew.</summary>
    private CookMove? RefillHeat()
    {
        if (waiting.Count == 0)
            return null;
        foreach (Step step in controller.Steps)
        {
            bool putsOnHeat = step is { Kind: StepKind.Put or StepKind.Fill, ByItself: false, IsTopping: false, To.Cooks: true };
            if (putsOnHeat && step.To.Onto is [var next] && controller.Row(step.To).IsEmpty && IsFullyAtWork(controller.Row(next))
                && Begin(step) is { } move)
                return move;
        }
        return null;

        static bool IsFullyAtWork(SlotRow row) => row.Slots.Count > 0 && row.Slots.All(slot => slot.Working);
    }

    /// <summary>Where nothing burns, food may wait on the heat: what comes free is filled again.</summary>
    private CookMove? FillHeat() =>
        KitchenState.NothingBurns ? menu.HeatOf(controller).Select(Fill).FirstOrDefault(move => move is not null) : null;

    /// <summary>Where there is a choice of food, the rarest comes next, and one slot stays free for what will be ordered.</summary>
    private CookMove? Fill(IGrouping<RowSpec, Step> heat)
    {
        var slots = controller.Row(heat.Key).Slots;
        int keptFree = flow.HasOneBeginning(heat.Key) ? 0 : 1;
        if (slots.Count(slot => slot.IsEmpty()) <= keptFree)
            return null;
        IEnumerable<Step> rarestFirst = heat.OrderBy(step => slots.Count(slot => slot.Food.HasAny(step.Gives)));
        return rarestFirst.Select(Begin).FirstOrDefault(move => move is not null);
    }

    /// <summary>Where nothing burns, plain dishes are made that toppings can turn into any other.</summary>
    private CookMove? MakeAhead() =>
        KitchenState.NothingBurns ? menu.PlainOf(controller).Select(MakeAhead).FirstOrDefault(move => move is not null) : null;

    private CookMove? MakeAhead(Plate goal)
    {
        var row = controller.Row(goal.Row);
        TmProductContainer? slot = Claim(row, goal);
        while (slot is not null && row.PlateIn(slot) == goal)
            slot = Claim(row, goal);
        return slot is null ? null : Advance(row, slot, goal);
    }

    /// <summary>Takes a step in an empty slot.</summary>
    private CookMove? Begin(Step step)
    {
        var row = controller.Row(step.To);
        return row.TargetOf(step) is { } slot && slot.IsEmpty() ? TapFor(step, row, slot) : null;
    }
}
