/*
 * Plays real levels with the three boosters that run out, and checks that a second tap never
 * spends a second one. Each test makes its own GameDriver and disposes of it at the end. Enter
 * prepares the level for the booster tests, while the other two start theirs directly, because
 * they need a different order wait or a kitchen without upgrades.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.LevelUI.Pause;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Tests.LevelUI;

/// <summary>Double tips, auto-serve and drinks-only, which wear off during a level.</summary>
public class ShortBoosterTests
{
    [Theory]
    [InlineData(EProp.EP_PropAddMoreTip, "DoubleTips", "4", 1)]
    [InlineData(EProp.EP_PropAutoServer, "AutoServe", "20", 1)]
    [InlineData(EProp.EP_PropOnlyDrink, "OnlyDrinks", "3", 1)]
    // In London this level is the tea room's, which serves by its own rules.
    [InlineData(EProp.EP_PropAddMoreTip, "DoubleTips", "4", 2)]
    [InlineData(EProp.EP_PropAutoServer, "AutoServe", "20", 2)]
    [InlineData(EProp.EP_PropOnlyDrink, "OnlyDrinks", "3", 2)]
    public void It_is_switched_on_in_a_pause_cannot_be_spent_again_while_it_runs_and_wears_off(
        EProp booster, string icon, string left, int city)
    {
        using GameDriver game = Enter(new LevelStart(61, City: city), booster);
        // The first pass switches the booster on. The second taps the same item while it runs, so
        // of the 2 owned exactly 1 must be left after both.
        for (int pause = 0; pause < 2; pause++)
        {
            game.TapWhenReady("PauseBtn");
            // Single fails if the panel shows the booster twice or not at all, so this also checks
            // the panel's content.
            game.TapWhenReady(Scenes.FindAll<PausePanelItem>().Single(item => item.ItemID == (int)booster).Node.Name);
            game.TapWhenReady("PauseReturnGameBtn");
            game.Seconds(0.4);
        }
        Assert.Equal(1, PropManager.GetPropCount((int)booster));
        Assert.Equal(left, game.Text($"Buff/{icon}"));

        var cook = new Cook(game, CookSkill.Good);
        while (game.IsShown($"Buff/{icon}") && Cook.IsNeededIn(game.Level))
            cook.Act();
        // The loop ends when the icon goes or when the level needs no more cooking. Only the first
        // leaves the level running, so this proves that the booster wore off in time.
        Assert.Equal(EGameStatus.EGSRunning, GameInstance.GetGameStatus());
    }

    [Theory]
    [InlineData(EProp.EP_PropAddMoreTip, "PropTipBtn")]
    [InlineData(EProp.EP_PropAutoServer, "PropAutoServeBtn")]
    [InlineData(EProp.EP_PropOnlyDrink, "PropOnlyDrinkBtn")]
    public void Its_button_on_the_bar_works_once_it_is_shown(EProp booster, string button)
    {
        using GameDriver game = Enter(new LevelStart(61), booster);
        // The button is made visible by hand, since only its effect is tested here. Two taps
        // follow, and 2 owned boosters must become 1, not 0.
        game.Find("PropArea").Child(button).Active = true;
        game.TapAndSettle(button);
        game.Tap(button);
        Assert.Equal(1, PropManager.GetPropCount((int)booster));
        Assert.True(game.Level.Boosters.BoosterLeft(booster) > 0);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Auto_serve_makes_no_garbage_while_it_waits(int city)
    {
        // The long start wait keeps orders away, so that auto-serve finds nothing to do.
        using var game = GameDriver.InLevel(new LevelStart(61, City: city) { Change = row => row.orders.startWait = 1000 });
        game.Seconds(8);
        game.Level.AutoServer();

        // The call before this one takes the one-time costs of a first run, such as compiling, so
        // that the measured call shows only what repeats. The counter covers this thread alone.
        long before = GC.GetAllocatedBytesForCurrentThread();
        game.Level.AutoServer();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(1, 11)]
    [InlineData(1, 41)]
    [InlineData(1, 71)]
    [InlineData(2, 1)]
    [InlineData(2, 31)]
    [InlineData(2, 61)]
    public void Drinks_only_never_asks_for_what_a_new_kitchen_cannot_pour(int city, int level)
    {
        using var game = GameDriver.InLevel(new LevelStart(level, City: city) { Boosters = [EProp.EP_PropOnlyDrink] });
        var cook = new Cook(game, CookSkill.Good);
        // Stops at the first product or after 20 seconds of play. Reaching the time limit without
        // a product means that an order could not be met, and the check below fails.
        while (game.SecondsPlayed < 20 && PlayerLevelData.CurProductCount == 0)
            cook.Act();
        Assert.NotEqual(0, PlayerLevelData.CurProductCount);
    }

    private static GameDriver Enter(LevelStart level, EProp booster) => GameDriver.InLevel(level with
    {
        Upgrades = Upgrades.Full,
        Change = row =>
        {
            // The high goal and the long timer keep the level going while a booster runs out.
            row.goals = new Goals { gold = 900 };
            row.limits = new Limits { timer = 120 };
            PropManager.AddProp((int)booster, 2);

            // The first city unlocks the boosters.
            if (level.City > 1)
            {
                // The list is emptied first, so that it holds exactly as many passed levels as the
                // level's number, 61 for level 61.
                PlayerRuntimeData.GetLevels(1).Clear();
                PlayerRuntimeData.GetLevels(1).AddRange(Enumerable.Repeat((int)ELevelStatus.LS_Passed1, level.Level));
            }
        },
    });
}
