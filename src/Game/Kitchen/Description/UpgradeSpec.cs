namespace Harborbite.Kitchen.Description;

/// <summary>Something that the player upgrades from level 1 to level 3, or less far if it is a device with fewer levels.</summary>
public abstract class UpgradeSpec
{
    /// <summary>Counted from 1 within the restaurant.</summary>
    public int Number { get; set; }

    /// <summary>For developers; players read <see cref="Text"/>.</summary>
    public string Name { get; set; } = "";

    [RefersToText]
    public int Text { get; set; }

    /// <summary>The picture on the upgrade panel.</summary>
    public string Icon { get; set; } = "";

    /// <summary>The city's main level from which it is there.</summary>
    public int From { get; set; }

    /// <summary>What each step costs, where it is sold for a price of its own.</summary>
    public List<int> Gold { get; set; } = [];

    public List<int> Diamonds { get; set; } = [0, 0];

    /// <summary>The main levels from which the steps are recommended.</summary>
    public List<int> Recommended { get; set; } = [];
}

/// <summary>A device's numbers, one for each level.</summary>
public sealed class DeviceSpec : UpgradeSpec
{
    /// <summary>The slots that are open in each of its rows, 0 if it has no row. It has as many levels as this has entries.</summary>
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

    /// <summary>The ingredient that is upgraded together with this one, whichever of the two is bought. It gives the price.</summary>
    public int RisesWith { get; set; }

    /// <summary>It takes the device's time in a slot that cooks. All else is ready the moment it is put down.</summary>
    public bool Cooks { get; set; }

    /// <summary>It cooks in two halves, and waits for a tap between them.</summary>
    public bool Turns { get; set; }

    /// <summary>It stays as it is when the dish around it burns: a sauce, a brush of oil.</summary>
    public bool NeverBurns { get; set; }

    /// <summary>It flashes red before it burns.</summary>
    public bool Reddens { get; set; } = true;

    public ProductSoundType Sound { get; set; } = ProductSoundType.PutBread;

    /// <summary>The scale in an order bubble of the dishes that begin with it. Those too large for their row are drawn smaller.</summary>
    public float MenuScale { get; set; } = 0.69f;

    public List<LayerSpec> Layers { get; set; } = [];

    /// <summary>Its look as several portions, for the dishes that hold one of the kitchen's special ingredients.</summary>
    public List<LayerSpec> MultiLayers { get; set; } = [];
}
