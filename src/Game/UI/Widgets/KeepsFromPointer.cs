using Harborbite.Engine.Inputs;

namespace Harborbite.UI.Widgets;

/// <summary>
/// On a button that spends something. If it came where the player has just clicked, the body of its panel opens a little higher or lower.
/// </summary>
public sealed class KeepsFromPointer : Component
{
    private const float Margin = 24;

    private float shift;

    // A frame later all is laid out, and the body still too small to be seen moving.
    protected override void Activated() => After(0, MakeRoom);

    private void MakeRoom()
    {
        if (Node.GetAbove<WinBase>()?.Node.Find("BG") is not { } body)
            return;
        body.AnchoredPosition -= new Vector2(0, shift);
        (Vector2 size, body.Scale) = (body.Scale, Vector2.One);
        Rect place = Node.WorldRect;
        body.Scale = size;
        shift = WayOut(place, Node.View.FromScreen(Input.Pointer));
        body.AnchoredPosition += new Vector2(0, shift);
    }

    private static float WayOut(Rect place, Vector2 pointer)
    {
        if (!place.Contains(pointer))
            return 0;
        (float up, float down) = (pointer.Y - place.Min.Y, place.Max.Y - pointer.Y);
        return up < down ? up + Margin : -down - Margin;
    }
}
