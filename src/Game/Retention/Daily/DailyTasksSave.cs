using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Retention.Daily;

/// <summary>What the save keeps of the daily tasks.</summary>
public static class DailyTasksSave
{
    extension(PlayerRuntimeData)
    {
        public static TmSaveData.DailyTaskInfo? GetDailyTasks() => SaveDataRef?.DailyTasks;

        /// <summary>Whether the player has had the tasks of a day, and has those of another now.</summary>
        public static bool AreDailyTasksAside(DateTime day) => SaveDataRef?.Aside.DailyTasks.Exists(aside => IsOf(aside, day)) == true;

        /// <summary>Makes room for the tasks of a day, and answers whether the player has had them before.</summary>
        public static bool ChangeDailyTasks(DateTime from, DateTime to)
        {
            if (SaveDataRef is not { } record)
                return false;
            TmSaveData.DailyTasksAside leaving = new() { Day = SaveDates.ToText(from), Tasks = record.DailyTasks };
            TmSaveData.DailyTasksAside? coming = record.Aside.DailyTasks.Exchange(leaving, aside => IsOf(aside, to));
            record.DailyTasks = coming?.Tasks ?? new();
            return coming is not null;
        }
    }

    private static bool IsOf(TmSaveData.DailyTasksAside aside, DateTime day) => SaveDates.Parse(aside.Day)?.Date == day;
}
