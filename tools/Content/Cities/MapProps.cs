using System.Text.Json;
using Harborbite.Content.Art;
using Harborbite.Content.Tables;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Cities;

/// <summary>A house, a tree or a wave, and one row of a table of props. X and Y are the middle of the picture's lower edge.</summary>
public sealed class Prop
{
    public string Name { get; set; } = "";

    public float X { get; set; }

    public float Y { get; set; }

    public float Scale { get; set; } = 1;

    public bool Mirrored { get; set; }

    internal Vector2 Place => new(X, Y);

    internal string Sprite { get; set; } = "";
}

/// <summary>Gathers a map's props: those of its table, those put by hand, and those scattered in the room that is left.</summary>
internal static class MapProps
{
    private const string SharedFolder = "map";

    /// <summary>Places are vectors, and those have fields.</summary>
    private static readonly JsonSerializerOptions json = new() { IncludeFields = true };

    /// <summary>The middle, from a building's place, of the oval in which a table's props are left out.</summary>
    private static readonly Vector2 yardMiddle = new(0, -150);

    /// <summary>Half the size of that oval.</summary>
    private static readonly Vector2 yardReach = new(300, 190);

    public static List<Prop> Gather(ContentBuild build, MapDescription map, MapGround ground, string file)
    {
        List<Prop> props =
        [
            .. ReadTable(build, map, file).Where(prop => !map.Buildings.Any(building => IsInYard(prop, building))),
            .. map.Prop.SelectMany(rule => rule.At.Select(at => new Prop { Name = rule.Name, X = at.X, Y = at.Y, Scale = rule.Scale })),
        ];
        props.AddRange(Scatter(build, map, ground, props));
        foreach (Prop prop in props)
            prop.Sprite = SpriteOf(build, map, prop.Name);
        return props;
    }

    /// <summary>A picture that is missing has none, and is reported with the scene's other references.</summary>
    public static Vector2 SizeOf(ContentBuild build, string sprite)
    {
        string drawing = DrawingOf(build, sprite);
        return File.Exists(drawing) && build.ReadXml(drawing) is { } svg ? SvgPicture.SizeOf(svg) : default;
    }

    /// <summary>The map's own picture of that name or, if it has none, the one that all maps share.</summary>
    private static string SpriteOf(ContentBuild build, MapDescription map, string name)
    {
        string ownSprite = $"{SharedFolder}-{map.Id}/{name}";
        return File.Exists(DrawingOf(build, ownSprite)) ? ownSprite : $"{SharedFolder}/{name}";
    }

    private static string DrawingOf(ContentBuild build, string sprite) => build.PathOf($"{ArtStep.Folder}/{sprite}.svg");

    /// <summary>Scattering a town takes long, so it is kept until the map's description, its ground or a picture's size changes.</summary>
    private static List<Prop> Scatter(ContentBuild build, MapDescription map, MapGround zones, List<Prop> placed)
    {
        IEnumerable<string> names = map.Scatter.SelectMany(rule => rule.Props).Concat(placed.Select(prop => prop.Name));
        var sizes = names.Distinct().ToDictionary(name => name, name => SizeOf(build, SpriteOf(build, map, name)));
        string ground = File.ReadAllText(MapGround.FileOf(build, map));
        string input = JsonSerializer.Serialize(new { Map = (object)map, placed, sizes }, json) + ground;
        List<Prop>? scattered = null;
        byte[]? cached = build.Cache.GetOrMake(input, ["tools/Content/Cities"], () =>
        {
            int faults = build.Faults.Count;
            scattered = new Scattering(map, zones, name => sizes[name]).ScatterAround(placed);
            return build.Faults.Count == faults ? JsonSerializer.SerializeToUtf8Bytes(scattered, json) : null;
        });
        return scattered ?? JsonSerializer.Deserialize<List<Prop>>(cached, json)!;
    }

    private static bool IsInYard(Prop prop, PlacedBuilding building) =>
        ((prop.Place - building.At - yardMiddle) / yardReach).Length() < building.Scale;

    private static IEnumerable<Prop> ReadTable(ContentBuild build, MapDescription map, string file)
    {
        if (map.Props is null)
            return [];
        string table = Path.GetFullPath(map.Props, Path.GetDirectoryName(file)!);
        if (File.Exists(table))
            return TableFileStep.ReadCsv(build, table, typeof(Prop)).Select(read => (Prop)read.Row);
        build.Fault(new SourcePlace(file), $"there is no file \"{map.Props}\"");
        return [];
    }
}
