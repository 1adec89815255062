using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Playtest.Driving;
using SkiaSharp;

namespace Harborbite.Playtest.Seeing;

/// <summary>How much of something shows in the frame, from 0 to 1, and what takes the rest away.</summary>
public sealed record Sighting(float Share, string Hindrance)
{
    public const float Half = 0.5f;

    /// <summary>Some pixels of anything have just the colour of what lies behind them.</summary>
    public const float Whole = 0.9f;

    public override string ToString() => $"{Share * 100:0} % of it shows, as it {Hindrance}";
}

/// <summary>Tells whether objects really show, by drawing the frame with them and without them.</summary>
public sealed class Sight : IDisposable
{
    /// <summary>A pixel belongs to an object from this opacity on, which leaves out soft shadows and glows.</summary>
    private const uint Solid = 0x60_000000;

    /// <summary>A pixel shows the object if one of its colours is this much another without it.</summary>
    private const int Noticeable = 6;

    private static readonly SKRectI screen = SKRectI.Create((int)View.ScreenSize.X, (int)View.ScreenSize.Y);

    // Of the screen's size, so that the pictures are drawn from the same pixels as for a snapshot. Only the objects' place is filled.
    private readonly SKBitmap alone = new(screen.Width, screen.Height);
    private readonly SKBitmap with = new(screen.Width, screen.Height);
    private readonly SKBitmap without = new(screen.Width, screen.Height);

    /// <summary>Looks at all that is drawn on and below these objects, as one thing.</summary>
    public static Sighting Measure(IEnumerable<Node> nodes) =>
        Session.Get<Sight>().Look([.. nodes.SelectMany(node => node.AllBelow<Graphic>()).Where(IsDrawn)]);

    /// <summary>All running graphics, in the order in which they are drawn.</summary>
    public static IEnumerable<Graphic> BackToFront()
    {
        var list = new DrawList();
        list.Collect();
        return Enumerable.Range(0, list.Count).Select(index => list[index].Graphic);
    }

    public void Dispose()
    {
        alone.Dispose();
        with.Dispose();
        without.Dispose();
    }

    private static bool IsDrawn(Graphic graphic) => graphic is { IsRunning: true } and not HitArea;

    /// <summary>In pixels from the top left.</summary>
    private static SKRect PlaceOf(Graphic graphic)
    {
        Matrix3x2 toPixels = graphic.Node.ToWorld * graphic.Node.View.WorldToScreen * Renderer.ScreenToPixels(screen.Width, screen.Height);
        Rect place = graphic.Bounds.Transform(toPixels);
        return new SKRect(place.Min.X, place.Min.Y, place.Max.X, place.Max.Y);
    }

    private static void Draw(SKBitmap target, SKRectI area, Predicate<Graphic> chosen)
    {
        using var canvas = new SKCanvas(target);
        canvas.ClipRect(area);
        Renderer.DrawOnly(chosen, canvas, screen.Width, screen.Height);
    }

    private static bool IsDifferent(uint one, uint other)
    {
        for (int shift = 0; shift < 32; shift += 8)
        {
            if (Math.Abs((byte)(one >> shift) - (byte)(other >> shift)) >= Noticeable)
                return true;
        }
        return false;
    }

    private Sighting Look(HashSet<Graphic> graphics)
    {
        List<SKRect> places = [.. graphics.Select(PlaceOf).Where(place => place is { Width: > 0, Height: > 0 })];
        if (places is [])
            return new Sighting(0, "has nothing to draw");
        SKRect whole = places.Aggregate(SKRect.Union);
        SKRect cut = SKRect.Intersect(whole, screen);
        float onScreen = cut.Width * cut.Height / (whole.Width * whole.Height);
        if (onScreen <= 0)
            return new Sighting(0, "is off the screen");

        var area = SKRectI.Intersect(SKRectI.Ceiling(cut, outwards: true), screen);
        Draw(alone, area, graphics.Contains);
        area = SolidPart(area);
        if (area.IsEmpty)
            return new Sighting(0, onScreen < 1 ? "is transparent or off the screen" : "is transparent");

        // Bounds can be far larger than what is drawn in them, so they only count once the pixels reach the edge.
        if (SKRectI.Inflate(screen, -1, -1).Contains(area))
            onScreen = 1;
        Draw(with, area, _ => true);
        Draw(without, area, graphic => !graphics.Contains(graphic));
        (int drawn, List<SKPointI> hidden) = CountPixels(area);
        float uncovered = 1 - (float)hidden.Count / drawn;
        string hindrance = onScreen <= uncovered ? "is off the screen" : FindCover(graphics, hidden[hidden.Count / 2]);
        return new Sighting(onScreen * uncovered, hindrance);
    }

    private SKRectI SolidPart(SKRectI area)
    {
        SKRectI solid = SKRectI.Empty;
        for (int y = area.Top; y < area.Bottom; y++)
        {
            ReadOnlySpan<uint> row = Snapshot.PixelsOf(alone).Slice(y * screen.Width + area.Left, area.Width);
            int first = row.IndexOfAnyInRange(Solid, uint.MaxValue);
            if (first < 0)
                continue;
            int last = row.LastIndexOfAnyInRange(Solid, uint.MaxValue);
            var line = new SKRectI(area.Left + first, y, area.Left + last + 1, y + 1);
            solid = solid.IsEmpty ? line : SKRectI.Union(solid, line);
        }
        return solid;
    }

    private (int Drawn, List<SKPointI> Hidden) CountPixels(SKRectI area)
    {
        ReadOnlySpan<uint> own = Snapshot.PixelsOf(alone);
        ReadOnlySpan<uint> frame = Snapshot.PixelsOf(with);
        ReadOnlySpan<uint> rest = Snapshot.PixelsOf(without);
        int drawn = 0;
        List<SKPointI> hidden = [];
        for (int y = area.Top; y < area.Bottom; y++)
        {
            for (int x = area.Left; x < area.Right; x++)
            {
                int index = y * screen.Width + x;
                if (own[index] < Solid)
                    continue;
                drawn++;
                if (!IsDifferent(frame[index], rest[index]))
                    hidden.Add(new SKPointI(x, y));
            }
        }
        return (drawn, hidden);
    }

    /// <summary>Names what lies in front of the graphics at a pixel that does not show them.</summary>
    private string FindCover(HashSet<Graphic> graphics, SKPointI pixel)
    {
        var front = BackToFront().SkipWhile(graphic => !graphics.Contains(graphic));
        foreach (Graphic candidate in front.Except(graphics).Where(graphic => PlaceOf(graphic).Contains(pixel)))
        {
            Draw(alone, SKRectI.Create(pixel, new SKSizeI(1, 1)), graphic => graphic == candidate);
            if (Snapshot.PixelsOf(alone)[pixel.Y * screen.Width + pixel.X] >= Solid)
                return $"is behind {candidate.Node.Path}";
        }
        return "has the colour of what lies behind it";
    }
}
