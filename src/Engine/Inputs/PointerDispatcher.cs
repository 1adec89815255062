namespace Harborbite.Engine.Inputs;

/// <summary>
/// Turns the raw pointer into presses, clicks, drags and hovering, for the components that listen to it.
/// <see cref="Input.IsLocked"/> switches it off and breaks off a press under way; <see cref="Node.TakesInput"/> switches one branch.
/// A click on a control that meets a short lock is not lost: the control gets it as the lock ends.
/// </summary>
public sealed class PointerDispatcher
{
    /// <summary>How far a press may wander, in the screen's units, and still be a click.</summary>
    public const float DragThreshold = 14;

    private const double DoubleClickSeconds = 0.3;

    /// <summary>Things move under a resting pointer too, but that need not be seen in the same frame.</summary>
    private const int FramesBetweenHoverTests = 8;

    private readonly Signal<Node> clicking = new();
    private readonly KeptClick keptClick = new();
    private readonly QuickClicks quickClicks = new();
    private Node? under;
    private Node? hovered;
    private Node? pressed;
    private Node? draggable;
    private List<IPressHandler> pressHandlers = [];
    private List<IDragHandler> dragHandlers = [];
    private Vector2 position;
    private Vector2 pressPosition;

    /// <summary>Where the pressed object was.</summary>
    private Vector2 pressedPlace;
    private Vector2 lastPosition;
    private Remembered<Node> lastClicked;
    private double lastClickedAt = double.NegativeInfinity;
    private int clickCount;

    /// <summary>The object under the pointer that catches taps; null while input is switched off.</summary>
    public static Node? UnderPointer => Current.under.Alive();

    /// <summary>Whether a click would be answered here, so that the host shows a hand.</summary>
    public static bool ShowsHand =>
        HitTest.FindPressTarget(UnderPointer) is { } target
        && HitTest.FindRunning<IPointerHandler>(target) is { Interactable: true, IncludesChildren: true };

    /// <summary>Names what has been clicked, just before that answers.</summary>
    public static Signal<Node> Clicking => Current.clicking;

    /// <summary>The unscaled time of the last click on something that takes clicks.</summary>
    public static double LastClickedAt => Current.lastClickedAt;

    /// <summary>The unscaled time of the last press, whatever that has met.</summary>
    public static double LastPressedAt => Current.quickClicks.TouchedAt;

    private static PointerDispatcher Current => Session.Get<PointerDispatcher>();

    private PointerEvent Pointer => new(position, pressPosition, position - lastPosition, clickCount);

    /// <summary>Whether a click that began now would be taken as meant for what lies there.</summary>
    public static bool AcceptsClickAt(Vector2 place) => Current.quickClicks.Accepts(place, HitTest.PressedAt(place));

    /// <summary>
    /// The click that has just met locked input has had its answer. What lies there gets neither it nor quick ones that follow.
    /// </summary>
    public static void DropKeptClick()
    {
        Current.keptClick.Forget();
        Current.quickClicks.IgnoreRepeatsAt(Current.keptClick.Place);
    }

    internal void Step()
    {
        position = Input.Pointer;
        Hover();
        EndBrokenOff();
        Node? accepted = Input.WentDown ? quickClicks.AddPress(position, FindPressed()) : null;
        if (Input.IsLocked)
            keptClick.Watch(accepted, lastClicked.Target);
        else if (keptClick.Take() is { } control)
            GiveClick(control);

        if (Input.WentDown)
            BeginPress(Input.IsLocked ? null : accepted);
        else if (position != lastPosition)
            Move();
        if (Input.WentUp)
            Release();
        if (Input.Wheel != 0)
            TurnWheel();
        lastPosition = position;
    }

    private static List<T> HandlersOf<T>(Node? node) => [.. node?.Components.Where(component => component.IsRunning).OfType<T>() ?? []];

    private static void Notify<T>(List<T> handlers, Action<T> notice)
    {
        foreach (T handler in handlers)
            Log.Guard(() => notice(handler), handler);
    }

    private static bool TakesInput(Node? node) => node is null || (node.TakesInput ?? TakesInput(node.Parent));

    private Node? FindPressed() => Input.IsLocked ? HitTest.PressedAt(position) : HitTest.FindPressTarget(under);

    private void EndBrokenOff()
    {
        bool isBrokenOff = Input.IsLocked || (!Input.IsPressed && !Input.WentUp);
        if (isBrokenOff || pressed is { IsActiveInTree: false })
            EndPress();
        if (isBrokenOff || draggable is { IsActiveInTree: false })
            EndDrag();
    }

    private void Hover()
    {
        bool isActive = Input.Pointer != lastPosition || Input.WentDown || Input.WentUp || Input.Wheel != 0;
        if (Input.IsLocked)
            under = null;
        else if (isActive || Time.Frame % FramesBetweenHoverTests == 0)
            under = HitTest.At(Input.Pointer);

        Node? now = HitTest.FindNearest<IHoverHandler>(under);
        if (now == hovered)
            return;
        Notify([.. hovered.Alive()?.Components.OfType<IHoverHandler>() ?? []], static handler => handler.PointerExited());
        hovered = now;
        Notify(HandlersOf<IHoverHandler>(now), static handler => handler.PointerEntered());
    }

    /// <summary>Does what the player did while input was locked: a whole click or, if he has not let go yet, its beginning.</summary>
    private void GiveClick(Node control)
    {
        Node? now = under;
        under = control;
        position = keptClick.Place;
        BeginPress(control);
        if (!keptClick.IsHeld)
            Release();
        under = now;
        position = Input.Pointer;
    }

    private void BeginPress(Node? control)
    {
        pressPosition = position;
        pressed = control;
        pressedPlace = pressed?.ScreenPosition ?? default;
        draggable = HitTest.FindNearest<IDragHandler>(under);
        pressHandlers = HandlersOf<IPressHandler>(pressed);
        Notify(pressHandlers, handler => handler.PointerDown(Pointer));
    }

    private void Move()
    {
        if (draggable is null)
            return;
        if (dragHandlers.Count == 0)
        {
            if (Vector2.Distance(position, pressPosition) < DragThreshold)
                return;
            if (pressed != draggable)
                EndPress();
            dragHandlers = HandlersOf<IDragHandler>(draggable);
            Notify(dragHandlers, handler => handler.DragBegan(Pointer with { Position = pressPosition, Delta = default }));
        }
        Notify(dragHandlers, handler => handler.Dragged(Pointer));
    }

    private void TurnWheel()
    {
        Node? target = HitTest.FindNearest<IWheelHandler>(under);
        Notify(HandlersOf<IWheelHandler>(target), static handler => handler.WheelTurned(Input.Wheel));
    }

    private void Release()
    {
        Node? clicked = dragHandlers.Count == 0 && IsStillOnPressed() ? pressed : null;
        if (pressed is not null && dragHandlers.Count == 0)
            quickClicks.EndPress(isClick: clicked is not null);
        EndPress();
        EndDrag();
        if (clicked is null)
            return;

        List<IClickHandler> handlers = HandlersOf<IClickHandler>(clicked);
        if (handlers.Count == 0)
            return;
        bool isRepeated = clicked == lastClicked.Target && Time.Unscaled - lastClickedAt <= DoubleClickSeconds;
        clickCount = isRepeated ? clickCount + 1 : 1;
        lastClicked = new(clicked);
        lastClickedAt = Time.Unscaled;
        Log.Guard(() => clicking.Raise(clicked));
        Notify(handlers, handler => handler.PointerClicked(Pointer));
    }

    /// <summary>
    /// A button that shrinks while it is held, or moves in with its panel, must not slip from under a pointer that has not moved. What has
    /// covered it meanwhile, as a panel does that opens by itself, keeps the click from it.
    /// </summary>
    private bool IsStillOnPressed()
    {
        if (HitTest.FindPressTarget(under) == pressed)
            return true;
        bool hasHardlyMoved = Vector2.Distance(position, pressPosition) < DragThreshold;
        return hasHardlyMoved && TakesInput(pressed) && !IsPressedCovered();
    }

    /// <summary>Looks where the pressed part of the object is now: other parts of its panel may have come under the pointer.</summary>
    private bool IsPressedCovered() =>
        pressed is not null && HitTest.At(position + pressed.ScreenPosition - pressedPlace, pressed) is not null;

    private void EndPress()
    {
        if (pressed is null)
            return;
        pressed = null;
        Notify(pressHandlers, handler => handler.PointerUp(Pointer));
        pressHandlers.Clear();
    }

    private void EndDrag()
    {
        if (draggable is null)
            return;
        draggable = null;
        Notify(dragHandlers, handler => handler.DragEnded(Pointer));
        dragHandlers.Clear();
    }
}
