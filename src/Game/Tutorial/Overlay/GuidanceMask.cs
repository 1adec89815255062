using Harborbite.Engine.Drawing;
using SkiaSharp;

namespace Harborbite.Tutorial.Overlay;

/// <summary>A hole in a <see cref="GuidanceMask"/>, in the mask's own coordinates.</summary>
public readonly record struct Hole(Rect Area, float CornerRadius, bool HasRing = false);

/// <summary>A shade over its whole object, with holes through which things are seen in full light.</summary>
public sealed class GuidanceMask : Graphic
{
    private const float RingWidth = 6;

    private static readonly Color ringColor = Color.Rgb(0xFFE27A);

    public List<Hole> Holes { get; } = [];

    /// <summary>A rectangle of the screen in the mask's own coordinates.</summary>
    public Rect FromScreen(Rect area) =>
        new(Node.WorldToLocal(Node.View.FromScreen(area.Min)), Node.WorldToLocal(Node.View.FromScreen(area.Max)));

    public override bool Contains(Vector2 point) => base.Contains(point)
        && Node.Get<GuidanceEventPenetrate>()?.IsRaycastLocationValid(Node.View.ToScreen(Node.LocalToWorld(point))) != false;

    protected override void Draw(in DrawContext context)
    {
        SKCanvas canvas = context.Canvas;
        SKPaint paint = context.Paint;
        paint.IsAntialias = true;
        canvas.Save();
        foreach (Hole hole in Holes)
        {
            using var shape = new SKRoundRect(hole.Area.ToSkia(), hole.CornerRadius);
            canvas.ClipRoundRect(shape, SKClipOperation.Difference, antialias: true);
        }
        paint.Color = Color.ToSkia(context.Opacity);
        canvas.DrawRect(Bounds.ToSkia(), paint);
        canvas.Restore();

        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = RingWidth;
        paint.Color = ringColor.ToSkia(context.Opacity);
        using SKPath rings = Outline(Holes.Where(hole => hole.HasRing));
        canvas.DrawPath(rings, paint);
    }

    /// <summary>One line around holes that run into each other.</summary>
    private static SKPath Outline(IEnumerable<Hole> holes)
    {
        using var union = new SKPath.OpBuilder();
        foreach (Hole hole in holes)
        {
            using var shape = new SKPathBuilder();
            shape.AddRoundRect(hole.Area.ToSkia(), hole.CornerRadius, hole.CornerRadius);
            using SKPath path = shape.Detach();
            union.Add(path, SKPathOp.Union);
        }
        var outline = new SKPath();
        union.Resolve(outline);
        return outline;
    }
}
