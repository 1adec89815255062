using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>One device of a restaurant. Its lists hold entry L − 1 for upgrade level L.</summary>
public sealed class MachineInfo : IUpgradeInfo
{
    /// <summary>2000000 + restaurant × 100 + the device's number.</summary>
    public int id { get; init; }

    [RefersTo(Referent.City)]
    public int cityId { get; init; }

    [RefersTo(Referent.Restaurant)]
    public int region { get; init; }

    /// <summary>Its line in the upgrade list plays the drop animation.</summary>
    public bool dropAnim { get; init; }

    /// <summary>That animation shows <see cref="useImg"/> in place of <see cref="storeImg"/>.</summary>
    public bool dropUseImg { get; init; }

    /// <summary>The stem of the picture in the level; the upgrade level follows.</summary>
    public string useImg { get; init; } = "";

    /// <summary>The stem of the picture on the upgrade panel.</summary>
    public string storeImg { get; init; } = "";

    /// <summary>In percent; 0 means 100.</summary>
    public int storeImgScale { get; init; }

    [RefersToText]
    public int textId { get; init; }

    public string text { get; init; } = "";

    /// <summary>The main level from which the device is there.</summary>
    public int minLevel { get; init; }

    /// <summary>Seconds until finished food burns.</summary>
    public List<int> overcook { get; init; } = [];

    public List<int> portions { get; init; } = [];
    public List<int> cookTime { get; init; } = [];

    /// <summary>What the step to the next level costs.</summary>
    public List<int> upgradeGold { get; init; } = [];

    public List<int> upgradeDiamond { get; init; } = [];

    /// <summary>The main level from which the step to the next level is recommended.</summary>
    public List<int> recomLevels { get; init; } = [];
}
