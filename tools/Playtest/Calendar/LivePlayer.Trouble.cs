namespace Harborbite.Playtest.Calendar;

// What befalls the player in trouble: he stays away for weeks, quits at the worst moment, and his clock is wrong now and then.
public sealed partial class LivePlayer
{
    private const int DaysAway = 21;
    private const int DayBehind = 5;
    private const int DayAhead = 10;
    private const int WinsOnWrongClock = 6;

    /// <summary>The player in trouble quits at the worst moment, and comes back at once.</summary>
    public bool TryQuit()
    {
        if (!habits.IsTroubled)
            return false;
        Enter(Time.UtcNow);
        return true;
    }

    private void PlayOnWrongClocks(int day)
    {
        if (day % DaysOfWeek == 4)
            SetClockBack();
        if (day == DayBehind)
            PlayOnWrongClock("years behind", today.AddDays(-4380));
        if (day == DayAhead)
            PlayOnWrongClock("a fortnight ahead", today.AddDays(DaysOfWeek * 2));
    }

    /// <summary>
    /// A whole day on a clock that is wrong. He takes part in all that runs then, and afterwards knows nothing of it: what comes on the
    /// right days has to come as to anybody else.
    /// </summary>
    private void PlayOnWrongClock(string clock, DateTime date)
    {
        Habits otherHabits = habits with { Name = $"{habits.Name}, {clock}", WinsADay = WinsOnWrongClock, IsTroubled = false };
        LivePlayer other = CreateForOneDay(otherHabits, date);
        other.Enter(date + morning);
        other.PlayDay();
        Story.AddRange(other.Story);
        Faults.AddRange(other.Faults);
    }

    /// <summary>On a clock that was set back, nothing may be had a second time.</summary>
    private void SetClockBack()
    {
        Enter(today.AddDays(-2) + morning);
        Visit();
    }
}
