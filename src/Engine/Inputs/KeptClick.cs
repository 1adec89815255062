namespace Harborbite.Engine.Inputs;

/// <summary>
/// The last click on a control that met locked input. The control gets it when the lock ends, if that is soon and the control is
/// still what lies under the place of the click.
/// </summary>
internal sealed class KeptClick
{
    private const double LongestSeconds = 1;

    /// <summary>What has come under a resting pointer within this time cannot have been aimed at.</summary>
    private const double SecondHalfSeconds = 0.5;

    private Node? target;
    private double madeAt;

    public Vector2 Place { get; private set; }

    /// <summary>The player has not let go yet.</summary>
    public bool IsHeld { get; private set; }

    /// <summary>Looks at a frame in which input is locked.</summary>
    /// <param name="last">That click may have begun the lock. It must not count twice, nor its second half for what has come since.</param>
    public void Watch(PointerDispatcher.Answer last)
    {
        if (Input.WentDown)
        {
            (Place, madeAt, IsHeld) = (Input.Pointer, Time.Unscaled, true);
            bool isSecondHalf = IsNear(last.Place) && madeAt - last.Time <= SecondHalfSeconds;
            target = !isSecondHalf && ControlAt(Place) is { } control && control != last.Control ? control : null;
        }
        else if (IsHeld && !IsNear(Place))
        {
            target = null;
        }
        if (Input.WentUp)
            IsHeld = false;
    }

    /// <summary>The control that is to get the click now, once; null if there is none.</summary>
    public Node? Take()
    {
        (Node? control, target) = (target, null);
        return control is not null && Time.Unscaled - madeAt <= LongestSeconds && ControlAt(Place) == control ? control : null;
    }

    private static bool IsNear(Vector2 place) => Vector2.Distance(Input.Pointer, place) < PointerDispatcher.DragThreshold;

    private static Node? ControlAt(Vector2 place) =>
        HitTest.PressedAt(place) is { } node && HitTest.Running<IClickHandler>(node) is { Interactable: true } ? node : null;
}
