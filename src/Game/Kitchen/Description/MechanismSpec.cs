namespace Harborbite.Kitchen.Description;

/// <summary>
/// After some uses a fixture is blocked until it has had its taps and then its seconds. A station or a machine that makes is used when it
/// gives; a slot when it is emptied; any other machine when a slot of its row is. Each list has an entry for each upgrade level, and the
/// last serves the levels beyond it.
/// </summary>
public sealed class ChoreSpec
{
    public List<int> Uses { get; set; } = [1];
    public List<int> Taps { get; set; } = [0];
    public List<float> Seconds { get; set; } = [0];

    /// <summary>How long the step of each tap takes. One tap that comes in the meantime is remembered until then.</summary>
    public float TapSeconds { get; set; }

    /// <summary>The device whose level counts, if not the fixture's own device or ingredient.</summary>
    public int Device { get; set; }

    public bool BeginsDue { get; set; }

    /// <summary>The fixture's pictures while it has none, one, two and more of its uses left, in place of its own.</summary>
    public List<string> Looks { get; set; } = [];

    /// <summary>The sound of each tap.</summary>
    [RefersToSound]
    public int Sound { get; set; }
}

/// <summary>A machine's value that sinks to nothing in the cook seconds, and that a tap on it restores.</summary>
public sealed class GaugeSpec
{
    /// <summary>A row that cooks at half speed while it is low, and neither cooks nor burns once it is out.</summary>
    public string? Drives { get; set; }

    /// <summary>The fire burns when the level begins, and need not be lit first.</summary>
    public bool BeginsFull { get; set; }

    /// <summary>
    /// Stations that spoil when it is out. A double tap throws their food away, and they are stocked again, as at the start.
    /// </summary>
    public List<string> Keeps { get; set; } = [];

    /// <summary>The device whose cook seconds that stocking takes.</summary>
    public int StockedBy { get; set; }
}

/// <summary>What sets a piece of work off.</summary>
public enum Trigger { Never, ByTap, ByItself }

/// <summary>What becomes of food for which there is no room.</summary>
public enum Surplus { Waits, WantsTap, IsLost }

/// <summary>When a double tap throws a slot's food away.</summary>
public enum Throwing
{
    UnlessCooking,
    Never,
    Burnt,

    /// <summary>Raw food that cannot go on yet: a mistake, and nothing that only waits for room.</summary>
    Unfinished,

    Always,
}
