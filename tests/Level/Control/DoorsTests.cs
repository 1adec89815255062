/*
 * Checks when customers come in: the regular flow, surges, the announcement of a rush, and the
 * effect of lessons and of a level with a time goal. Each test adjusts the level's order settings
 * in the callback of Start and then counts arrivals through CustomerPresentCount against play
 * time. ServeGuests empties seats where a test needs the flow to go on.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Level;
using Harborbite.UI;

namespace Harborbite.Tests.Level.Control;

public sealed class DoorsTests : LevelTest
{
    /// <summary>
    /// Used for both the shortest and the longest gap, which leaves no spread, and long enough to
    /// tell an early arrival from a regular one.
    /// </summary>
    private const double LongGap = 6;

    [Fact]
    public void A_quick_hand_is_not_kept_waiting()
    {
        Start(Orders(8, Plain), level =>
        {
            level.orders.minSpawn = LongGap;
            level.orders.maxSpawn = LongGap;
        });
        ServeGuests(4);
        // At one arrival per gap the fourth guest would come 18 s after the first. Being done
        // within 12 s is possible only if serving brings the next one sooner.
        Assert.InRange(GameInstance.PlayTime, 0, 2 * LongGap);
    }

    [Fact]
    public void A_surge_comes_beside_the_regular_customers()
    {
        Start(Orders(8, Plain), level =>
        {
            level.orders.numOfVistors = 2;
            level.orders.refreshTime = 1;
            level.orders.minSpawn = LongGap;
            level.orders.maxSpawn = LongGap;
        });
        // Five seconds are less than one regular gap, so the surge has to make up the number.
        Game.WaitUntil(() => GameInstance.CustomerPresentCount == 4, timeout: 5);
    }

    [Fact]
    public void A_rush_is_announced_until_somebody_comes_after_it()
    {
        StartWithAnnouncedRush();
        Game.WaitUntil(() => GameInstance.CustomerPresentCount == Level.Seats.Length);
        // With all seats taken nobody can come, so the announcement must outlast this second.
        // Serving one guest makes room for the arrival that ends it.
        Game.Seconds(1);
        Assert.True(Game.IsShown("TipBG"));
        ServeGuests(1);
        Game.WaitUntil(() => GameInstance.CustomerPresentCount > Level.Seats.Length);
        Game.Frames(2);
        Assert.False(Game.IsShown("TipBG"));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void The_announcement_of_a_rush_comes_back_after_a_lesson_only_if_nobody_has_come(int customers, bool comesBack)
    {
        StartWithAnnouncedRush();
        Game.WaitUntil(() => GameInstance.CustomerPresentCount == customers);
        UIManager.PanelLessons.Set(Level, true);
        Game.Seconds(1);
        UIManager.PanelLessons.Set(Level, false);
        Game.Frames(2);
        Assert.Equal(comesBack, Game.IsShown("TipBG"));
    }

    [Fact]
    public void Before_a_later_surge_comes_a_moment_of_calm()
    {
        Start(Orders(8, Plain), level =>
        {
            level.orders.numOfVistors = 2;
            level.orders.refreshTime = 1;
            level.orders.rushAfter = 2;
        });
        Game.WaitUntil(() => GameInstance.CustomerPresentCount == 2);
        // Regular customers would have come in this time, but they are held back before the surge,
        // which then brings two at once.
        Game.Seconds(2 * Spawn);
        Assert.Equal(2, GameInstance.CustomerPresentCount);
        Game.WaitUntil(() => GameInstance.CustomerPresentCount == 4, timeout: 3);
    }

    [Fact]
    public void Customers_whom_a_lesson_kept_waiting_do_not_rush_in_together()
    {
        Start(Orders(8, Plain));
        UIManager.PanelLessons.Set(Level, true);
        Game.Seconds(5 * Spawn);
        UIManager.PanelLessons.Set(Level, false);
        // The lesson lasted five gaps. Had the arrivals due in it been saved up, more than two
        // would be in by now.
        Game.Seconds(Spawn / 2);
        Assert.InRange(GameInstance.CustomerPresentCount, 1, 2);
    }

    [Fact]
    public void Who_has_to_hold_out_gets_customers_to_the_end()
    {
        Start(Orders(1, Plain), level =>
        {
            // Time is the only goal and there are no limits, so the single order does not end the
            // level; three guests are served although the list names one.
            level.goals = new Goals { time = 20 };
            level.limits = new Limits();
        });
        ServeGuests(3);
        Game.WaitFor("Closed");
        Assert.InRange(PlayerLevelData.GetKeepGoalTime(), 17, 20);
    }

    private void StartWithAnnouncedRush() => Start(Orders(8, Plain), level =>
    {
        level.orders.numOfVistors = 2;
        level.orders.refreshTime = 1;
        level.orders.minSpawn = LongGap;
        level.orders.maxSpawn = LongGap;
        level.hintTextId = [TextIds.HintRush];
    });

    private void ServeGuests(int count)
    {
        // Serve is tried again until somebody takes the dish. One dish completes one guest, as the
        // levels here order a single Plain each.
        for (int served = 0; served < count; served++)
            Game.WaitUntil(() => Serve(Plain));
    }
}
