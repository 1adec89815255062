/*
 * Reads and writes the festival's task times and the winning streak on the record behind
 * SaveDataRef, which may be null.
 */
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Events;

/// <summary>What the save keeps of the festival's tasks and of the winning streak.</summary>
public static class FestivalTasksSave
{
    extension(PlayerRuntimeData)
    {
        public static TmSaveData.ActivityTaskInfo? GetActivityTaskInfo() => SaveDataRef?.ActivityTaskInfo;

        public static void SetActivityTaskInfoTime(string? startTime, string? endTime) =>
            ChangeAndSave(GetActivityTaskInfo(), tasks => (tasks.startTime, tasks.endTime) = (startTime, endTime));

        public static int GetDailyWinningStreaking() => SaveDataRef?.DailyWinningStreaking ?? 0;

        // Does nothing while SaveDataRef is null, and only assigns the value, without going
        // through ChangeAndSave as the times do.
        public static void SetDailyWinningStreaking(int value) => SaveDataRef?.DailyWinningStreaking = value;
    }
}
