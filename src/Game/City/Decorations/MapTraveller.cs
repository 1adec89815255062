using Harborbite.Engine.Tweens;

namespace Harborbite.City.Decorations;

/// <summary>Sends a car, a boat or a bird along its route again and again, fading in and out at its ends. It faces left at rest.</summary>
public sealed class MapTraveller : DepthSorted
{
    private const float FadeDistance = 90;

    private Spline spline = null!;
    private float travelled;

    public Vector2[] Route { get; set; } = [];

    /// <summary>The parent's units a second.</summary>
    public float Speed { get; set; } = 100;

    protected override void Created()
    {
        spline = new Spline(Route);
        travelled = Rng.Looks.Between(0, spline.Length);
        Node.Scale = new Vector2(Route[^1].X > Route[0].X ? -1 : 1, 1);
    }

    protected override void Update(float seconds)
    {
        travelled = (travelled + Speed * seconds) % spline.Length;
        Node.LocalPosition = spline.At(travelled / spline.Length);
        Node.Opacity = Math.Min(1, Math.Min(travelled, spline.Length - travelled) / FadeDistance);
        base.Update(seconds);
    }
}

/// <summary>Sorts something that moves over a map as the props are sorted: by the distance from the map's top.</summary>
public class DepthSorted : Component
{
    private const float MapTop = 1500;

    /// <summary>How far above its position the object touches the ground.</summary>
    public float Foot { get; set; }

    protected override void Update(float seconds) => Node.Order = (int)(MapTop - Node.LocalPosition.Y - Foot);
}
