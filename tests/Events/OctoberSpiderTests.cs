/*
 * Plays a level on chosen October dates to check when the spider shows up and what a tap on it
 * brings. Enter starts a game at a given day and seed and walks it into the level; MeetSpider
 * calls it with one seed after another until the mood fits. The GameDriver they return belongs to
 * the calling test, which disposes of it at its end.
 */
using Harborbite.ConfigureTable;
using Harborbite.Events;
using Harborbite.Items;
using Harborbite.Level.Control;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Tests.Events;

public sealed class OctoberSpiderTests
{
    private const int Snack = (int)EProp.EP_PropSnack;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void It_comes_with_the_seventh_customer_and_a_happy_one_gives_a_snack_when_it_is_tapped(bool isHappy)
    {
        using GameDriver game = MeetSpider(isHappy);
        HallowenSpiderCtrl spider = game.Find<HallowenSpiderCtrl>("Spider");
        Assert.Equal(7, GameLogicManager.Current!.CusManager.CustomerSuffixID);
        game.WaitUntil(() => spider.IsHanging);

        int before = PropManager.GetPropCount(Snack);
        game.Tap("Spider/Elements");
        game.Frames(3);
        Assert.False(spider.IsHanging);
        // Counted as a difference, so snacks already owned do not matter: a happy spider adds 1,
        // any other 0.
        Assert.Equal(isHappy ? 1 : 0, PropManager.GetPropCount(Snack) - before);
    }

    [Theory]
    [InlineData("2027-10-23", false)]
    [InlineData("2040-10-31", true)]
    public void It_lives_in_the_last_days_of_October(string day, bool isThere)
    {
        using GameDriver game = Enter(day, seed: 1);
        Assert.Equal(isThere, game.IsShown("Spider"));
    }

    /// <summary>Its mood is a matter of luck, so levels are begun until it is the wanted one.</summary>
    private static GameDriver MeetSpider(bool isHappy)
    {
        // Fixed seeds from 1 to 20 keep the search bounded. A game with the wrong mood is disposed
        // of before the next one starts.
        for (int seed = 1; seed <= 20; seed++)
        {
            GameDriver game = Enter("2027-10-28", seed);
            game.WaitFor("Spider/Elements", timeout: 90);
            if (game.Find<HallowenSpiderCtrl>("Spider").IsHappy == isHappy)
                return game;
            game.Dispose();
        }
        throw new InvalidOperationException("No spider was in the wanted mood.");
    }

    private static GameDriver Enter(string day, int seed)
    {
        // Parse leaves the kind unspecified, and SpecifyKind marks it as UTC without shifting the
        // hour, so "2027-10-28" becomes 09:00 UTC on that day.
        DateTime morning = DateTime.SpecifyKind(DateTime.Parse(day), DateTimeKind.Utc).AddHours(9);
        var game = new GameDriver(new DriverOptions { Seed = seed, StartUtc = morning });
        game.EnterCity(keys: 24);
        game.EnterLevel(new LevelStart(22));
        return game;
    }
}
