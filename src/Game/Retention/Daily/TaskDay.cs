using Harborbite.Save;

namespace Harborbite.Retention.Daily;

/// <summary>The day whose tasks the player has. A new one begins at midnight UTC, and not again when a clock is set back.</summary>
internal sealed class TaskDay(Func<string> saved, Action<DateTime> save)
{
    private DateTime? day;

    public static DateTime Today => Global.GetServerTimeUtc().Date;

    /// <summary>The day itself, or today while there was none.</summary>
    public DateTime Date => day ?? Today;

    public void Load() => day = SaveDates.Parse(saved())?.Date;

    public bool IsOver()
    {
        if (day == Today)
            return false;
        DateTime last = SaveDates.NotFarAhead(day ?? DateTime.MinValue, Today);
        if (last >= Today && last != day)
            Remember(last);
        return last < Today;
    }

    public void BeginToday() => Remember(Today);

    private void Remember(DateTime date)
    {
        day = date;
        save(date);
    }
}
