using Harborbite.ConfigureTable;
using Harborbite.Kitchen.Devices;
using Harborbite.Kitchen.TmTouch;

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

    public float Scale { get; set; } = 1;

    /// <summary>The size of the area that takes taps; without it, none are taken.</summary>
    public Vector2? Tap { get; set; }

    public Vector2 TapAt { get; set; }
    public ETouchObjectType Touch { get; set; }

    /// <summary>Tells apart fixtures of the same <see cref="Touch"/>.</summary>
    public int TouchGroup { get; set; }

    /// <summary>Where its clock is, from its own place; without it there is none.</summary>
    public Vector2? Clock { get; set; }

    public float ClockScale { get; set; } = 0.75f;

    /// <summary>The sound with which its work begins.</summary>
    [RefersToSound]
    public int Sound { get; set; }

    public List<PartSpec> Parts { get; set; } = [];

    /// <summary>What a single tap on it, or on its slot of this index, says.</summary>
    public abstract TmTouchData TouchOf(int index);

    protected TmTouchData TouchAs(ETouchItemType role, int number) =>
        new(ETouchCType.ETCSingle, Touch, number, role, ingredientGourp: TouchGroup);
}

/// <summary>A fixture from which a tap sends food to a row: to its first empty slot, or with <see cref="Needs"/> onto a dish.</summary>
public abstract class SourceSpec : FixtureSpec
{
    public string? Onto { get; set; }

    /// <summary>The dish must hold all of these.</summary>
    public List<int> Needs { get; set; } = [];

    /// <summary>The dish must hold none of these. Nothing goes on twice.</summary>
    public List<int> Not { get; set; } = [];

    /// <summary>Whether an ingredient from here may join a slot that holds these.</summary>
    public bool Fits(int ingredient, IReadOnlyList<int> held) => Needs.Count == 0
        ? held.Count == 0
        : Needs.TrueForAll(held.Contains) && !Not.Exists(held.Contains) && !held.Contains(ingredient);
}

/// <summary>A never-ending supply of one ingredient.</summary>
public sealed class StationSpec : SourceSpec
{
    public StationSpec() => Touch = ETouchObjectType.ETObjIngredientPlate;

    public int Ingredient { get; set; }
    public Vector2 At { get; set; }

    /// <summary>A tap fills every slot that fits.</summary>
    public bool FillsAll { get; set; }

    public override TmTouchData TouchOf(int index) => TouchAs(ETouchItemType.ETIT_Ingredient, Ingredient);
}

/// <summary>The like slots of one device: trays, plates, cups. Its level says how many are open.</summary>
public sealed class RowSpec : SourceSpec
{
    public int Device { get; set; }

    /// <summary>The slots' places.</summary>
    public List<Vector2> At { get; set; } = [];

    /// <summary>Their places at level 1 and 2, where those differ.</summary>
    public List<Vector2> AtLevel1 { get; set; } = [];

    public List<Vector2> AtLevel2 { get; set; } = [];

    /// <summary>The picture in place of a slot that is not open yet.</summary>
    public string? Cover { get; set; }

    /// <summary>The slot's picture is an empty cup or bowl, which gives way to the dish.</summary>
    public bool GivesWay { get; set; }

    public Vector2 DishAt { get; set; }
    public float DishScale { get; set; } = 1;

    /// <summary>What is put here takes the device's time, and then burns unless the row serves.</summary>
    public bool Cooks { get; set; }

    /// <summary>Its slots leave it to a machine of the restaurant's own to say when their food is done, and when burnt.</summary>
    public bool TimedByMachine { get; set; }

    /// <summary>Every burnt item counts against the player, not the dish as one.</summary>
    public bool BurnsEach { get; set; }

    /// <summary>What is put here stays raw. It moves on once it makes a dish.</summary>
    public bool KeepsRaw { get; set; }

    /// <summary>Its dishes go to the customers.</summary>
    public bool Serves { get; set; }

    /// <summary>A tap on any of its slots acts on the first finished one.</summary>
    public bool InTurn { get; set; }

    /// <summary>A tap moves its dish to the kitchen's tower.</summary>
    public bool Stacks { get; set; }

    /// <summary>A double tap throws the dish away.</summary>
    public bool Throws { get; set; } = true;

    /// <summary>The ingredient with which an empty slot fills itself.</summary>
    public int Refills { get; set; }

    /// <summary>The daily task that each dish served from here advances.</summary>
    public EDailyTaskType? Task { get; set; }

    public override TmTouchData TouchOf(int index) => TouchAs(Serves ? ETouchItemType.ETIT_Container : ETouchItemType.ETIT_Slot, index + 1);

    public Vector2 PlaceOf(int index, int level) =>
        (level == 1 ? AtLevel1 : level == 2 ? AtLevel2 : At) is var places && index < places.Count ? places[index] : At[index];
}

/// <summary>The body of a device. It works visibly while its row does.</summary>
public sealed class MachineSpec : FixtureSpec
{
    public int Device { get; set; }
    public Vector2 At { get; set; }

    /// <summary>The number that its taps carry.</summary>
    public int Id { get; set; } = 1;

    /// <summary>The row that belongs to it. A tap on a machine that makes nothing acts on the row's first finished slot.</summary>
    public string? Row { get; set; }

    /// <summary>A tap starts its clock, and when that has run out every empty slot of its row gets this ingredient.</summary>
    public int Makes { get; set; }

    /// <summary>The seconds for which what it made is on its way into the slots.</summary>
    public float FallSeconds { get; set; }

    /// <summary>The sound that goes on while its clock runs.</summary>
    [RefersToSound]
    public int WorkSound { get; set; }

    [RefersToSound]
    public int DoneSound { get; set; }

    /// <summary>How it shows that its row's cups fill; its <see cref="FixtureSpec.Sound"/> then loops meanwhile.</summary>
    public DrinkMachineType? Pours { get; set; }

    public override TmTouchData TouchOf(int index) => TouchAs(ETouchItemType.ETIT_Device, Id);
}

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
    public PartTime When { get; set; }
    public PartDepth Depth { get; set; }

    /// <summary>For a part of the room: the device with which it comes and is upgraded.</summary>
    public int Device { get; set; }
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
