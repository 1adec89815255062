using Harborbite.ConfigureTable;
using Harborbite.Core;

namespace Harborbite.Content.Cities;

/// <summary>A city's "city.xml".</summary>
public sealed class CityDescription : MapDescription
{
    public const string FileName = "city.xml";

    /// <summary>What the camera looks at while the ship first sails in.</summary>
    public Vector2 FirstView { get; set; }

    /// <summary>The button that leads to the world map.</summary>
    public Vector2 Globe { get; set; }

    public Vector2 Merchant { get; set; }

    /// <summary>Where reward bubbles may float.</summary>
    public Vector2[] Bubbles { get; set; } = [];

    /// <summary>The picture of the next city when this one is finished; that city's coin unless given.</summary>
    public string? NextCityIcon { get; set; }

    /// <summary>One for every ten levels, in the order in which they open.</summary>
    public List<BuildingDescription> Building { get; set; } = [];

    /// <summary>The ship's way: in from the sea, then on from each restaurant.</summary>
    public List<LegDescription> Leg { get; set; } = [];

    public int Levels => Building.Count * LevelInfoTable.LevelsPerBlock;

    public IEnumerable<int> Restaurants => Building.Select(building => building.Restaurant).Where(restaurant => restaurant > 0);

    public override IEnumerable<PlacedBuilding> Buildings => Building;

    public override IEnumerable<Vector2> Signs => [Globe, Merchant];
}

/// <summary>A restaurant or a landmark. A puppet of its picture's name, if there is one, moves it once it is open.</summary>
public sealed class BuildingDescription : PlacedBuilding
{
    /// <summary>
    /// The place on the path at which its ten levels begin. Unless every building has one, all buttons are spaced evenly.
    /// </summary>
    public Vector2? LevelsFrom { get; set; }

    /// <summary>The key of its name.</summary>
    [RefersToText]
    public int Name { get; set; }

    /// <summary>The restaurant's number; 0 for a landmark.</summary>
    public int Restaurant { get; set; }

    /// <summary>Where Ruz stands, unless she finds a pavement before the restaurant, as at a boat.</summary>
    public Vector2? RuzAt { get; set; }

    /// <summary>Fireworks rise over it again and again once it is open.</summary>
    public bool Fireworks { get; set; }

    /// <summary>Where the count of keys hangs, unless over the middle: above a bridge's lock board.</summary>
    public Vector2? KeysAt { get; set; }

    /// <summary>Lifts its key tip over the level buttons and the other tips, whose order is 0.</summary>
    public int KeyTipOrder { get; set; }
}

/// <summary>One voyage of the ship. It begins where the leg before it ends; the first one at its own first point.</summary>
public sealed class LegDescription
{
    public Vector2[] Through { get; set; } = [];

    public float Seconds { get; set; } = 4;
}
