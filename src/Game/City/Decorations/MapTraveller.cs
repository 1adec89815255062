using Harborbite.Engine.Tweens;

namespace Harborbite.City.Decorations;

/// <summary>What a traveller does at the end of its route.</summary>
public enum WayBack
{
    /// <summary>It is gone, and begins anew. So both ends have to be hidden.</summary>
    None,

    /// <summary>It comes about and goes back, as boats do.</summary>
    Turned,

    /// <summary>It goes back without turning, as trams do.</summary>
    Backwards,
}

/// <summary>Sends a car, a boat or a bird along its route again and again. It faces left at rest.</summary>
public sealed class MapTraveller : DepthSorted
{
    /// <summary>How far it would go while it turns, so that a car turns quicker than a boat.</summary>
    private const float TurningWay = 40;

    /// <summary>How much of its length a boat shows while it comes about.</summary>
    private const float MinWidth = 0.3f;

    /// <summary>It keeps its side on a way that leads almost straight up or down.</summary>
    private const float MinSlant = 0.35f;

    /// <summary>Before it goes back, it slows down over this distance to this share of its speed.</summary>
    private const float BrakingDistance = 60, MinBrakingFactor = 0.1f;

    private Spline spline = null!;
    private int direction = 1;

    /// <summary>From 1, to the left, to -1.</summary>
    private float side;

    public Vector2[] Route { get; set; } = [];

    /// <summary>The parent's units a second.</summary>
    public float Speed { get; set; } = 100;

    public WayBack WayBack { get; set; }

    /// <summary>How far along its route it is. It begins anywhere.</summary>
    public float Travelled { get; set; }

    public float RouteLength => spline.Length;

    protected override void Created()
    {
        spline = new Spline(Route);
        Travelled = Rng.Cosmetic.Between(0, RouteLength);
        side = Route[^1].X > Route[0].X ? -1 : 1;
        FaceAhead();
    }

    protected override void Update(float seconds)
    {
        Vector2 before = At(Travelled);
        float speed = WayBack == WayBack.None ? Speed : Speed * BrakingFactor();
        Travelled += direction * speed * seconds;
        if (Travelled < 0 || Travelled > RouteLength)
            TurnBack();
        Node.LocalPosition = At(Travelled);
        if (WayBack != WayBack.Backwards)
            Face(Node.LocalPosition - before, seconds);
        base.Update(seconds);
    }

    private Vector2 At(float distance) => spline.At(distance / RouteLength);

    private float BrakingFactor()
    {
        float distanceToEnd = Math.Min(Travelled, RouteLength - Travelled);
        return Math.Clamp(distanceToEnd / BrakingDistance, MinBrakingFactor, 1);
    }

    private void TurnBack()
    {
        if (WayBack == WayBack.None)
        {
            Travelled %= RouteLength;
            FaceAhead();
            return;
        }
        Travelled = Math.Clamp(Travelled, 0, RouteLength);
        direction = -direction;
    }

    private void FaceAhead() => Face(At(Travelled + 1) - At(Travelled), float.MaxValue);

    private void Face(Vector2 way, float seconds)
    {
        bool isSteep = Math.Abs(way.X) <= MinSlant * way.Length();
        float target = isSteep ? MathF.CopySign(1, side) : -Math.Sign(way.X);
        float maxTurn = 2 * Speed * seconds / TurningWay;
        side += Math.Clamp(target - side, -maxTurn, maxTurn);
        Node.Scale = new Vector2(MathF.CopySign(Math.Max(MinWidth, Math.Abs(side)), side), 1);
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
