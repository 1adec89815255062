using Harborbite.Engine.Drawing;

namespace Harborbite.World;

/// <summary>Keeps its object upright on a place of the globe above it. It shrinks away towards the rim.</summary>
public sealed class GlobeSpot : Component
{
    /// <summary>The depths, from 0 on the rim to 1 in the middle, at which it appears and at which it has its full size.</summary>
    private const float Horizon = 0.2f, Near = 0.6f;

    private Globe globe = null!;

    /// <summary>In the pixels of the globe's map.</summary>
    public Vector2 Place { get; set; }

    protected override void Created() => globe = Node.GetAbove<Globe>()!;

    protected override void AfterUpdate()
    {
        Vector3 seen = globe.Project(Place);
        float size = MathF.Sqrt(Math.Clamp((seen.Z - Horizon) / (Near - Horizon), 0, 1));
        Node.LocalPosition = new Vector2(seen.X, seen.Y);
        Node.Scale = new Vector2(Math.Max(size, 0.01f));
        Node.Opacity = Math.Min(1, size * 2);
        Node.TakesInput = size > 0 ? null : false;
    }
}
