/*
 * Reads the pointer and wheel in every update and moves the camera through FollowCamera.JumpTo,
 * which keeps the view inside the area and takes the follow target along, so that following does
 * not pull the view back. Panning goes from press to drag to glide, with pressedAt set only while
 * a press is being tracked. Zooming eases the size towards wantedSize, which counts only while
 * IsZooming is true. Both stop as soon as the follow camera is guided or this component is
 * deactivated.
 */
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Templates;

namespace Harborbite.Engine.Drawing.Cameras;

/// <summary>
/// Lets the player drag the world, with inertia, and zoom it towards the pointer by the wheel. It reads the pointer itself,
/// so a gesture goes on although its listeners lock input to keep the controls quiet.
/// </summary>
public sealed class PanAndZoom : Component
{
    // How fast, per second, the speed of a drag is taken up, a fling dies down, and the size follows the wheel.
    private const float Grip = 25;
    private const float Friction = 4.5f;
    private const float ZoomRate = 20;

    private const float RestingSpeed = 0.05f;
    private const float CloseEnough = 0.02f;

    [Child]
    private readonly FollowCamera follow = null!;

    private Vector2? pressedAt;
    private Vector2 lastPointer;
    private Vector2 velocity;
    private float wantedSize;

    public bool AllowPan { get; set; } = true;

    public bool AllowZoom { get; set; } = true;

    public float MinSize { get; set; } = 4;

    public float MaxSize { get; set; } = 8;

    /// <summary>The share by which one notch of the wheel changes the size.</summary>
    public float ZoomSpeed { get; set; } = 0.15f;

    /// <summary>At 1 the world sticks to the pointer.</summary>
    public Vector2 DragMultiplier { get; set; } = Vector2.One;

    public Signal PanStarted { get; } = new();

    public Signal PanFinished { get; } = new();

    public Signal ZoomStarted { get; } = new();

    public Signal ZoomFinished { get; } = new();

    public bool IsPanning { get; private set; }

    public bool IsZooming { get; private set; }

    /// <summary>
    /// A gesture under way ignores the input lock but still needs the pointer off the interface.
    /// Hitting nothing counts as the world.
    /// </summary>
    private bool PointsAtWorld => (IsPanning || IsZooming || !Input.IsLocked) && HitTest.At(Input.Pointer) is not { IsInInterface: true };

    protected override void Update(float seconds)
    {
        if (AllowPan && !follow.IsGuided)
            Pan(seconds);
        else
            StopPan();

        if (AllowZoom && !follow.IsGuided)
            Zoom(seconds);
        else
            StopZoom();
    }

    protected override void Deactivated()
    {
        StopPan();
        StopZoom();
    }

    /// <summary>
    /// The exponential makes the easing independent of the frame rate: two steps of 0.01 seconds
    /// cover as much as one of 0.02, about 0.39 at a rate of 25.
    /// </summary>
    private static float Share(float rate, float seconds) => 1 - MathF.Exp(-rate * seconds);

    private void Pan(float seconds)
    {
        if (Input.WentDown && PointsAtWorld)
        {
            pressedAt = Input.Pointer;
            lastPointer = Input.Pointer;
            velocity = Vector2.Zero;
        }
        if (pressedAt is not { } start)
        {
            Glide(seconds);
            return;
        }

        if (!IsPanning && Vector2.Distance(start, Input.Pointer) >= PointerDispatcher.DragThreshold)
        {
            IsPanning = true;
            PanStarted.Raise();
        }

        if (IsPanning)
            Drag(seconds);
        if (!Input.IsPressed)
            LetGo();
    }

    private void Drag(float seconds)
    {
        // Last minus current, so the camera moves against the pointer and the world along with it.
        // The first step also covers the way made before the drag threshold, since lastPointer
        // dates from the press.
        Vector2 distance = (View.World.FromScreen(lastPointer) - View.World.FromScreen(Input.Pointer)) * DragMultiplier;
        lastPointer = Input.Pointer;
        follow.JumpTo(Node.Position + distance);
        if (seconds > 0)
            velocity = Vector2.Lerp(velocity, distance / seconds, Share(Grip, seconds));
    }

    private void Glide(float seconds)
    {
        if (velocity.Length() < RestingSpeed)
            return;
        follow.JumpTo(Node.Position + velocity * seconds);
        velocity *= 1 - Share(Friction, seconds);
    }

    private void LetGo()
    {
        // The velocity is kept, so the next update glides on. A press that never became a pan ends
        // without a signal.
        pressedAt = null;
        if (!IsPanning)
            return;
        IsPanning = false;
        PanFinished.Raise();
    }

    private void StopPan()
    {
        velocity = Vector2.Zero;
        LetGo();
    }

    private void Zoom(float seconds)
    {
        if (Input.Wheel != 0 && PointsAtWorld)
            TurnWheel();
        if (!IsZooming)
            return;

        bool arrives = MathF.Abs(wantedSize - follow.Size) < CloseEnough;
        Vector2 pointedAt = View.World.FromScreen(Input.Pointer);
        follow.Size = arrives ? wantedSize : float.Lerp(follow.Size, wantedSize, Share(ZoomRate, seconds));
        // Holds the world point under the pointer still, so pointedAt must be read before the size
        // changes. If the pointer was at 4 and the smaller view puts it at 2, the camera moves by
        // 2.
        follow.JumpTo(Node.Position + pointedAt - View.World.FromScreen(Input.Pointer));
        if (arrives)
            StopZoom();
    }

    private void TurnWheel()
    {
        // Building on the wanted size lets quick notches add up instead of restarting from a
        // half-eased size.
        float sizeBefore = IsZooming ? wantedSize : follow.Size;
        // With a speed of 0.15, one positive notch takes 6 to about 5.22 and a negative one to
        // 6.9.
        wantedSize = Math.Clamp(sizeBefore * MathF.Pow(1 + ZoomSpeed, -Input.Wheel), MinSize, MaxSize);
        if (IsZooming)
            return;
        IsZooming = true;
        ZoomStarted.Raise();
    }

    private void StopZoom()
    {
        if (!IsZooming)
            return;
        IsZooming = false;
        ZoomFinished.Raise();
    }
}
