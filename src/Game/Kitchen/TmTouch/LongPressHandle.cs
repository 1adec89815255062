using Harborbite.Engine.Controls;
using Harborbite.Engine.Inputs;

namespace Harborbite.Kitchen.TmTouch;

/// <summary>Turns the button beside it, while it is held, into a repeating action.</summary>
public sealed class LongPressHandle : Component
{
    public float longPressActivateTime { get; set; } = 0.5f;
    public float delay { get; set; } = 0.05f;

    /// <summary>Raised at the press, and again and again once it has lasted.</summary>
    public Signal LongPressEventHandle { get; } = new();

    private double? nextRepeat;

    protected override void Created()
    {
        var pointer = Node.GetOrAdd<PointerListener>();
        pointer.Pressed.Add(_ => Raise(nextIn: longPressActivateTime + delay));
        pointer.Released.Add(_ => nextRepeat = null);
        pointer.Exited.Add(() => nextRepeat = null);
    }

    protected override void Update(float seconds)
    {
        if (Time.Now > nextRepeat)
            Raise(nextIn: delay);
    }

    protected override void Deactivated() => nextRepeat = null;

    private void Raise(float nextIn)
    {
        nextRepeat = Time.Now + nextIn;
        if (Node.Require<Button>().Interactable)
            LongPressEventHandle.Raise();
    }
}
