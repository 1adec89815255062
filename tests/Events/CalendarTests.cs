/*
 * Checks on which days LocalCendar starts its runs, how a run's number leads back to it, and how
 * LocalEngagement lets a player hear of the running events. The first two tests load only the
 * tables and ask the calendar directly. The third drives a game from the title on and hears,
 * through Announced, which Plain campaigns speak up on entering a scene. Its calls build on one
 * another, so their order matters.
 */
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Playtest.Driving;
using Harborbite.Services.Calendar;
using Harborbite.Services.Engagement;

namespace Harborbite.Tests.Events;

public sealed class CalendarTests
{
    /// <summary>
    /// A number is unique only within its kind: goldenhat and tournament share 2980 in the same
    /// week, so Find needs both. The monthly rows fit a count of months from January 1970: February
    /// 2028 gives 58 * 12 + 1 = 697.
    /// </summary>
    [Theory]
    [InlineData("goldenhat", "2027-02-19", "2027-02-22", 2980)]
    [InlineData("tournament", "2027-02-15", "2027-02-19", 2980)]
    [InlineData("tournament", "2040-12-31", "2041-01-04", 3704)]
    [InlineData("season", "2028-02-02", "2028-03-01", 697)]
    [InlineData("festival", "2040-02-12", "2040-02-26", 841)]
    [InlineData("growth", "2027-01-12", "2027-01-19", 684)]
    public void An_event_runs_on_its_days_and_its_number_gives_them_again(string kind, string start, string end, int id)
    {
        using var game = new GameDriver(new DriverOptions { Begin = () => CDManager.Load() });
        Run run = LocalCalendar.At(kind, Utc(start))!;
        Assert.Equal(id, run.Id);
        Assert.Equal(Utc(start), run.Start);
        Assert.Equal(Utc(end), run.End);
        // The end is exclusive: the last second before it still belongs to the run, the end itself
        // does not.
        Assert.Equal(run, LocalCalendar.At(kind, Utc(end).AddSeconds(-1)));
        Assert.NotEqual(run, LocalCalendar.At(kind, Utc(end)));
        Assert.Equal(run, LocalCalendar.Find(kind, id));
    }

    [Theory]
    [InlineData("jackpot", "2027-02-10", false)] // until the 13th, and the festival begins on the 12th
    [InlineData("jackpot", "2027-03-03", true)]
    [InlineData("fruitrun", "2027-02-23", false)]
    [InlineData("fruitrun", "2027-03-02", true)]
    [InlineData("festival", "2027-03-14", false)]
    [InlineData("growth", "2027-02-14", false)]
    [InlineData("season", "2027-03-01", true)] // announced on the day before it begins
    public void A_run_that_would_touch_the_festival_is_skipped(string kind, string day, bool runs)
    {
        using var game = new GameDriver(new DriverOptions { Begin = () => CDManager.Load() });
        Assert.Equal(runs, LocalCalendar.At(kind, Utc(day)) is not null);
    }

    [Fact]
    public void A_player_who_is_far_ahead_meets_the_running_events_one_level_at_a_time()
    {
        // This is two weeks after the golden hat's start in the first test, so its absence below
        // comes from the player's keys and not from the date.
        using var game = new GameDriver(new DriverOptions { StartUtc = Utc("2027-03-05") });
        game.WaitForTitle();
        Assert.Equal("", Announced("City1_LosAngeles"));
        Assert.Equal("", Announced("GameScene1"));
        Assert.Equal("season", Announced("City1_LosAngeles"));
        Assert.Equal("season", Announced("City1_LosAngeles"));
        // What is heard in these two levels is not checked; they are entered for what the service
        // records.
        Announced("GameScene1");
        Announced("GameScene1");

        // He has closed the game after his win.
        game.Restart();
        game.WaitForTitle();
        Assert.Equal("season jackpot", Announced("City1_LosAngeles"));
        Assert.Equal("season jackpot", Announced("City1_LosAngeles"));
        game.Restart(away: TimeSpan.FromDays(2));
        game.WaitForTitle();
        Assert.Equal("season", Announced("City1_LosAngeles"));
    }

    /// <summary>What is announced in a scene to a player with 39 keys, for whom the golden hat comes too early.</summary>
    private static string Announced(string scene)
    {
        LocalEngagement service = Session.Find<LocalEngagement>()!;
        service.Campaigns.Clear();
        service.Campaigns.AddRange(new[] { "goldenhat", "jackpot", "season" }.Select(kind => new Plain(kind)));
        List<string> heard = [];
        service.Start(parameters => heard.AddRange(parameters.Keys), _ => { });
        service.Record("sceneEntered", new EventParams { ["sceneName"] = scene, ["userKey"] = 39 });
        // Sorting downwards makes the answer independent of the order of announcing: season comes
        // before jackpot.
        return string.Join(' ', heard.Intersect(["season", "jackpot", "goldenhat"]).OrderDescending());
    }

    /// <summary>
    /// SpecifyKind only labels the date as UTC. A conversion would shift it by the machine's time
    /// zone.
    /// </summary>
    private static DateTime Utc(string day) => DateTime.SpecifyKind(DateTime.Parse(day), DateTimeKind.Utc);

    private sealed class Plain(string kind) : Campaign(kind)
    {
        /// <summary>
        /// The kind is the key of the mail, which is what Announced looks for.
        /// </summary>
        public override void Announce(Run run, CampaignMail mail) => mail.Add(Kind, new { eventId = run.Id });
    }
}
