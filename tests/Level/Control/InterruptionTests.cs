/*
 * Interrupts levels in two ways: by pausing again and again until the level ends, and by
 * restarting the game in a given state. The first test compares a text picture of the room before
 * and after each pause. The second compares gold, hearts and level status after the restart with
 * those noted during play.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Level;
using Harborbite.Level.Customers;
using Harborbite.Save;

namespace Harborbite.Tests.Level.Control;

/// <summary>Pauses and a closed window, at every moment of a level.</summary>
public sealed class InterruptionTests : LevelTest
{
    [Fact]
    public void Nobody_moves_waits_or_pays_in_a_pause_whenever_it_comes()
    {
        Start([[Plain, Cream], [Plain], [Juice, Juice, Plain]], level => level.goals = new Goals { likes = 2 });
        int pauses = 0;
        while (Status == EGameStatus.EGSRunning)
        {
            // Each round plays 0.35 s, so 200 rounds allow about 70 s of play before the test
            // gives up.
            Assert.True(pauses < 200, "The level does not end.");
            pauses++;
            // At most one dish goes out per round; Cream is tried only when nobody takes Plain.
            _ = Serve(Plain) || Serve(Cream);
            Level.GameLogicPauseClick(true);
            var before = Room();
            Game.Seconds(2.5);
            Assert.Equal(before, Room());
            Level.PausedContinueClick();
            Game.Seconds(0.35);
        }

        Assert.True(GameModeBase.GameWin);
        // Juice is not served, so the third guest takes his Plain and walks off as the one lost
        // customer; the other two make the two likes.
        Assert.Equal((4, 2, 1), (PlayerLevelData.CurProductCount, PlayerLevelData.CurGoodCount, PlayerLevelData.CurLastCustomerCount));
        Assert.Equal(PlayerLevelData.IntervalTime, GameInstance.PlayTime, 0.1);
    }

    [Theory]
    [InlineData(EGameStatus.EGSRunning, true)]
    [InlineData(EGameStatus.EGSPaused, true)]
    [InlineData(EGameStatus.EGSFinish, true)]
    [InlineData(EGameStatus.EGSRunning, false)]
    [InlineData(EGameStatus.EGSWaitFinish, false)]
    public void Closing_the_window_wins_a_level_whose_goal_is_met_and_else_costs_one_heart(EGameStatus when, bool reachesGoal)
    {
        Start(Orders(8, Plain), level =>
        {
            // One dish is served, which meets a goal of 1 and misses a goal of 2. The timer then
            // leads to EGSFinish or EGSWaitFinish accordingly.
            level.goals.dishes = reachesGoal ? 1 : 2;
            level.limits = new Limits { timer = 14 };
        });
        var gold = PlayerRuntimeData.PlayerGolds();
        WaitForSeated(1);
        Serve(Plain);
        var earned = PlayerLevelData.GetGameSceneTotalGolds();
        Level.GameLogicPauseClick(when == EGameStatus.EGSPaused);
        Game.WaitUntil(() => Status == when);
        // The win has not been declared yet, so a reward found after the restart comes from the
        // closing itself.
        Assert.False(GameModeBase.GameWin);

        Game.Restart();
        Game.WaitForTitle();

        Assert.Equal(
            reachesGoal
                ? (gold + earned, Common.PlayerMaxEnergy, ELevelStatus.LS_Passed1)
                : (gold, Common.PlayerMaxEnergy - 1, ELevelStatus.LS_Usable),
            (PlayerRuntimeData.PlayerGolds(), PlayerRuntimeData.PlayerEnergy(), (ELevelStatus)PlayerRuntimeData.GetCityLevelStatus(9)));
    }

    /// <summary>
    /// Puts all that could change in a pause into one string, so that a single comparison covers
    /// the clock, the payments, the positions and the patience.
    /// </summary>
    private string Room() => $"{GameInstance.PlayTime} s, {Scenes.FindAll<TipPopup>().Count} tips, "
        + string.Join(", ", Level.CusManager.InSceneCustomer.Select(guest => (guest.Node.Position, guest.Satisfaction)));
}
