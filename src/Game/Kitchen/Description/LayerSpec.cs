namespace Harborbite.Kitchen.Description;

/// <summary>Where a dish can lie. One in flight keeps the place that it came from.</summary>
public enum FoodPlace
{
    Plate,
    Stove,
    Tower,
    Order,

    /// <summary>Waiting in a pot or on a tray of its own, as the row says.</summary>
    Store,

    /// <summary>Raw, on a workbench.</summary>
    Bench,

    /// <summary>Being finished there and, unless it is served there, until it moves on. Only layers that name it are seen.</summary>
    Folding,

    /// <summary>
    /// On its way to a stove, where it looks otherwise: it falls into water, or a press closes over it. All other layers are then hidden.
    /// </summary>
    IntoStove,

    /// <summary>The same on its way to a store.</summary>
    IntoStore,

    /// <summary>The same on its way to a plate: soup in its ladle.</summary>
    IntoPlate,
}

/// <summary>One picture that an ingredient adds to a dish. In its names a "*" is its level, and a "#" a second one.</summary>
public sealed class LayerSpec
{
    /// <summary>The finished look.</summary>
    public string Picture { get; set; } = "";

    /// <summary>The looks in the first and the second half of the cooking, and when burnt.</summary>
    public string? Raw { get; set; }

    public string? Cooking { get; set; }
    public string? Burnt { get; set; }

    /// <summary>
    /// Takes the picture's place in each step for which it has a clip: "raw" on a workbench, "prework" and "predone" before the turn, then
    /// "work", "done" and "burn". A clip may add the levels to its name: "work2", "work2_3".
    /// </summary>
    public string? Puppet { get; set; }

    /// <summary>Its puppet's clips are stretched over the time of their step, however long that is.</summary>
    public bool KeepsTime { get; set; }

    /// <summary>
    /// While it cooks the picture appears from below, from the first share of its height to the second: a cup that fills.
    /// </summary>
    public Vector2? Rises { get; set; }

    /// <summary>Higher lies in front, whatever was added first.</summary>
    public int Depth { get; set; }

    /// <summary>The ingredient or the device whose level picks the picture, if not its own ingredient's.</summary>
    public int LevelOf { get; set; }

    public int LevelOfDevice { get; set; }

    /// <summary>The ingredient or the device that gives the second level. Without them the one before it in the recipe does.</summary>
    public int SecondLevelOf { get; set; }

    public int SecondLevelOfDevice { get; set; }

    /// <summary>The second level is that of the dish's first ingredient, whichever that is.</summary>
    public bool SecondLevelOfBase { get; set; }

    /// <summary>The only places in which it is seen: grill marks, a paper liner, a simpler look for the order bubble.</summary>
    public List<FoodPlace> In { get; set; } = [];

    /// <summary>Hidden in a dish with one of these ingredients, whose own picture then includes it.</summary>
    public List<int> Unless { get; set; } = [];

    /// <summary>Only seen in a dish with one of these: a topping, which looks different while it waits in its store.</summary>
    public List<int> With { get; set; } = [];

    /// <summary>An ingredient before which it is not there: one bake is a further loaf from then on.</summary>
    public int ComesWith { get; set; }

    /// <summary>No layout moves it, and it does not fly into a slot: the side of the bowl that holds all items.</summary>
    public bool StaysPut { get; set; }

    /// <summary>Only in an order bubble and in flight: the plate or glass that otherwise belongs to the slot.</summary>
    public bool IsPlate { get; set; }

    public Vector2 At { get; set; }

    /// <summary>How far it moves at each level; the last entry serves the levels beyond it.</summary>
    public List<Vector2> OffsetPos { get; set; } = [];

    public float Scale { get; set; } = 1;

    /// <summary>The first that fits the dish moves the picture.</summary>
    public List<ShiftSpec> Shifts { get; set; } = [];
}

/// <summary>Where a layer lies in a dish that has all of some ingredients and none of others.</summary>
public sealed class ShiftSpec
{
    public List<int> With { get; set; } = [];
    public List<int> Without { get; set; } = [];
    public Vector2 By { get; set; }
    public float Scale { get; set; } = 1;
}
