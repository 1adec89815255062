/*
 * Turns the notices that the pointer sends to a component into signals, so that code elsewhere can
 * subscribe to an object without a handler component of its own.
 */
namespace Harborbite.Engine.Inputs;

/// <summary>Lets code listen to the pointer on any object, beside what the object does itself.</summary>
public sealed class PointerListener : Component, IPressHandler, IClickHandler, IHoverHandler
{
    public Signal<PointerEvent> Pressed { get; } = new();

    /// <summary>
    /// Raised for a press that is broken off too, so only Clicked tells a completed click.
    /// </summary>
    public Signal<PointerEvent> Released { get; } = new();

    public Signal<PointerEvent> Clicked { get; } = new();

    public Signal Entered { get; } = new();

    public Signal Exited { get; } = new();

    void IPressHandler.PointerDown(PointerEvent pointer) => Pressed.Raise(pointer);

    void IPressHandler.PointerUp(PointerEvent pointer) => Released.Raise(pointer);

    void IClickHandler.PointerClicked(PointerEvent pointer) => Clicked.Raise(pointer);

    void IHoverHandler.PointerEntered() => Entered.Raise();

    void IHoverHandler.PointerExited() => Exited.Raise();

    /// <summary>
    /// Notices start from the object hit, so the node needs an area to hit.
    /// </summary>
    protected override void Created() => HitArea.EnsureOn(Node);
}
