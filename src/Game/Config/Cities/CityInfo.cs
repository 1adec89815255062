using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>One city.</summary>
public sealed class CityInfo
{
    public int id { get; init; }

    [RefersToText]
    public int textId { get; init; }

    public int initialGold { get; init; }

    /// <summary>The tutorials of the first visit.</summary>
    [RefersTo(Referent.Tutorial)]
    public List<int>? cityTutorialIDs { get; init; }

    /// <summary>Its restaurants, first to last.</summary>
    public List<Region> regions { get; init; } = [];
}

/// <summary>One restaurant of a city.</summary>
public sealed class Region
{
    public int id { get; init; }

    /// <summary>The package for unlocking its building.</summary>
    [RefersTo(Referent.Package)]
    public int unlockRaward { get; init; }

    /// <summary>Gold for one diamond.</summary>
    public int exchangeRate { get; init; }

    /// <summary>Cumulative gold for combos of 3 to 8.</summary>
    public List<int> combo { get; init; } = [];

    public int rewards { get; init; }

    /// <summary>The combo window in seconds; 0 for the default.</summary>
    public double comboTime { get; init; }

    /// <summary>The least and the most gold for an advertisement on the map.</summary>
    public List<int> adRewardGold { get; init; } = [];
}
