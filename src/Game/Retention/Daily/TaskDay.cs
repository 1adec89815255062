using Harborbite.Save;

namespace Harborbite.Retention.Daily;

/// <summary>
/// The day whose tasks the player has. A new one begins at midnight UTC, and not again when a clock is set back a little. A day that was
/// left under a wrong clock is taken up again.
/// </summary>
internal sealed class TaskDay(Func<string> saved, Action<DateTime> save, Predicate<DateTime>? isAside = null)
{
    private DateTime? day;

    public static DateTime Today => Global.GetServerTimeUtc().Date;

    /// <summary>The day itself, or today while there was none.</summary>
    public DateTime Date => day ?? Today;

    public void Load() => day = SaveDates.Parse(saved())?.Date;

    public bool IsOver() => day != Today
        && (day is not { } last || last < Today || last != SaveDates.NotFarAhead(last, Today) || isAside?.Invoke(Today) == true);

    public void BeginToday()
    {
        day = Today;
        save(Today);
    }
}
