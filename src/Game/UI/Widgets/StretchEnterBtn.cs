using Harborbite.Engine.Tweens;

namespace Harborbite.UI.Widgets;

/// <summary>Tilts, stretches and fades a button, and brings it back to rest.</summary>
public sealed class StretchEnterBtn : Component
{
    private const float FadedOpacity = 0.5f;

    /// <summary>The tilt about the x axis, in steps of 45 degrees.</summary>
    public int X { get; set; }

    /// <summary>The tilt about the y axis, in steps of 45 degrees.</summary>
    public int Y { get; set; }

    public float ScaleX { get; set; } = 1;

    public float ScaleY { get; set; } = 1;

    public void GoStretch(float totalTime, float enterTime)
    {
        // Seen from the front, a tilt only shortens the other axis.
        var stretched = new Vector2(ScaleX * float.CosPi(Y / 4f), ScaleY * float.CosPi(X / 4f));
        new Chain(Node)
            .Then(Node.ScaleTo(stretched, enterTime)).With(Node.FadeTo(FadedOpacity, enterTime))
            .Then(Node.ScaleTo(1, totalTime - enterTime)).With(Node.FadeTo(1, totalTime - enterTime));
    }
}
