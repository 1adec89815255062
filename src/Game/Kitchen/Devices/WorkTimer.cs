namespace Harborbite.Kitchen.Devices;

/// <summary>The seconds of a device's work. They only pass while the level runs, and the instant-cook booster ends them.</summary>
public sealed class WorkTimer
{
    public bool IsRunning { get; private set; }

    /// <summary>The share that is done.</summary>
    public float Share => total > 0 ? Math.Min(1, Passed / total) : 1;

    public float Passed { get; private set; }

    public float Left => total - Passed;

    private float total;

    public void Start(float seconds)
    {
        total = seconds;
        Passed = 0;
        IsRunning = true;
    }

    public void Stop() => IsRunning = false;

    /// <summary>Answers true once, in the frame in which the time runs out.</summary>
    public bool Step(float seconds)
    {
        if (!IsRunning || KitchenState.IsHeld)
            return false;
        Passed += seconds;
        IsRunning = Passed < total && !KitchenState.CooksAtOnce;
        return !IsRunning;
    }
}
