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
    public const string Button = "ChristmasTaskBtn";

    /// <summary>Who has come on so many days is paid for it.</summary>
    public const int DaysToSignIn = 7;

    private const string Chest = $"{Common.ChristmasTaskPanel}/BG/Score/ChestBtn";

    /// <summary>How often he has signed in, at all festivals.</summary>
    public int SignIns { get; private set; }

    private static ActivityTaskManager Tasks => ActivityTaskManager.Instance;

    public void Visit(LivePlayer player)
    {
        while (Tasks.HasPrize && player.Game.CanTap(Button))
        {
            player.Game.TapAndSettle(Button);
            if (Tasks.ActivityTaskDatas.Find(task => task.CanSignIn) is { } today)
            {
                player.Collect(
                    "festival sign-in", [new Reward((int)EProp.EP_PropFestivalTaskScore, 1)], () => player.Game.TapTask(today, "GoBtn"));
                SignIns++;
            }
            else if (Tasks.ActivityTaskDatas.Find(task => task.Status == EDailyTaskStatus.EDTS_WaitReward) is { } task)
                player.Collect($"festival task {task.Id}", task.Rewards, () => player.Game.TapTask(task, "ClaimBtn"));
            else
                player.Collect("festival chest", Tasks.FinalReward, () => player.Game.Tap(Chest));
        }
    }
}
