using System.Globalization;

namespace Harborbite.Save;

/// <summary>Dates as the save keeps them: as text, or as seconds since 1970 or since the year 1.</summary>
public static class SaveDates
{
    private const string WrittenForm = "MM/dd/yyyy HH:mm:ss";

    public static string ToText(DateTime date) => date.ToString(WrittenForm, CultureInfo.InvariantCulture);

    /// <summary>The date in the text; null when there is none, which includes the text for "never".</summary>
    public static DateTime? Parse(string? text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out var date) ? date : null;

    /// <summary>Whole seconds from one date to another; negative when the clock was set back between them.</summary>
    public static long SecondsBetween(DateTime from, DateTime to) => (to - from).Ticks / TimeSpan.TicksPerSecond;

    public static double SecondsSince1970(DateTime date) => (date - DateTime.UnixEpoch).TotalSeconds;
}
