using Harborbite.Save;

namespace Harborbite.Core;

// The server clock, from which every offer, event and daily refresh takes its time, and the countdown to the next heart.
public sealed partial class Global
{
    /// <summary>The hearts that the status bars show; the player's state keeps it equal to the save's.</summary>
    public static int CurrentPower => Clocks.CurrentPower;

    /// <summary>Seconds until the next heart or, while a super heart runs, until that ends.</summary>
    public static int CurrPowerRevTime => Clocks.Countdown;

    /// <summary>Seconds that the running super heart has left.</summary>
    public static ref int SuperHeartTime => ref Clocks.SuperHeartTime;

    public static int Day => Clocks.Shown.Days;

    public static int Hour => Clocks.Shown.Hours;

    public static int Minute => Clocks.Shown.Minutes;

    public static int Second => Clocks.Shown.Seconds;

    private static ClockState Clocks => Session.Get<ClockState>();

    public static void SetServerTimeUtc(DateTime utc)
    {
        (Clocks.ServerTimeUtc, Clocks.SetAt) = (utc, Time.FixedUnscaled);
        PlayerRuntimeData.InitLiveTime();
    }

    public static DateTime GetServerTimeUtc() => Clocks.ServerTimeUtc.AddSeconds(Time.FixedUnscaled - Clocks.SetAt);

    /// <summary>Without daylight saving: stored heart times are local, and a jump of an hour would give or take hearts.</summary>
    public static TimeSpan GetTimeZoneOffset() => Time.Zone.BaseUtcOffset;

    public static DateTime GetLocalTime() => GetServerTimeUtc() + GetTimeZoneOffset();

    /// <param name="isInc">True adds the value; false sets it.</param>
    public static void SetCurrentPower(int value, bool isInc = false) => Clocks.CurrentPower = isInc ? CurrentPower + value : value;

    public static void SetPowerRevTime(int seconds)
    {
        Clocks.Countdown = seconds;
        if (seconds == 0)
            ReduceTime();
    }

    /// <summary>Counts one second down. Returns whether the countdown has run out, which also adds a heart if there is room.</summary>
    public static bool ReduceTime()
    {
        ClockState clocks = Clocks;
        clocks.Countdown = Math.Max(0, clocks.Countdown - 1);
        clocks.Shown = TimeSpan.FromSeconds(clocks.Countdown);
        if (clocks.Countdown == 0 && clocks.CurrentPower < Common.GetPlayerMaxEnergy())
            clocks.CurrentPower++;
        return clocks.Countdown == 0;
    }

    private sealed class ClockState
    {
        public DateTime ServerTimeUtc = Time.UtcNow;
        public double SetAt = Time.FixedUnscaled;
        public int CurrentPower;
        public int Countdown;
        public int SuperHeartTime;
        public TimeSpan Shown;
    }
}
