using Harborbite.Developer;
using Harborbite.Engine.Inputs;
using Harborbite.Playtest.Driving;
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
        int diamonds = PlayerRuntimeData.PlayerDiamons();
        PlayerRuntimeData.PlayerDiamons(500);

        game.Tap("Reset the save/Switch");
        game.Tap("confirmBtn");
        game.Restart();
        game.WaitForTitle();

        Assert.Equal(diamonds, PlayerRuntimeData.PlayerDiamons());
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
        game.Press(Key.SelectAll);
        game.Type(text);
    }
}
