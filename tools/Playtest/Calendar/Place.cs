using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Calendar;

/// <summary>
/// Where and when a player looks in, by the clock on his wall. An hour beyond 24 is the night after that day. What he is owed goes by the
/// days on which he has come, and the game is never asked which day it is.
/// </summary>
public sealed record Place(string Zone, params IReadOnlyList<double> Hours)
{
    /// <summary>Where else he lives, three days here and three days there.</summary>
    public string? OtherZone { get; init; }

    /// <summary>Never closes the game: he turns to its window, and the computer is on or asleep meanwhile.</summary>
    public bool LeavesWindowOpen { get; init; }

    /// <summary>Closes whatever opens by itself, without a look at it.</summary>
    public bool ClosesAll { get; init; }

    /// <summary>Begins so many days after the others, to live through a change to summer time.</summary>
    public int DaysLater { get; init; }

    /// <summary>He begins shortly before his first visit.</summary>
    public DriverOptions Begin(DriverOptions options) =>
        options with { Zone = ZoneOn(0), StartUtc = VisitOn(options.StartUtc.Date.AddDays(DaysLater), 0).AddMinutes(-10) };

    public TimeZoneInfo ZoneOn(int day) =>
        TimeZoneInfo.FindSystemTimeZoneById(OtherZone is not null && day / 3 % 2 == 1 ? OtherZone : Zone);

    public DateTime VisitOn(DateTime date, int day)
    {
        DateTime wall = DateTime.SpecifyKind(date.AddHours(Hours[day % Hours.Count]), DateTimeKind.Unspecified);
        TimeZoneInfo zone = ZoneOn(day);
        return TimeZoneInfo.ConvertTimeToUtc(zone.IsInvalidTime(wall) ? wall.AddHours(1) : wall, zone);
    }
}
