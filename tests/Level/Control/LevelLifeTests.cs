/*
 * Takes whole levels from the first arrival to their end and checks the clock, the closing of the
 * shop, wins, losses, second chances, boosters and reports to tasks. Tests set goals and limits in
 * the callback of Start, then wait for a game status or a panel. A lost level first stops in
 * EGSWaitFinish, from where UsePropReturnGame takes it up again and ComfirmGameFinish ends it.
 * What must last is read after a restart.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Features;
using Harborbite.Core.Sound;
using Harborbite.Events.Festival;
using Harborbite.Items;
using Harborbite.Kitchen;
using Harborbite.Level;
using Harborbite.Level.Customers;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Tests.Level.Control;

public sealed class LevelLifeTests : LevelTest
{
    [Fact]
    public void Customers_come_on_the_clock_of_play_and_the_last_one_closes_the_shop()
    {
        Start(Orders(4, Plain));
        var first = WaitForSeated(1)[0];
        float patience = first.Satisfaction;
        int come = GameInstance.CustomerPresentCount;
        Level.GameLogicPauseClick(true);
        Game.Seconds(30);
        // A second pause click must not set the level going again.
        Level.GameLogicPauseClick(true);
        Game.Seconds(30);
        Assert.Equal(patience, first.Satisfaction);
        Assert.Equal(come, GameInstance.CustomerPresentCount);
        Assert.False(Game.IsShown("Closed"));

        Level.PausedContinueClick();
        Game.WaitFor("Closed");

        Assert.Equal(4, GameInstance.CustomerPresentCount);
        // The fourth customer enters two gaps after the first second of play, and the shop closes
        // with him. The minute spent in pause does not count.
        Assert.Equal(1 + 2 * Level.LevelController.Spawn, GameInstance.PlayTime, 0.1);
    }

    [Fact]
    public void Customers_who_are_due_together_walk_in_one_behind_the_other()
    {
        Start(Orders(8, Plain), level =>
        {
            level.orders.numOfVistors = 2;
            level.orders.refreshTime = (int)Spawn;
        });
        List<double> entries = [];
        // Adds one time for each customer who came in this frame. Two in the same frame get the
        // same time, and their difference of 0 fails the check below.
        Game.FramePlayed += () =>
            entries.AddRange(Enumerable.Repeat(Game.SecondsPlayed, GameInstance.CustomerPresentCount - entries.Count));

        Game.WaitUntil(() => entries.Count >= 4);

        Assert.True(entries.Zip(entries.Skip(1), (one, next) => next - one).Min() > 0.5);
    }

    [Fact]
    public void A_full_house_lets_nobody_in_not_even_for_a_tutorial()
    {
        Start(Orders(8, Plain), number: 1);
        Game.Frames();
        Assert.Equal(1, GameInstance.CustomerPresentCount);
        // Reserving every seat makes the house full although only one customer has come.
        Enumerable.Range(0, Level.Seats.Length).ToList().ForEach(Level.Seating.CustomerOrderSeat);

        Level.Arrivals.GenerateTutorilaCustomer();
        Game.Seconds(10);

        Assert.Equal(1, GameInstance.CustomerPresentCount);
    }

    [Fact]
    public void A_win_pays_once_and_keeps_it_when_the_window_closes_on_its_panel()
    {
        Start(Orders(1, Plain), _ => CDManager.Table<LevelInfoTable>().GetLevelInfo(10010091)!.rewards = new Rewards
        {
            diamond = 2,
            diamondDrop = 100,
            goldCard = 1,
            star = 1,
        });
        int gold = PlayerRuntimeData.PlayerGolds();
        int diamonds = PlayerRuntimeData.PlayerDiamons();
        int keys = PlayerRuntimeData.PlayerKeys();
        // Entering the level has already taken a heart; the win gives it back, as the last check
        // shows.
        Assert.Equal(Common.PlayerMaxEnergy - 1, PlayerRuntimeData.PlayerEnergy());

        Win();
        // Computed while the level's totals are still there. The diamonds are the 2 of the reward
        // plus the level's diff.
        var paid = (gold + PlayerLevelData.GetGameSceneTotalGolds(), diamonds + 2 + Level.LevelInfo.diff, keys + 1);
        Assert.Equal((1, 1), (LevelOutcome.Waiting!.Keys, LevelOutcome.Waiting.Tickets));
        // Settling a second time must not pay again.
        Level.Settlement(ECheckResult.ECR_CustomerOverWin);
        Game.Restart();
        Game.WaitForTitle();

        Assert.Equal(paid, (PlayerRuntimeData.PlayerGolds(), PlayerRuntimeData.PlayerDiamons(), PlayerRuntimeData.PlayerKeys()));
        Assert.Equal((int)ELevelStatus.LS_Passed1, PlayerRuntimeData.GetCityLevelStatus(9));
        Assert.Equal(Common.PlayerMaxEnergy, PlayerRuntimeData.PlayerEnergy());
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void A_goal_that_is_met_gets_a_tick_only_if_more_customers_wait(int customers, bool hasTick)
    {
        Start(Orders(customers, Plain));
        WaitForSeated(customers);
        Serve(Plain);
        bool wasTicked = false;
        double end = Game.SecondsPlayed + 5;
        // Looks at each single frame, so that a tick shown only briefly is not missed. The loop
        // ends with the win or after 5 s, and with a second customer waiting the win does not come
        // in that time.
        while (!GameModeBase.GameWin && Game.SecondsPlayed < end)
        {
            Game.Frames(1);
            wasTicked |= Game.IsShown("ReachedMark");
        }
        Assert.Equal(hasTick, wasTicked);
        Assert.Equal(!hasTick, GameModeBase.GameWin);
    }

    [Fact]
    public void A_streak_grows_with_wins_and_breaks_when_a_level_is_left()
    {
        Start(Orders(1, Plain), _ => PlayerRuntimeData.SetDailyWinningStreaking(2));
        Win();
        Assert.Equal(3, PlayerRuntimeData.GetDailyWinningStreaking());

        // The next level is entered and left without being finished, which counts as a loss: the
        // streak of 3 falls to 0 and a heart is gone.
        Game.EnterLevel(new LevelStart(2));
        Game.Restart();
        Game.WaitForTitle();

        Assert.Equal((0, Common.PlayerMaxEnergy - 1), (PlayerRuntimeData.GetDailyWinningStreaking(), PlayerRuntimeData.PlayerEnergy()));
    }

    [Fact]
    public void When_time_is_up_on_a_win_everybody_walks_off_first()
    {
        Start(Orders(8, Plain), level => level.limits = new Limits { timer = 14 });
        WaitForSeated(1);
        Serve(Plain);
        Game.WaitUntil(() => Status == EGameStatus.EGSFinish);
        // The shop is closed and the goal is met, but the win is held back while customers are
        // still in the room.
        Assert.True(Game.IsShown("Closed") && Level.CusManager.HasCustomers && !GameModeBase.GameWin);

        Game.WaitUntil(() => GameModeBase.GameWin, timeout: 3.1);
        Game.WaitUntil(() => !Level.CusManager.HasCustomers, timeout: 1);

        // Equal numbers mean that everybody who came in was also counted on leaving.
        Assert.Equal(GameInstance.CustomerPresentCount, GameInstance.CustomerKilledCount);
    }

    [Fact]
    public void When_time_runs_out_a_bell_rings_and_the_music_sinks_until_the_level_goes_on()
    {
        Start(Orders(8, Plain), level => level.limits = new Limits { timer = 5 });
        Game.WaitUntil(() => Status == EGameStatus.EGSWaitFinish);
        Assert.True(VoiceManager.GetAudioSourceByIndex(SoundIds.TimeIsUp)!.IsPlaying);
        Game.Seconds(1.1);
        Assert.InRange(VoiceManager.MusicSource.Volume, 0.4f, 0.5f);

        // The extra time is granted before the level resumes; otherwise it would go on with its
        // time still used up.
        GameInstance.AddExtraTime += 30;
        Level.UsePropReturnGame();
        Game.Seconds(1);
        Assert.Equal(1, VoiceManager.MusicSource.Volume);
    }

    [Fact]
    public void Only_a_second_chance_takes_a_lost_level_up_again_and_it_brings_grace()
    {
        Start(Orders(2, Plain), level => level.limits.noBurn = true);
        var guest = WaitForSeated(1)[0];
        guest.ChangeSatisfaction(1.5f);
        // Breaks the noBurn limit directly, without burning a dish.
        PlayerLevelData.CurBurnedCount++;
        Game.Seconds(5);
        // Resuming from a pause must not lift a lost level out of EGSWaitFinish.
        Level.PausedContinueClick();
        Assert.Equal(EGameStatus.EGSWaitFinish, Status);
        Assert.Equal(ECheckResult.ECR_Burned, Level.GameResult);

        PlayerLevelData.ResumeLimitTarget();
        Level.UsePropReturnGame();

        // The guest had 1.5 points left and is raised to 30 percent of his patience.
        Assert.Equal(0.3f * Patience, guest.Satisfaction, 0.01);
        // Longer than the 1.5 s he would have lasted without the grace.
        Game.Seconds(2);
        Assert.Equal(EGameStatus.EGSRunning, Status);
    }

    [Theory]
    [InlineData(0.3)]
    [InlineData(5)]
    public void A_continued_level_is_not_lost_to_a_customer_who_had_got_up_before(double secondsToContinue)
    {
        Start(Orders(8, Plain), level => level.limits = new Limits { timer = 8, noAwayVistors = true });
        var guest = WaitForSeated(1)[0];
        Game.WaitUntil(() => GameInstance.PlayTime > 7.5);
        // He runs out of patience less than half a second before the 8 s are up, so the level
        // fails on time while he is still getting up.
        guest.ChangeSatisfaction(0);
        Game.WaitUntil(() => Status == EGameStatus.EGSWaitFinish);
        Assert.Equal(ECheckResult.ECR_TimeOverFail, Level.GameResult);
        Assert.Equal(ECustomerStatus.CS_WaitLeave, guest.MyStatus);

        // The short wait continues while he may still be on his way out, the long one well after.
        // In neither case may his leaving break the noAwayVistors limit.
        Game.Seconds(secondsToContinue);
        GameInstance.AddExtraTime += 30;
        Level.UsePropReturnGame();
        Game.Seconds(4);
        Assert.Equal(EGameStatus.EGSRunning, Status);
    }

    /// <summary>
    /// Of five hearts one is lost in the ordinary case. With endless hearts at the start none is,
    /// even after 16 minutes away.
    /// </summary>
    [Theory]
    [InlineData(false, 0, 4)]
    [InlineData(true, 0, 5)]
    [InlineData(true, 16, 5)]
    public void Giving_up_ends_the_level_once_and_costs_one_heart_unless_it_began_with_endless_ones(
        bool isEndless, int minutesAway, int heartsLeft)
    {
        Start(Orders(1, Plain), boosters: isEndless ? [EProp.EP_PropHeart15] : []);
        var losses = 0;
        Level.MissionFailedEvent += _ => losses++;
        Game.WaitUntil(() => Status == EGameStatus.EGSWaitFinish, timeout: 40);
        Game.Minimise(TimeSpan.FromMinutes(minutesAway));
        Game.Seconds(1);

        Level.ComfirmGameFinish();
        // The second confirmation must neither raise the event again nor take another heart.
        Level.ComfirmGameFinish();
        Game.Seconds(1.1);

        Assert.Equal(1, losses);
        Assert.Equal(heartsLeft, PlayerRuntimeData.PlayerEnergy());
        Assert.False(GameModeBase.GameWin);
    }

    [Fact]
    public void The_auto_serve_booster_waits_for_the_bubble_and_the_food_and_sells_and_counts_each_dish_once()
    {
        Start(Orders(1, Plain, Cream), boosters: EProp.EP_PropAutoServer);
        Level.ProductManager.CreateProduct(Cream, Plate);

        var guest = WaitForSeated(1)[0];
        // The Cream is already on the plate, but it is not served before the guest's bubble is
        // there.
        Game.Frames(5);
        Assert.Equal(0, PlayerLevelData.CurProductCount);
        Game.Seconds(1);

        Assert.Equal([false, true], guest.DemandList.Select(demand => demand.IsOK));
        Assert.Equal((1, 1, 1), (PlayerLevelData.CurProductCount, Done(EDailyTaskType.EDTT_OfferDish), Done(EActivityTaskType.OfferDish)));

        var plate = Plate;
        Level.ProductManager.CreateProduct(Plain, plate);
        // The dish is still hopping onto the plate, so after five frames it must lie there
        // unserved.
        KitchenEffects.HopIn(plate.GetIngredientGroup()!, Vector2.Zero);
        Game.Frames(5);
        Assert.False(plate.IsEmpty());
        Game.Seconds(1);
        Assert.True(guest.DemandList.All(demand => demand.IsOK));
    }

    [Fact]
    public void A_level_reports_what_was_done_in_it_to_the_tasks()
    {
        Start([[Plain, Cream], [Plain], [Juice]], level => level.goals = new Goals { likes = 1 });
        // A quarter of his patience is below the half needed for a like, so of the two guests
        // served only one gives it.
        WaitForSeated(3).Single(guest => guest.ID == 1).ChangeSatisfaction(Patience / 4);
        Assert.All([Plain, Plain, Cream], dish => Assert.True(Serve(dish)));
        Game.WaitUntil(() => GameModeBase.GameWin);

        (Enum Task, int Amount)[] expected =
        [
            (EDailyTaskType.EDTT_OfferDish, 3), (EDailyTaskType.EDTT_ServeCustomer, 2), (EDailyTaskType.EDTT_LoseCustomer, 1),
            (EDailyTaskType.EDTT_GetGoodTimes, 1), (EDailyTaskType.EDTT_FullSatisfaction, 1), (EDailyTaskType.EDTT_5Combo, 1),
            (EDailyTaskType.EDTT_GetTip, PlayerLevelData.CurTip), (EDailyTaskType.EDTT_CompletedLevel, 1),
            (EDailyTaskType.EDTT_Completed3StarLevel, 0), (EDailyTaskType.EDTT_CantBurnAndPassedLevel, 1),
            (EActivityTaskType.ServeCustomer, 2), (EActivityTaskType.WinningStreak, 1), (EActivityTaskType.ChristamsRestOfferDish, 0),
        ];
        // Pairs each task with its real amount, so a failure shows which task is off.
        Assert.Equal(expected, expected.Select(deed => (deed.Task, Done(deed.Task))));
    }

    [Fact]
    public void No_listener_outlives_its_level()
    {
        Start(Orders(4, Plain));
        WaitForSeated(3);
        var music = PropManager.GetPropEffectHandle<PropEffectForSatAllBou>(PropEffectDefine.PropEffectType.Satisfaction_All_Double)!;
        var inOneLevel = music.eventList.Count;

        Game.EnterLevel(new LevelStart(9));

        // A listener left over from the first level would add to those of the second and raise the
        // number.
        Assert.Equal(inOneLevel, music.eventList.Count);
    }
}
