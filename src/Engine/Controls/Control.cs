using Harborbite.Engine.Inputs;

namespace Harborbite.Engine.Controls;

/// <summary>
/// Something that is pressed and clicked. It only behaves; other components give it looks and follow <see cref="StateChanged"/>.
/// </summary>
public abstract class Control : Component, IPressHandler, IClickHandler, IHoverHandler
{
    /// <summary>Who clicks again so soon has clicked once: he could not see yet what came of it.</summary>
    private const double RepeatSeconds = 0.5;

    private double clickedAt = double.NegativeInfinity;

    /// <summary>Raised when the control is pressed, released, hovered over, left, or switched on or off.</summary>
    public event Action? StateChanged;

    /// <summary>A control that is not interactable still catches taps, and does nothing with them.</summary>
    public bool Interactable
    {
        get;
        set => Change(ref field, value);
    } = true;

    /// <inheritdoc/>
    public bool IncludesChildren { get; set; } = true;

    /// <inheritdoc/>
    public bool LeadsOn { get; set; }

    /// <summary>Quick clicks on it are one, as each of them spends something, or a second one takes the first back.</summary>
    public bool CountsOnce { get; set; }

    public bool IsPressed
    {
        get;
        private set => Change(ref field, value);
    }

    public bool IsHovered
    {
        get;
        private set => Change(ref field, value);
    }

    /// <summary>Does what a click of the player's does, if the control could be clicked.</summary>
    public void Click()
    {
        if (IsRunning && Interactable)
            HandleClick();
    }

    void IPressHandler.PointerDown(PointerEvent pointer) => IsPressed = Interactable;

    void IPressHandler.PointerUp(PointerEvent pointer) => IsPressed = false;

    void IClickHandler.PointerClicked(PointerEvent pointer)
    {
        bool isRepeated = CountsOnce && Time.Unscaled - clickedAt < RepeatSeconds;
        clickedAt = Time.Unscaled;
        if (!isRepeated)
            Click();
    }

    void IHoverHandler.PointerEntered() => IsHovered = true;

    void IHoverHandler.PointerExited() => IsHovered = false;

    protected override void Created() => HitArea.EnsureOn(Node);

    protected abstract void HandleClick();

    private void Change(ref bool state, bool value)
    {
        if (state == value)
            return;
        state = value;
        StateChanged?.Invoke();
    }
}
