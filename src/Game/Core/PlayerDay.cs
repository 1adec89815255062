namespace Harborbite.Core;

/// <summary>
/// The day of all that belongs to the player alone. It goes by the clock on his wall, summer time included, and turns at four in the
/// morning: an evening is one day. What players share goes by <see cref="ServerClock">UTC</see>.
/// </summary>
public static class PlayerDay
{
    private static readonly TimeSpan dayStart = TimeSpan.FromHours(4);

    public static DateTime Today => Of(Global.GetServerTimeUtc());

    /// <summary>How far the clock on the wall is ahead of UTC, here and now.</summary>
    public static TimeSpan AheadOfUtc => ToLocalTime(Global.GetServerTimeUtc()) - Global.GetServerTimeUtc();

    public static TimeSpan TimeLeft => TimeUntil(Today.AddDays(1));

    public static DateTime Of(DateTime utc) => new DateTime(Math.Max(0, ToLocalTime(utc).Ticks - dayStart.Ticks)).Date;

    public static TimeSpan TimeUntil(DateTime day) => StartOf(day) - Global.GetServerTimeUtc();

    /// <summary>When a day begins, in UTC.</summary>
    public static DateTime StartOf(DateTime day)
    {
        DateTime localTime = DateTime.SpecifyKind(day.Date + dayStart, DateTimeKind.Unspecified);

        // In spring the clocks may skip this very hour.
        if (Time.Zone.IsInvalidTime(localTime))
            localTime = localTime.AddHours(1);
        return TimeZoneInfo.ConvertTimeToUtc(localTime, Time.Zone);
    }

    private static DateTime ToLocalTime(DateTime utc) => TimeZoneInfo.ConvertTimeFromUtc(utc, Time.Zone);
}
