using Harborbite.Engine.Tweens;

namespace Harborbite.City.Buildings;

/// <summary>Fades a sign on the map out before the bar at the top would cut it in two.</summary>
public sealed class ClearOfBar : Component
{
    protected override void Update(float seconds)
    {
        if (!Tween.IsRunning(Node))
            Node.Opacity = MapFraming.ClearnessOfBar(Node.WorldRect);
    }
}
