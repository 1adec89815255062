using System.Collections;
using System.Xml.Linq;
using Harborbite.Engine.Templates;
using SkiaSharp;

namespace Harborbite.Content.Cities;

/// <summary>
/// The named parts of a ground's drawing. The part "parks" is the path whose id ends in "-parks", or such a group's first path.
/// </summary>
internal sealed class MapGround(ContentBuild build, MapDescription map, SourcePlace place) : IDisposable
{
    public const string Land = "land";
    public const string Promenade = "promenade";
    public const string Streets = "streets";

    /// <summary>No part of the drawing, but all that is not land.</summary>
    public const string Water = "water";

    private readonly XElement? drawing = build.ReadXml(FileOf(build, map));
    private readonly Dictionary<string, Zone> zones = [];

    /// <summary>What a part covers. One that is missing is a fault, and covers nothing.</summary>
    public Zone this[string name]
    {
        get
        {
            if (!zones.TryGetValue(name, out Zone? zone))
            {
                zone = MakeZone(name);
                zones[name] = zone;
            }
            return zone;
        }
    }

    public static string FileOf(ContentBuild build, MapDescription map) => build.PathOf($"art/{map.Ground}.svg");

    public bool Has(string name) => Find(name) is not null;

    public void Dispose()
    {
        foreach (Zone zone in zones.Values)
            zone.Dispose();
    }

    private XElement? Find(string name) => drawing?.Descendants()
        .FirstOrDefault(part => part.Attribute("id")?.Value.EndsWith($"-{name}") == true)?
        .DescendantsAndSelf().FirstOrDefault(part => part.Attribute("d") is not null);

    private Zone MakeZone(string name)
    {
        if (Find(name) is not { } part)
        {
            build.Fault(place, $"the drawing \"{map.Ground}\" has no path \"…-{name}\"");
            return new Zone(new SKPath(), 0);
        }

        bool isLine = part.AncestorsAndSelf().Attributes("fill").FirstOrDefault()?.Value == "none";
        return new Zone(SKPath.ParseSvgPathData((string)part.Attribute("d")!) ?? new SKPath(),
            isLine ? (float?)part.Attribute("stroke-width") ?? 1 : 0);
    }
}

/// <summary>An area of the ground: what a shape encloses or, given a width, what a line covers.</summary>
internal sealed class Zone : IDisposable
{
    private readonly SKRegion area = new();

    /// <summary>The area's points, row by row: scattering a town asks for millions of them.</summary>
    private readonly BitArray covered;

    private readonly SKRectI bounds;

    public Zone(SKPath outline, float lineWidth)
    {
        Outline = outline;
        using var pen = new SKPaint
        {
            IsStroke = lineWidth > 0,
            StrokeWidth = lineWidth,
            StrokeJoin = SKStrokeJoin.Round,
            StrokeCap = SKStrokeCap.Round,
        };
        using SKPath shape = pen.GetFillPath(outline) ?? new SKPath(outline);
        area.SetPath(shape);
        bounds = area.Bounds;
        covered = new BitArray(bounds.Width * bounds.Height);
        using SKRegion.RectIterator boxes = area.CreateRectIterator();
        while (boxes.Next(out SKRectI box))
        {
            for (int y = box.Top; y < box.Bottom; y++)
            {
                for (int x = box.Left; x < box.Right; x++)
                    covered[IndexOf(x, y)] = true;
            }
        }
    }

    public SKPath Outline { get; }

    public bool Contains(Vector2 place)
    {
        int x = (int)place.X;
        int y = (int)place.Y;
        return bounds.Contains(x, y) && covered[IndexOf(x, y)];
    }

    public bool Overlaps(SKRect box) => area.Intersects(SKRectI.Round(box));

    public void Dispose()
    {
        area.Dispose();
        Outline.Dispose();
    }

    private int IndexOf(int x, int y) => (y - bounds.Top) * bounds.Width + x - bounds.Left;
}
