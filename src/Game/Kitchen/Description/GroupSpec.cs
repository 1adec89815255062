namespace Harborbite.Kitchen.Description;

/// <summary>A family of dishes. Orders first choose a group, then a dish of it.</summary>
public sealed class GroupSpec
{
    /// <summary>31 for the restaurant's plain drink.</summary>
    public int Number { get; set; }

    /// <summary>How often it is ordered beside the other groups; 0 leaves that to the level.</summary>
    public int Weight { get; set; }

    /// <summary>The devices that its dishes need.</summary>
    public List<int> Devices { get; set; } = [];

    public List<DishSpec> Dishes { get; set; } = [];
}

/// <summary>Something that can be ordered.</summary>
public sealed class DishSpec
{
    /// <summary>The last two digits of its identifier.</summary>
    public int Number { get; set; }

    public string Name { get; set; } = "";

    /// <summary>Its ingredients, in the order in which they are put together.</summary>
    public List<int> Of { get; set; } = [];

    /// <summary>For a dish of the tower, in place of <see cref="Of"/>: the numbers of its plates, from the top down.</summary>
    public List<int> Stacks { get; set; } = [];

    /// <summary>The main level from which it is ordered, if later than its ingredients and devices come.</summary>
    public int From { get; set; }

    /// <summary>How much work it is; without it, one for each ingredient and one more for each that cooks.</summary>
    public float? Work { get; set; }
}
