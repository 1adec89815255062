using static System.TimeZoneInfo;

namespace Harborbite.Playtest.Driving;

/// <summary>
/// Where driven players live, with the clock changes of these years. Not the system's own zones: Windows has other names for them, which
/// .NET translates only with the culture data that the game does without, and a bare Linux may have none.
/// </summary>
public static class TimeZones
{
    private const int Last = 5;

    private static readonly IReadOnlyDictionary<string, TimeZoneInfo> all = new[]
    {
        Zone("America/Los_Angeles", -8, Sunday(3, 2, at: 2), Sunday(11, 1, at: 2)),
        Zone("America/New_York", -5, Sunday(3, 2, at: 2), Sunday(11, 1, at: 2)),
        Zone("America/Sao_Paulo", -3),
        Zone("Asia/Kathmandu", 5.75),
        Zone("Asia/Tokyo", 9),
        Zone("Europe/Berlin", 1, Sunday(3, Last, at: 2), Sunday(10, Last, at: 3)),
        Zone("Europe/London", 0, Sunday(3, Last, at: 1), Sunday(10, Last, at: 2)),
        Zone("Pacific/Auckland", 12, Sunday(9, Last, at: 2), Sunday(4, 1, at: 3)),
    }.ToDictionary(zone => zone.Id);

    public static TimeZoneInfo Named(string name) => all[name];

    private static TimeZoneInfo Zone(string name, double hoursAhead) =>
        CreateCustomTimeZone(name, TimeSpan.FromHours(hoursAhead), name, name);

    private static TimeZoneInfo Zone(string name, double hoursAhead, TransitionTime summer, TransitionTime winter)
    {
        var everyYear = AdjustmentRule.CreateAdjustmentRule(
            DateTime.MinValue.Date, DateTime.MaxValue.Date, daylightDelta: TimeSpan.FromHours(1), summer, winter);
        return CreateCustomTimeZone(name, TimeSpan.FromHours(hoursAhead), name, name, name, [everyYear]);
    }

    /// <summary>The clock is changed when it shows this hour.</summary>
    private static TransitionTime Sunday(int month, int week, int at) =>
        TransitionTime.CreateFloatingDateRule(new DateTime(1, 1, 1, at, 0, 0), month, week, DayOfWeek.Sunday);
}
