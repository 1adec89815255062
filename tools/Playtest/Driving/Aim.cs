using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;

namespace Harborbite.Playtest.Driving;

/// <summary>Finds the points of the screen at which a player would click.</summary>
public static class Aim
{
    /// <summary>Where to try across an object, as shares of its width and height; the middle first.</summary>
    private static readonly IReadOnlyList<float> shares = [0.5f, 0.3f, 0.7f, 0.1f, 0.9f];

    /// <summary>A point at which a tap reaches the object or, if there is none, its middle.</summary>
    public static Vector2 At(Node node) => Reaching(node) ?? ToScreen(node, AreaOf(node).Center);

    /// <summary>A point at which a tap reaches the object or one of its children; null if it is covered, locked or out of sight.</summary>
    public static Vector2? Reaching(Node node)
    {
        var area = AreaOf(node);
        var screen = new Rect(Vector2.Zero, View.ScreenSize);
        return shares.SelectMany(y => shares.Select(x => ToScreen(node, area.At(new Vector2(x, y)))))
            .Where(point => screen.Contains(point) && Hit(point)?.IsWithin(node) == true)
            .Cast<Vector2?>()
            .FirstOrDefault();
    }

    /// <summary>The object that a tap on this point would land on.</summary>
    public static Node? Hit(Vector2 point) => Input.IsLocked ? null : HitTest.At(point);

    private static Rect AreaOf(Node node) => node.Get<Graphic>()?.Bounds ?? node.Rect;

    private static Vector2 ToScreen(Node node, Vector2 local) => node.View.ToScreen(node.LocalToWorld(local));
}
