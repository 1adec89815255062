namespace Harborbite.Engine.Objects;

/// <summary>Work that ends in some later frame: a routine, a tween, a scene load, a request.</summary>
public interface IPending
{
    bool IsDone { get; }
}

/// <summary>The moments of a frame at which routines go on.</summary>
internal enum ResumePoint
{
    Frame,
    FixedStep,
    EndOfFrame,
}

/// <summary>What a routine waits for: <c>yield return Wait.Seconds(0.5f);</c></summary>
public readonly struct Wait
{
    /// <summary>Keeps a wait of whole frames from lasting a frame longer through rounding.</summary>
    private const double Tolerance = 1e-6;

    public static Wait Frame => default;

    public static Wait EndOfFrame => new() { Point = ResumePoint.EndOfFrame };

    public static Wait FixedStep => new() { Point = ResumePoint.FixedStep };

    internal ResumePoint Point { get; private init; }

    /// <summary>A routine to run in place of this wait.</summary>
    internal IEnumerator<Wait>? Inner { get; private init; }

    internal bool IsOver
    {
        get
        {
            double now = IsReal ? Time.Unscaled : Time.Now;
            return now >= Deadline - Tolerance && Pending?.IsDone != false && Condition?.Invoke() != false;
        }
    }

    private double Deadline { get; init; }

    private bool IsReal { get; init; }

    private IPending? Pending { get; init; }

    private Func<bool>? Condition { get; init; }

    public static Wait Seconds(double seconds) => new() { Deadline = Time.Now + seconds };

    public static Wait RealSeconds(double seconds) => new() { Deadline = Time.Unscaled + seconds, IsReal = true };

    /// <summary>Asks once a frame, beginning with the next.</summary>
    public static Wait Until(Func<bool> condition) => new() { Condition = condition };

    /// <summary>Begins something that calls back when it is over, and waits for that call.</summary>
    public static Wait UntilCalled(Action<Action> begin)
    {
        bool isOver = false;
        begin(() => isOver = true);
        return Until(() => isOver);
    }

    public static Wait For(IPending work) => new() { Pending = work };

    /// <summary>Runs another routine as a part of this one, without losing a frame before or after it.</summary>
    public static Wait For(IEnumerator<Wait> routine) => new() { Inner = routine };
}
