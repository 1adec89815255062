using Harborbite.ConfigureTable;
using Harborbite.Core;

namespace Harborbite.Services.Calendar;

/// <summary>
/// Turns the server's time into the runs of each event, so that the game server and the campaigns agree about them to the second. The
/// events themselves are rows of the table "LiveRunInfo".
/// </summary>
public static class LocalCalendar
{
    private const int MonthsOfYear = 12;

    private static readonly DateTime firstMonday = new(1970, 1, 5, 0, 0, 0, DateTimeKind.Utc);

    private static LiveRunInfoTable Events => CDManager.Table<LiveRunInfoTable>();

    /// <summary>The run that is announced or under way; null between two runs.</summary>
    public static Run? Current(string kind) => At(kind, Global.GetServerTimeUtc());

    public static Run? At(string kind, DateTime time)
    {
        if (Events.Get(kind) is not { } row)
            return null;
        Run? run = Find(row, PeriodOf(row, time));
        return run is not null && run.IsAnnouncedAt(time) ? run : null;
    }

    /// <summary>Any run that there ever was or will be.</summary>
    public static Run? Find(string kind, int id) => Events.Get(kind) is { } row ? Find(row, id) : null;

    private static Run? Find(LiveRunInfo row, int id)
    {
        if (id <= 0 || DaysOf(row, id) is not { } run)
            return null;
        bool isAvoided = Events.Get(row.avoids) is { } rival && (Meets(run, rival, run.Start) || Meets(run, rival, run.End));
        return isAvoided ? null : run;
    }

    /// <summary>Whether the rival has a run at that time which touches this one.</summary>
    private static bool Meets(Run run, LiveRunInfo rival, DateTime time) => DaysOf(rival, PeriodOf(rival, time))?.Touches(run) == true;

    /// <summary>The number of a week, from which the runs of weekly events have theirs.</summary>
    public static int Week(DateTime time) => (int)(time - firstMonday).TotalDays / 7;

    private static int PeriodOf(LiveRunInfo row, DateTime time) => (ELiveRhythm)row.rhythm == ELiveRhythm.ELR_Weeks
        ? Week(time)
        : (time.Year - firstMonday.Year) * MonthsOfYear + time.Month - 1;

    /// <summary>The run of a week or month; null for a month that the event leaves out.</summary>
    private static Run? DaysOf(LiveRunInfo row, int period)
    {
        if ((ELiveRhythm)row.rhythm == ELiveRhythm.ELR_Weeks)
        {
            DateTime monday = firstMonday.AddDays(7d * period);
            return new Run(row, period, monday.AddDays(row.firstDay - 1), monday.AddDays(row.lastDay));
        }

        DateTime month = new DateTime(firstMonday.Year, 1, 1, 0, 0, 0, DateTimeKind.Utc).AddMonths(period);
        ELiveRhythm rhythmWithoutMonth = month.Month % 2 == 0 ? ELiveRhythm.ELR_OddMonths : ELiveRhythm.ELR_EvenMonths;
        if ((ELiveRhythm)row.rhythm == rhythmWithoutMonth)
            return null;
        int lastDay = Math.Min(row.lastDay, DateTime.DaysInMonth(month.Year, month.Month));
        return new Run(row, period, month.AddDays(row.firstDay - 1), month.AddDays(lastDay));
    }
}
