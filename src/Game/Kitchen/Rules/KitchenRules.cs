using Harborbite.Kitchen.Description;

namespace Harborbite.Kitchen.Rules;

/// <summary>
/// A kitchen's steps, and what each of them makes of a slot. The controller carries them out, and the content compiler and the automatic
/// cook search them, so all three agree.
/// </summary>
public sealed class KitchenRules(KitchenDescription kitchen)
{
    private readonly List<Food> menu = [.. kitchen.Groups.SelectMany(group => group.Dishes, (_, dish) => Food.Of(dish.Of))];
    private readonly Food turning =
        Food.Of(kitchen.Ingredients.Where(each => each is { Cooks: true, Turns: true }).Select(each => each.Number));
    private readonly Dictionary<RowSpec, Food> admitted = kitchen.Rows.ToDictionary(row => row, row => Food.Of(row.Takes));
    private readonly Dictionary<RowSpec, List<Food>> gathered =
        kitchen.Rows.ToDictionary(row => row, row => row.Gathers.ConvertAll(Food.Of));

    public IReadOnlyList<Step> Steps { get; } = new StepList(kitchen).Read();

    /// <summary>What a step makes of a slot; null if it cannot act on it.</summary>
    /// <param name="moved">The food that it brings from another slot.</param>
    public Plate? Result(Step step, Plate before, Food moved = default) => step.Kind switch
    {
        StepKind.Turn when before.Doneness == Doneness.Halfway && step.Allows(before.Food) =>
            new Plate(before.Row, before.Food + step.Gives),
        StepKind.Finish when before.Doneness == Doneness.Raw && IsWhole(before) => new Plate(before.Row, before.Food),
        StepKind.Ripen when before.Doneness == Doneness.Done && step.Allows(before.Food) =>
            new Plate(before.Row, before.Food - step.Needs + step.Gives),
        StepKind.TakeOut when before.Doneness == Doneness.InOven => new Plate(before.Row, before.Food),
        StepKind.Put or StepKind.Make or StepKind.Fill or StepKind.Move => Added(step, before, step.Brings(moved)),
        _ => null,
    };

    /// <summary>
    /// Whether food may leave its slot for another: when it is done, or raw and whole on a bench that does not finish it.
    /// </summary>
    public bool CanMoveOn(Plate plate)
    {
        if (plate.Food.IsEmpty)
            return false;
        if (plate.Doneness == Doneness.Raw)
            return plate.Row.Finishes == Trigger.Never && IsWhole(plate);
        return plate.Doneness == Doneness.Done;
    }

    public bool IsDish(Food food) => menu.Contains(food);

    /// <summary>Whether raw food on a workbench still lacks something.</summary>
    public bool IsUnfinished(Plate plate) => plate.Doneness == Doneness.Raw && !IsWhole(plate);

    /// <inheritdoc cref="KitchenDescription.ThrowingFrom"/>
    public Throwing ThrowingFrom(RowSpec row) => kitchen.ThrowingFrom(row);

    private static bool HasRoomOn(Step step, Plate before)
    {
        if (before.Food.IsEmpty)
            return !step.Afterwards;
        if (step.Kind == StepKind.Fill || (before.Doneness is Doneness.Halfway or Doneness.InOven))
            return false;
        if (before.Row.KeepsRaw)
            return step.Afterwards == (before.Doneness == Doneness.Done);

        // A pan or a store holds one thing, unless something is meant to go on top of it.
        return before.Row.Serves || before.Row.Stacks || step.IsTopping;
    }

    private Plate? Added(Step step, Plate before, Food added)
    {
        var (row, held, _) = before;
        bool isAdmitted = admitted[row].IsEmpty || (held + added).HasAny(admitted[row]);
        if (held.HasAny(added) || !step.Allows(held) || !HasRoomOn(step, before) || !isAdmitted || !IsOnMenu(held + added))
            return null;
        return new Plate(row, held + added, DonenessAfter(step, before, added));
    }

    private Doneness DonenessAfter(Step step, Plate before, Food added)
    {
        if (before.Row.KeepsRaw && !step.Afterwards)
            return Doneness.Raw;
        if (before.Row.Cooks && added.HasAny(turning))
            return Doneness.Halfway;
        if (before.Row.Oven is not null && before.Food.IsEmpty)
            return Doneness.InOven;
        return Doneness.Done;
    }

    /// <summary>The menu rule: food only comes together where it is still part of some dish.</summary>
    private bool IsOnMenu(Food food)
    {
        foreach (var dish in menu)
        {
            if (dish.HasAll(food))
                return true;
        }
        return false;
    }

    private bool IsWhole(Plate plate)
    {
        foreach (var enough in gathered[plate.Row])
        {
            if (plate.Food.HasAll(enough))
                return true;
        }
        return gathered[plate.Row] is [] && IsDish(plate.Food);
    }
}
