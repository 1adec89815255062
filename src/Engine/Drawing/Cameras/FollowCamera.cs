using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.Engine.Drawing.Cameras;

/// <summary>Lets a camera glide after a target object, and keeps its view inside an area.</summary>
public sealed class FollowCamera : Component
{
    [Child]
    private readonly Camera camera = null!;

    private Tween? resizing;

    /// <summary>The view never leaves this object's rectangle.</summary>
    public Node? Area { get; set; }

    /// <summary>The seconds in which about two thirds of the way to the target are made, along each axis.</summary>
    public Vector2 Smoothness { get; set; } = new(0.12f);

    /// <summary>What the camera follows: move it, or put it below something that moves.</summary>
    public Node Target { get; private set; } = null!;

    /// <summary>Half the height of the view, in world units.</summary>
    public float Size
    {
        get => camera.HalfHeight;
        set => camera.HalfHeight = value;
    }

    /// <inheritdoc cref="Camera.RestingHalfHeight"/>
    public float RestingSize
    {
        get => camera.RestingHalfHeight;
        set => camera.RestingHalfHeight = value;
    }

    /// <summary>The game is moving or resizing the view, so the player should not.</summary>
    public bool IsGuided => Target.Parent is not null || resizing is { IsDone: false } || Tween.IsRunning(Target);

    protected override void Created() => Target = new Node("CameraTarget", Node.Parent) { Position = Node.Position };

    protected override void AfterUpdate()
    {
        Vector2 lag = new(Remainder(Smoothness.X), Remainder(Smoothness.Y));
        Vector2 goal = Inside(Target.Position);
        Node.Position = Inside(goal + (Node.Position - goal) * lag);
    }

    public void CenterOnTarget() => Node.Position = Inside(Target.Position);

    /// <summary>Puts the camera and its target at a place, or as near to it as the area allows.</summary>
    public void JumpTo(Vector2 place)
    {
        Vector2 position = Inside(place);
        Node.Position = position;
        Target.Position = position;
    }

    /// <summary>Changes the size, in place of an earlier change, whose callback is dropped.</summary>
    public void Resize(float size, float seconds, Action<float>? finished = null)
    {
        resizing?.Stop();
        if (seconds > 0)
        {
            resizing = Tween.To(this, () => Size, value => Size = value, size, seconds).Eased(Ease.InOutSine)
                .OnComplete(() => finished?.Invoke(size));
            return;
        }

        Size = size;
        finished?.Invoke(size);
    }

    private static float Remainder(float smoothness) => smoothness > 0 ? MathF.Exp(-Time.Delta / smoothness) : 0;

    private Vector2 Inside(Vector2 center)
    {
        if (Area is null)
            return center;
        Rect area = Area.WorldRect;
        Vector2 room = Vector2.Max(area.Size - camera.View.Area.Size, Vector2.Zero) / 2;
        return Vector2.Clamp(center, area.Center - room, area.Center + room);
    }
}
