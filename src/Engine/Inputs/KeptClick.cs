namespace Harborbite.Engine.Inputs;

/// <summary>
/// The last click on a control that met locked input. The control gets it when the lock ends, if that is soon and the control is
/// still what lies under the place of the click.
/// </summary>
internal sealed class KeptClick
{
    private const double MaxSeconds = 1;

    private Node? target;
    private double clickedAt;

    public Vector2 Place { get; private set; }

    /// <summary>The player has not let go yet.</summary>
    public bool IsHeld { get; private set; }

    /// <summary>Looks at a frame in which input is locked.</summary>
    /// <param name="pressed">What a press that begins in this frame is meant for.</param>
    /// <param name="lastClicked">What has answered the last click. That may have begun the lock, and must not count twice.</param>
    public void Watch(Node? pressed, Node? lastClicked)
    {
        if (Input.WentDown)
        {
            Place = Input.Pointer;
            clickedAt = Time.Unscaled;
            IsHeld = true;
            target = pressed != lastClicked && IsControl(pressed) ? pressed : null;
        }
        else if (IsHeld && Vector2.Distance(Input.Pointer, Place) >= PointerDispatcher.DragThreshold)
        {
            target = null;
        }
        if (Input.WentUp)
            IsHeld = false;
    }

    public void Forget() => target = null;

    /// <summary>The control that is to get the click now, once; null if there is none.</summary>
    public Node? Take()
    {
        Node? control = target;
        target = null;
        if (control is null || Time.Unscaled - clickedAt > MaxSeconds)
            return null;
        return IsControl(control) && HitTest.PressedAt(Place) == control ? control : null;
    }

    private static bool IsControl(Node? node) =>
        node.IsAlive() && HitTest.FindRunning<IClickHandler>(node) is { Interactable: true };
}
