/*
 * Checks how a running level is judged: which status moves are allowed, when GameModeBase.Check
 * reports an ending, and what a booster does to a lost level. Most tests start a level with Play,
 * set the static counters in PlayerLevelData or move the clock, and read the verdict again after
 * each step. The boosters are used with Force, so none has to be owned. The steps within a test
 * build on each other and cannot be reordered.
 */
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Features;
using Harborbite.Items;
using Harborbite.Level;
using static Harborbite.Level.ECheckResult;
using static Harborbite.Level.EGameStatus;

namespace Harborbite.Tests.Level;

public sealed class VerdictTests : RulesTest
{
    /// <summary>
    /// Each move starts from where the one before it ended, so the order of the list is part of the
    /// test. A refused move must return false and leave the status alone. EGSWaitFinish can go back
    /// to EGSRunning, which is how a lost level is continued, while nothing tried here leads out of
    /// EGSFinish.
    /// </summary>
    [Fact]
    public void The_status_takes_only_legal_moves()
    {
        (EGameStatus To, bool IsLegal)[] moves =
        [
            (EGSRunning, false), (EGSPresent, true), (EGSFinish, false), (EGSPaused, false), (EGSRunning, true), (EGSRunning, true),
            (EGSPaused, true), (EGSWaitFinish, false), (EGSRunning, true), (EGSWaitFinish, true), (EGSPaused, false), (EGSRunning, true),
            (EGSFinish, true), (EGSRunning, false), (EGSPresent, false),
        ];
        foreach (var (to, isLegal) in moves)
        {
            var from = GameInstance.GetGameStatus();
            Assert.Equal(isLegal, GameInstance.SwitchStatus(to));
            Assert.Equal(isLegal ? to : from, GameInstance.GetGameStatus());
        }
    }

    /// <summary>
    /// The first kill comes before any guest has arrived and must not stand in for his. After
    /// OnCustomerLeave he is off his seat but still in the scene, so the level goes on until his
    /// own kill.
    /// </summary>
    [Fact]
    public void A_customer_level_ends_when_the_last_one_has_left_the_scene()
    {
        Play(Row(new() { likes = 1 }, new() { visitors = 1 }));
        GameInstance.OnCustomerKilled();
        GameInstance.OnCustomerPresent();
        GameInstance.OnCustomerEntering();
        GameInstance.OnCustomerOnSeat();
        GameInstance.OnCustomerLeave(0);
        Assert.Equal(ECR_Normal, GameModeBase.Check());

        GameInstance.OnCustomerKilled();
        Assert.Equal(ECR_CustomerOverFail, GameModeBase.Check());
        PlayerLevelData.CurGoodCount++;
        Assert.Equal(ECR_CustomerOverWin, GameModeBase.Check());
        // One more customer reopens a level whose verdict had already been reached.
        PropManager.UseProp((int)EProp.EP_PropAddCustomer, BoostUsedLocation.LEVEL_FAIL, Force: true);
        Assert.Equal(ECR_Normal, GameModeBase.Check());
    }

    /// <summary>
    /// Played time is 2 + 0.9 = 2.9 of 3 seconds at the first check, though 7.9 have passed, and
    /// 3.1 at the second.
    /// </summary>
    [Fact]
    public void A_time_limit_leaves_out_pauses_and_takes_in_extra_time()
    {
        Play(Row(limits: new() { timer = 3 }));
        Game.Seconds(2);
        Pause(5);
        Game.Seconds(0.9);
        Assert.Equal(ECR_Normal, GameModeBase.Check());
        Game.Seconds(0.2);
        Assert.Equal(ECR_TimeOverFail, GameModeBase.Check());

        PropManager.UseProp((int)EProp.EP_PropAddTime, BoostUsedLocation.LEVEL_FAIL, Force: true);
        // Earnings, tips and combo gold count together: 70 + 20 + 10 just reaches the goal of 100.
        PlayerLevelData.CurEarnGolds = 70;
        PlayerLevelData.CurTip = 20;
        PlayerLevelData.CurComboGolds = 10;
        // This brings the played time to 2.9 seconds plus ExtraTime, still 0.1 short of the
        // extended limit. The gold is already there, but Check waits for the clock before it
        // reports the win.
        Game.Seconds(GameModeBase.ExtraTime - 0.2);
        Assert.Equal(ECR_Normal, GameModeBase.Check());
        Game.Seconds(0.2);
        Assert.Equal(ECR_TimeOverWin, GameModeBase.Check());
    }

    [Fact]
    public void A_time_goal_is_kept_without_any_screen_and_stands_still_in_a_pause()
    {
        Play(Row(new() { time = 3 }));
        Game.Seconds(2);
        GameInstance.SwitchStatus(EGSPaused);
        Game.Seconds(5);
        // Read in the middle of the pause, before its 5 seconds are in PauseTime, so the count has
        // to stop by itself.
        Assert.Equal(2, PlayerLevelData.GetKeepGoalTime(), 0.05);

        GameInstance.PauseTime += 5;
        GameInstance.SwitchStatus(EGSRunning);
        Assert.Equal(ECR_Normal, GameModeBase.Check());
        Game.Seconds(1.5);
        Assert.Equal(ECR_TimeOverWin, GameModeBase.Check());
        // 3.5 seconds have been played, but the kept time stops at the goal.
        Assert.Equal(3f, PlayerLevelData.GetKeepGoalTime());
    }

    /// <summary>
    /// All three offences have happened in each row, so the limits alone decide which one counts.
    /// Where several are forbidden, thrown food is reported before burnt food, and burnt food
    /// before a guest who left.
    /// </summary>
    [Theory]
    [InlineData(true, true, true, ECR_Abandon)]
    [InlineData(false, true, true, ECR_Burned)]
    [InlineData(false, false, true, ECR_LastCustomer)]
    public void A_broken_prohibition_loses_even_a_won_level_until_a_second_chance(
        bool noTrash, bool noBurn, bool noLeaving, ECheckResult loss)
    {
        Play(Row(limits: new() { noTrash = noTrash, noBurn = noBurn, noAwayVistors = noLeaving }));
        PlayerLevelData.CurEarnGolds = 100;
        PlayerLevelData.CurAbandonCount = 1;
        PlayerLevelData.CurBurnedCount = 1;
        PlayerLevelData.CurLastCustomerCount = 1;
        Assert.Equal(loss, GameModeBase.Check());

        PropManager.UseProp((int)EProp.EP_PropAddMoreChance, BoostUsedLocation.LEVEL_FAIL, Force: true);
        Assert.Equal(ECR_CustomerOverWin, GameModeBase.Check());
        // The second chance clears the burnt count only where burning is forbidden; elsewhere the
        // 1 remains.
        Assert.Equal(noBurn ? 0 : 1, PlayerLevelData.CurBurnedCount);
    }

    /// <summary>
    /// A goal with several parts needs all of them. A level without goals, or with a time goal, is
    /// not won early, however much has been earned.
    /// </summary>
    [Fact]
    public void A_level_is_won_early_once_all_that_it_counts_is_there_and_no_rule_is_broken()
    {
        var rules = new Limits { timer = 60, noBurn = true };
        (Goals Goals, int Gold, int Likes, int Burnt, bool IsWon)[] cases =
        [
            (new() { gold = 100 }, 100, 0, 0, true),
            (new() { gold = 100 }, 99, 0, 0, false),
            (new() { gold = 100, likes = 1 }, 100, 0, 0, false),
            (new() { gold = 100 }, 100, 0, 1, false),
            (new(), 100, 5, 0, false),
            (new() { time = 50 }, 100, 5, 0, false),
            (new() { likes = 1, time = 50 }, 100, 5, 0, false),
        ];
        foreach (var (goals, gold, likes, burnt, isWon) in cases)
        {
            // Starting anew for each case keeps the verdict free of the counts of the case before.
            Play(Row(goals, rules));
            PlayerLevelData.CurEarnGolds = gold;
            PlayerLevelData.CurGoodCount = likes;
            PlayerLevelData.CurBurnedCount = burnt;
            Assert.Equal(goals, goals);
            Assert.Equal(isWon, GameModeBase.IsWonEarly());
        }
    }

    /// <summary>
    /// Fills static fields of several classes with leftovers, leaves the level, and starts another.
    /// AddExtraTime and ExtraTime live in different classes, so each needs its own reset, while the
    /// outcome waiting for the map must survive both.
    /// </summary>
    [Fact]
    public void Only_the_rewards_outlive_a_level()
    {
        Play(Row());
        new ComboInfoTable().Active();
        PlayerLevelData.CurTip = 5;
        GameInstance.AddExtraTime = 20;
        GameModeBase.ExtraTime = 20;
        GameModeBase.GameWin = true;
        new LevelOutcome(Row(), LevelEnding.Won) { Gold = 100, Diamonds = 2, Tickets = 1 }.LeaveForMap();

        Play(Row());
        Assert.Equal(0, PlayerLevelData.CurTip);
        Assert.Equal(0, GameInstance.AddExtraTime);
        Assert.Equal(0, GameModeBase.ExtraTime);
        Assert.False(GameModeBase.GameWin);
        Assert.Equal(0, ComboInfoTable.LastComboTime);
        Assert.Equal((100, 1, 0), (LevelOutcome.Waiting!.Gold, LevelOutcome.Waiting.Tickets, LevelOutcome.Waiting.Keys));
    }
}
