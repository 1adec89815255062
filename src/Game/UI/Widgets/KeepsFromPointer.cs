using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;

namespace Harborbite.UI.Widgets;

/// <summary>
/// On a button that spends something. If it came where the player has just clicked, or right beside, the body of its panel opens
/// a little higher or lower.
/// </summary>
public sealed class KeepsFromPointer : Component
{
    private const float Margin = 24;

    /// <summary>The height of the counters at the top of the screen. They cover all panels, but some panels hide them.</summary>
    private const float CountersHeight = 107;

    /// <summary>Whoever has not clicked for so long means what he sees.</summary>
    private const double RestSeconds = 1;

    private float shift;

    /// <summary>The part of the panel that has the button.</summary>
    private Node? Body => Node.GetAbove<WinBase>()?.Node.Children.FirstOrDefault(Node.IsWithin);

    // A frame later all is laid out, and the body still too small to be seen moving.
    protected override void Activated() => After(0, MakeRoom);

    protected override void Deactivated()
    {
        // The body stays where it is while it is seen, even if the button goes.
        if (Body is { IsActiveInTree: false })
            Shift(0);
    }

    private void MakeRoom()
    {
        Shift(0);
        if (Body is not { } body || Time.Unscaled - PointerDispatcher.TouchedAt > RestSeconds)
            return;
        (Vector2 size, body.Scale) = (body.Scale, Vector2.One);
        Rect place = Node.WorldRect;
        (float bottom, float top) = (body.WorldRect.Min.Y, TopOf(body));
        body.Scale = size;

        // The places are in the world's units, the shift in those of the canvas.
        float unit = body.Parent!.WorldScale.Y;
        Rect screen = Node.View.Area;
        float counters = body.GetAbove<WinBase>() is { Counters: HudMask.None } ? 0 : CountersHeight * unit;
        Shift(WayOut(place, Margin * unit, screen.Min.Y - bottom, screen.Max.Y - counters - top) / unit);
    }

    /// <summary>The top edge of all that moves with the body, such as a title that stands out above it.</summary>
    private static float TopOf(Node part)
    {
        float top = part.WorldRect.Max.Y;
        if (part.Get<Clipping>() is not null)
            return top;
        foreach (Node child in part.Children)
        {
            if (child.Active && child.Get<StandsOnFloor>() is null)
                top = Math.Max(top, TopOf(child));
        }
        return top;
    }

    private void Shift(float to)
    {
        if (Body is not { } body || to == shift)
            return;
        var change = new Vector2(0, to - shift);
        shift = to;
        body.AnchoredPosition += change;
        foreach (StandsOnFloor figure in body.AllBelow<StandsOnFloor>(includeHidden: true))
            figure.Node.AnchoredPosition -= change;
    }

    /// <summary>The shorter way on which the body stays in sight. If it does on neither, then that on which it loses less.</summary>
    /// <param name="lowest">How far down it can go, below 0.</param>
    /// <param name="highest">How far up it can go.</param>
    private float WayOut(Rect place, float margin, float lowest, float highest)
    {
        Vector2 pointer = Node.View.FromScreen(Input.Pointer);
        if (!Rect.Around(place.Center, place.Size + new Vector2(2 * margin)).Contains(pointer))
            return 0;
        return new[] { pointer.Y - place.Min.Y + margin, pointer.Y - place.Max.Y - margin }
            .MinBy(way => (Math.Max(0, Math.Max(way - highest, lowest - way)), Math.Abs(way)));
    }
}

/// <summary>For a figure beside a panel's body, and for what she says: both stay where they are when the body moves.</summary>
public sealed class StandsOnFloor : Component;
