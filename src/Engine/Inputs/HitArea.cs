using Harborbite.Engine.Drawing;

namespace Harborbite.Engine.Inputs;

/// <summary>
/// An unseen shape that can be hit: a polygon if it has points, else a circle if it has a radius, else its object's rectangle.
/// Beside a control it is that control's shape; in the world it is found with <see cref="TopAt"/>.
/// </summary>
public class HitArea : Graphic
{
    private static readonly PerStart<List<HitArea>> running = new(() => []);

    /// <summary>Moves the shape away from the object's pivot.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>The size of a box that differs from the object's rectangle.</summary>
    public Vector2? Size { get; set; }

    public float Radius { get; set; }

    /// <summary>The corners of a polygon: <c>Points="0 0, 2 0, 1 1"</c>.</summary>
    public Vector2[] Points { get; set; } = [];

    public override Rect Bounds
    {
        get
        {
            Rect shape = BoundsWithoutOffset();
            return new Rect(shape.Min + Offset, shape.Max + Offset);
        }
    }

    /// <summary>The area of the world that is drawn on top at a point of the world.</summary>
    public static HitArea? TopAt(Vector2 world) => AllAt(world).FirstOrDefault();

    /// <summary>All areas of the world at a point of the world, from front to back.</summary>
    public static List<HitArea> AllAt(Vector2 world)
    {
        List<HitArea> found = running.Value.FindAll(area => area.Covers(world) && !area.Node.IsInInterface);
        if (found.Count < 2)
            return found;

        DrawList items = HitTest.Collect();
        List<HitArea> ordered = [];
        for (int i = items.Count - 1; i >= 0; i--)
        {
            if (items[i].Graphic is HitArea area && found.Contains(area))
                ordered.Add(area);
        }
        return ordered;
    }

    /// <summary>Makes the rectangle of a control's object catch taps if nothing is drawn on the object itself.</summary>
    public static void EnsureOn(Node node)
    {
        if (node.Get<Graphic>() is null && node.Size != Vector2.Zero)
            node.Add<HitArea>();
    }

    public bool Covers(Vector2 world) => Contains(Node.WorldToLocal(world));

    public override bool Contains(Vector2 point)
    {
        if (Points.Length > 0)
            return PolygonContains(point - Offset);
        return Radius > 0 ? Vector2.Distance(point, Offset) <= Radius : Bounds.Contains(point);
    }

    protected internal override void Draw(in DrawContext context)
    {
    }

    protected override void Activated() => running.Value.Add(this);

    protected override void Deactivated() => running.Value.Remove(this);

    private Rect BoundsWithoutOffset()
    {
        if (Points.Length > 0)
            return Extent(Points);
        if (Radius > 0)
            return Rect.Around(Vector2.Zero, new Vector2(2 * Radius));
        return Size is { } size ? Rect.Around(Vector2.Zero, size) : Node.Rect;
    }

    private static Rect Extent(Vector2[] points)
    {
        var extent = new Rect(points[0], points[0]);
        foreach (Vector2 point in points)
            extent = new Rect(Vector2.Min(extent.Min, point), Vector2.Max(extent.Max, point));
        return extent;
    }

    /// <summary>A point is inside if a ray from it to the right crosses an odd number of edges.</summary>
    private bool PolygonContains(Vector2 point)
    {
        bool inside = false;
        Vector2 from = Points[^1];
        foreach (Vector2 to in Points)
        {
            bool isAtHeight = (from.Y > point.Y) != (to.Y > point.Y);
            if (isAtHeight && point.X < float.Lerp(from.X, to.X, (point.Y - from.Y) / (to.Y - from.Y)))
                inside = !inside;
            from = to;
        }
        return inside;
    }
}
