namespace Harborbite.Kitchen.Description;

/// <summary>When a part is seen.</summary>
public enum PartTime
{
    Always,
    Idle,
    Working,

    /// <summary>While working, blinking: a lamp, or flames.</summary>
    Blinking,

    /// <summary>A door, shut while working.</summary>
    Shut,

    /// <summary>While the no-burn booster is on.</summary>
    NoBurn,

    /// <summary>Hidden until a handle shows it.</summary>
    Called,

    /// <summary>The bottle or pot of a machine that pours, which goes from cup to cup.</summary>
    Pouring,

    /// <summary>The same where it stands while nobody pours with it.</summary>
    Standing,

    /// <summary>While its slot holds anything, or its station is kept fresh.</summary>
    Filled,

    /// <summary>While its slot's food waits for its second step.</summary>
    Halfway,

    Done,

    /// <summary>While its slot holds raw food on which nobody works yet.</summary>
    Raw,

    /// <summary>While its slot's food is burnt, or its station's spoilt.</summary>
    Burnt,

    /// <summary>It shows what is left of a gauge, or of the uses before a chore.</summary>
    Left,

    /// <summary>While a gauge is low or a chore is due. It shows what is left of the chore's taps.</summary>
    Due,
}

/// <summary>A further picture or effect of a fixture, placed from the fixture's own place, or one of the room.</summary>
public sealed class PartSpec
{
    public string? Name { get; set; }
    public string? Picture { get; set; }
    public string? Puppet { get; set; }

    /// <summary>In place of a picture: any template, drawn in pixels.</summary>
    public string? Like { get; set; }

    public Vector2 At { get; set; }
    public float Scale { get; set; } = 1;

    /// <summary>Its picture's size, if not the native one.</summary>
    public Vector2? Size { get; set; }

    public PartTime When { get; set; }
    public PartDepth Depth { get; set; }

    /// <summary>For a part that shows what is left: it is only seen above the first share and up to the second.</summary>
    public Vector2? Between { get; set; }

    /// <summary>How much of its picture is seen, from below, when nothing and when all is left.</summary>
    public Vector2? Drains { get; set; }

    /// <summary>It drains towards its left end instead: a lying bar.</summary>
    public bool Lies { get; set; }

    /// <summary>Its angles when nothing and when all is left.</summary>
    public Vector2? Swings { get; set; }

    /// <summary>The device with whose upgrades it changes, if not its fixture's. A part of the room also comes with it.</summary>
    public int Device { get; set; }

    /// <summary>For a part of the room: the fixture in whose place it stands until that comes.</summary>
    public string? Until { get; set; }
}

/// <summary>Where a part lies among the other pictures.</summary>
public enum PartDepth
{
    /// <summary>On its fixture, under the food.</summary>
    Middle,

    BehindGuests,
    Behind,

    /// <summary>Over the food, under the clocks.</summary>
    Front,
}
