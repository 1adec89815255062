using Harborbite.Save;

namespace Harborbite.Core;

/// <summary>The server's time, from which every offer, event and daily refresh takes its own.</summary>
public static class ServerClock
{
    /// <summary>No frame lasts this long: more time than this has passed unplayed.</summary>
    private static readonly TimeSpan longestFrame = TimeSpan.FromSeconds(5);

    private static ClockState Clocks => Session.Get<ClockState>();

    extension(Global)
    {
        public static void SetServerTimeUtc(DateTime utc)
        {
            (Clocks.ServerTimeUtc, Clocks.SetAt) = (utc, Time.FixedUnscaled);
            Clocks.Look(utc);
            PlayerRuntimeData.InitLiveTime();
        }

        public static DateTime GetServerTimeUtc() => Clocks.ServerTimeUtc.AddSeconds(Time.FixedUnscaled - Clocks.SetAt);

        /// <summary>Whole seconds from now to a time; 0 once that is past.</summary>
        public static int SecondsUntil(DateTime time) =>
            (int)Math.Clamp(SaveDates.SecondsBetween(Global.GetServerTimeUtc(), time), 0, int.MaxValue);

        /// <summary>Without daylight saving: stored heart times are local, and a jump of an hour would give or take hearts.</summary>
        public static TimeSpan GetTimeZoneOffset() => Time.Zone.BaseUtcOffset;

        public static DateTime GetLocalTime() => Global.GetServerTimeUtc() + Global.GetTimeZoneOffset();

        /// <summary>The local time as the save counts it: whole seconds since the year 1.</summary>
        public static long GetLocalSeconds() => SaveDates.SecondsSinceYear1(Global.GetLocalTime());

        /// <summary>
        /// Sets the clock again if time has passed that no frame has counted, as it does while the computer sleeps, and answers whether
        /// it did. Some systems stop the frames' clock meanwhile, so the calendar counts too. One that was set back changes nothing.
        /// </summary>
        public static bool CatchUpWithCalendar()
        {
            DateTime before = Clocks.LastLook, now = Global.GetServerTimeUtc();
            DateTime byCalendar = before + (Time.UtcNow - Clocks.CalendarThen);
            if (byCalendar > now + longestFrame)
                now = byCalendar;
            Clocks.Look(now);
            if (now - before < longestFrame)
                return false;
            Global.SetServerTimeUtc(now);
            return true;
        }
    }

    private sealed class ClockState
    {
        public DateTime ServerTimeUtc = Time.UtcNow;
        public double SetAt = Time.FixedUnscaled;

        /// <summary>The server's time and the device's calendar when they were last compared.</summary>
        public DateTime LastLook = Time.UtcNow, CalendarThen = Time.UtcNow;

        public void Look(DateTime serverTime) => (LastLook, CalendarThen) = (serverTime, Time.UtcNow);
    }
}
