using Harborbite.City.Bubbles;
using Harborbite.Engine.Tweens;
using Harborbite.Tutorial.Overlay;

namespace Harborbite.City.Buildings;

/// <summary>Fades a sign on the map out while the bar at the top or a button cuts it in two.</summary>
public sealed class ClearOfBar : Component
{
    private const float FadeSeconds = 0.15f;

    protected override void Update(float seconds)
    {
        if (Tween.IsRunning(Node))
            return;
        bool isCut = MapFraming.IsBehindBar(Node.WorldRect) || Session.Get<ButtonsOverMap>().Covers(ScreenArea.Of(Node));
        Node.Opacity = Math.Clamp(Node.Opacity + (isCut ? -seconds : seconds) / FadeSeconds, 0, 1);
    }
}
