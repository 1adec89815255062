namespace Harborbite.Kitchen.Description;

/// <summary>What lies over all that is still to come, where nothing else is said: quiet things in the manner of the place.</summary>
public sealed class CoversSpec
{
    /// <summary>A picture with a rim, which grows over neighbouring places.</summary>
    public string Place { get; set; } = "kitchen/cover-linen";

    public string Machine { get; set; } = "kitchen/cover-machine";

    /// <summary>The pale colour of both.</summary>
    public string Color { get; set; } = "#FFFFFF";

    /// <summary>What is embroidered on the large ones.</summary>
    public string? Emblem { get; set; }

    /// <summary>Points between two tables or shelves. No cloth grows over them.</summary>
    public List<Vector2> Between { get; set; } = [];
}
