using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.UI;

namespace Harborbite.Playtest.Driving;

/// <summary>Finds the points of the screen at which a player would click.</summary>
public static class Aim
{
    /// <summary>Where to try across an object, as shares of its width and height; the middle first.</summary>
    private static readonly IReadOnlyList<float> shares = [0.5f, 0.3f, 0.7f, 0.1f, 0.9f];

    /// <summary>The open panel that a tap on the middle of the screen lands on.</summary>
    public static WinBase? TopPanel => Hit(View.ScreenSize / 2)?.GetAbove<WinBase>() is { IsOpened: true } panel ? panel : null;

    /// <summary>A point at which a tap reaches the object or, if there is none, its middle.</summary>
    public static Vector2 At(Node node) => Reaching(node) ?? MiddleOf(node);

    public static Vector2 MiddleOf(Node node) => ToScreen(node, AreaOf(node).Center);

    /// <summary>A point at which a tap reaches the object; null if it is covered or out of sight.</summary>
    public static Vector2? Reaching(Node node)
    {
        Rect area = AreaOf(node);
        return HitTest.WithSnapshot(() => shares.SelectMany(y => shares.Select(x => ToScreen(node, area.At(new Vector2(x, y)))))
            .Where(point => View.Screen.Contains(point) && Reaches(point, node))
            .Cast<Vector2?>()
            .FirstOrDefault());
    }

    /// <summary>The first of the objects that a tap can reach.</summary>
    public static Node? FirstInReach(IEnumerable<Node> nodes) =>
        HitTest.WithSnapshot(() => nodes.FirstOrDefault(node => Reaching(node) is not null));

    public static Vector2 SizeOnScreen(Node node) => Vector2.Abs(ToScreen(node, AreaOf(node).Max) - ToScreen(node, AreaOf(node).Min));

    /// <summary>What a tap on this point lands on: something that catches taps or, behind all of those, an area of the world.</summary>
    public static Node? Hit(Vector2 point) => HitTest.At(point) ?? HitArea.TopAt(View.World.FromScreen(point))?.Node;

    /// <summary>The shown objects that promise an answer to a tap, covered or not.</summary>
    public static List<Node> Targets() =>
    [
        .. Scenes.FindAll<Component>()
            .Where(component => component is { IsRunning: true } and (HitArea or IPointerHandler { Interactable: true }))
            .Select(component => component.Node)
            .Distinct(),
    ];

    /// <summary>A tap on a button does not count for the panel around it, if that takes clicks itself.</summary>
    private static bool Reaches(Vector2 point, Node node)
    {
        if (HitTest.PressedAt(point) is { } pressed && Listens(node))
            return pressed == node;
        return Hit(point)?.IsWithin(node) == true;
    }

    private static bool Listens(Node node) => node.Get<IClickHandler>() is not null || node.Get<IPressHandler>() is not null;

    private static Rect AreaOf(Node node) => node.Get<HitArea>()?.Bounds ?? (node.Size == Vector2.Zero ? ShownArea(node) : node.Rect);

    /// <summary>For an object without a size of its own: where its first picture is.</summary>
    private static Rect ShownArea(Node node) =>
        node.GetBelow<Graphic>() is { } graphic && Matrix3x2.Invert(node.ToWorld, out Matrix3x2 toLocal)
            ? graphic.Bounds.Transform(graphic.Node.ToWorld * toLocal)
            : node.Rect;

    private static Vector2 ToScreen(Node node, Vector2 local) => node.View.ToScreen(node.LocalToWorld(local));
}
