/*
 * Empties the daily task panel of its rewards and checks the day's number of tasks. Visit opens
 * the panel anew for each reward, taking finished tasks first and the gifts for reaching a target
 * after them, until the manager reports nothing more to collect.
 */
using Harborbite.Retention.Daily;

namespace Harborbite.Playtest.Calendar.Features;

/// <summary>Collects each finished task and each gift as soon as it can be had, and counts both.</summary>
public sealed class DailyTasks : ILiveFeature
{
    private const string Button = "DailyTaskBtn";

    private static DailyTaskManager Tasks => DailyTaskManager.Instance;

    public void Visit(LivePlayer player)
    {
        while (Tasks.IsDailyTaskWaitReward() && player.Game.CanTap(Button))
        {
            player.Game.TapAndSettle(Button);
            if (Tasks.DailyTaskDatas.Find(IsDone) is { } task)
            {
                DailyTaskItem row = Scenes.FindAll<DailyTaskItem>().Find(row => row.Task == task)!;
                player.Collect($"task {task.Id}", task.Rewards, () => player.Game.Tap(row.Node.Child("ClaimBtn")));
            }
            else
            {
                // Buttons count from one: if the second target waits, its index is 1 and the
                // button is Gift2. With no task waiting, one of the targets has to be.
                int number = Tasks.TargetDatas.FindIndex(IsDone) + 1;
                player.Collect($"task gift {number}", Tasks.TargetDatas[number - 1].Rewards, () => player.Game.Tap($"Gift{number}"));
            }
        }
    }

    public void EndDay(LivePlayer player)
    {
        // The last gift has to ask for exactly as many tasks as the day has. A day without targets
        // is a fault too, as no count equals null.
        if (Tasks.DailyTaskDatas.Count != Tasks.TargetDatas.LastOrDefault()?.Target)
            player.Fault($"the day has {Tasks.DailyTaskDatas.Count} tasks");
    }

    private static bool IsDone(DailyTaskData task) => task.Status == EDailyTaskStatus.EDTS_WaitReward;
}
