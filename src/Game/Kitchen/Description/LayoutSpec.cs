namespace Harborbite.Kitchen.Description;

/// <summary>
/// How the items of a dish make room for each other where any of several may come together, as scoops of ice cream do.
/// A single item is never moved. Of the layouts that fit a dish, the first with a place for an item applies.
/// </summary>
public sealed class LayoutSpec
{
    /// <summary>The dish group of the dish's first ingredient; 0 for any.</summary>
    public int Group { get; set; }

    /// <summary>How many items the dish must have in all.</summary>
    public int MinItems { get; set; } = 2;

    public int MaxItems { get; set; } = int.MaxValue;

    /// <summary>The ingredients that have no rank: bases and sauces.</summary>
    public List<int> Ignores { get; set; } = [];

    /// <summary>How many ranked items the dish must have; 0 for any number.</summary>
    public int Ranked { get; set; }

    public List<PlaceSpec> Places { get; set; } = [];

    /// <summary>The place of an ingredient among those held by a dish of a group; null if this layout has none for it.</summary>
    public PlaceSpec? PlaceOf(int ingredient, IReadOnlyList<int> held, int group)
    {
        List<int> ranked = [.. held.Except(Ignores).Order()];
        bool fitsGroup = Group == 0 || Group == group;
        bool fitsCount = held.Count >= MinItems && held.Count <= MaxItems && (Ranked == 0 || Ranked == ranked.Count);
        return fitsGroup && fitsCount ? Places.Find(place => place.IngredientAmong(ranked) == ingredient) : null;
    }
}

/// <summary>Where a layout puts one item, with all its layers.</summary>
public sealed class PlaceSpec
{
    public int Ingredient { get; set; }

    /// <summary>In place of an ingredient: 1 is the lowest number in the dish, 2 the next, and -1 the highest.</summary>
    public int Rank { get; set; }

    public Vector2 At { get; set; }
    public float Scale { get; set; } = 1;

    /// <summary>It lies over all items that are not raised.</summary>
    public bool Raised { get; set; }

    internal int IngredientAmong(List<int> ranked)
    {
        if (Rank == 0)
            return Ingredient;
        int index = Rank > 0 ? Rank - 1 : ranked.Count + Rank;
        return ranked.ElementAtOrDefault(index);
    }
}
