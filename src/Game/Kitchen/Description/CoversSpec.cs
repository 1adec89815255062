namespace Harborbite.Kitchen.Description;

/// <summary>The usual covers for slots, machines and stations that the player does not have yet.</summary>
public sealed class CoversSpec
{
    /// <summary>Covers a slot or a station. Its rim stays as it is when it is stretched over several neighbouring ones.</summary>
    public string Place { get; set; } = "kitchen/cover-linen";

    public string Machine { get; set; } = "kitchen/cover-machine";

    /// <summary>The tint of both pictures.</summary>
    public string Color { get; set; } = "#FFFFFF";

    /// <summary>A picture on the middle of large covers.</summary>
    public string? Emblem { get; set; }

    /// <summary>Points between two tables or shelves, over which no cover is stretched.</summary>
    public List<Vector2> Between { get; set; } = [];
}
