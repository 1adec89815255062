using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Events.Festival;

/// <summary>What the save keeps of the festival's tasks and of the winning streak.</summary>
public static class FestivalTasksSave
{
    private const int Points = (int)EProp.EP_PropFestivalTaskScore;

    extension(PlayerRuntimeData)
    {
        public static TmSaveData.ActivityTaskInfo? GetActivityTaskInfo() => SaveDataRef?.ActivityTaskInfo;

        public static void SetActivityTaskInfoTime(string? startTime, string? endTime) =>
            ChangeAndSave(GetActivityTaskInfo(), tasks =>
            {
                tasks.startTime = startTime;
                tasks.endTime = endTime;
            });

        /// <summary>Makes room for the tasks of the festival that begins then: none, unless the player has had them.</summary>
        public static void ChangeActivityTasks(DateTime start) => ChangeAndSave(SaveDataRef, record =>
        {
            var leaving = new TmSaveData.FestivalTasksAside
            {
                Tasks = record.ActivityTaskInfo,
                FirstDay = record.ActivityTaskOpenTime,
                LastDay = record.LastActivityTaskTime,
                Points = PropManager.GetPropCount(Points),
            };
            TmSaveData.FestivalTasksAside coming =
                record.Aside.FestivalTasks.Exchange(leaving, aside => SaveDates.Parse(aside.Tasks.startTime) == start) ?? new();
            record.ActivityTaskInfo = coming.Tasks;
            record.ActivityTaskOpenTime = coming.FirstDay;
            record.LastActivityTaskTime = coming.LastDay;
            PropManager.AddProp(Points, coming.Points - leaving.Points);
        });

        /// <summary>Whether the player has had the festival's tasks of a day, and has those of another now.</summary>
        public static bool AreActivityTasksAside(DateTime day) => SaveDataRef?.Aside.FestivalDays.Exists(aside => IsOf(aside, day)) == true;

        /// <summary>Puts the tasks of a day aside, and answers whether those of the other have taken their place.</summary>
        public static bool ChangeActivityTaskDay(DateTime from, DateTime to)
        {
            if (SaveDataRef is not { ActivityTaskInfo: { ids.Count: > 0 } tasks } record)
                return false;
            TmSaveData.FestivalDayAside leaving = new()
            {
                Day = SaveDates.ToText(from),
                Ids = tasks.ids,
                Progress = tasks.prog,
                DoneToday = tasks.completeCount,
                WinningStreak = record.DailyWinningStreaking,
            };
            if (record.Aside.FestivalDays.Exchange(leaving, aside => IsOf(aside, to)) is not { } coming)
                return false;

            tasks.ids = coming.Ids;
            tasks.prog = coming.Progress;
            tasks.completeCount = coming.DoneToday;
            record.DailyWinningStreaking = coming.WinningStreak;
            return true;
        }

        public static int GetDailyWinningStreaking() => SaveDataRef?.DailyWinningStreaking ?? 0;

        public static void SetDailyWinningStreaking(int value) => SaveDataRef?.DailyWinningStreaking = value;
    }

    private static bool IsOf(TmSaveData.FestivalDayAside aside, DateTime day) => SaveDates.Parse(aside.Day)?.Date == day;
}
