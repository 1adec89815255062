using Harborbite.ConfigureTable;
using Harborbite.Save;

namespace Harborbite.Core.Features;

/// <summary>Tells the save and the tasks of all features what the player has just done.</summary>
public static class TaskEvents
{
    /// <summary>An amount of 0 sets the task's progress back.</summary>
    public static void Report(EDailyTaskType task, int amount = 1) => Tell(task, amount);

    public static void Report(EActivityTaskType task, int amount = 1) => Tell(task, amount);

    private static void Tell(Enum task, int amount)
    {
        if (amount != 0)
            PlayerRuntimeData.SetLastPlayedTime();
        FeatureList.Tell(feature => feature.TaskProgressed(task, amount));
    }
}
