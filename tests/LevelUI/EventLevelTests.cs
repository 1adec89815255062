/*
 * Plays tournament and festival levels in the whole game and checks what their win, loss and
 * leaving screens do differently. EventLevel brings the game to the wanted ending, and the driver
 * then taps through the panels by their paths. Each test gets a game of its own, which must have
 * finished starting before a level is entered.
 */
using Harborbite.ConfigureTable;
using Harborbite.Level;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Tests.LevelUI;

public sealed class EventLevelTests : IDisposable
{
    private readonly GameDriver game = new();

    public EventLevelTests() => game.WaitUntil(() => Harborbite.Core.Global.GameInitialized);

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_tournament_win_offers_its_diamond_twice_and_then_not_again_for_hours()
    {
        int before = PlayerRuntimeData.PlayerDiamons();
        new EventLevel(LevelType.LT_Tournament).Win(game);
        game.TapWhenReady("Buttons/Video");
        game.WatchVideo();
        game.Seconds(1);
        // The win and the video together bring 2 diamonds, the amount that the label shows as
        // well.
        Assert.Equal(before + 2, PlayerRuntimeData.PlayerDiamons());
        Assert.Equal("2", game.Text("reward_2/Amount/count"));

        new EventLevel(LevelType.LT_Tournament).Win(game);
        // The button gets time to appear, so that its absence means no offer rather than a slow
        // panel.
        game.Seconds(3);
        Assert.False(game.IsShown("Buttons/Video"));
    }

    [Fact]
    public void A_check_points_tokens_fly_to_a_counter_of_their_own()
    {
        new EventLevel(LevelType.LT_ActivityMap, IsCheckPoint: true).Win(game);
        game.Seconds(3);
        Assert.Equal(["Diamonds", $"{EventLevel.Diamonds}", "Tokens", $"{EventLevel.Tokens}"], game.Texts("RewardArea"));
        game.Tap("tocontinue/Button");
        game.WaitFor("MultifariousBGImg");
        // The counter has to be caught at 0, before the first token lands; only then does it climb
        // to the full amount.
        Assert.Equal("0", game.Text("MultifariousBGImg"));
        game.WaitUntil(() => game.Text("MultifariousBGImg") == $"{EventLevel.Tokens}");
        game.WaitUntilGone("GameWinPanel");
    }

    [Fact]
    public void A_festival_loss_warns_of_the_way_back_and_leaves_without_a_fail_panel()
    {
        new EventLevel(LevelType.LT_ActivityMap).Lose(game);
        // The first close only brings up the warning: the level still waits for its end until that
        // is closed too.
        game.TapAndSettle("WaitFinishPanel/BG/CloseBtn");
        Assert.Equal(EGameStatus.EGSWaitFinish, GameInstance.GetGameStatus());
        game.Tap("ActivityGameInfo/closebtn");
        game.WaitUntilGone("TargetLodingPanel");
    }

    [Fact]
    public void Leaving_a_festival_level_is_asked_about_even_with_endless_hearts()
    {
        new EventLevel(LevelType.LT_ActivityMap).Enter(game);
        PlayerRuntimeData.IsHeartOnUse = false;
        game.TapWhenReady("PauseBtn");
        game.TapWhenReady("PauseReturnMainBtn");
        game.WaitFor("EnterReturnMainPanel");
        // Only the end is compared, as other losses may be listed above this sentence.
        Assert.EndsWith("\nYou will go back to the last checkpoint on the festival map.", game.Text("EnterReturnMainPanel/BG/Text"));
    }
}
