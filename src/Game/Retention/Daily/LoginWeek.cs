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
        if (SaveDataRef is not { } record || SaveDates.Parse(record.LastLoginRewardTime) is not { } last || last.Date == today)
            return;
        if (!Change(record, today) && last.Date.AddDays(1) != today && !Change(record, today.AddDays(-1)))
            Begin(record, today, isClockBehind: last > today);
    }

    /// <summary>Goes on with a week whose last reward was that day's, if there is one.</summary>
    private static bool Change(TmSaveData.TableItem record, DateTime last)
    {
        if (!record.Aside.LoginWeeks.Exists(IsWanted))
            return false;
        TmSaveData.LoginWeekAside coming = record.Aside.LoginWeeks.Exchange(Leaving(record), IsWanted)!;
        (record.LastLoginRewardTime, record.DailyRewards) = (coming.LastDay, coming.Rewards);
        return true;

        bool IsWanted(TmSaveData.LoginWeekAside week) => SaveDates.Parse(week.LastDay)?.Date == last;
    }

    private static void Begin(TmSaveData.TableItem record, DateTime today, bool isClockBehind)
    {
        TmSaveData.LoginWeekAside leaving = Leaving(record);
        record.Aside.LoginWeeks.Exchange(leaving, _ => false);

        // Before the latest day there is nothing to be had, or it would pay to turn the clock back.
        record.LastLoginRewardTime = SaveDates.ToText(isClockBehind ? today : today.AddDays(-1));
        record.DailyRewards = new() { IDs = isClockBehind ? [.. leaving.Rewards.IDs] : [] };
        PadTo(record.DailyRewards.IDs, Common.MaxSeqLoginDays);
    }

    private static TmSaveData.LoginWeekAside Leaving(TmSaveData.TableItem record) =>
        new() { LastDay = record.LastLoginRewardTime, Rewards = record.DailyRewards };
}
