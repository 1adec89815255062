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

    private float bodyOffset;

    /// <summary>The part of the panel that has the button.</summary>
    private Node? Body => Node.GetAbove<WinBase>()?.Node.Children.FirstOrDefault(Node.IsWithin);

    // A frame later all is laid out, and the body still too small to be seen moving.
    protected override void Activated() => After(0, MoveAwayFromPointer);

    protected override void Deactivated()
    {
        // The body stays where it is while it is seen, even if the button goes.
        if (Body is { IsActiveInTree: false })
            MoveBodyTo(0);
    }

    private void MoveAwayFromPointer()
    {
        MoveBodyTo(0);
        if (Body is not { } body || Time.Unscaled - PointerDispatcher.LastPressedAt > RestSeconds)
            return;

        // It is only opening, and is measured at its full size.
        Vector2 scale = body.Scale;
        body.Scale = Vector2.One;
        Rect buttonArea = Node.WorldRect;
        float bottom = body.WorldRect.Min.Y;
        float top = TopOf(body);
        body.Scale = scale;

        // The areas are in the world's units, the offset in those of the canvas.
        float unit = body.Parent!.WorldScale.Y;
        Rect screen = Node.View.Area;
        bool hidesCounters = body.GetAbove<WinBase>() is { Counters: HudMask.None };
        float counters = hidesCounters ? 0 : CountersHeight * unit;
        float lowest = screen.Min.Y - bottom;
        float highest = screen.Max.Y - counters - top;
        MoveBodyTo(OffsetFor(buttonArea, Margin * unit, lowest, highest) / unit);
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

    private void MoveBodyTo(float offset)
    {
        if (Body is not { } body || offset == bodyOffset)
            return;
        var change = new Vector2(0, offset - bodyOffset);
        bodyOffset = offset;
        body.AnchoredPosition += change;
        foreach (StandsOnFloor figure in body.AllBelow<StandsOnFloor>(includeHidden: true))
            figure.Node.AnchoredPosition -= change;
    }

    /// <summary>The shorter way on which the body stays in sight. If it does on neither, then that on which it loses less.</summary>
    /// <param name="lowest">How far down it can go, below 0.</param>
    /// <param name="highest">How far up it can go.</param>
    private float OffsetFor(Rect buttonArea, float margin, float lowest, float highest)
    {
        Vector2 pointer = Node.View.FromScreen(Input.Pointer);
        if (!Rect.Around(buttonArea.Center, buttonArea.Size + new Vector2(2 * margin)).Contains(pointer))
            return 0;
        float up = pointer.Y - buttonArea.Min.Y + margin;
        float down = pointer.Y - buttonArea.Max.Y - margin;
        float hiddenAfterUp = HiddenAfter(up);
        float hiddenAfterDown = HiddenAfter(down);
        if (hiddenAfterUp != hiddenAfterDown)
            return hiddenAfterUp < hiddenAfterDown ? up : down;
        return Math.Abs(up) <= Math.Abs(down) ? up : down;

        float HiddenAfter(float offset) => Math.Max(0, Math.Max(offset - highest, lowest - offset));
    }
}

/// <summary>For a figure beside a panel's body, and for what she says: both stay where they are when the body moves.</summary>
public sealed class StandsOnFloor : Component;
