using Harborbite.Engine.Drawing;

namespace Harborbite.Engine.Inputs;

/// <summary>Says what lies under a point of the screen, in the order in which things are drawn.</summary>
public static class HitTest
{
    private static readonly PerStart<DrawList> list = new(() => new DrawList());
    private static readonly PerStart<bool> isHeld = new();

    /// <summary>
    /// The frontmost object that catches taps at the point, whether or not input is switched on; or the frontmost of those that lie in
    /// front of another one.
    /// </summary>
    public static Node? At(Vector2 screen, Node? inFrontOf = null)
    {
        // The bars beside the picture, in a window of another shape, belong to nothing that may lie out of sight there.
        if (!View.Screen.Contains(screen))
            return null;

        DrawList items = Collect();
        for (int i = items.Count - 1; i >= 0; i--)
        {
            DrawItem item = items[i];
            if (inFrontOf is not null && item.Graphic.Node.IsWithin(inFrontOf))
                return null;
            if (item.TakesInput && item.Covers(screen) && Catches(item.Graphic))
                return item.Graphic.Node;
        }
        return null;
    }

    /// <summary>The object that a tap at the point would press, whether or not input is switched on.</summary>
    public static Node? PressedAt(Vector2 screen) => FindPressTarget(At(screen));

    /// <summary>All that taps at the point, or up to so far beside it, would press.</summary>
    public static IReadOnlyCollection<Node> PressedAround(Vector2 screen, float distance) => WithSnapshot(() =>
    {
        // Closer together than the smallest button is wide: a sign on a map that is seen whole.
        float step = distance / 2;
        HashSet<Node> found = [];
        for (float x = -distance; x <= distance; x += step)
        {
            for (float y = -distance; y <= distance; y += step)
            {
                if (PressedAt(screen + new Vector2(x, y)) is { } node)
                    found.Add(node);
            }
        }
        return found;
    });

    /// <summary>Asks many questions about the scene as it is now, for which its objects are collected only once.</summary>
    public static T WithSnapshot<T>(Func<T> ask)
    {
        if (isHeld.Value)
            return ask();
        Collect();
        isHeld.Value = true;
        try
        {
            return ask();
        }
        finally
        {
            isHeld.Value = false;
        }
    }

    internal static DrawList Collect()
    {
        if (!isHeld.Value)
            list.Value.Collect();
        return list.Value;
    }

    /// <summary>The nearest object from the one hit upwards that takes presses or clicks.</summary>
    internal static Node? FindPressTarget(Node? hit)
    {
        Node? node = hit;
        while (node is not null)
        {
            if (FindPressHandler(node) is { } handler)
                return node == hit || handler.IncludesChildren ? node : null;
            node = node.Parent;
        }
        return null;
    }

    /// <summary>What answers a press or a click on the object.</summary>
    internal static IPointerHandler? FindPressHandler(Node node) =>
        FindRunning<IClickHandler>(node) as IPointerHandler ?? FindRunning<IPressHandler>(node);

    internal static Node? FindNearest<T>(Node? from) where T : class
    {
        while (from is not null && FindRunning<T>(from) is null)
            from = from.Parent;
        return from;
    }

    internal static T? FindRunning<T>(Node node) where T : class
    {
        for (int i = 0; i < node.Components.Count; i++)
        {
            if (node.Components[i] is { IsRunning: true } and T match)
                return match;
        }
        return null;
    }

    private static bool Catches(Graphic graphic)
    {
        if (graphic.CatchesTaps)
            return true;
        if (FindNearest<IPointerHandler>(graphic.Node) is not { } owner)
            return false;

        // A hit area gives its control a shape of its own, in place of the pictures'.
        if (FindRunning<HitArea>(owner) is { } area)
            return graphic == area;
        return owner == graphic.Node || FindRunning<IPointerHandler>(owner)!.IncludesChildren;
    }
}
