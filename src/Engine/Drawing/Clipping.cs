using SkiaSharp;

namespace Harborbite.Engine.Drawing;

/// <summary>Cuts off all that is drawn on and below its object, and the taps on it, at the object's rectangle.</summary>
public sealed class Clipping : Component
{
    public float CornerRadius { get; set; }

    /// <summary>Lets what has an order of its own stand out, as the tip of a slot in a row does.</summary>
    public bool SparesRaised { get; set; }

    /// <summary>An object, anywhere in the tree, whose rectangle is cut out: what lies behind shows there and takes the taps.</summary>
    public Node? Hole { get; set; }

    /// <summary>In the hole's own units. Half its size or more makes it round.</summary>
    public float HoleRadius { get; set; }

    /// <summary>The next clipping above this one, as of the latest <see cref="DrawList.Collect()"/>.</summary>
    internal Clipping? Outer { get; set; }

    private Node? OpenHole => Hole is { IsDestroyed: false, IsActiveInTree: true } ? Hole : null;

    /// <summary>Whether a point of the world is let through by this clipping and all above it.</summary>
    public bool Shows(Vector2 world)
    {
        if (!Holds(Node, CornerRadius, world))
            return false;
        if (OpenHole is { } hole)
        {
            Vector2 inWorldOfHole = hole.View.FromScreen(Node.View.ToScreen(world));
            if (Holds(hole, HoleRadius, inWorldOfHole))
                return false;
        }
        return Outer is null || Outer.Shows(world);
    }

    /// <summary>Narrows the canvas's clip to this clipping and all above it.</summary>
    /// <param name="shape">Changed freely, so that none has to be made.</param>
    internal void Apply(SKCanvas canvas, SKRoundRect shape, in Matrix3x2 screenToPixels)
    {
        Outer?.Apply(canvas, shape, screenToPixels);
        Clip(canvas, shape, screenToPixels, Node, CornerRadius, SKClipOperation.Intersect);
        if (OpenHole is { } hole)
            Clip(canvas, shape, screenToPixels, hole, HoleRadius, SKClipOperation.Difference);
    }

    private static float Fitted(float radius, Rect rect) => Math.Max(0, Math.Min(radius, Math.Min(rect.Width, rect.Height) / 2));

    private static bool Holds(Node node, float radius, Vector2 world)
    {
        Rect rect = node.Rect;
        radius = Fitted(radius, rect);
        Vector2 beyondCorner = Vector2.Abs(node.WorldToLocal(world) - rect.Center) - (rect.Size / 2 - new Vector2(radius));
        return Vector2.Max(beyondCorner, Vector2.Zero).Length() <= radius;
    }

    private static void Clip(
        SKCanvas canvas, SKRoundRect shape, in Matrix3x2 screenToPixels, Node node, float radius, SKClipOperation operation)
    {
        Renderer.Enter(canvas, node.ToWorld * node.View.WorldToScreen * screenToPixels);
        radius = Fitted(radius, node.Rect);
        shape.SetRect(node.Rect.ToSkia(), radius, radius);
        canvas.ClipRoundRect(shape, operation, antialias: radius > 0);
    }
}
