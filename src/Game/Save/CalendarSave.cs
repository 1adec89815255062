using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Save;

/// <summary>The days on which the player came, was rewarded and had new tasks.</summary>
public static class CalendarSave
{
    extension(PlayerRuntimeData)
    {
        public static string? FirstEnterDate() => SaveDataRef?.FirstEnterDate;

        public static string PlayerLastLoginReward() => DateOrNever(SaveDataRef?.LastLoginRewardTime);

        public static void PlayerLastLoginReward(DateTime Time) => SaveDataRef?.LastLoginRewardTime = SaveDates.ToText(Time.Date);

        public static string PlayerLastDailyTaskTime() => DateOrNever(SaveDataRef?.LastDailyTaskTime);

        public static void PlayerLastDailyTaskTime(DateTime Time) => SaveDataRef?.LastDailyTaskTime = SaveDates.ToText(Time.Date);

        public static string PlayerLastActivityTaskTime() => DateOrNever(SaveDataRef?.LastActivityTaskTime);

        public static void PlayerLastActivityTaskTime(DateTime Time) => SaveDataRef?.LastActivityTaskTime = SaveDates.ToText(Time.Date);

        public static string PlayerActivityTaskOpenTime() => DateOrNever(SaveDataRef?.ActivityTaskOpenTime);

        public static void PlayerActivityTaskOpenTime(DateTime Time) => SaveDataRef?.ActivityTaskOpenTime = SaveDates.ToText(Time.Date);

        public static int PlayerSeqLoginDays() => SaveDataRef?.SeqLoginDays ?? -1;

        public static void PlayerSeqLoginDays(int Days, bool IsInc) =>
            SaveDataRef?.SeqLoginDays = ChangedBalance(PlayerSeqLoginDays(), Days, IsInc);

        /// <summary>The live login calendar: for each day the package claimed, or 0.</summary>
        public static List<int> GetDailyRewardList() => SaveDataRef?.DailyRewards.IDs ?? [];

        /// <summary>Begins a new week of the login calendar.</summary>
        public static void ResetSaveDailyReward()
        {
            var days = GetDailyRewardList();
            days.Clear();
            PadTo(days, Common.MaxSeqLoginDays);
        }

        /// <summary>Records the package claimed on a day (from 1) of the login calendar; a claim is never overwritten.</summary>
        public static void AddReward2SaveData(int DayIndex, int TreasureID)
        {
            var days = GetDailyRewardList();
            if (DayIndex >= 1 && DayIndex <= days.Count && days[DayIndex - 1] == 0)
                days[DayIndex - 1] = TreasureID;
            PlayerRuntimeData.Save();
        }
    }

    /// <summary>The stored date, or the text for "never" in place of a missing or unreadable one: callers parse what they get.</summary>
    private static string DateOrNever(string? text) => SaveDates.Parse(text) is null ? Common.InvalidTimeStamp : text!;
}
