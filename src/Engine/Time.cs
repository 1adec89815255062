namespace Harborbite.Engine;

/// <summary>The game's clocks. Nothing else reads the system's, so a test can play a day in seconds.</summary>
public static class Time
{
    /// <summary>The length of a fixed step in seconds.</summary>
    public const float FixedStep = 0.02f;

    /// <summary>After a hitch the game's own time moves on by no more than this.</summary>
    private const double MaxFrameSeconds = 1.0 / 3;

    private static Clocks State => Session.Get<Clocks>();

    /// <summary>Scaled seconds since the start.</summary>
    public static double Now => State.Scaled;

    /// <summary>Real seconds since the start.</summary>
    public static double Unscaled => State.Unscaled;

    /// <summary>
    /// Real seconds in which the player could see something: none while the window is minimised, and no more of a hitch than of
    /// <see cref="Now"/>.
    /// </summary>
    public static double Shown => State.Shown;

    /// <summary>Real seconds since the start, as of the latest fixed step.</summary>
    public static double FixedUnscaled => State.FixedUnscaled;

    /// <summary>The scaled length of this frame.</summary>
    public static float Delta => State.Delta;

    public static float UnscaledDelta => State.UnscaledDelta;

    /// <summary>The number of this frame; 0 before the first.</summary>
    public static long Frame => State.Frame;

    public static float Scale
    {
        get => State.Scale;
        set => State.Scale = Math.Max(0, value);
    }

    /// <summary>Real seconds, with those that the computer has slept. Nobody can set this clock; only its differences count.</summary>
    public static double Elapsed =>
        App.Current.Options.Clock is { } clock ? clock.GetElapsedTime(0).TotalSeconds : Unscaled + State.Slept;

    /// <summary>The device's calendar time.</summary>
    public static DateTime UtcNow
    {
        get
        {
            AppOptions options = App.Current.Options;
            DateTime clockTime = options.Clock is { } clock
                ? clock.GetUtcNow().UtcDateTime
                : options.StartUtc.AddSeconds(Elapsed - options.SecondsOn);
            return clockTime + State.Shift;
        }
    }

    public static DateTime LocalNow => TimeZoneInfo.ConvertTimeFromUtc(UtcNow, Zone);

    /// <summary>Where the player is.</summary>
    public static TimeZoneInfo Zone => State.Zone ?? App.Current.Options.Clock?.LocalTimeZone ?? App.Current.Options.Zone;

    /// <summary>Moves the calendar as if the player had set the device's clock.</summary>
    public static void ShiftCalendar(TimeSpan by) => State.Shift += by;

    /// <summary>Lets the computer sleep, on a system that stops the frames' clock meanwhile.</summary>
    public static void SleepComputer(TimeSpan time) => State.Slept += time.TotalSeconds;

    /// <summary>Changes the time zone, as if the player had travelled.</summary>
    public static void SetZone(TimeZoneInfo zone) => State.Zone = zone;

    internal static void Advance(double seconds)
    {
        Clocks clocks = State;
        double shown = Math.Min(seconds, MaxFrameSeconds);
        double scaled = shown * clocks.Scale;
        clocks.Frame++;
        clocks.Unscaled += seconds;
        clocks.Shown += shown;
        clocks.Scaled += scaled;
        clocks.UnscaledDelta = (float)seconds;
        clocks.Delta = (float)scaled;
    }

    internal static void Pass(double seconds)
    {
        State.Unscaled += seconds;
        State.FixedUnscaled += seconds;
    }

    internal static bool TryTakeFixedStep()
    {
        Clocks clocks = State;
        double owed = clocks.Scaled - (clocks.FixedSteps + 1) * 0.02;
        if (owed < -1e-9)
            return false;
        clocks.FixedSteps++;
        clocks.FixedUnscaled = Math.Max(clocks.FixedUnscaled, clocks.Unscaled - owed);
        return true;
    }

    private sealed class Clocks
    {
        public double Scaled = App.Current.Options.SecondsOn;
        public double Unscaled = App.Current.Options.SecondsOn;
        public double Shown = App.Current.Options.SecondsOn;
        public double FixedUnscaled = App.Current.Options.SecondsOn;
        public float Delta;
        public float UnscaledDelta;
        public float Scale = 1;
        public long Frame;
        public long FixedSteps = (long)(App.Current.Options.SecondsOn / FixedStep);
        public double Slept;
        public TimeSpan Shift;
        public TimeZoneInfo? Zone;
    }
}
