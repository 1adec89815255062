using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Offers;

/// <summary>
/// The days of a growth package that was bought: each on which the player is there brings its reward, and one that is missed is lost. Not
/// so if the clock was wrong meanwhile; then the next one that he has not had comes on whatever date it is.
/// </summary>
internal readonly struct GrowthDays(TmSaveData.GrowthPackagePlayerData package)
{
    private static DateTime Today => PlayerDay.Today;

    private List<int> Received => package.dailyRewardIsReceivedList ?? [];

    private DateTime FirstDate => SaveDates.Parse(package.firstDay)?.Date ?? DateTime.MinValue;

    /// <summary>
    /// The day by the calendar, from 1. It may lie before the first or after the last. A flight may lead to the date before the first,
    /// which then counts as that.
    /// </summary>
    private int DayByDate
    {
        get
        {
            int day = (Today - FirstDate).Days + 1;
            return day == 0 ? 1 : day;
        }
    }

    private bool IsWithinDates => DayByDate >= 1 && DayByDate <= Received.Count;

    /// <summary>A package whose first day is yet to come was bought, or is looked at, under a wrong clock.</summary>
    public bool AreWaiting => package.isPurchasedBasicReward && (package.daysWait == true || DayByDate < 1);

    /// <summary>The number of today, from 1. Whoever has bought late in the evening begins on the next day.</summary>
    public int Current
    {
        get
        {
            if (DayByDate == 2 && !Received.Contains(1))
                return 1;
            bool isNextWaiting = AreWaiting && !IsWithinDates && Received.Contains(0);
            return isNextWaiting ? Received.IndexOf(0) + 1 : DayByDate;
        }
    }

    /// <summary>Today has yet to bring its reward.</summary>
    public bool IsDue
    {
        get
        {
            if (!package.isPurchasedBasicReward)
                return false;
            int day = Current;
            return day > 0 && day <= Received.Count && Received[day - 1] == 0;
        }
    }

    public bool HasMissedNone => AreWaiting || !Received.Take(Current).Contains(0);

    public TimeSpan TimeLeft
    {
        get
        {
            int byDate = IsWithinDates ? Received.Count - Current + 1 : 0;
            int waiting = AreWaiting ? Received.Count(day => day == 0) : 0;
            return PlayerDay.TimeUntil(Today.AddDays(Math.Max(byDate, waiting)));
        }
    }

    public bool AreOver => !package.isPurchasedBasicReward || TimeLeft <= TimeSpan.Zero;

    /// <summary>Notes that today has brought its reward. The days then go on from this date.</summary>
    public void MarkTodayReceived()
    {
        int day = Current;
        package.daysWait = AreWaiting ? true : null;
        package.firstDay = SaveDates.ToText(Today.AddDays(1 - day));
        package.buyBasicRewardDate = SaveDates.ToText(Global.GetServerTimeUtc().AddDays(1 - day));
        package.dailyRewardIsReceivedList![day - 1] = 1;
    }

    /// <summary>Goes on with the number that an older version has come to.</summary>
    public void CompleteFirstDay()
    {
        if (package.isPurchasedBasicReward && package.firstDay is null && SaveDates.Parse(package.buyBasicRewardDate) is { } bought)
            package.firstDay = SaveDates.ToText(Today - (Global.GetServerTimeUtc().Date - bought.Date));
    }

    /// <summary>A date that the player has flown over is none of the days.</summary>
    public void Skip(DateTime date)
    {
        if (IsOneOfDays(date))
            package.firstDay = SaveDates.ToText(FirstDate.AddDays(1));
    }

    /// <summary>The clock was wrong at one of two times. If the package had one of its days then, those that follow wait.</summary>
    public void WaitIfWithin(params ReadOnlySpan<DateTime> times)
    {
        CompleteFirstDay();
        foreach (DateTime time in times)
        {
            if (IsOneOfDays(time))
                package.daysWait = true;
        }
    }

    private bool IsOneOfDays(DateTime time) =>
        package.isPurchasedBasicReward && time >= FirstDate && time < FirstDate.AddDays(Received.Count);
}
