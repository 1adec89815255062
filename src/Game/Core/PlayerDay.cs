namespace Harborbite.Core;

/// <summary>
/// The day of all that belongs to the player alone. It goes by the clock on his wall, summer time included, and turns at four in the
/// morning: an evening is one day. What players share goes by <see cref="ServerClock">UTC</see>.
/// </summary>
public static class PlayerDay
{
    private static readonly TimeSpan turn = TimeSpan.FromHours(4);

    public static DateTime Today => Of(Global.GetServerTimeUtc());

    /// <summary>How far the clock on the wall is ahead of UTC, here and now.</summary>
    public static TimeSpan AheadOfUtc => OnTheWall(Global.GetServerTimeUtc()) - Global.GetServerTimeUtc();

    public static TimeSpan TimeLeft => TimeUntil(Today.AddDays(1));

    public static DateTime Of(DateTime utc) => new DateTime(Math.Max(0, OnTheWall(utc).Ticks - turn.Ticks)).Date;

    public static TimeSpan TimeUntil(DateTime day) => BeginOf(day) - Global.GetServerTimeUtc();

    /// <summary>When a day begins, in UTC.</summary>
    public static DateTime BeginOf(DateTime day)
    {
        DateTime wall = DateTime.SpecifyKind(day.Date + turn, DateTimeKind.Unspecified);
        return TimeZoneInfo.ConvertTimeToUtc(Time.Zone.IsInvalidTime(wall) ? wall.AddHours(1) : wall, Time.Zone);
    }

    private static DateTime OnTheWall(DateTime utc) => TimeZoneInfo.ConvertTimeFromUtc(utc, Time.Zone);
}
