using Harborbite.Save;

namespace Harborbite.Core;

/// <summary>
/// The server's time, from which every offer and event takes its own, and the save's time, in which lasts what lasts for a time. The
/// player's days are <see cref="PlayerDay"/>'s.
/// </summary>
public static class ServerClock
{
    /// <summary>No frame lasts this long: more time than this has passed unplayed.</summary>
    private static readonly TimeSpan longestFrame = TimeSpan.FromSeconds(5);

    private static ClockState Clocks => Session.Get<ClockState>();

    extension(Global)
    {
        public static void SetServerTimeUtc(DateTime utc)
        {
            Clocks.CalendarAhead = default;
            SetClock(utc);
        }

        public static DateTime GetServerTimeUtc() => Clocks.ServerTimeUtc.AddSeconds(Time.FixedUnscaled - Clocks.SetAt);

        /// <summary>
        /// The time by which it is told what runs. It stands still while a level is played: that counts for every event that ran when it
        /// was begun.
        /// </summary>
        public static DateTime GetEventTimeUtc() => Clocks.LevelBegun ?? Global.GetServerTimeUtc();

        public static void HoldEventTime(bool isHeld) => Clocks.LevelBegun = isHeld ? Global.GetServerTimeUtc() : null;

        /// <summary>Whole seconds from now to a time; 0 once that is past.</summary>
        public static int SecondsUntil(DateTime time) =>
            (int)Math.Clamp(SaveDates.SecondsBetween(Global.GetServerTimeUtc(), time), 0, int.MaxValue);

        /// <summary>
        /// How far the save's times are ahead of UTC. That was the local time when the save began, which older versions read. It stays when
        /// the player travels, or hours would be given and taken.
        /// </summary>
        public static TimeSpan GetTimeZoneOffset() => PlayerRuntimeData.SaveDataRef?.Clock.AheadOfUtc is { } seconds
            ? TimeSpan.FromSeconds(seconds)
            : Time.Zone.BaseUtcOffset;

        /// <summary>The time as the save counts it. It tells how long something lasts, and nothing of the player's date.</summary>
        public static DateTime GetLocalTime() => Global.GetServerTimeUtc() + Global.GetTimeZoneOffset();

        /// <summary>The same in whole seconds since the year 1.</summary>
        public static long GetLocalSeconds() => SaveDates.SecondsSinceYear1(Global.GetLocalTime());

        /// <summary>
        /// Sets the clock again if time has passed that no frame has counted, as it does while the computer sleeps, or if the calendar was
        /// set on meanwhile; and answers whether it did. A calendar that was set back changes nothing, unless it was set on before, and
        /// nothing when it is right again.
        /// </summary>
        public static bool CatchUpWithCalendar()
        {
            DateTime before = Clocks.LastLook;
            DateTime now = Global.GetServerTimeUtc();
            TimeSpan elapsed = TimeSpan.FromSeconds(Time.Elapsed - Clocks.ElapsedThen);
            TimeSpan calendarChange = Time.UtcNow - Clocks.CalendarThen - elapsed;

            bool hasSlept = before + elapsed > now + longestFrame;
            if (hasSlept)
                now = before + elapsed;
            bool wasCalendarSet = calendarChange.Duration() > longestFrame;
            if (wasCalendarSet)
                now += FollowCalendar(calendarChange);
            Clocks.RememberNow(now);

            if ((now - before).Duration() < longestFrame)
                return false;
            SetClock(now);
            return true;
        }
    }

    /// <summary>Returns by how much the server's time changes because the calendar was set.</summary>
    private static TimeSpan FollowCalendar(TimeSpan calendarChange)
    {
        TimeSpan ahead = Clocks.CalendarAhead + calendarChange;
        TimeSpan followed = ClockCheck.ApplyCalendarChange(ahead);
        Clocks.CalendarAhead = ahead - followed;
        return followed;
    }

    private static void SetClock(DateTime utc)
    {
        Clocks.ServerTimeUtc = utc;
        Clocks.SetAt = Time.FixedUnscaled;
        Clocks.RememberNow(utc);
        PlayerRuntimeData.InitLiveTime();
    }

    private sealed class ClockState
    {
        public DateTime ServerTimeUtc = Time.UtcNow;
        public double SetAt = Time.FixedUnscaled;
        public DateTime? LevelBegun;

        /// <summary>The server's time and the device's clocks when they were last compared.</summary>
        public DateTime LastLook = Time.UtcNow, CalendarThen = Time.UtcNow;
        public double ElapsedThen = Time.Elapsed;

        /// <summary>By how much the calendar was set, in play, without the server's time: below zero after it was set back.</summary>
        public TimeSpan CalendarAhead;

        public void RememberNow(DateTime serverTime)
        {
            LastLook = serverTime;
            CalendarThen = Time.UtcNow;
            ElapsedThen = Time.Elapsed;
        }
    }
}
