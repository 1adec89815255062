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

    private static bool Covers(TapArea upper, TapArea lower) =>
        Vector2.Abs(upper.Middle - lower.Middle) * 2 is var apart && apart.X < upper.Size.X && apart.Y < upper.Size.Y;

    private static bool AreOneHandle(FixtureSpec upper, FixtureSpec lower) =>
        (lower is MachineSpec { IsHandle: true } machine && machine.Row == upper.Name)
            || (upper == lower && upper is RowSpec { Piled: true });

    private KitchenFlow FlowAt(int level) => new(kitchen.Rules, kitchen.Rules.Steps.Where(step => step.From <= level));

    private IEnumerable<(object, string)> UnmadeDishes() =>
        from family in kitchen.Groups
        from ordered in family.Dishes
        group ordered by kitchen.FirstLevelOf(ordered, family) into dishes
        let flow = FlowAt(dishes.Key)
        from dish in dishes
        where flow.GoalOf(dish) is null
        select ((object)dish, $"no order of taps puts this dish into a row that serves at level {dishes.Key}, where it is first ordered");

    /// <summary>Burnt food must be thrown away; other food may also leave by the steps, at every level at which it can be made.</summary>
    private IEnumerable<(object, string)> StuckSlots() =>
        from level in kitchen.Rules.Steps.Select(step => step.From).Distinct()
        let flow = FlowAt(level)
        from plate in flow.Plates
        let throws = kitchen.HandleOf(plate.Row) is null ? Throwing.Never : kitchen.ThrowingFrom(plate.Row)
        where throws == Throwing.Never
            ? kitchen.Burns(plate.Row) || !flow.CanLeave(plate)
            : (throws == Throwing.Burnt || (throws == Throwing.Unfinished && !kitchen.Rules.IsUnfinished(plate))) && !flow.CanLeave(plate)
        group plate by (plate.Row, plate.Food) into stuck
        select ((object)stuck.Key.Row, $"ingredients {stuck.Key.Food} can get stuck here: neither served nor thrown away");

    private IEnumerable<(object, string)> CoveredAreas() =>
        from level in Enumerable.Range(1, 3)
        let areas = kitchen.Fixtures.SelectMany(fixture => AreasOf(fixture, level)).ToList()
        from lower in areas.Index()
        from upper in areas.Skip(lower.Index + 1)
        where Covers(upper, lower.Item) && !AreOneHandle(upper.Fixture, lower.Item.Fixture)
        group level by (Lower: lower.Item.Fixture, Upper: upper.Fixture) into pair
        select ((object)pair.Key.Lower, $"the middle of its tap area is covered by that of {pair.Key.Upper.Name}");

    private IEnumerable<TapArea> AreasOf(FixtureSpec fixture, int level)
    {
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
