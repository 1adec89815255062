using Harborbite.Engine.Drawing.Rasters;
using SkiaSharp;

namespace Harborbite.Engine.Drawing;

/// <summary>What a graphic needs to draw itself.</summary>
/// <param name="Canvas">Set to the object's own coordinates with y turned down, as pictures and texts have it.</param>
/// <param name="Paint">A paint to use and change freely; it is reset for every graphic.</param>
/// <param name="Opacity">That of the objects above and the graphic's own object, without the graphic's colour.</param>
/// <param name="PixelsPerUnit">The window's pixels in one of the object's units.</param>
public readonly record struct DrawContext(SKCanvas Canvas, SKPaint Paint, float Opacity, float PixelsPerUnit)
{
    /// <summary>The window's pixels in one unit of a drawing that the view, while it rests, shows at its native size.</summary>
    public float RestingScale { get; init; } = 1;

    /// <summary>Whether the graphic has stood still for a while, so that its picture may be moved onto whole pixels.</summary>
    public bool IsStill { get; init; }

    /// <summary>Sets the paint so that the pictures drawn with it are multiplied by the colour, greyed and lit.</summary>
    public void Tint(Color color, float grey = 0, float highlight = 0)
    {
        Paint.Color = color.ToSkia(Opacity);
        Paint.ColorFilter = Session.Get<ColorFilters>().For(color, grey, highlight);
    }
}

/// <summary>A component that is seen: a picture, a text, a puppet, particles.</summary>
public abstract class Graphic : Component
{
    /// <summary>Multiplies the colours drawn.</summary>
    public Color Color { get; set; } = Color.White;

    public float Alpha
    {
        get => Color.A;
        set => Color = Color with { A = value };
    }

    /// <summary>From 0, in colour, to 1, all grey.</summary>
    public float Grey { get; set; }

    /// <summary>From 0, as drawn, to 1, brightly lit.</summary>
    public float Highlight { get; set; }

    /// <summary>Whether a tap ends here, even if the graphic is wholly transparent, and does not reach what lies behind.</summary>
    public bool CatchesTaps { get; set; }

    /// <summary>Raised at the end of the frame in which the running graphic has come into its camera's view.</summary>
    public Signal BecameVisible => GetOrAddWatch().Entered;

    /// <summary>Raised at the end of the frame in which it has left that view. Being hidden or destroyed does not count.</summary>
    public Signal BecameInvisible => GetOrAddWatch().Left;

    public virtual bool IsInView => IsRunning && Bounds.Transform(Node.ToWorld).Overlaps(Node.View.Area);

    /// <summary>The rectangle, in the object's own coordinates, outside which nothing is drawn.</summary>
    public virtual Rect Bounds => Node.Rect;

    /// <summary>A part of it, in the object's own coordinates, in which nothing behind it shows through unless it is faded.</summary>
    protected internal virtual Rect Solid => default;

    /// <summary>Whether parts of it move quickly although it stays where it is.</summary>
    protected internal virtual bool IsLively => false;

    /// <summary>The number of the last picture that it was in.</summary>
    internal long LastDrawn { get; set; } = -1;

    /// <summary>The number of the last picture that it was just outside of.</summary>
    internal long LastNear { get; set; } = -1;

    /// <summary>The frame since which it has been at the same place in the picture.</summary>
    internal long StillSince { get; private set; }

    private Matrix3x2 LastToPixels { get; set; }

    private ViewWatch? Watch { get; set; }

    /// <summary>Whether a point in the object's own coordinates lies on the graphic.</summary>
    public virtual bool Contains(Vector2 point) => Bounds.Contains(point);

    protected internal abstract void Draw(in DrawContext context);

    /// <summary>Notes where the picture shows it, and answers by how many pixels it has moved or grown since the last one.</summary>
    internal float UpdatePlace(in SeenItem seen)
    {
        (_, Matrix3x2 toPixels, Rect bounds) = seen;
        if (LastToPixels == toPixels)
            return 0;
        Vector2 centerBefore = Vector2.Transform(bounds.Center, LastToPixels);
        float distance = Vector2.Distance(centerBefore, Vector2.Transform(bounds.Center, toPixels));
        float growth = (ScaleOf(toPixels) - ScaleOf(LastToPixels)) * bounds.Size.Length() / 2;
        LastToPixels = toPixels;
        StillSince = Time.Frame;
        return distance + Math.Abs(growth);
    }

    private static float ScaleOf(in Matrix3x2 matrix) => MathF.Sqrt(MathF.Abs(matrix.GetDeterminant()));

    private ViewWatch GetOrAddWatch() => Watch ??= Session.Get<ViewWatcher>().Watch(this);
}
