/*
 * Follows the festival's daily tasks from drawing through progress to payment: signing in, counted
 * tasks, the score and the chest. Progress is reported through TaskEvents or ActivityTaskManager,
 * while Tap uses the rows of the task panel. RefreshActivityTasks brings the next day's tasks
 * without moving the clock; minimising the game moves it. Give replaces the drawn tasks where a
 * test needs certain types.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Features;
using Harborbite.Events.Festival;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Retention.Daily;
using Harborbite.Save;
using static Harborbite.ConfigureTable.EActivityTaskType;
using static Harborbite.Playtest.Maps.FestivalWays;

namespace Harborbite.Tests.Events;

public sealed class FestivalTaskTests : IDisposable
{
    private readonly GameDriver game = new();

    private static ActivityTaskManager Tasks => ActivityTaskManager.Instance;

    /// <summary>
    /// Asked anew at each use, so that after a restart or a refresh the tests see the present
    /// tasks.
    /// </summary>
    private static List<ActivityTaskData> Today => Tasks.ActivityTaskDatas;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_player_signs_in_collects_a_task_and_opens_the_chest_once()
    {
        game.EnterFestival();
        game.Seconds(2);
        Assert.Equal([SignIn], Today.Select(task => task.Type).Take(1));
        Assert.Equal(3, Today.Count);
        TaskEvents.Report(Today[1].Type, Today[1].Target);

        game.TapAndSettle("ChristmasTaskBtn");
        Tap(Today[0], "GoBtn");
        Assert.Equal(1, Today[0].Progress);
        // Signed in for today reads as completed, though this is only the first day of the task.
        Assert.Equal(EDailyTaskStatus.EDTS_Completed, Today[0].Status);
        int before = PropManager.GetPropCount(Tokens);
        Tap(Today[1], "ClaimBtn");
        // One collected task pays 2 tokens and 3 points of score.
        Assert.Equal((before + 2, 3), (PropManager.GetPropCount(Tokens), Tasks.Score));

        // Fills the score far enough for the chest, whatever the day's tasks have given.
        PropManager.AddProp(EProp.EP_PropFestivalTaskScore, Tasks.MaxScore);
        game.Tap("ChestBtn");
        game.WaitFor(Common.RewardsPanel);
        int paid = PropManager.GetPropCount(Tokens);
        Assert.True(paid > before + 2);
        game.Restart();
        game.WaitForTitle();
        Assert.True(Tasks.IsFinalRewardReceived);
        // A null answer means that there was nothing left to claim; the token count below confirms
        // it.
        Assert.Null(Tasks.ClaimFinalReward(new RewardsPanel.Show()));
        Assert.Equal((paid, 3), (PropManager.GetPropCount(Tokens), Today.Count));
        Assert.Equal(1, Today[0].Progress);
        Assert.False(Today[0].CanSignIn);
        // A progress of -1 marks a task whose reward has been collected.
        Assert.Equal(-1, Today[1].Progress);
    }

    [Fact]
    public void Dishes_that_were_not_served_take_nothing_away_and_only_a_lost_streak_begins_again()
    {
        game.EnterFestival();
        game.Seconds(2);
        Give(OfferDish, WinningStreak);
        Assert.True(Tasks.CheckActivityTask(OfferDish, 5));
        // A count of 0 changes nothing for served dishes, which stay at 5. For a winning streak
        // the same 0 means a loss and sets it back.
        Assert.False(Tasks.CheckActivityTask(OfferDish, 0));
        TaskEvents.Report(WinningStreak, 1);
        Assert.Equal([5, 1], Today.Select(task => task.Progress));
        TaskEvents.Report(WinningStreak, 0);
        Assert.Equal([5, 0], Today.Select(task => task.Progress));
    }

    [Fact]
    public void Signing_in_goes_on_over_the_days_and_makes_room_for_a_third_task_once_it_is_paid()
    {
        game.EnterFestival();
        game.Seconds(2);
        var silent = new RewardsPanel.Show();
        int target = Today[0].Target;
        for (int day = 1; day <= target; day++)
        {
            Assert.Equal(SignIn, Today[0].Type);
            Assert.Equal(day - 1, Today[0].Progress);
            Assert.True(Today[0].SignIn());
            Assert.False(Today[0].SignIn());
            // No refresh after the last sign-in: the finished task is claimed first. For a target
            // of 7 the loop moves on six times.
            if (day < target)
                Tasks.RefreshActivityTasks();
        }
        Assert.NotNull(Tasks.Claim(Today[0], silent));
        for (int day = 0; day < 2; day++)
        {
            Tasks.RefreshActivityTasks();
            // Signing in took one of the three places; once it is paid, three other tasks are
            // drawn and it does not return.
            Assert.Equal(3, Today.Count(task => task.Type != SignIn));
        }
    }

    [Fact]
    public void Tasks_are_drawn_and_counted_only_within_the_festival_and_what_was_earned_is_paid_after_it()
    {
        game.EnterCity();
        game.Seconds(2);
        Assert.Empty(Today);

        BeginFestival();
        game.Seconds(2);
        TaskEvents.Report(Today[1].Type, Today[1].Target);
        int before = PropManager.GetPropCount(Tokens);
        game.Minimise(TimeSpan.FromDays(Days + 1));
        Assert.False(Tasks.CheckActivityTask(Today[2].Type, 1));
        // TakeAll hands the rewards over without adding them to the purse, as the unchanged count
        // below shows. A second call finds nothing.
        Assert.Equal([new Reward(Tokens, 2)], Tasks.TakeAll());
        Assert.Empty(Tasks.TakeAll());
        Assert.Equal(before, PropManager.GetPropCount(Tokens));

        BeginFestival();
        game.Seconds(2);
        // The new festival draws three fresh tasks and keeps neither score nor progress.
        Assert.Equal((0, 3, 0), (Tasks.Score, Today.Count, Today.Sum(task => task.Progress)));
    }

    [Fact]
    public void A_level_that_is_left_paused_over_the_festival_s_end_costs_no_finished_task()
    {
        game.EnterFestival();
        game.Seconds(2);
        TaskEvents.Report(Today[1].Type, Today[1].Target);
        game.EnterLevel(new LevelStart(22));
        game.Minimise(TimeSpan.FromDays(Days + 1));
        game.Seconds(2);
        // The finished task still waits for its payment, although the end was passed inside a
        // level.
        Assert.True(Tasks.IsAnyWaiting);
    }

    [Fact]
    public void A_day_with_too_few_tasks_begins_once_with_those_there_are_and_one_without_any_keeps_the_old()
    {
        game.EnterFestival();
        List<ActivityTaskInfo> rows = CDManager.Table<ActivityTaskInfoTable>().Rows;
        // Leaves too few rows for three tasks, so the day has to do with two.
        CDManager.Put(new ActivityTaskInfoTable { Rows = rows.FindAll(row => (row.days is 0 or 14) || row.id % 10 == 1) });
        Tasks.RefreshActivityTasks();
        Assert.Equal(2, Today.Count);
        // Filters the full list again, this time down to the rows of day 0. Nothing can be drawn
        // from them, so yesterday's two tasks stay.
        CDManager.Put(new ActivityTaskInfoTable { Rows = rows.FindAll(row => row.days is 0) });
        Tasks.RefreshActivityTasks();
        Assert.Equal(2, PlayerRuntimeData.GetActivityTaskInfo()!.ids.Count);
    }

    /// <summary>Signing in takes seven days; the festival's dishes are served in levels that are won only once.</summary>
    [Fact]
    public void Only_what_can_still_be_done_is_drawn()
    {
        game.EnterFestival(AllLevels);
        game.Seconds(2);
        Assert.Equal(SignIn, Today[0].Type);
        for (int day = 1; day < Days; day++)
        {
            // With all levels passed beforehand, tasks that need a festival level could not be
            // finished any more.
            Assert.DoesNotContain(Today, task => task.Type is ChristamsRestOfferDish or ChristmasPassedCheckPoint or Christmas_Gingersnap
                or Christmas_GrenadineJuice or Christmas_Chicken or Christmas_SweetHouse or ReplaceSkin or PlaySlot);
            game.Minimise(TimeSpan.FromDays(1));
            game.Seconds(2);
            // Signing in is offered while its seven days still fit: with 7 days left it is there,
            // with 6 it is not.
            Assert.Equal(FestivalActivityData.Instance.TaskDaysLeft >= 7, Today[0].Type == SignIn);
        }
        Assert.NotEqual(SignIn, Today[0].Type);
    }

    [Fact]
    public void Once_the_map_is_finished_its_own_tasks_lead_nowhere_and_the_others_to_the_city()
    {
        game.EnterFestival(AllLevels);
        game.Seconds(2);
        Give(OfferDish, ChristamsRestOfferDish);
        game.TapAndSettle("ChristmasTaskBtn");
        // The general dish task can still be done elsewhere and keeps its button; the one tied to
        // the finished map has none.
        Assert.Equal([true, false], Scenes.FindAll<FestivalActivityTaskItem>().Select(row => row.Node.Child("GoBtn").Active));
        game.TapTask(Today[0], "GoBtn");
        game.WaitForScene(Common.GetCitySceneName(1));
    }

    private static void Give(params EActivityTaskType[] types)
    {
        ActivityTaskInfoTable table = CDManager.Table<ActivityTaskInfoTable>();
        Today.Clear();
        // Takes the last row of each type and keeps the given order, so Today[0] is the first type
        // named. A type without a row would throw.
        Today.AddRange(types.Select(type => new ActivityTaskData(table.Rows.Last(row => row.completeType == (int)type).id)));
    }

    private void Tap(ActivityTaskData task, string button)
    {
        game.TapTask(task, button);
        // Gives what the button sets off time to finish before the test goes on.
        game.Seconds(2);
    }
}
