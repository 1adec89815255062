using Harborbite.Kitchen.Description;

namespace Harborbite.Kitchen.Rules;

/// <summary>A step, taken: it makes one plate into another.</summary>
/// <param name="From">The plate of another row that it empties into this one.</param>
public sealed record Way(Step Step, Plate? From, Plate Before, Plate After)
{
    public Food Adds => After.Food - Before.Food;
}

/// <summary>Follows some of a kitchen's steps to all that a player can make with them, and back from a dish to its beginnings.</summary>
public sealed class KitchenFlow
{
    private readonly KitchenRules rules;
    private readonly List<Step> steps;
    private readonly List<Way> ways = [];
    private readonly List<Plate> plates = [];
    private readonly Dictionary<Plate, HashSet<Plate>> futures = [];
    private readonly Dictionary<(Plate, Plate), List<Way>> routes = [];

    public KitchenFlow(KitchenRules rules, IEnumerable<Step> steps)
    {
        this.rules = rules;
        this.steps = [.. steps];
        plates.AddRange(this.steps.Select(step => new Plate(step.To)).Distinct());
        for (int next = 0; next < plates.Count; next++)
            Explore(next);
    }

    /// <summary>Everything that some order of taps puts into a slot.</summary>
    public IEnumerable<Plate> Plates => plates.Where(plate => !plate.Food.IsEmpty);

    /// <summary>Where a dish is when it is ready to be served or stacked; null if it cannot be made.</summary>
    public Plate? GoalOf(DishSpec dish)
    {
        foreach (var step in steps)
        {
            var goal = new Plate(step.To, Food.Of(dish.Of));
            if ((step.Kind is StepKind.Serve or StepKind.Stack) && plates.Contains(goal))
                return goal;
        }
        return null;
    }

    /// <summary>Whether a slot that holds one plate can come to hold the other.</summary>
    public bool CanBecome(Plate plate, Plate goal) => FutureOf(plate).Contains(goal);

    /// <summary>
    /// The ways that lie between a plate and a goal in the same slot, in the order of their ingredients. Of those that bring the same food,
    /// the ones that are open at once come first.
    /// </summary>
    public IReadOnlyList<Way> WaysBetween(Plate plate, Plate goal)
    {
        if (!routes.TryGetValue((plate, goal), out var route))
        {
            route = FindRoute(plate, goal);
            routes[(plate, goal)] = route;
        }
        return route;
    }

    /// <summary>
    /// Whether everything that is made in a row begins with the same food, so that it is safe to begin before it is ordered.
    /// </summary>
    public bool HasOneBeginning(RowSpec row)
    {
        if (row.Ripens is not [])
            return false;
        var emptySlot = new Plate(row);
        return ways.Where(way => way.Before == emptySlot).Select(way => way.After).Distinct().Count() == 1;
    }

    /// <summary>Whether food leaves its slot without being added to or thrown away.</summary>
    public bool CanLeave(Plate plate)
    {
        bool canBeServed = plate.Doneness == Doneness.Done && (plate.Row.Serves || plate.Row.Stacks) && rules.IsDish(plate.Food);
        if (canBeServed || ways.Exists(way => way.From == plate))
            return true;
        return ways.Exists(way => way.Before == plate && GoesOn(way.Step) && CanLeave(way.After));
    }

    /// <summary>Whether a step brings a slot's food on, with nothing needed from elsewhere.</summary>
    private static bool GoesOn(Step step) => (step.Kind is StepKind.Turn or StepKind.Finish or StepKind.Ripen or StepKind.TakeOut)
        || step is { Kind: StepKind.Put, Source: RowSpec };

    /// <summary>Tries every step on one plate, and every move between it and the plates before it.</summary>
    private void Explore(int index)
    {
        Plate plate = plates[index];
        foreach (var step in steps)
        {
            if (step.Kind != StepKind.Move)
            {
                TryStep(step, null, plate);
                continue;
            }
            for (int other = 0; other < index; other++)
            {
                TryStep(step, plate, plates[other]);
                TryStep(step, plates[other], plate);
            }
        }
    }

    private void TryStep(Step step, Plate? from, Plate before)
    {
        if (before.Row != step.To)
            return;
        if (from is { } source && (source.Row != step.Source || !rules.CanMoveOn(source)))
            return;
        if (rules.Result(step, before, from?.Food ?? default) is not { } after)
            return;
        ways.Add(new Way(step, from, before, after));
        if (!plates.Contains(after))
            plates.Add(after);
    }

    private HashSet<Plate> FutureOf(Plate plate)
    {
        if (futures.TryGetValue(plate, out var future))
            return future;
        future = [plate];
        futures[plate] = future;
        foreach (var way in ways)
        {
            if (way.Before == plate)
                future.UnionWith(FutureOf(way.After));
        }
        return future;
    }

    private List<Way> FindRoute(Plate plate, Plate goal) =>
    [
        .. ways.Where(way => CanBecome(plate, way.Before) && CanBecome(way.After, goal))
            .OrderBy(way => way.Adds.First).ThenBy(way => way.Before != plate)
            .DistinctBy(way => (way.Step, way.From)),
    ];
}
