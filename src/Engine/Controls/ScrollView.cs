using Harborbite.Engine.Inputs;
using Harborbite.Engine.Tweens;

namespace Harborbite.Engine.Controls;

/// <summary>
/// Moves its content within the content's parent by drag and wheel, with inertia and elastic ends. Disabled, it stands still.
/// </summary>
public class ScrollView : Component, IDragHandler, IWheelHandler
{
    private const float WheelStep = 120;
    private const float SpeedLeftAfterASecond = 0.1f;
    private const float RestingSpeed = 8;
    private const float RestingDistance = 0.25f;

    /// <summary>
    /// How fast, per second, the content closes in on an end that it has passed or on the place that the wheel asked for.
    /// </summary>
    private const float CatchUpRate = 16;

    /// <summary>The share of the pointer's way that the content follows when it is first pulled past an end.</summary>
    private const float Elasticity = 0.55f;

    private Vector2 grabOffset;
    private Vector2 wheelDistance;
    private Vector2 reportedPosition;
    private Tween? scrolling;

    /// <summary>What is scrolled. Content smaller than the view rests where its pivot says: at the top if that is at its top.</summary>
    public Node? Content { get; set; }

    public bool Horizontal { get; set; }

    public bool Vertical { get; set; } = true;

    public bool HasInertia { get; set; } = true;

    /// <summary>Whether the content can be pulled past its ends, to spring back.</summary>
    public bool IsElastic { get; set; } = true;

    /// <summary>Shown only while there is something to scroll.</summary>
    public ScrollBar? Bar { get; set; }

    /// <summary>Raised with <see cref="Progress"/> in every frame in which the content has moved, also by code.</summary>
    public Signal<Vector2> Scrolled { get; } = new();

    public Signal DragBegan { get; } = new();

    public Signal Dragged { get; } = new();

    public Signal DragEnded { get; } = new();

    public Vector2 Velocity { get; set; }

    public bool IsDragging { get; private set; }

    /// <summary>The rectangle through which the content is seen.</summary>
    public Node Viewport => Content?.Parent ?? Node;

    /// <summary>How far the content is scrolled: 0 at its left and top end, 1 at its right and bottom end.</summary>
    public Vector2 Progress
    {
        get
        {
            Rect range = Range;
            Vector2 scrolled = new(range.Max.X - Position.X, Position.Y - range.Min.Y);
            return new Vector2(range.Width > 0 ? scrolled.X / range.Width : 0, range.Height > 0 ? scrolled.Y / range.Height : 0);
        }
        set
        {
            StopMovement();
            Position = OnAxes(Range.At(new Vector2(1 - value.X, value.Y)));
        }
    }

    /// <summary>How much of the content is in view, along each axis.</summary>
    public Vector2 ShareInView => Viewport.Size / (Viewport.Size + Range.Size);

    protected virtual bool TakesDrags => true;

    bool IPointerHandler.IncludesChildren => false;

    private Vector2 Position
    {
        get => Content?.LocalPosition ?? Vector2.Zero;
        set => Content?.LocalPosition = value;
    }

    /// <summary>The positions of the content that leave no gap in the view.</summary>
    private Rect Range
    {
        get
        {
            if (Content is null)
                return default;
            Vector2 lowest = Viewport.Rect.Max - Content.Rect.Max * Content.Scale;
            Vector2 highest = Viewport.Rect.Min - Content.Rect.Min * Content.Scale;
            Vector2 slack = Vector2.Max(lowest - highest, Vector2.Zero);
            return new Rect(lowest - slack * (Vector2.One - Content.Pivot), highest + slack * Content.Pivot);
        }
    }

    public void StopMovement()
    {
        Velocity = Vector2.Zero;
        wheelDistance = Vector2.Zero;
        scrolling?.Stop();
    }

    /// <summary>Scrolls an object that lies directly in the content to the middle of the view, or as near as the ends allow.</summary>
    /// <param name="seconds">How long that takes, unless the player scrolls meanwhile.</param>
    public void CentreOn(Node item, float seconds = 0, Ease ease = Ease.OutCubic)
    {
        StopMovement();
        Vector2 scale = Content?.Scale ?? Vector2.One;
        Vector2 target = OnAxes(Within(Viewport.Rect.Center - item.LocalPosition * scale));
        if (seconds > 0)
            scrolling = Content?.MoveLocalTo(target, seconds).Eased(ease);
        else
            Position = target;
    }

    void IDragHandler.DragBegan(PointerEvent pointer)
    {
        StopMovement();
        IsDragging = true;
        grabOffset = Position - pointer.PositionIn(Viewport);
        DragBegan.Raise();
    }

    void IDragHandler.Dragged(PointerEvent pointer)
    {
        Vector2 target = pointer.PositionIn(Viewport) + grabOffset;
        if (!IsRunning || !TakesDrags || !float.IsFinite(target.X + target.Y))
            return;
        Vector2 pull = IsElastic ? (target - Within(target)) * Elasticity : Vector2.Zero;
        Position = OnAxes(Within(target) + pull / (Vector2.One + Vector2.Abs(pull) / Viewport.Size));
        Dragged.Raise();
    }

    void IDragHandler.DragEnded(PointerEvent pointer)
    {
        IsDragging = false;
        if (!HasInertia)
            StopMovement();
        DragEnded.Raise();
    }

    void IWheelHandler.WheelTurned(float notches)
    {
        Velocity = Vector2.Zero;
        scrolling?.Stop();
        Vector2 step = (Vertical ? -Vector2.UnitY : Vector2.UnitX) * notches * WheelStep;
        wheelDistance = OnAxes(Within(Position + wheelDistance + step)) - Position;
    }

    protected override void Created()
    {
        HitArea.EnsureOn(Node);
        Bar?.View = this;
        reportedPosition = Position;
    }

    protected override void Deactivated() => StopMovement();

    protected override void AfterUpdate()
    {
        float seconds = Time.UnscaledDelta;
        float catchUp = 1 - MathF.Exp(-CatchUpRate * seconds);
        if (!IsDragging)
            Glide(seconds, catchUp);
        else if (seconds > 0)
            Velocity = Vector2.Lerp(Velocity, (Position - reportedPosition) / seconds, catchUp);

        Bar?.Show();
        if (Position == reportedPosition)
            return;
        reportedPosition = Position;
        Scrolled.Raise(Progress);
    }

    private static Vector2 StepTowards(Vector2 distance, float share) =>
        distance.Length() < RestingDistance ? distance : distance * share;

    private void Glide(float seconds, float catchUp)
    {
        Vector2 wheelStep = StepTowards(wheelDistance, catchUp);
        wheelDistance -= wheelStep;
        Vector2 position = OnAxes(Position + Velocity * seconds + wheelStep);
        Vector2 back = OnAxes(Within(position)) - position;
        Velocity *= back == Vector2.Zero ? MathF.Pow(SpeedLeftAfterASecond, seconds) : 1 - catchUp;
        if (Velocity.Length() < RestingSpeed)
            Velocity = Vector2.Zero;
        position += StepTowards(back, IsElastic ? catchUp : 1);

        // Rounding alone must not move the content, or it would never come to rest.
        if (Vector2.Distance(position, Position) > RestingDistance / 100)
            Position = position;
    }

    private Vector2 Within(Vector2 position) => Vector2.Max(Range.Min, Vector2.Min(position, Range.Max));

    /// <summary>The position, changed only along the axes that scroll.</summary>
    private Vector2 OnAxes(Vector2 position) => new(Horizontal ? position.X : Position.X, Vertical ? position.Y : Position.Y);
}
