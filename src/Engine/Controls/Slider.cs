/*
 * Turns a press or drag into a value: both go through SetValueAt, and the inherited Value setter
 * then rounds, redraws and raises Changed if the value differs.
 */
using Harborbite.Engine.Inputs;

namespace Harborbite.Engine.Controls;

/// <summary>A bar whose value the player sets by clicking and dragging.</summary>
public class Slider : ProgressBar, IPressHandler, IDragHandler
{
    public bool Interactable { get; set; } = true;

    /// <summary>Raised when the player lets go.</summary>
    public Signal Released { get; } = new();

    void IPressHandler.PointerDown(PointerEvent pointer) => SetValueAt(pointer);

    void IPressHandler.PointerUp(PointerEvent pointer)
    {
        if (Interactable)
            Released.Raise();
    }

    void IDragHandler.DragBegan(PointerEvent pointer)
    {
    }

    void IDragHandler.Dragged(PointerEvent pointer) => SetValueAt(pointer);

    void IDragHandler.DragEnded(PointerEvent pointer)
    {
    }

    protected override void Created()
    {
        base.Created();
        HitArea.EnsureOn(Node);
    }

    private void SetValueAt(PointerEvent pointer)
    {
        if (!Interactable)
            return;
        Node track = Handle?.Parent ?? Node;
        // Measured within the handle's parent, because the handle's anchors are shares of that
        // same node. A pointer 150 along a track of 200 gives 0.75, so bounds of 0 and 10 give
        // 7.5.
        Vector2 shares = (pointer.PositionIn(track) - track.Rect.Min) / track.Size;
        Value = float.Lerp(MinValue, MaxValue, Math.Clamp(IsVertical ? shares.Y : shares.X, 0, 1));
    }
}
