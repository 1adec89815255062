using System.Xml.Linq;
using Harborbite.Content.Tables;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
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

/// <summary>Reads what a description points at: the path and the coast in the ground's drawing, and the table of props.</summary>
internal static class CityGround
{
    private const string PathGroup = "-promenade";
    private const string LandGroup = "-land";

    /// <summary>Half the ship's width: the water that it needs on every side.</summary>
    private const float ShipClearance = 60;

    /// <summary>How far the first and the last button keep from the path's ends.</summary>
    private const float PathMargin = 20;

    /// <summary>The places of the level buttons, evenly spaced; none after a fault.</summary>
    public static List<Vector2> LevelPlaces(ContentBuild build, CityDescription city, string file)
    {
        using SKPath? path = Outline(build, city, PathGroup);
        if (path is null)
        {
            build.Fault(new SourcePlace(file), $"Path=\"{city.Path}\": expected a drawing with a path in a group \"…{PathGroup}\"");
            return [];
        }

        using var measure = new SKPathMeasure(path);
        float gap = (measure.Length - 2 * PathMargin) / (city.Levels - 1);
        return [.. Enumerable.Range(0, city.Levels).Select(i => measure.GetPosition(PathMargin + i * gap)).Select(at =>
            new Vector2(at.X, at.Y))];
    }

    /// <summary>Reports each leg of the ship that touches the drawing's land.</summary>
    public static void CheckLegs(ContentBuild build, CityDescription city, string file)
    {
        const int Samples = 200;
        using SKPath? land = Outline(build, city, LandGroup);
        Vector2[] sides = [Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY];
        foreach ((int index, LegDescription leg) in city.Leg.Index())
        {
            var way = new Spline(index == 0 ? leg.Through : leg.Through.Prepend(city.Leg[index - 1].Through[^1]));
            IEnumerable<Vector2> aground = Enumerable.Range(0, Samples + 1).Select(sample => way.At((float)sample / Samples))
                .Where(at => sides.Select(side => at + side * ShipClearance).Any(edge => land?.Contains(edge.X, edge.Y) == true));
            foreach (Vector2 at in aground.Take(1))
                build.Fault(new SourcePlace(file), $"the ship runs aground on leg {index + 1}, at {at.X:0} {at.Y:0}");
        }
    }

    public static IEnumerable<Prop> Props(ContentBuild build, CityDescription city, string file)
    {
        string table = Path.GetFullPath(city.Props, Path.GetDirectoryName(file)!);
        if (File.Exists(table))
            return TableFileStep.ReadCsv(build, table, typeof(Prop)).Select(read => (Prop)read.Row);
        build.Fault(new SourcePlace(file), $"there is no file \"{city.Props}\"");
        return [];
    }

    /// <summary>The first path in the part of the drawing whose id ends so.</summary>
    private static SKPath? Outline(ContentBuild build, CityDescription city, string idEnd)
    {
        string drawing = build.PathOf($"art/{city.Path}.svg");
        XElement? group = (File.Exists(drawing) ? build.ReadXml(drawing) : null)?.Descendants()
            .FirstOrDefault(part => part.Attribute("id")?.Value.EndsWith(idEnd) == true);
        return group?.Elements().Attributes("d").FirstOrDefault() is { } line ? SKPath.ParseSvgPathData(line.Value) : null;
    }
}
