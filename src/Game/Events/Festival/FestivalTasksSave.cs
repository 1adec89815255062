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
            ChangeAndSave(GetActivityTaskInfo(), tasks => (tasks.startTime, tasks.endTime) = (startTime, endTime));

        /// <summary>A new festival begins with new tasks and without points.</summary>
        public static void ForgetActivityTasks()
        {
            PropManager.ConsumptionProps(Points, PropManager.GetPropCount(Points));
            ChangeAndSave(SaveDataRef, record =>
                (record.ActivityTaskInfo, record.ActivityTaskOpenTime, record.LastActivityTaskTime) = (new(), null, null));
        }

        public static int GetDailyWinningStreaking() => SaveDataRef?.DailyWinningStreaking ?? 0;

        public static void SetDailyWinningStreaking(int value) => SaveDataRef?.DailyWinningStreaking = value;
    }
}
