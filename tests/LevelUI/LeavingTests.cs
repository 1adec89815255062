/*
 * Checks what a player is told he will lose when he leaves a level in the middle, with several
 * events running at once. Leave enters the level, goes out through the pause menu and returns the
 * listed losses. Each leaving really takes them, so later calls start from what earlier ones left.
 */
using Harborbite.ConfigureTable;
using Harborbite.Events.GoldenHat;
using Harborbite.Level;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Retention.Jackpot;
using Harborbite.Save;

namespace Harborbite.Tests.LevelUI;

public sealed class LeavingTests : IDisposable
{
    private const string Question = "EnterReturnMainPanel/BG/Text";

    /// <summary>
    /// A fixed start keeps the events independent of the day on which the test runs.
    /// </summary>
    private static readonly DateTime friday = new(2027, 3, 5, 9, 0, 0, DateTimeKind.Utc);

    private readonly GameDriver game = new(new DriverOptions { StartUtc = friday });

    public void Dispose() => game.Dispose();

    [Fact]
    public void With_endless_hearts_leaving_is_asked_about_as_long_as_it_costs_something_else()
    {
        game.EnterContest(GoldenHatActivity.Instance, keys: 44);
        game.Join(GoldenHatActivity.Instance);
        Announcing.Resume("season");
        Announcing.Begin("jackpot");
        JackpotLuckyWheelManager.Instance.RestaurantGameDoneProcess(isWin: true);

        Assert.Equal(
            ["Boosters −1", "Season points +2 → +1", "Jackpot wheel 1/3 → 0/3", "Golden hat +100 → +70"],
            Leave(EProp.EP_PropSpeed));
        // Season points and wheel are already at their lowest and no booster is taken, so only the
        // hat is named.
        Assert.Equal(["Golden hat +70 → +50"], Leave());
        Leave();
        // After a third loss nothing is left to lose, and leaving needs no question.
        Assert.Empty(Leave());
    }

    /// <summary>Begins the same level again and leaves it. Answers what was said to be lost besides his earnings.</summary>
    private string[] Leave(params EProp[] boosters)
    {
        game.EnterLevel(new LevelStart(12) { Boosters = boosters });
        PlayerRuntimeData.IsHeartOnUse = false;
        game.TapWhenReady("PauseBtn");
        game.TapWhenReady("PauseReturnMainBtn");
        game.Seconds(1);
        // The first line is about the earnings and is dropped. Without a question the list is
        // empty, and the level must have ended without a further tap.
        string[] told = game.IsShown(Question) ? game.Text(Question).Split('\n')[1..] : [];
        if (told is not [])
        {
            game.Tap("EnterReturnMainPanel/BG/EnterBtn");
        }
        Assert.Equal(EGameStatus.EGSFinish, GameInstance.GetGameStatus());
        return told;
    }
}
