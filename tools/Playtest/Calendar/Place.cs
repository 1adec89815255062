using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Calendar;

/// <summary>
/// Where and when a player looks in, by the clock on his wall. An hour beyond 24 is the night after that day. What he is owed goes by the
/// days on which he has come, and the game is never asked which day it is.
/// </summary>
public sealed record Place(string Zone, params IReadOnlyList<double> Hours)
{
    private const double HourOfDeparture = 8;

    /// <summary>Where else he lives, three days here and three days there.</summary>
    public string? OtherZone { get; init; }

    /// <summary>
    /// Spends a whole date in the air on each flight to the zone that is ahead. On the way back he comes to one date in both zones.
    /// </summary>
    public bool CrossesDateLine { get; init; }

    /// <summary>Never closes the game: he turns to its window, and the computer is on or asleep meanwhile.</summary>
    public bool LeavesWindowOpen { get; init; }

    /// <summary>Leaves the open window each night in another scene, or with a gift's panel on screen.</summary>
    public bool LeavesAnywhere { get; init; }

    /// <summary>On all but one day of a week he closes the game again within a minute.</summary>
    public bool ClosesAtOnce { get; init; }

    /// <summary>Closes whatever opens by itself, without a look at it.</summary>
    public bool ClosesAll { get; init; }

    /// <summary>Begins so many days after the others, to live through a change to summer time.</summary>
    public int DaysLater { get; init; }

    /// <summary>He begins shortly before his first visit.</summary>
    public DriverOptions Begin(DriverOptions options) =>
        options with { Zone = ZoneOn(0), StartUtc = VisitOn(options.StartUtc.Date.AddDays(DaysLater), 0).AddMinutes(-10) };

    private TimeZoneInfo ZoneOn(int day) =>
        TimeZones.Named(OtherZone is not null && day / 3 % 2 == 1 ? OtherZone : Zone);

    /// <summary>When he looks in on one of his dates, and where.</summary>
    public IEnumerable<(DateTime Time, TimeZoneInfo Zone)> VisitsOn(DateTime date, int day)
    {
        TimeSpan ahead = CrossesDateLine && day > 0 ? ZoneOn(day).BaseUtcOffset - ZoneOn(day - 1).BaseUtcOffset : TimeSpan.Zero;
        if (ahead > TimeSpan.Zero)
            yield break;
        if (ahead < TimeSpan.Zero)
            yield return (ToUtc(date.AddHours(HourOfDeparture), ZoneOn(day - 1)), ZoneOn(day - 1));
        yield return (VisitOn(date, day), ZoneOn(day));
    }

    private DateTime VisitOn(DateTime date, int day) => ToUtc(date.AddHours(Hours[day % Hours.Count]), ZoneOn(day));

    private static DateTime ToUtc(DateTime time, TimeZoneInfo zone)
    {
        DateTime wall = DateTime.SpecifyKind(time, DateTimeKind.Unspecified);
        return TimeZoneInfo.ConvertTimeToUtc(zone.IsInvalidTime(wall) ? wall.AddHours(1) : wall, zone);
    }
}
