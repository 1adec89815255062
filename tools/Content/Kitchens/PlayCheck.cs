/*
 * Finds faults in how a kitchen plays, each paired with the record to blame. Faults runs three
 * searches and collects their results at once. Two of them explore the cooking steps through a
 * KitchenFlow, which FlowAt limits to the steps open at a level; the third compares the tap areas
 * of fixtures at each upgrade level.
 */
using Harborbite.Core.CommonDefine;
using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Rules;

namespace Harborbite.Content.Kitchens;

/// <summary>
/// Searches a kitchen's steps: every dish can be made when it is first ordered, no slot gets stuck, and every tap can land.
/// </summary>
internal sealed class PlayCheck(KitchenDescription kitchen)
{
    /// <summary>Each with the record that is to blame.</summary>
    public IEnumerable<(object Record, string Fault)> Faults() => [.. UnmadeDishes(), .. StuckSlots(), .. CoveredAreas()];

    /// <summary>
    /// True if the lower area's middle lies strictly inside the upper one; the lower one's size
    /// plays no part. With an upper width of 100, a horizontal distance of 40 is covered (80 &lt;
    /// 100), but 50 is not.
    /// </summary>
    private static bool Covers(TapArea upper, TapArea lower)
    {
        Vector2 distance = Vector2.Abs(upper.Middle - lower.Middle);
        return distance.X * 2 < upper.Size.X && distance.Y * 2 < upper.Size.Y;
    }

    /// <summary>
    /// Such overlaps are no fault: a machine that serves as handle lying under its own row, and the
    /// slots of a piled row lying over each other.
    /// </summary>
    private static bool AreOneHandle(FixtureSpec upper, FixtureSpec lower) =>
        (lower is MachineSpec { IsHandle: true } machine && machine.Row == upper.Name)
            || (upper == lower && upper is RowSpec { Piled: true });

    private KitchenFlow FlowAt(int level) => new(kitchen.Rules, kitchen.Rules.Steps.Where(step => step.From <= level));

    private IEnumerable<(object, string)> UnmadeDishes()
    {
        IEnumerable<(DishSpec Dish, int Level)> dishes =
            kitchen.Groups.SelectMany(group => group.Dishes, (group, dish) => (dish, kitchen.FirstLevelOf(dish, group)));
        // Grouped so that one flow serves all the dishes that start at the same level.
        foreach (var sameLevel in dishes.GroupBy(entry => entry.Level, entry => entry.Dish))
        {
            KitchenFlow flow = FlowAt(sameLevel.Key);
            foreach (DishSpec dish in sameLevel.Where(dish => flow.GoalOf(dish) is null))
            {
                yield return (dish,
                    $"no order of taps puts this dish into a row that serves at level {sameLevel.Key}, where it is first ordered");
            }
        }
    }

    /// <summary>The rows in which, at some level, food can neither be served nor thrown away.</summary>
    private IEnumerable<(object, string)> StuckSlots()
    {
        // A set, so food stuck in the same row at several levels is reported once.
        HashSet<(RowSpec Row, Food Food)> stuck = [];
        // Only levels at which a step opens need a search, as the steps stay the same in between:
        // with steps from 1 and 5, level 3 would repeat level 1.
        foreach (int level in kitchen.Rules.Steps.Select(step => step.From).Distinct())
        {
            KitchenFlow flow = FlowAt(level);
            foreach (Plate plate in flow.Plates.Where(plate => IsStuck(plate, flow)))
                stuck.Add((plate.Row, plate.Food));
        }
        return stuck.Select(slot =>
            ((object)slot.Row, $"ingredients {slot.Food} can get stuck here: neither served nor thrown away"));
    }

    /// <summary>Burnt food must be thrown away; other food may also leave by the steps.</summary>
    private bool IsStuck(Plate plate, KitchenFlow flow)
    {
        Throwing throwing = kitchen.HandleOf(plate.Row) is null ? Throwing.Never : kitchen.ThrowingFrom(plate.Row);
        // No step can rescue burnt food, so a row that burns and can't be emptied is stuck
        // whatever the plate holds.
        if (throwing == Throwing.Never && kitchen.Burns(plate.Row))
            return true;
        bool canBeThrown = throwing switch
        {
            Throwing.Never or Throwing.Burnt => false,
            Throwing.Unfinished => kitchen.Rules.IsUnfinished(plate),
            _ => true,
        };
        return !canBeThrown && !flow.CanLeave(plate);
    }

    private IEnumerable<(object, string)> CoveredAreas()
    {
        HashSet<(FixtureSpec Lower, FixtureSpec Upper)> covered = [];
        // Repeated for each level because both the number of slots and their places can change
        // with it.
        for (int level = 1; level <= Common.MaxVaildDeviceLv; level++)
        {
            List<TapArea> areas = [.. kitchen.Fixtures.SelectMany(fixture => AreasOf(fixture, level))];
            foreach ((int index, TapArea lower) in areas.Index())
            {
                // A later area counts as lying above an earlier one, so the order of
                // kitchen.Fixtures decides which fixture is blamed.
                foreach (TapArea upper in areas.Skip(index + 1).Where(upper => Covers(upper, lower)))
                    covered.Add((lower.Fixture, upper.Fixture));
            }
        }
        return covered.Where(pair => !AreOneHandle(pair.Upper, pair.Lower))
            .Select(pair => ((object)pair.Lower, $"the middle of its tap area is covered by that of {pair.Upper.Name}"));
    }

    private IEnumerable<TapArea> AreasOf(FixtureSpec fixture, int level)
    {
        // A row's slot count is the entry for the level, or the last one if the list is shorter:
        // counts 1, 2, 3 give 2 at level 2 and 3 at level 5. An empty list would throw.
        IEnumerable<Vector2> places = fixture switch
        {
            RowSpec row => Enumerable.Range(0, kitchen.SlotsOf(row).Take(level).Last()).Select(index => row.PlaceOf(index, level)),
            MachineSpec machine => [machine.At],
            StationSpec station => [station.At],
            _ => [((TowerSpec)fixture).At],
        };
        return fixture.Tap is { } size ? places.Select(place => new TapArea(fixture, place + fixture.TapAt, size)) : [];
    }

    private sealed record TapArea(FixtureSpec Fixture, Vector2 Middle, Vector2 Size);
}
