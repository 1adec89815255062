using System.Globalization;

namespace Harborbite.Save;

/// <summary>Dates as the save keeps them: as text, or as seconds since 1970 or since the year 1.</summary>
public static class SaveDates
{
    private const int MaxDaysSetBack = 2;
    private const string WrittenForm = "MM/dd/yyyy HH:mm:ss";

    public static string ToText(DateTime date) => date.ToString(WrittenForm, CultureInfo.InvariantCulture);

    /// <summary>The date in the text; null when there is none, which includes the text for "never".</summary>
    public static DateTime? Parse(string? text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out var date) ? date : null;

    /// <summary>Whole seconds from one date to another; negative when the clock was set back between them.</summary>
    public static long SecondsBetween(DateTime from, DateTime to) => (to - from).Ticks / TimeSpan.TicksPerSecond;

    /// <summary>
    /// The last day on which something was had. One far ahead comes from a clock that was wrong, and counts as today, so as not to hold up
    /// the days to come. After a clock was set back by less, the same day is not had twice.
    /// </summary>
    public static DateTime NotFarAhead(DateTime last, DateTime today) => last > today.AddDays(MaxDaysSetBack) ? today : last;

    /// <summary>Whole seconds since the year 1, as offers, videos and the piggy bank keep their times.</summary>
    public static long SecondsSinceYear1(DateTime date) => SecondsBetween(DateTime.MinValue, date);

    public static double SecondsSince1970(DateTime date) => (date - DateTime.UnixEpoch).TotalSeconds;
}
