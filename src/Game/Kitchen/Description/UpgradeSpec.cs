namespace Harborbite.Kitchen.Description;

/// <summary>Something that the player upgrades twice, from level 1 to level 3.</summary>
public abstract class UpgradeSpec
{
    /// <summary>Counted from 1 within the restaurant.</summary>
    public int Number { get; set; }

    /// <summary>For developers; players read <see cref="Text"/>.</summary>
    public string Name { get; set; } = "";

    public int Text { get; set; }

    /// <summary>The picture on the upgrade panel.</summary>
    public string Icon { get; set; } = "";

    /// <summary>The city's main level from which it is there.</summary>
    public int From { get; set; }

    /// <summary>What each of the two steps costs.</summary>
    public List<int> Gold { get; set; } = [];

    public List<int> Diamonds { get; set; } = [0, 0];

    /// <summary>The main levels from which the two steps are recommended.</summary>
    public List<int> Recommended { get; set; } = [];
}

/// <summary>A device's numbers, one for each level.</summary>
public sealed class DeviceSpec : UpgradeSpec
{
    /// <summary>The slots that are open in each of its rows.</summary>
    public List<int> Portions { get; set; } = [1, 2, 3];

    public List<int> CookSeconds { get; set; } = [0, 0, 0];

    /// <summary>How long finished food may stay; 0 means for ever.</summary>
    public List<int> BurnSeconds { get; set; } = [0, 0, 0];
}

/// <summary>An ingredient: its price and how it looks in a dish.</summary>
public sealed class IngredientSpec : UpgradeSpec
{
    /// <summary>What it adds to a dish's price, at each level.</summary>
    public List<int> Price { get; set; } = [];

    /// <summary>It takes the device's time in a slot that cooks. All else is ready the moment it is put down.</summary>
    public bool Cooks { get; set; }

    /// <summary>It cooks in two halves, and waits for a tap between them.</summary>
    public bool Turns { get; set; }

    public ProductSoundType Sound { get; set; } = ProductSoundType.PutBread;

    /// <summary>The size and place, in an order bubble's row, of the dishes that begin with it.</summary>
    public float MenuScale { get; set; } = 0.59f;

    public Vector2 MenuAt { get; set; }

    public List<LayerSpec> Layers { get; set; } = [];
}

/// <summary>One picture that an ingredient adds to a dish.</summary>
public sealed class LayerSpec
{
    /// <summary>The finished look.</summary>
    public string Picture { get; set; } = "";

    /// <summary>The looks in the first and the second half of the cooking, and when burnt.</summary>
    public string? Raw { get; set; }

    public string? Cooking { get; set; }
    public string? Burnt { get; set; }

    /// <summary>While it cooks the picture appears from below, from the first share of its height to the second: a cup that fills.</summary>
    public Vector2? Rises { get; set; }

    /// <summary>Higher lies in front, whatever was added first.</summary>
    public int Depth { get; set; }

    /// <summary>The ingredient or the device whose level picks the picture, if not its own ingredient's.</summary>
    public int LevelOf { get; set; }

    public int LevelOfDevice { get; set; }

    /// <summary>Hidden in a dish with one of these ingredients, whose own picture then includes it.</summary>
    public List<int> Unless { get; set; } = [];

    /// <summary>Only in an order bubble and in flight: the plate or glass that otherwise belongs to the slot.</summary>
    public bool IsPlate { get; set; }

    public Vector2 At { get; set; }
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
