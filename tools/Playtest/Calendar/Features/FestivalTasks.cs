using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Events.Festival;
using Harborbite.Items;
using Harborbite.Playtest.Maps;
using Harborbite.Retention.Daily;

namespace Harborbite.Playtest.Calendar.Features;

/// <summary>Signs in on each day of a festival, and collects each finished task and the chest as soon as they can be had.</summary>
public sealed class FestivalTasks : ILiveFeature
{
    private const string Button = "ChristmasTaskBtn", Chest = $"{Common.ChristmasTaskPanel}/BG/Score/ChestBtn";

    private static ActivityTaskManager Tasks => ActivityTaskManager.Instance;

    public void Visit(LivePlayer player)
    {
        while (Tasks.HasPrize && player.Game.CanTap(Button))
        {
            player.Game.TapAndSettle(Button);
            if (Tasks.ActivityTaskDatas.Find(task => task.CanSignIn) is { } today)
                player.Collect(
                    "festival sign-in", [new Reward((int)EProp.EP_PropFestivalTaskScore, 1)], () => player.Game.TapTask(today, "GoBtn"));
            else if (Tasks.ActivityTaskDatas.Find(task => task.Status == EDailyTaskStatus.EDTS_WaitReward) is { } task)
                player.Collect($"festival task {task.Id}", task.Rewards, () => player.Game.TapTask(task, "ClaimBtn"));
            else
                player.Collect("festival chest", Tasks.FinalReward, () => player.Game.Tap(Chest));
        }
    }
}
