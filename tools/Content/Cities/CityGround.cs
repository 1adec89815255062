using System.Xml.Linq;
using Harborbite.Content.Tables;
using Harborbite.Engine.Templates;
using SkiaSharp;

namespace Harborbite.Content.Cities;

/// <summary>One row of a table of props. X and Y are the middle of the picture's lower edge.</summary>
public sealed class Prop
{
    public string Name { get; set; } = "";

    public float X { get; set; }

    public float Y { get; set; }

    public float Scale { get; set; } = 1;

    public bool Mirrored { get; set; }
}

/// <summary>Reads what a description points at: the path in the ground's drawing, and the table of props.</summary>
internal static class CityGround
{
    private const string PathGroup = "-promenade";

    /// <summary>How far the first and the last button keep from the path's ends.</summary>
    private const float PathMargin = 20;

    /// <summary>The places of the level buttons, evenly spaced; none after a fault.</summary>
    public static List<Vector2> LevelPlaces(ContentBuild build, CityDescription city, string file)
    {
        string drawing = build.PathOf($"art/{city.Path}.svg");
        XElement? group = (File.Exists(drawing) ? build.ReadXml(drawing) : null)?.Descendants()
            .FirstOrDefault(part => part.Attribute("id")?.Value.EndsWith(PathGroup) == true);
        using SKPath? path = group?.Elements().Attributes("d").FirstOrDefault() is { } line ? SKPath.ParseSvgPathData(line.Value) : null;
        if (path is null)
        {
            build.Fault(new SourcePlace(file), $"Path=\"{city.Path}\": expected a drawing with a path in a group \"…{PathGroup}\"");
            return [];
        }

        using var measure = new SKPathMeasure(path);
        float gap = (measure.Length - 2 * PathMargin) / (city.Levels - 1);
        return [.. Enumerable.Range(0, city.Levels).Select(i => measure.GetPosition(PathMargin + i * gap)).Select(at => new Vector2(at.X, at.Y))];
    }

    public static IEnumerable<Prop> Props(ContentBuild build, CityDescription city, string file)
    {
        string table = Path.GetFullPath(city.Props, Path.GetDirectoryName(file)!);
        if (File.Exists(table))
            return TableFileStep.ReadCsv(build, table, typeof(Prop)).Select(read => (Prop)read.Row);
        build.Fault(new SourcePlace(file), $"there is no file \"{city.Props}\"");
        return [];
    }
}
