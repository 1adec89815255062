namespace Harborbite.Core.Features;

public enum MapGoal
{
    /// <summary>The newest level that can be played.</summary>
    NewestLevel,

    /// <summary>A level that still has a star ticket, and after a win the next one.</summary>
    Ticket,
}

/// <summary>What the player comes to a city's map for. Whoever sends him there leaves it, and the next map takes it.</summary>
public sealed record MapErrand(MapGoal Goal)
{
    private static readonly PerStart<MapErrand?> waiting = new();

    /// <summary>That for which the player is on his way, until a map has taken it.</summary>
    public static MapErrand? Waiting => waiting.Value;

    public static MapErrand? Take()
    {
        MapErrand? errand = waiting.Value;
        waiting.Value = null;
        return errand;
    }

    /// <summary>The player has given it up.</summary>
    public static void Drop() => waiting.Value = null;

    public void LeaveForMap() => waiting.Value = this;
}
