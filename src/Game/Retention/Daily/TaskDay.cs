using Harborbite.Save;

namespace Harborbite.Retention.Daily;

/// <summary>
/// The day whose tasks the player has. A new one does not begin again when a clock is set back a little, and a day that was left
/// under a wrong clock is taken up again.
/// </summary>
internal sealed class TaskDay(Func<string> saved, Action<DateTime> save, Predicate<DateTime>? isAside = null)
{
    private DateTime? day;

    /// <summary>The day itself, or today while there was none.</summary>
    public DateTime Date => day ?? PlayerDay.Today;

    public void Load() => day = SaveDates.Parse(saved())?.Date;

    public bool IsOver()
    {
        DateTime today = PlayerDay.Today;
        if (day == today)
            return false;
        if (day is not { } last || last < today)
            return true;
        bool isJustAhead = last == SaveDates.NotFarAhead(last, today);
        return !isJustAhead || isAside?.Invoke(today) == true;
    }

    public void BeginToday()
    {
        day = PlayerDay.Today;
        save(PlayerDay.Today);
    }
}
