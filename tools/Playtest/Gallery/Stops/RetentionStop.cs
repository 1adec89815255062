/*
 * Takes the daily login reward, the daily tasks and the achievements in turn, all in one visit to
 * a quiet city map. Each part first writes the progress it needs straight into the save data or
 * reports it as an event, then works the panels by taps. The first two parts wait until their
 * panel is gone, because the next part begins from the map.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Features;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Retention.Daily;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>What waits for the player each day: the login reward, the daily tasks and the achievements.</summary>
public sealed class RetentionStop : IGalleryStop
{
    public string Name => "daily";

    public void Visit(GameDriver game, Album album)
    {
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        TakeLoginReward(game, album);
        TakeTasks(game, album);
        TakeAchievements(game, album);
    }

    private static void TakeLoginReward(GameDriver game, Album album)
    {
        PlayerRuntimeData.ResetSaveDailyReward();
        // Days 1 to 3 get 8100011, 8100021 and 8100031.
        for (int day = 1; day <= 3; day++)
            PlayerRuntimeData.AddReward2SaveData(day, 8100001 + 10 * day);
        // With yesterday as the day of the last login reward, today's is left for the claim below.
        PlayerRuntimeData.PlayerLastLoginReward(PlayerDay.Today.AddDays(-1));
        game.Frames(2);
        UIManager.OpenPanel(Common.DailyRewardPanel);
        album.TakeAfter(2, "login");
        game.Tap("Days/Day2");
        album.TakeAfter(0.5, "login-day");
        game.Tap($"{Common.DailyRewardPanel}/BG/ClaimBtn");
        album.TakeAfter(0.8, "login-collected");
        game.WaitUntilGone(Common.DailyRewardPanel);
        game.Seconds(1);
    }

    private static void TakeTasks(GameDriver game, Album album)
    {
        List<DailyTaskData> tasks = DailyTaskManager.Instance.DailyTaskDatas;
        // The second to fourth tasks reach their whole target, while the first stops at half,
        // rounded down: a target of 5 gets 2. The list thus shows finished and unfinished rows
        // together.
        foreach (DailyTaskData task in tasks.Skip(1).Take(3))
            TaskEvents.Report(task.Type, task.Target);
        TaskEvents.Report(tasks[0].Type, tasks[0].Target / 2);
        game.TapAndSettle("DailyTaskBtn");
        album.Take("tasks");
        for (int i = 0; i < 2; i++)
        {
            // The search is repeated in each round, since the row claimed before should no longer
            // wait for its reward. Two of the three finished tasks are claimed.
            DailyTaskItem done = Scenes.FindAll<DailyTaskItem>().Find(row => row.Task.Status == EDailyTaskStatus.EDTS_WaitReward)!;
            game.Tap(done.Node.Child("ClaimBtn"));
            game.Seconds(2.5);
        }
        game.Tap("Gift3");
        album.TakeAfter(0.5, "tasks-gift");
        game.Tap($"{Common.DailyTaskDialog}/BG/CloseBtn");
        game.WaitUntilGone(Common.DailyTaskDialog);
    }

    private static void TakeAchievements(GameDriver game, Album album)
    {
        PlayerRuntimeData.OnEventHandler(EAchievementEventType.EAET_SaledDishes, 0, 150);
        game.WaitFor(Common.AchievementShowDialog);
        album.TakeAfter(1.2, "achievement");
        game.Tap($"{Common.AchievementShowDialog}/AchievementBanner");
        album.TakeAfter(1.5, "achievements");
        game.Tap("ActivityToggle");
        album.TakeAfter(0.5, "achievements-journey");
    }
}
