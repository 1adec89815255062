using Harborbite.City;
using Harborbite.City.Ship;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Features;
using Harborbite.Level;
using Harborbite.Playtest.Maps;
using Harborbite.Tests.Level.Control;

namespace Harborbite.Tests.Core.Features;

public sealed class FeatureTests : LevelTest
{
    [Theory]
    [InlineData(LevelEnding.Won)]
    [InlineData(LevelEnding.Lost)]
    [InlineData(LevelEnding.Quit)]
    public void Every_ending_is_heard_once_and_its_record_is_taken_by_one_map(LevelEnding ending)
    {
        Start(Orders(1, Plain));
        End(ending);
        LevelOutcome outcome = Assert.Single(Heard.Outcomes);
        Assert.Equal(ending, outcome.Ending);
        Assert.Equal(10010091, outcome.Level.id);
        Assert.Equal(ending == LevelEnding.Won, outcome.Gold > 0);

        Global.JumpToLastSelectCity();
        Game.WaitUntil(() => MainSceneManager.instance is not null);
        Assert.Same(outcome, MainSceneManager.instance!.LastLevel);
        Assert.Equal(["LevelBegan", "LevelEnded", "MapEntered"], Heard.Moments.Take(3));

        Game.EnterCity();
        Assert.Null(MainSceneManager.instance.LastLevel);
    }

    [Fact]
    public void A_level_that_was_left_is_offered_again_after_the_news()
    {
        Start(Orders(1, Plain));
        Game.EnterCity(keys: 8);
        Game.Seconds(1);
        Assert.False(Game.IsShown(Common.LevelSelectPanel));

        Heard.Moments.Clear();
        new LevelOutcome(GameModeBase.LevelInfo, LevelEnding.Quit).LeaveForMap();
        Game.EnterCity();
        Game.WaitFor(Common.LevelSelectPanel);
        Assert.Equal(["MapEntered", "MapNews"], Heard.Moments);
    }

    [Fact]
    public void A_voyage_is_followed_by_the_news()
    {
        Start(Orders(1, Plain));
        Game.BeginVoyage(city: 1, keys: 10);
        Game.WaitUntil(() => !ShipMoveManager.Instance!.IsStart);
        Game.Seconds(7);
        Assert.Equal(["MapEntered", "MapNews"], Heard.Moments.TakeLast(2));
    }

    private void End(LevelEnding ending)
    {
        if (ending == LevelEnding.Won)
        {
            Win();
        }
        else if (ending == LevelEnding.Lost)
        {
            Game.WaitUntil(() => Status == EGameStatus.EGSWaitFinish, timeout: 40);
            Level.ComfirmGameFinish();
            Game.Seconds(4);
        }
        else
        {
            Level.Quit();
        }

        // The button is still there while the scene changes.
        Level.Quit();
    }
}
