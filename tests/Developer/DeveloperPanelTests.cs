/*
 * Plays the real game through GameDriver, opens the developer's panel with F12 and fills its rows
 * as a user would. The effects are then read from the player's data, after a restart too where the
 * saved progress matters.
 */
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Developer;
using Harborbite.Engine.Inputs;
using Harborbite.Events.Festival;
using Harborbite.Online;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;

namespace Harborbite.Tests.Developer;

public sealed class DeveloperPanelTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void F12_opens_the_panel_only_for_a_developer(bool isDeveloper)
    {
        using GameDriver game = PressF12(isDeveloper);

        Assert.Equal(isDeveloper, game.IsShown(nameof(DebugDlalog)));
    }

    [Fact]
    public void Confirm_runs_the_filled_rows_in_order_and_stops_at_one_that_is_no_number()
    {
        using GameDriver game = PressF12(isDeveloper: true);
        Fill(game, "Gold", "777");
        Fill(game, "Tickets", "many");
        Fill(game, "Go to level", "14-2");
        game.Tap("confirmBtn");
        // Gold stands before the bad row and is set; the level stands after it and is untouched.
        // The other rows keep their text, so only Tickets is filled again below.
        Assert.Equal((777, 0), (PlayerRuntimeData.PlayerGolds(), PlayerRuntimeData.PlayerPassedMaxLevel()));
        Assert.Contains("many", game.Text("BG/Status"));

        Fill(game, "Tickets", "3");
        game.Tap("confirmBtn");

        Assert.Equal((14, 20), (PlayerRuntimeData.PlayerPassedMaxLevel(), PlayerRuntimeData.PlayerMaxLevel()));
    }

    [Fact]
    public void The_reset_leaves_a_new_player_also_after_a_restart()
    {
        using GameDriver game = PressF12(isDeveloper: true);
        game.WaitForLogin();
        int diamonds = PlayerRuntimeData.PlayerDiamons();
        PlayerRuntimeData.PlayerDiamons(500);
        Global.SaveNetData();
        game.Seconds(1);
        // The 500 must have reached the cloud's file before the reset. Otherwise the restart could
        // not show whether an old copy there comes back.
        Assert.Contains("500", File.ReadAllText(game.CloudFile));

        game.Tap("Reset the save/Switch");
        game.Tap("confirmBtn");
        game.WaitForScene(Common.GetCitySceneName(1));
        game.Restart();
        game.WaitForLogin();

        Assert.Equal(diamonds, PlayerRuntimeData.PlayerDiamons());
        // True would mean that progress from the server is waiting to replace the local one.
        Assert.False(Global.AfterCompareTimeStamp_NeedReplace);
    }

    [Fact]
    public void A_jump_on_the_festivals_map_passes_the_levels_on_its_way()
    {
        using GameDriver game = new(new DriverOptions { IsDeveloper = true });
        game.EnterFestival();
        game.Press(Key.F12);
        game.Seconds(1);
        Fill(game, "Go to level", "9");
        game.Tap("confirmBtn");
        game.WaitFor(Common.LevelSelectPanel);

        // Level 9 is selected but not passed, so the last one passed is 8.
        Assert.Equal((9, 8), (PlayerRuntimeData.PlayerSelectedLevel, PlayerRuntimeData.LastPassedMaxActivityLevelByWorld()));
    }

    private static GameDriver PressF12(bool isDeveloper)
    {
        var game = new GameDriver(new DriverOptions { IsDeveloper = isDeveloper });
        game.WaitForTitle();
        game.Press(Key.F12);
        game.Seconds(1);
        return game;
    }

    private static void Fill(GameDriver game, string row, string text)
    {
        game.Tap($"{row}/Field");
        // Selects the old text so that typing replaces it, as when "many" becomes "3".
        game.Press(Key.SelectAll);
        game.Type(text);
    }
}
