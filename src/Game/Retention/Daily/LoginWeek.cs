using Harborbite.Items;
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
    /// <summary>The save has seen to that day.</summary>
    public static bool IsHandled(DateTime day) => SaveDates.Parse(SaveDataRef?.LastLoginRewardTime)?.Date == day;

    /// <summary>Goes on to a day. Answers its number in the week, or null if it has had its reward before: clocks can be turned.</summary>
    public static int? AdvanceTo(DateTime today)
    {
        ChooseWeek(today);
        bool isNew = !IsHandled(today) && TryMarkDay(DateOnly.FromDateTime(today).DayNumber);
        PlayerRuntimeData.PlayerLastLoginReward(today);
        if (!isNew)
            return null;

        List<int> days = PlayerRuntimeData.GetDailyRewardList();
        bool hasOpenDay = days.Count == Common.MaxSeqLoginDays && days.Contains(0);
        if (!hasOpenDay)
            PlayerRuntimeData.ResetSaveDailyReward();
        return days.IndexOf(0) + 1;
    }

    /// <summary>The day after that date goes on with the week that had come to the day before it.</summary>
    public static void Skip(TmSaveData.TableItem record, DateTime date)
    {
        if (SaveDates.Parse(record.LastLoginRewardTime)?.Date == date.AddDays(-1))
            record.LastLoginRewardTime = SaveDates.ToText(date);
    }

    /// <summary>
    /// False for a day that was noted before. The marks are those of a week together, so that the save remembers the days of many weeks;
    /// older versions have one for each day.
    /// </summary>
    private static bool TryMarkDay(int day) => !new PaidMark("login", day).IsPaid
        && new PaidMark("login", day / Common.MaxSeqLoginDays, $"{day % Common.MaxSeqLoginDays}").TryMarkPaid();

    /// <summary>Finds the week that goes on today, or begins one.</summary>
    private static void ChooseWeek(DateTime today)
    {
        if (SaveDataRef is not { } record || SaveDates.Parse(record.LastLoginRewardTime) is not { } last || last.Date == today)
            return;
        DateTime yesterday = today.AddDays(-1);

        // A day on a wrong clock has left a week of its own, which is no reason to leave one that has come further.
        bool isContinued = last.Date == yesterday;
        if (TryResumeWeek(record, today, minDays: isContinued ? DaysIn(record.DailyRewards) : 0))
            return;
        if (isContinued || TryResumeWeek(record, yesterday))
            return;

        // Another week has come in between: yesterday was spent under a wrong clock, and not missed.
        if (TryResumeWeek(record, yesterday.AddDays(-1)))
            record.LastLoginRewardTime = SaveDates.ToText(yesterday);
        else
            BeginWeek(record, today, isSetBack: last > today && last == SaveDates.NotFarAhead(last, today));
    }

    /// <summary>Goes on with a week whose last reward was that day's, if there is one that has come so far.</summary>
    private static bool TryResumeWeek(TmSaveData.TableItem record, DateTime lastDay, int minDays = 0)
    {
        bool IsWanted(TmSaveData.LoginWeekAside week) =>
            SaveDates.Parse(week.LastDay)?.Date == lastDay && DaysIn(week.Rewards) >= minDays;

        if (!record.Aside.LoginWeeks.Exists(IsWanted))
            return false;
        TmSaveData.LoginWeekAside coming = record.Aside.LoginWeeks.Exchange(PresentWeek(record), IsWanted)!;
        record.LastLoginRewardTime = coming.LastDay;
        record.DailyRewards = coming.Rewards;
        return true;
    }

    private static int DaysIn(TmSaveData.DailyReward rewards) => rewards.IDs.Count(package => package > 0);

    private static void BeginWeek(TmSaveData.TableItem record, DateTime today, bool isSetBack)
    {
        TmSaveData.LoginWeekAside leaving = PresentWeek(record);
        record.Aside.LoginWeeks.Exchange(leaving, _ => false);

        // On the days just before the latest there is nothing to be had, or it would pay to turn the clock back.
        record.LastLoginRewardTime = SaveDates.ToText(isSetBack ? today : today.AddDays(-1));
        record.DailyRewards = new() { IDs = isSetBack ? [.. leaving.Rewards.IDs] : [] };
        PadTo(record.DailyRewards.IDs, Common.MaxSeqLoginDays);
    }

    private static TmSaveData.LoginWeekAside PresentWeek(TmSaveData.TableItem record) =>
        new() { LastDay = record.LastLoginRewardTime, Rewards = record.DailyRewards };
}
