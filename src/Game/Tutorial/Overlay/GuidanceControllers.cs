using Harborbite.Engine.Templates;

namespace Harborbite.Tutorial.Overlay;

/// <summary>Lets taps through the mask beside it, within the rectangle of one target.</summary>
public sealed class GuidanceEventPenetrate : Component
{
    private Node? target;

    public void SetTargetImage(Node? image) => target = image;

    /// <summary>Whether the mask takes a tap on this point of the screen.</summary>
    public bool IsRaycastLocationValid(Vector2 screen) => target.Alive() is not { } image || !ScreenArea.Of(image).Contains(screen);
}

/// <summary>Cuts a rectangular hole into the mask beside it, which shrinks from the whole screen onto the target.</summary>
public sealed class RectGuidanceController : Component
{
    private const float ShrinkTime = 0.5f;

    [Child] private readonly GuidanceMask mask = null!;

    private Rect goal;
    private Vector2 excess;
    private float age;

    public Node Target { get; set; } = null!;

    protected override void Created()
    {
        Node.Get<GuidanceEventPenetrate>()?.SetTargetImage(Target);
        goal = mask.FromScreen(ScreenArea.Of(Target));
        float farthestCorner = (Vector2.Abs(goal.Center - Node.Rect.Center) + Node.Rect.Size / 2).Length();
        excess = new Vector2(2 * farthestCorner) - goal.Size;
        Update(0);
    }

    protected override void Update(float seconds)
    {
        // A critically damped spring that starts at rest.
        age += seconds;
        float phase = 2 * age / ShrinkTime;
        mask.Holes.Clear();
        mask.Holes.Add(new Hole(Rect.Around(goal.Center, goal.Size + excess * (1 + phase) * MathF.Exp(-phase)), CornerRadius: 0));
    }
}

/// <summary>Centres a round hole on the target. It begins shut, for a clip or a tween to open.</summary>
public sealed class CircleGuidanceController : Component
{
    [Child] private readonly GuidanceMask mask = null!;

    public Node Target { get; set; } = null!;

    public float Radius { get; set; }

    protected override void Update(float seconds)
    {
        mask.Holes.Clear();
        mask.Holes.Add(new Hole(Rect.Around(mask.FromScreen(ScreenArea.Of(Target)).Center, new Vector2(2 * Radius)), Radius));
    }
}
