using Harborbite.Save;

namespace Harborbite.Core;

/// <summary>The server's time, from which every offer, event and daily refresh takes its own.</summary>
public static class ServerClock
{
    private static ClockState Clocks => Session.Get<ClockState>();

    extension(Global)
    {
        public static void SetServerTimeUtc(DateTime utc)
        {
            (Clocks.ServerTimeUtc, Clocks.SetAt) = (utc, Time.FixedUnscaled);
            PlayerRuntimeData.InitLiveTime();
        }

        public static DateTime GetServerTimeUtc() => Clocks.ServerTimeUtc.AddSeconds(Time.FixedUnscaled - Clocks.SetAt);

        /// <summary>Without daylight saving: stored heart times are local, and a jump of an hour would give or take hearts.</summary>
        public static TimeSpan GetTimeZoneOffset() => Time.Zone.BaseUtcOffset;

        public static DateTime GetLocalTime() => Global.GetServerTimeUtc() + Global.GetTimeZoneOffset();
    }

    private sealed class ClockState
    {
        public DateTime ServerTimeUtc = Time.UtcNow;
        public double SetAt = Time.FixedUnscaled;
    }
}
