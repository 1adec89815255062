namespace Harborbite.Engine.Controls;

/// <summary>Tells its listeners when it is clicked.</summary>
public class Button : Control
{
    /// <summary>Raised before <see cref="Clicked"/>, for sounds and the like, which outlast a change of the button's listeners.</summary>
    public event Action? Clicking;

    public Signal Clicked { get; } = new();

    /// <summary>Whether a click leads to anything.</summary>
    public virtual bool HasListener => Clicked.HasListener;

    protected override void HandleClick()
    {
        Clicking?.Invoke();
        Clicked.Raise();
    }
}
