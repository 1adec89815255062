using Harborbite.Kitchen.Devices;

namespace Harborbite.Kitchen.Description;

/// <summary>Something that stands in the kitchen and may take taps.</summary>
public abstract class FixtureSpec
{
    /// <summary>Its object's name in the scene; slots add their number.</summary>
    public string Name { get; set; } = "";

    public string? Picture { get; set; }

    /// <summary>The picture that takes its place while it works: a lit grill, a closed lid.</summary>
    public string? Working { get; set; }

    /// <summary>In place of a picture: a puppet, which plays "idle", "work" and "burn", each followed by the level.</summary>
    public string? Puppet { get; set; }

    /// <summary>The ingredient whose level picks its picture, if not its device's.</summary>
    public int LevelOf { get; set; }

    /// <summary>The device whose level picks its picture, if it is neither its own nor an ingredient's.</summary>
    public int LevelOfDevice { get; set; }

    public float Scale { get; set; } = 1;

    /// <summary>The size of the area that takes taps; without it, none are taken.</summary>
    public Vector2? Tap { get; set; }

    public Vector2 TapAt { get; set; }

    /// <summary>An ingredient before which it is not there, although its device is.</summary>
    public int ComesWith { get; set; }

    /// <summary>Where its clock is, from its own place; without it there is none.</summary>
    public Vector2? Clock { get; set; }

    public float ClockScale { get; set; } = 0.75f;

    /// <summary>The sound with which its work begins.</summary>
    [RefersToSound]
    public int Sound { get; set; }

    public List<PartSpec> Parts { get; set; } = [];
}

/// <summary>
/// A fixture that sends food to a row: to the first slot, empty or not, where the result is still part of a dish. Nothing goes on twice.
/// </summary>
public abstract class SourceSpec : FixtureSpec
{
    /// <summary>The slot must hold all of these.</summary>
    public List<int> Needs { get; set; } = [];

    /// <summary>The slot must hold one of these.</summary>
    public List<int> AnyOf { get; set; } = [];

    /// <summary>The slot must hold none of these.</summary>
    public List<int> Not { get; set; } = [];

    /// <summary>The slot must hold this many ingredients.</summary>
    public int AtLeast { get; set; }

    /// <summary>Slots that hold one of these come before all others.</summary>
    public List<int> Prefers { get; set; } = [];

    /// <summary>It goes onto what a workbench has finished, not onto its raw food.</summary>
    public bool Afterwards { get; set; }

    /// <summary>Ingredients that come along with whatever it sends.</summary>
    public List<int> Also { get; set; } = [];

    /// <summary>Every slot that takes it gets a portion.</summary>
    public bool FillsAll { get; set; }

    /// <summary>A machine or a workbench only starts while there is room for what it makes.</summary>
    public bool NeedsRoom { get; set; }

    public ChoreSpec? Chore { get; set; }
}

/// <summary>A never-ending supply of one ingredient.</summary>
public sealed class StationSpec : SourceSpec
{
    public int Ingredient { get; set; }
    public Vector2 At { get; set; }

    /// <summary>The rows to which it goes: the first that takes it.</summary>
    public List<string> Onto { get; set; } = [];

    /// <summary>A tap makes no sound while there is no room for it.</summary>
    public bool IsQuietWhenFull { get; set; }

    /// <summary>It goes onto food that has stopped halfway, which then cooks on. A tap on the slot no longer does that.</summary>
    public bool Turns { get; set; }
}

/// <summary>The body of a device. It works visibly while its row does.</summary>
public sealed class MachineSpec : SourceSpec
{
    public MachineSpec() => FillsAll = true;

    public int Device { get; set; }
    public Vector2 At { get; set; }

    /// <summary>The row that belongs to it. A tap on a machine that makes nothing acts on the first slot that it can.</summary>
    public string? Row { get; set; }

    /// <summary>A row whose chores a tap on it does, the first that waits for one: a bucket with a brush.</summary>
    public string? Tends { get; set; }

    /// <summary>A tap starts its clock, and when that has run out its row gets this ingredient. Without a clock that is at once.</summary>
    public int Makes { get; set; }

    /// <summary>It starts by itself whenever its row is empty or, if it needs room, has some.</summary>
    public bool Repeats { get; set; }

    /// <summary>What it makes is there when the level begins.</summary>
    public bool Stocked { get; set; }

    /// <summary>The seconds for which what it made is on its way into the slots.</summary>
    public float FallSeconds { get; set; }

    /// <summary>
    /// One that pours does so only in these last seconds of its clock, into all slots that are free then. Without them it pours all the
    /// time, and fills only the slots into which it began to pour.
    /// </summary>
    public float PourSeconds { get; set; }

    /// <summary>The sound that goes on while its clock runs.</summary>
    [RefersToSound]
    public int WorkSound { get; set; }

    [RefersToSound]
    public int DoneSound { get; set; }

    /// <summary>The sound that loops while it works; 0 for none.</summary>
    public int Hum
    {
        get
        {
            if (Makes > 0)
                return WorkSound;
            return Pours is null ? 0 : Sound;
        }
    }

    /// <summary>
    /// How it shows that its row's cups fill; its <see cref="FixtureSpec.Sound"/> then loops meanwhile. From a machine that does not pour,
    /// its food hops.
    /// </summary>
    public DrinkMachineType? Pours { get; set; }

    /// <summary>It pours into certain cups from the moment when its clock begins to run.</summary>
    public bool PoursFromStart => Pours is not null && PourSeconds <= 0;

    public GaugeSpec? Gauge { get; set; }

    /// <summary>Its taps are its row's.</summary>
    public bool IsHandle => Row is not null && Tap is not null && Makes == 0 && Gauge is null;

    /// <summary>One without any picture only takes its row's taps, as a tier of a stand does.</summary>
    public bool IsSeen => (Picture ?? Puppet) is not null || Parts is not [];
}
