using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Retention.Daily;

/// <summary>
/// Which week of login rewards the save has. It goes on from day to day, and after a missed day a new one begins. Since a wrong clock makes
/// days look missed, the old one waits, and goes on if its next day comes after all.
/// </summary>
internal static class LoginWeek
{
    /// <summary>Finds the week that goes on today, or begins one.</summary>
    public static void Settle(DateTime today)
    {
        if (SaveDataRef is not { } record || SaveDates.Parse(record.LastLoginRewardTime) is not { } last || GoesOn(last, today))
            return;
        TmSaveData.LoginWeekAside leaving = new() { LastDay = record.LastLoginRewardTime, Rewards = record.DailyRewards };
        bool isClockBehind = last > today;
        TmSaveData.LoginWeekAside coming =
            record.Aside.LoginWeeks.Exchange(leaving, week => SaveDates.Parse(week.LastDay) is { } day && GoesOn(day, today))
            ?? new()
            {
                // Nothing is had on a day before the latest, so as not to turn the clock back for it.
                LastDay = SaveDates.ToText(isClockBehind ? today : today.AddDays(-1)),
                Rewards = new() { IDs = isClockBehind ? [.. leaving.Rewards.IDs] : [] },
            };
        (record.LastLoginRewardTime, record.DailyRewards) = (coming.LastDay, coming.Rewards);
        PadTo(record.DailyRewards.IDs, Common.MaxSeqLoginDays);
    }

    private static bool GoesOn(DateTime last, DateTime today) => last.Date == today || last.Date.AddDays(1) == today;
}
