using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Home;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Maps;

/// <summary>Short cuts onto the yacht.</summary>
public static class YachtWays
{
    private const int KeysOfSeveralLevels = 12;

    private static TaskInfoTable Tasks => CDManager.Table<TaskInfoTable>();

    /// <summary>From the title to the yacht on which the first tasks are done, with so many tickets in hand.</summary>
    public static void EnterYacht(this GameDriver game, int tasksDone = 0, int tickets = 0, int floor = 1)
    {
        if (HomeSceneManager.Current is null)
            game.EnterCity(keys: KeysOfSeveralLevels);
        foreach (TaskInfo task in Tasks.Rows.Take(tasksDone).Where(task => !YachtTaskManager.Instance.IsHadCompletedTheTask(task.id)))
            YachtTaskManager.Instance.TaskFinalStep(task.id);
        PlayerRuntimeData.PlayerTickets(tickets - PlayerRuntimeData.PlayerTickets());
        game.ReturnToYacht(floor);
    }

    /// <summary>Loads the yacht anew.</summary>
    public static void ReturnToYacht(this GameDriver game, int floor = 1)
    {
        HomeSceneManager? before = HomeSceneManager.Current;
        Scenes.Load(Common.GetYachtSceneName(floor));
        game.WaitUntil(() => HomeSceneManager.Current is { } home && home != before);
        game.Seconds(1);
    }
}
