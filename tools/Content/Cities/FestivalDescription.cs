namespace Harborbite.Content.Cities;

/// <summary>A festival's "map.xml". How its levels follow each other stands with their other numbers, in its "levels.xml".</summary>
public sealed class FestivalDescription : MapDescription
{
    public const string FileName = "map.xml";

    public List<FestivalBuilding> Building { get; set; } = [];

    /// <summary>In the order of their numbers.</summary>
    public List<FestivalLevel> Level { get; set; } = [];

    public override IEnumerable<PlacedBuilding> Buildings => Building;

    public override IEnumerable<Vector2> Signs => Level.Select(level => level.Gift).OfType<Vector2>();
}

/// <summary>A building that comes alive. A puppet of its picture's name has the clips "lockedidle", "work" and "idle".</summary>
public sealed class FestivalBuilding : PlacedBuilding
{
    /// <summary>The level of the main path whose win wakes it.</summary>
    public int LimitLevel { get; set; }
}

/// <summary>The place of a level's button.</summary>
public sealed class FestivalLevel
{
    public Vector2 At { get; set; }

    /// <summary>The middle of its gift box's lower edge, for a level that has one.</summary>
    public Vector2? Gift { get; set; }
}
