namespace Harborbite.Engine.Inputs;

/// <summary>What the pointer did, in the screen's coordinates.</summary>
/// <param name="Delta">How far it moved since the last notice of a drag.</param>
/// <param name="ClickCount">1 for a single click, 2 for the second of a double click, and so on.</param>
public readonly record struct PointerEvent(Vector2 Position, Vector2 PressPosition, Vector2 Delta = default, int ClickCount = 0)
{
    /// <summary>The pointer in an object's own coordinates.</summary>
    public Vector2 PositionIn(Node node) => node.WorldToLocal(node.View.FromScreen(Position));
}

/// <summary>A component that listens to the pointer. A notice goes to the nearest listener from the object hit upwards.</summary>
public interface IPointerHandler
{
    /// <summary>False still catches the pointer, but promises no answer: no hand is shown.</summary>
    bool Interactable => true;

    /// <summary>Whether the graphics below the handler's object count as part of it, as a button's caption does.</summary>
    bool IncludesChildren => true;

    /// <summary>
    /// Whether it costs nothing and only leads on, as a cross does: then it also hears quick clicks that began on another such control, or
    /// on nothing. Those that have just opened a panel do not close it.
    /// </summary>
    bool LeadsOn => false;
}

/// <summary>A component whose object comes up over others, with all that is below it.</summary>
public interface IComesUp
{
    /// <summary>
    /// When the player can have seen it, as <see cref="Time.Shown"/> tells the time. Earlier clicks on it were meant for something else.
    /// </summary>
    double AcceptsClicksFrom { get; }
}

/// <summary>Hears of the beginning and the end of a press. The end always comes, however the press is broken off.</summary>
public interface IPressHandler : IPointerHandler
{
    void PointerDown(PointerEvent pointer);

    void PointerUp(PointerEvent pointer);
}

/// <summary>Hears of a press that began and ended on its object without becoming a drag.</summary>
public interface IClickHandler : IPointerHandler
{
    void PointerClicked(PointerEvent pointer);
}

/// <summary>Hears of the pointer coming onto its object and leaving it.</summary>
public interface IHoverHandler : IPointerHandler
{
    void PointerEntered();

    void PointerExited();
}

/// <summary>Takes over a press, on or below its object, that moves. The end always comes.</summary>
public interface IDragHandler : IPointerHandler
{
    void DragBegan(PointerEvent pointer);

    void Dragged(PointerEvent pointer);

    void DragEnded(PointerEvent pointer);
}

/// <summary>Hears of the wheel being turned on or below its object.</summary>
public interface IWheelHandler : IPointerHandler
{
    void WheelTurned(float notches);
}
