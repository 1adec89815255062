using Harborbite.Content.Templates;
using Harborbite.Core;

namespace Harborbite.Content.Cities;

/// <summary>A city's "city.xml". Places are pixels of the ground's drawing, from its upper left corner.</summary>
public sealed class CityDescription
{
    public const string FileName = "city.xml";
    public const int LevelsPerBuilding = 10;

    public static Vector2 Size => new(6000, 3000);

    public int Id { get; set; }

    /// <summary>The drawing of the ground. Its named parts give the path, the coast and the zones; see <see cref="CityGround"/>.</summary>
    public string Ground { get; set; } = "";

    /// <summary>A table of props that are placed one by one, from this file's folder.</summary>
    public string? Props { get; set; }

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

    public List<PropRule> Prop { get; set; } = [];

    /// <summary>Each fills the room that those before it have left.</summary>
    public List<ScatterRule> Scatter { get; set; } = [];

    public List<TravellerDescription> Traveller { get; set; } = [];

    public List<DecorationDescription> Decoration { get; set; } = [];

    public int Levels => Building.Count * LevelsPerBuilding;

    public IEnumerable<int> Restaurants => Building.Select(building => building.Restaurant).Where(restaurant => restaurant > 0);

    /// <summary>A place of the drawing in the units of the map's canvas: from its middle, y up.</summary>
    public static Vector2 OnCanvas(Vector2 place) => SceneXml.FromMiddle(place, Size);
}

/// <summary>A restaurant or a landmark. A puppet of its picture's name, if there is one, moves it once it is open.</summary>
public sealed class BuildingDescription
{
    public string Picture { get; set; } = "";

    /// <summary>The middle of the picture's lower edge.</summary>
    public Vector2 At { get; set; }

    public float Scale { get; set; } = 0.88f;

    /// <summary>
    /// The place on the path at which its ten levels begin. Unless every building has one, all buttons are spaced evenly.
    /// </summary>
    public Vector2? LevelsFrom { get; set; }

    /// <summary>The key of its name.</summary>
    [RefersToText]
    public int Name { get; set; }

    /// <summary>The restaurant's number; 0 for a landmark.</summary>
    public int Restaurant { get; set; }

    /// <summary>Fireworks rise over it again and again once it is open.</summary>
    public bool Fireworks { get; set; }

    /// <summary>Lifts its key tip over the level buttons and the other tips, whose order is 0.</summary>
    public int KeyTipOrder { get; set; }
}

/// <summary>One voyage of the ship. It begins where the leg before it ends; the first one at its own first point.</summary>
public sealed class LegDescription
{
    public Vector2[] Through { get; set; } = [];

    public float Seconds { get; set; } = 4;
}

/// <summary>How the props of one name behave, and where some of them are put by hand.</summary>
public sealed class PropRule
{
    public string Name { get; set; } = "";

    /// <summary>The middles of the pictures' lower edges.</summary>
    public Vector2[] At { get; set; } = [];

    /// <summary>The clips that move them.</summary>
    public string? Clips { get; set; }

    /// <summary>They lie on the ground, below all that stands on it.</summary>
    public bool Flat { get; set; }
}

/// <summary>Fills a zone of the ground with props. They keep off the streets and each other, and hide neither path nor building.</summary>
public sealed class ScatterRule
{
    /// <summary>The names to choose from; one that is listed twice comes twice as often.</summary>
    public List<string> Props { get; set; } = [];

    /// <summary>The part of the ground that they stand in. They stand on land, unless this is "water".</summary>
    public string In { get; set; } = CityGround.Land;

    /// <summary>The parts that they keep off.</summary>
    public List<string> Off { get; set; } = [];

    /// <summary>A part that they line in close rows. Without one they stand anywhere.</summary>
    public string? Beside { get; set; }

    /// <summary>Half the width of the ground that one takes: a diamond, twice as wide as high.</summary>
    public float Room { get; set; } = 40;

    /// <summary>The least distance between two of them.</summary>
    public float Apart { get; set; }

    /// <summary>The smallest and the largest.</summary>
    public Vector2 Scale { get; set; } = Vector2.One;
}

/// <summary>A car, boat, bird or cloud that follows a route again and again. Its picture faces left.</summary>
public sealed class TravellerDescription
{
    public string Picture { get; set; } = "";

    public Vector2[] Route { get; set; } = [];

    /// <summary>Pixels a second.</summary>
    public float Speed { get; set; } = 100;

    public float Scale { get; set; } = 1;

    public string? Clips { get; set; }

    /// <summary>What its clips can play with PlayCarVoice, by their number from 0 on.</summary>
    public List<string> Sounds { get; set; } = [];

    /// <summary>For a picture that faces right.</summary>
    public bool Flipped { get; set; }

    /// <summary>It passes over everything.</summary>
    public bool Flies { get; set; }
}

/// <summary>A template that is made a few frames after the map, the nearest ones first.</summary>
public sealed class DecorationDescription
{
    public string Template { get; set; } = "";

    public Vector2[] At { get; set; } = [];

    /// <summary>It is made with the map, for one that is needed from the first frame.</summary>
    public bool AtOnce { get; set; }
}
