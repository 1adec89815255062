/*
 * Turns a kitchen description into the flat list of steps that KitchenRules publishes and
 * evaluates. Read collects them through one StepsOf overload each for stations, machines and rows,
 * drops tapped steps that have no handle, and then gives each remaining step its first level.
 * Handing copies a source's conditions into the step, while the steps that a row performs on
 * itself set only the few they need.
 */
using Harborbite.Kitchen.Description;

namespace Harborbite.Kitchen.Rules;

/// <summary>Reads the steps out of a kitchen's description.</summary>
internal sealed class StepList(KitchenDescription kitchen)
{
    /// <summary>Of a row's own steps, a tap carries out the first that it can.</summary>
    public List<Step> Read()
    {
        List<Step> steps =
            [.. kitchen.Stations.SelectMany(StepsOf), .. kitchen.Machines.SelectMany(StepsOf), .. kitchen.Rows.SelectMany(StepsOf)];
        // Must come before the levels are set, because FirstLevelOf relies on a tapped step having
        // a handle.
        steps.RemoveAll(step => !step.ByItself && kitchen.HandleOf(step.Source) is null);
        foreach (var step in steps)
            step.From = FirstLevelOf(step);
        return steps;
    }

    private static Step Handing(StepKind kind, SourceSpec source, RowSpec to, int ingredient, bool byItself = false) =>
        new(kind, source, to)
        {
            Gives = Food.Of(ingredient) + Food.Of(source.Also),
            Needs = Food.Of(source.Needs),
            AnyOf = Food.Of(source.AnyOf),
            Not = Food.Of(source.Not),
            AtLeast = source.AtLeast,
            Prefers = Food.Of(source.Prefers),
            Afterwards = source.Afterwards,
            FillsAll = source.FillsAll,
            ByItself = byItself,
        };

    private IEnumerable<Step> StepsOf(StationSpec station)
    {
        StepKind kind = station.Turns ? StepKind.Turn : StepKind.Put;
        return station.Onto.Select(row => Handing(kind, station, kitchen.Row(row), station.Ingredient));
    }

    private IEnumerable<Step> StepsOf(MachineSpec machine)
    {
        if (machine.Makes > 0)
            yield return Handing(StepKind.Make, machine, kitchen.Row(machine.Row!), machine.Makes, machine.Repeats);
    }

    /// <summary>
    /// The order of the yields is the priority of a tap, so moving one can change what a tap does.
    /// </summary>
    private IEnumerable<Step> StepsOf(RowSpec row)
    {
        if (row.Cooks && !kitchen.IsTurnedByStation(row))
            yield return new Step(StepKind.Turn, row, row) { Gives = Food.Of(row.TurnAdds), FillsAll = row.Together };
        // AtLeast = 1 makes Allows refuse an empty slot, so the step counts as a topping.
        if (row.TapAdds > 0)
            yield return new Step(StepKind.Put, row, row) { Gives = Food.Of(row.TapAdds), AtLeast = 1 };
        if (row.Finishes != Trigger.Never)
            yield return new Step(StepKind.Finish, row, row) { ByItself = row.Finishes == Trigger.ByItself };
        // Pairs each entry with its successor: 3, 5, 8 gives 3 to 5 and 5 to 8, and a single entry
        // gives no step.
        foreach (var (unripe, ripe) in row.Ripens.Zip(row.Ripens.Skip(1)))
            yield return new Step(StepKind.Ripen, row, row) { Needs = Food.Of(unripe), Gives = Food.Of(ripe), ByItself = true };
        if (row.Oven is not null)
            yield return new Step(StepKind.TakeOut, row, row);
        if (row.Serves)
            yield return new Step(StepKind.Serve, row, row);
        if (row.Stacks)
            yield return new Step(StepKind.Stack, row, row);
        // A move passes 0 as it has no ingredient of its own; Step.Brings supplies the moved food
        // or the target's Becomes.
        foreach (string next in row.Onto)
            yield return Handing(StepKind.Move, row, kitchen.Row(next), 0, row is { HandsOn: true, IfFull: Surplus.Waits });
        if (row.Fills is not [])
            yield return new Step(StepKind.Fill, row, row) { Gives = Food.Of(row.Fills), FillsAll = row.Together };
        if (row.Refills is not [])
            yield return new Step(StepKind.Fill, row, row) { Gives = Food.Of(row.Refills), FillsAll = true, ByItself = true };
    }

    private int FirstLevelOf(Step step)
    {
        // The latest arrival decides: fixtures from levels 1, 3 and 1 with an ingredient from
        // level 5 give 5.
        FixtureSpec handle = step.ByItself ? step.To : kitchen.HandleOf(step.Source)!;
        FixtureSpec[] fixtures = [step.Source, step.To, handle];
        IEnumerable<int> ofIngredients = step.Gives.Numbers.Select(number => kitchen.Ingredient(number).From);
        return fixtures.Select(kitchen.FirstLevelOf).Concat(ofIngredients).Max();
    }
}
