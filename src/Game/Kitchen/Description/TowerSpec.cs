namespace Harborbite.Kitchen.Description;

/// <summary>A stand on which plates of different dish groups are stacked, to be served as one dish.</summary>
public sealed class TowerSpec : FixtureSpec
{
    /// <summary>The dish group of the stacks, which orders never draw from: they are put together from plates that were drawn.</summary>
    public const int StackGroup = 1;

    private const int FirstStackNumber = 21;

    public Vector2 At { get; set; }

    /// <summary>The dish groups whose plates it takes, one of each. The highest stands on top.</summary>
    public List<int> Groups { get; set; } = [];

    /// <summary>Its pictures with one tier, two, and so on, all standing on the same foot.</summary>
    public List<string> Stands { get; set; } = [];

    /// <summary>Where the lowest dish lies in those pictures, from their middle.</summary>
    public Vector2 DishAt { get; set; }

    public float TierHeight { get; set; }

    /// <summary>Its size in an order bubble.</summary>
    public float MenuScale { get; set; } = 1;

    /// <summary>The place of a tier's dish, counted from the bottom, with y pointing up.</summary>
    public Vector2 PlaceOf(int tier) => KitchenDescription.Upright(DishAt) + new Vector2(0, tier * TierHeight);

    /// <summary>
    /// A dish for every way to fill two tiers or more, with its plates from the top down. A stack begins with the lowest group and skips
    /// none: orders are stacked as high as they can be, so others would hardly ever come up.
    /// </summary>
    public IEnumerable<DishSpec> StacksOf(IEnumerable<GroupSpec> menu)
    {
        List<List<DishSpec>> stacks = [];
        List<List<DishSpec>> highest = [[]];
        foreach (var group in menu.Where(group => Groups.Contains(group.Number)).OrderBy(group => group.Number))
        {
            highest = AddTier(highest, group.Dishes);
            stacks.AddRange(highest);
        }
        return stacks.Where(plates => plates.Count > 1).Select((plates, index) => new DishSpec
        {
            Number = FirstStackNumber + index,
            Name = string.Join(", ", plates.Select(plate => plate.Name)),
            Stacks = plates.ConvertAll(plate => plate.Number),
        });
    }

    private static List<List<DishSpec>> AddTier(List<List<DishSpec>> stacks, List<DishSpec> plates)
    {
        List<List<DishSpec>> higher = [];
        foreach (var stack in stacks)
            higher.AddRange(plates.Select(List<DishSpec> (plate) => [plate, .. stack]));
        return higher;
    }
}
