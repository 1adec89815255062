using Harborbite.Engine.Tweens;

namespace Harborbite.City.Bubbles;

/// <summary>
/// Takes something that floats over the map out of the picture for as long as a button of the interface covers a part of it.
/// </summary>
public sealed class KeepsClearOfButtons : Component
{
    private const float FadeSeconds = 0.15f;

    private bool isCovered;

    /// <summary>Where it floats, from its object.</summary>
    public Vector2 Middle { get; set; }

    public float Radius { get; set; }

    /// <summary>The player needs it to go on, so it is seen wherever it is.</summary>
    public bool IsNeeded { get; set; }

    /// <summary>What it takes up on the map.</summary>
    public Rect Outline => Rect.Around(Middle, new Vector2(2 * Radius)).Transform(Node.ToWorld);

    // In the very frame in which the camera brings it into the open, it takes clicks again.
    protected override void AfterUpdate()
    {
        Vector2 middle = Node.View.ToScreen(Node.LocalToWorld(Middle));
        Vector2 rim = Node.View.ToScreen(Node.LocalToWorld(Middle + new Vector2(Radius, 0)));
        bool wasCovered = isCovered;
        isCovered = !IsNeeded && Session.Get<ButtonsOverMap>().Covers(middle, Vector2.Distance(middle, rim));
        if (isCovered == wasCovered)
            return;
        Node.TakesInput = isCovered ? false : null;
        Node.FadeTo(isCovered ? 0 : 1, FadeSeconds);
    }
}
