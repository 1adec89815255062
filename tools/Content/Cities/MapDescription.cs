using Harborbite.City.Decorations;
using Harborbite.Content.Templates;

namespace Harborbite.Content.Cities;

/// <summary>
/// What the maps of cities and of festivals have in common. Places are pixels of the ground's drawing, from its upper left corner.
/// </summary>
public abstract class MapDescription
{
    public static Vector2 Size => new(6000, 3000);

    public int Id { get; set; }

    /// <summary>The drawing of the ground. Its named parts give the path, the coast and the zones; see <see cref="MapGround"/>.</summary>
    public string Ground { get; set; } = "";

    /// <summary>A table of props that are placed one by one, from this file's folder.</summary>
    public string? Props { get; set; }

    public List<PropRule> Prop { get; set; } = [];

    /// <summary>Each fills the room that those before it have left.</summary>
    public List<ScatterRule> Scatter { get; set; } = [];

    public List<TravellerDescription> Traveller { get; set; } = [];

    public List<DecorationDescription> Decoration { get; set; } = [];

    public abstract IEnumerable<PlacedBuilding> Buildings { get; }

    /// <summary>The places of buttons and the like, which no prop may hide.</summary>
    public abstract IEnumerable<Vector2> Signs { get; }

    /// <summary>A place of the drawing in the units of the map's canvas: from its middle, y up.</summary>
    public static Vector2 OnCanvas(Vector2 place) => SceneXml.FromMiddle(place, Size);
}

/// <summary>A picture on a slab of its own, with room around it.</summary>
public abstract class PlacedBuilding
{
    public string Picture { get; set; } = "";

    /// <summary>The middle of the picture's lower edge.</summary>
    public Vector2 At { get; set; }

    public float Scale { get; set; } = 0.88f;
}

/// <summary>How the props of one name behave, and where some of them are put by hand.</summary>
public sealed class PropRule
{
    public string Name { get; set; } = "";

    /// <summary>The middles of the pictures' lower edges.</summary>
    public Vector2[] At { get; set; } = [];

    /// <summary>The size of those that are put by hand.</summary>
    public float Scale { get; set; } = 1;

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
    public string In { get; set; } = MapGround.Land;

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

    /// <summary>Whether it goes back at the end of its route. If not, both ends are hidden: off the map or behind something.</summary>
    public WayBack WayBack { get; set; }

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
