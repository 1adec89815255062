namespace Harborbite.Engine.Animation;

/// <summary>A named movement: tracks of keys, and events on the way.</summary>
public sealed record Clip(string Name, float Length)
{
    public bool Loop { get; init; }

    /// <summary>The clip's own speed factor.</summary>
    public float Speed { get; init; } = 1;

    /// <summary>A loop that starts at a random time, so that a crowd is out of step.</summary>
    public bool Anywhere { get; init; }

    /// <summary>The clip that follows when this one has ended.</summary>
    public string? Next { get; init; }

    /// <summary>A short clip that a puppet lays over this one now and then, such as blinking. Of several, chance picks one.</summary>
    public string[] With { get; init; } = [];

    /// <summary>The same once more, beside <see cref="With"/>: the small things that a figure does meanwhile.</summary>
    public string[] Habits { get; init; } = [];

    /// <summary>For a clip that is laid over others: the least seconds between two plays.</summary>
    public float ShortestPause { get; init; }

    public float LongestPause { get; init; }

    /// <summary>For a clip that is laid over others: the seconds in which it comes, and in which it goes.</summary>
    public float Fade { get; init; }

    public Track[] Tracks { get; init; } = [];

    /// <summary>In the order of their times.</summary>
    public ClipEvent[] Events { get; init; } = [];

    public ClipSwitch[] Switches { get; init; } = [];

    /// <summary>Changes <paramref name="poses"/>, one for each target, as the clip has them at that time.</summary>
    public void Sample(float time, Span<Pose> poses)
    {
        foreach (var track in Tracks)
            poses[track.Target].Set(track.Channel, track.ValueAt(time));
    }
}

/// <summary>A moment of a clip that its player reports, or at which it calls the operation of that name.</summary>
public sealed record ClipEvent(float Time, string Name, string? Argument, bool IsCall)
{
    /// <summary>Makes the call, if this is one, to the nearest object from the player's upwards that has the operation.</summary>
    internal void CallFrom(Node player)
    {
        if (!IsCall)
            return;
        bool isReceived = player.SendUp(Name, Argument);
        if (!isReceived && player.IsAlive())
            Log.Error($"{player}: no object from here upwards has the operation \"{Name}\" that its clip calls.");
    }
}

/// <summary>Leaves a clip for another as soon as a parameter of the player has a value.</summary>
public sealed record ClipSwitch(string To, string Parameter, int Value);
