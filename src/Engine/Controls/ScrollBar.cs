using Harborbite.Engine.Inputs;

namespace Harborbite.Engine.Controls;

/// <summary>Shows how far a <see cref="ScrollView"/> is scrolled, and scrolls it when its track is clicked or its thumb dragged.</summary>
public sealed class ScrollBar : Component, IPressHandler, IDragHandler
{
    private const float MinThumbLength = 56;

    /// <summary>Where along the track the thumb was taken hold of, measured from the thumb's middle.</summary>
    private float grip;

    /// <summary>A child that fills the track.</summary>
    public Node? Thumb { get; set; }

    internal ScrollView? View { get; set; }

    private int Axis => View is { Vertical: false } ? 0 : 1;

    void IPressHandler.PointerDown(PointerEvent pointer)
    {
        bool isOnThumb = Thumb is not null && Thumb.Rect.Contains(pointer.PositionIn(Thumb));
        grip = isOnThumb ? (pointer.PositionIn(Thumb!) - Thumb!.Rect.Center)[Axis] : 0;
        ScrollTo(pointer);
    }

    void IPressHandler.PointerUp(PointerEvent pointer)
    {
    }

    void IDragHandler.DragBegan(PointerEvent pointer)
    {
    }

    void IDragHandler.Dragged(PointerEvent pointer) => ScrollTo(pointer);

    void IDragHandler.DragEnded(PointerEvent pointer)
    {
    }

    internal void Show()
    {
        float inView = View!.ShareInView[Axis];
        bool canScroll = inView < 0.999f;
        Node.Active = canScroll;
        if (Thumb is null || !canScroll)
            return;
        float length = Math.Clamp(MinThumbLength / Node.Size[Axis], inView, 1);
        float start = (1 - length) * InvertIfVertical(View.Progress[Axis]);
        Thumb.AnchorMin = Thumb.AnchorMin.WithElement(Axis, start);
        Thumb.AnchorMax = Thumb.AnchorMax.WithElement(Axis, start + length);
    }

    /// <summary>Between the view's progress and a share of the track, either way: progress runs down, the track up.</summary>
    private float InvertIfVertical(float share) => Math.Clamp(Axis == 0 ? share : 1 - share, 0, 1);

    private void ScrollTo(PointerEvent pointer)
    {
        float thumbLength = Thumb?.Size[Axis] ?? 0;
        float room = Node.Size[Axis] - thumbLength;
        if (View is not { IsRunning: true } || room <= 0)
            return;
        float start = (pointer.PositionIn(Node) - Node.Rect.Min)[Axis] - grip - thumbLength / 2;
        View.Progress = View.Progress.WithElement(Axis, InvertIfVertical(start / room));
    }
}
