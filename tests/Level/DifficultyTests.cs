/*
 * Checks how a player's wins and losses shape the next try at a level. One group of tests reports
 * results to DynamicDifficulty and reads back the control point or the odds of an easy try. The
 * other hands a level row, a control point and the easy flag to LevelControllerFactory and
 * compares the tuning that comes out. Both meet in the statistics kept per level, which a lost try
 * writes and the next tuning reads. Play has to come before the failure is reported where a test
 * looks at what that try left behind.
 */
using Harborbite.ConfigureTable;
using Harborbite.Level;
using Harborbite.Level.DynamicBalancing;

namespace Harborbite.Tests.Level;

public sealed class DifficultyTests : RulesTest
{
    private static DynamicDifficulty Difficulty => DynamicDifficulty.Instance;

    /// <summary>
    /// Looked up by the id of the default row, so it does not serve rows with another id.
    /// </summary>
    private static MissionData Statistics => PlayerStatistics.Instance.CheckMissionDataExist(Row().id);

    /// <summary>
    /// The second win adds 0.06 and a loss takes 0.11, so 0.37 falls to 0.26. A level of the
    /// activity map counts in one direction only: its win leaves 0.26 alone, while its loss lowers
    /// it to 0.15.
    /// </summary>
    [Fact]
    public void Wins_raise_the_control_point_and_losses_lower_it()
    {
        Difficulty.OnMissionCompletedEvent(Row(subLevel: 3));
        Assert.Equal(0.31, Difficulty.ControlPoint, 0.001);
        Difficulty.OnMissionCompletedEvent(Row(subLevel: 3));
        Assert.Equal(0.37, Difficulty.ControlPoint, 0.001);
        Difficulty.OnMissionFailedEvent(Row());
        Assert.Equal(0.26, Difficulty.ControlPoint, 0.001);

        LevelInfo festive = Row();
        festive.levelType = (int)LevelType.LT_ActivityMap;
        Difficulty.OnMissionCompletedEvent(festive);
        Assert.Equal(0.26, Difficulty.ControlPoint, 0.001);
        Difficulty.OnMissionFailedEvent(festive);
        Assert.Equal(0.15, Difficulty.ControlPoint, 0.001);
    }

    [Fact]
    public void After_many_wins_the_second_loss_in_a_row_makes_the_next_try_easier()
    {
        Difficulty.BasePoints = 100;
        Difficulty.BalancePoints = 25;
        // Holds the control point after each loss. The first loss still leaves it at 0.99, and
        // only the following ones take the full 0.11 each, to 0.88 and 0.77.
        List<float> points = [];
        for (var i = 0; i < 3; i++)
        {
            Difficulty.OnMissionFailedEvent(Row());
            points.Add(Difficulty.ControlPoint);
        }
        Assert.Equal([0.99f, 0.88f, 0.77f], points);
    }

    [Fact]
    public void Losses_before_the_row_of_the_key_count_for_an_easy_try_at_it()
    {
        LevelInfo[] lost = [Row(), Row(), Row(), Row(subLevel: 2), Row(subLevel: 2), Row(subLevel: 2)];
        foreach (var level in lost)
            Difficulty.OnMissionFailedEvent(level);

        // Both rows were lost three times, which alone is worth nothing, as the 0 shows. The
        // second reaches 0.4 because the three losses at the row before it are added to its own.
        Assert.Equal([0, 0.4f], new[] { Row(), Row(subLevel: 2) }.Select(DynamicDifficulty.SimpleModeOdds));
    }

    /// <summary>
    /// Four losses give no odds yet, five give 0.2 and seven give 1. A single loss starts to count
    /// once some 31 hours have gone by. The odds are not capped, as the 1.25 of the last case
    /// shows.
    /// </summary>
    [Theory]
    [InlineData(4, 0, 30.9, 0)]
    [InlineData(5, 0, 0, 0.2)]
    [InlineData(7, 0, 0, 1)]
    [InlineData(1, 0, 31.1, 0.015)]
    [InlineData(6, 2, 40.1, 1.25)]
    public void Being_stuck_raises_the_odds_of_an_easy_try(int losses, int continued, double hours, double odds)
    {
        for (var i = 0; i < losses; i++)
        {
            // Marks the first losses as continued ones: with 6 and 2, the tries 0 and 1 used a
            // resume and the other four did not. It has to be set before the loss is reported.
            PlayerLevelData.IsUseResume = i < continued;
            Difficulty.OnMissionFailedEvent(Row());
        }
        // The clock moves only after the last loss, so the whole span counts as time spent stuck.
        Time.SleepComputer(TimeSpan.FromHours(hours));
        Assert.Equal(odds, DynamicDifficulty.SimpleModeOdds(Row()), 0.001);
    }

    [Fact]
    public void Of_ten_players_who_are_as_stuck_the_same_two_get_an_easy_try_each_time()
    {
        for (var i = 0; i < 5; i++)
            Difficulty.OnMissionFailedEvent(Row());
        DateTime second = new(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        // Five losses give odds of 0.2, which is two players in ten. Five equal rounds show that
        // the choice is not drawn anew at each call.
        Assert.Equal([2, 2, 2, 2, 2], Enumerable.Range(0, 5).Select(_ => Enumerable.Range(0, 10).Count(IsEasyForPlayer)));

        bool IsEasyForPlayer(int number)
        {
            // The players differ only in the moment of their first loss, so the choice must follow
            // from it. The extra 50 puts each one in the middle of a tenth of a second, such as
            // 150 ms for number 1, away from the edges where rounding could decide.
            Statistics.FirstDateTimeMissionFailed = second.AddMilliseconds(100 * number + 50);
            return Difficulty.CheckIfNeedSimpleMode(Row());
        }
    }

    [Fact]
    public void Only_key_levels_of_a_city_are_ever_eased()
    {
        var tournament = Row();
        tournament.levelType = (int)LevelType.LT_Tournament;
        LevelInfo[] levels = [Row(), Row(subLevel: 3), tournament];
        // Three continues are enough to ease the first row, so the two refusals come from the kind
        // of level and not from a player who is too little stuck.
        foreach (var level in levels)
            PlayerStatistics.Instance.CheckMissionDataExist(level.id).ContinueBoostUsedCount = 3;

        Assert.Equal([true, false, false], levels.Select(Difficulty.CheckIfNeedSimpleMode));
    }

    [Fact]
    public void An_easy_try_is_easier_than_the_last_lost_one_and_is_no_measure_of_the_player()
    {
        var level = Row(new() { dishes = 10 });
        Play(level);
        // Set after Play and before the loss is reported, which stores it as the best result so
        // far: 7 of the 10 dishes.
        PlayerLevelData.CurProductCount = 7;
        Difficulty.OnMissionFailedEvent(level);
        Assert.Equal(20f, Statistics.WaitTime);
        Assert.Equal(12, Statistics.DishNum);

        // Makes the next Play an easy try. It builds on the stored values of the lost one:
        // patience goes from 20 to 26 and the dishes from 12 to 13.
        Statistics.ContinueBoostUsedCount = 3;
        Play(level);
        Assert.Equal(26f, GameModeBase.MaxWaitTime);
        Assert.Equal(13, GameModeBase.LevelController.DishNum);
        PlayerLevelData.CurProductCount = 9;
        Difficulty.OnMissionFailedEvent(level);
        // The easy try got to 9 dishes, but the best result stays at the 7 of the usual try.
        Assert.Equal(7, Statistics.GoalReachedMax);
    }

    [Fact]
    public void An_easy_try_at_a_gentle_level_is_no_harder_than_any_other()
    {
        var level = Row(new() { likes = 10 });
        level.orders.minDensity = 1;
        level.orders.maxDensity = 1.5;
        level.orders.minSpawn = 4;
        level.orders.maxSpawn = 6;

        var usual = LevelControllerFactory.Create(level, controlPoint: 0, isSimple: false);
        var easy = LevelControllerFactory.Create(level, controlPoint: 0, isSimple: true);

        // A control point of 0 already picks the gentle end of both ranges, the lowest density and
        // the longest spawn, so easing has to leave them there.
        Assert.Equal((1f, 6f), (easy.Density, easy.Spawn));
        Assert.Equal((usual.Density, usual.Spawn), (easy.Density, easy.Spawn));
    }

    [Fact]
    public void Who_nearly_won_is_sent_as_many_customers_as_in_a_first_try()
    {
        var level = Row(new() { likes = 9 }, new() { visitors = 12 });
        // With 8 of 9 likes reached before, the number of orders must still be the full 12
        // visitors of the row.
        Statistics.GoalReachedMax = 8;
        Assert.Equal(12, LevelControllerFactory.Create(level, controlPoint: 1, isSimple: false).OrderNum);
    }

    [Fact]
    public void An_easy_try_for_gold_rushes_nobody_and_is_no_harder_once_one_was_lost()
    {
        var level = Row(new() { gold = 100 });
        var usual = LevelControllerFactory.Create(level, controlPoint: 0, isSimple: false);
        var easy = LevelControllerFactory.Create(level, controlPoint: 0.7f, isSimple: true);
        // Stores the easy tuning as the last one, so the next easy try starts from its patience of
        // 26 and goes up to 30.
        Statistics.KeepTuning(easy);
        var again = LevelControllerFactory.Create(level, controlPoint: 0.6f, isSimple: true);

        Assert.Equal((20f, 26f, 30f), (usual.WaitTime, easy.WaitTime, again.WaitTime));
        // The easy tries were given control points of 0.7 and 0.6, yet their pace and density
        // equal those of a usual try at 0.
        Assert.All([easy, again], tuning => Assert.Equal((usual.Spawn, usual.Density), (tuning.Spawn, tuning.Density)));
    }

    [Fact]
    public void Who_has_won_every_star_meets_an_early_level_as_it_was_tuned()
    {
        var level = Row(new() { gold = 100 });
        level.orders.minWait = 10;
        level.orders.maxWait = 20;
        level.orders.hardest = 0.4;

        var patience = new[] { 0.2f, 0.4f, 1 }.Select(point => LevelControllerFactory.Create(level, point, isSimple: false).WaitTime);

        // Patience falls from 20 towards 10 as the point rises: 20 - 0.2 * 10 = 18 and 20 - 0.4 *
        // 10 = 16. The row's hardest value of 0.4 caps the point, so 1 gives 16 as well.
        Assert.Equal([18, 16, 16], patience);
    }

    [Fact]
    public void Who_keeps_losing_against_the_clock_gets_more_time()
    {
        var level = Row(new() { gold = 100 }, new() { timer = 60 });
        level.orders.minExtraTime = -30;
        level.orders.maxExtraTime = 30;
        var extra = new[] { 1, 0.5f, 0.25f }.Select(point => LevelControllerFactory.Create(level, point, isSimple: false).TargetExtraTime);
        Statistics.ContinueBoostUsedCount = 3;
        Play(level);

        // The range runs from 30 at point 0 down to -30 at point 1, but time is never taken away:
        // 1 would give -30 and becomes 0, 0.5 gives 0, and 0.25 gives 15.
        Assert.Equal([0, 0, 15], extra);
        // The timer, the full extra time of the range, and 5 seconds more for the easy try.
        Assert.Equal(60 + 30 + 5, GameModeBase.MaxTime);
    }

    [Fact]
    public void A_much_easier_try_lets_no_more_customers_in_where_none_may_leave()
    {
        (int ExtraTime, float Spawn) EasyTry(bool mustKeepAll)
        {
            var level = Row(new() { gold = 100 }, new() { timer = 60, noAwayVistors = mustKeepAll });
            level.orders.minSpawn = 3;
            level.orders.maxSpawn = 4;
            var tuning = LevelControllerFactory.Create(level, controlPoint: 0, isSimple: true);
            return (tuning.TargetExtraTime, tuning.Spawn);
        }

        // An easy try normally adds 5 seconds and brings customers faster than the row's minimum
        // of 3, since more guests mean more gold. Where none may leave, each further guest is one
        // more to lose, so the time stays and the pace stops at 3.
        Assert.Equal((5, 2.5f), EasyTry(mustKeepAll: false));
        Assert.Equal((0, 3f), EasyTry(mustKeepAll: true));
    }

    [Fact]
    public void A_try_with_one_customer_and_no_dish_served_leaves_sound_statistics()
    {
        var level = Row(new() { likes = 1 }, new() { timer = 30, visitors = 1 });
        level.orders.minSpawn = 0;
        Statistics.ComboPerDishMax = 6;
        Play(level);
        Difficulty.OnMissionFailedEvent(level);

        // Without a pace in the row, the 30 seconds belong to the one customer. No dish served
        // gives a combo per dish nothing to divide by, so the earlier maximum of 6 must survive
        // and no value may become NaN.
        Assert.Equal((30f, 6f, 0f), (Statistics.Spawn, Statistics.ComboPerDishMax, Statistics.ComboPerDishMin));
    }

    /// <summary>
    /// Timed cases leave 5 seconds of the time unused. With 65 seconds and no pace, 7 orders have 6
    /// gaps of 10 seconds, which is 60; with a pace of 2 seconds, the same 60 hold 30 orders. The
    /// last case shows that even 2 seconds yield one order with one dish.
    /// </summary>
    [Theory]
    // Dishes, likes, seconds to hold out, timer, whether the level sets the pace; then the control point and what comes of it.
    [InlineData(12, 0, 0, 0, true, 0, 4, 14, 14)]
    [InlineData(12, 0, 0, 0, true, 1, 2, 6, 12)]
    [InlineData(12, 0, 0, 65, false, 0, 10, 7, 14)]
    [InlineData(12, 0, 0, 65, true, 0, 2, 30, 60)]
    [InlineData(12, 0, 0, 38, true, 1, 3, 11, 11)]
    [InlineData(0, 9, 0, 0, true, 0.5, 3, 10, 15)]
    [InlineData(0, 9, 0, 65, false, 1, 7.5, 9, 18)]
    [InlineData(0, 9, 0, 65, true, 1, 4, 15, 30)]
    [InlineData(0, 0, 45, 99, true, 1, 2, 20, 40)]
    [InlineData(0, 0, 2, 0, true, 0, 4, 1, 1)]
    public void Each_kind_of_level_gets_its_pace_and_its_counts(
        int dishGoal, int likes, int time, int timer, bool isPaced, float controlPoint, float spawn, int orders, int dishes)
    {
        var level = Row(new() { dishes = dishGoal, likes = likes, time = time }, new() { timer = timer });
        // A minimum of 0 stands for a row that sets no pace, which is then worked out from the
        // timer.
        level.orders.minSpawn = isPaced ? level.orders.minSpawn : 0;

        var tuning = LevelControllerFactory.Create(level, controlPoint, isSimple: false);

        Assert.Equal(spawn, tuning.Spawn);
        Assert.Equal(orders, tuning.OrderNum);
        Assert.Equal(dishes, tuning.DishNum);
    }

    [Theory]
    // The timer, whether the level sets the pace, and the control point; then the seconds between the five customers.
    [InlineData(0, true, 1, 4)]
    [InlineData(17, false, 1, 3)]
    [InlineData(17, true, 1, 3)]
    [InlineData(17, true, 0, 2)]
    public void A_gold_level_spaces_the_customers_whom_its_orders_take(int timer, bool isPaced, float controlPoint, float spawn)
    {
        var level = Row(new() { gold = 50 }, new() { timer = timer });
        level.orders.minSpawn = isPaced ? 2 : 0;
        level.orders.minDensity = 2;
        level.orders.dishGroupWeight = new() { [$"{Drinks}"] = 1 };

        var tuning = LevelControllerFactory.Create(level, controlPoint, isSimple: false);

        Assert.Equal(5, tuning.OrderNum);
        // Five customers have four gaps, and 17 seconds less 5 leave 12, so 3 seconds each. The 4
        // seconds of the untimed case would need 16 and do not fit, while the quicker 2 of control
        // point 0 does.
        Assert.Equal(spawn, tuning.Spawn);
    }

    /// <summary>
    /// Patience is held between 8 and 30: point 0 asks for 40 and gets 30, point 1 asks for 5 and
    /// gets 8. The combo share ends at 100 although the row allows 120, and an easy try turns it to
    /// -100.
    /// </summary>
    [Theory]
    [InlineData(0, false, 30, 0)]
    [InlineData(1, false, 8, 100)]
    [InlineData(1, true, 30, -100)]
    public void Patience_and_the_combo_share_stay_in_bounds(float controlPoint, bool isSimple, float patience, int combo)
    {
        var level = Row();
        level.orders.minWait = 5;
        level.orders.maxWait = 40;
        level.orders.maxCombo = 120;

        var tuning = new LevelController(level, controlPoint, isSimple);

        Assert.Equal(patience, tuning.WaitTime);
        Assert.Equal(combo, tuning.Combo);
    }
}
