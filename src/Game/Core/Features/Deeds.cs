using Harborbite.ConfigureTable;

namespace Harborbite.Core.Features;

/// <summary>The one way by which the game says what the player has done, for whatever tasks ask for it.</summary>
public static class Deeds
{
    /// <summary>An amount of 0 sets the task's progress back.</summary>
    public static void Report(EDailyTaskType task, int amount = 1) => Tell(task, amount);

    public static void Report(EActivityTaskType task, int amount = 1) => Tell(task, amount);

    private static void Tell(Enum task, int amount) => FeatureList.Tell(feature => feature.Deed(task, amount));
}
