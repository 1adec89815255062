/*
 * Moves the game's clock forwards and backwards to check that daily rewards, timed purchases,
 * tasks and friends' letters are neither lost nor gained. Most tests restart the game with a time
 * span that is added to the current time, then undo it with the opposite span or aim at an exact
 * date. Others set the server time while the game runs, to cross the turn of a day. After a
 * restart the title must be reached before the state is read.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Events;
using Harborbite.GoldExchange;
using Harborbite.Items;
using Harborbite.Offers;
using Harborbite.Playtest.Calendar.Clocks;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Retention.Daily;
using Harborbite.Save;
using Harborbite.Services.Accounts;
using Harborbite.Services.Engagement;
using Harborbite.UI;

namespace Harborbite.Tests.Events;

public sealed class WrongClockTests
{
    private static readonly DateTime noon = new(2027, 3, 12, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Taken from the campaign's own list, so a kind added there is tried here without a change.
    /// </summary>
    public static TheoryData<string> Events => [.. Campaign.Kinds];

    [Theory]
    [MemberData(nameof(Events))]
    public void No_event_is_harmed_by_a_clock_that_is_behind_and_then_ahead(string kind) =>
        Assert.Empty(new ClockTrial(kind, TimeSpan.FromDays(-12), TimeSpan.FromDays(400)).Run());

    [Theory]
    [InlineData(-2)]
    [InlineData(-4380)]
    [InlineData(14)]
    [InlineData(3650)]
    public void A_growth_package_loses_no_day_and_no_booster_to_a_day_on_a_wrong_clock(int wrongBy)
    {
        const int WrongDay = 3, Days = 14;
        using var game = new GameDriver(new DriverOptions { StartUtc = noon });
        game.EnterCity(keys: 24);
        Announcing.Resume("growth");
        int before = Wallet.Balance(Reward.Diamonds);
        GrowthPackageDataMgr.Deliver();
        // One restart and one claim a day for 14 days, with the clock wrong on day 3 alone. That
        // day must neither use up a later day nor block it.
        for (int day = 0; day < Days; day++)
        {
            // Restart takes a span, so the wanted date is turned into its distance from now. With
            // wrongBy 14, day 3 falls on noon plus 17 days, and day 4 goes back to noon plus 4.
            game.Restart(noon.AddDays(day + (day == WrongDay ? wrongBy : 0)) - Time.UtcNow);
            game.WaitForTitle();
            game.Nudge();
            GrowthPackageDataMgr.Claim();
            // A second claim on the same day must give nothing.
            Assert.Null(GrowthPackageDataMgr.Claim());
        }
        // The sum of all 14 claims; a lost or repeated diamond reward would change it.
        Assert.Equal(before + 160, Wallet.Balance(Reward.Diamonds));
        Assert.True(PlayerRuntimeData.GetIsReceivedFinalReward());
    }

    [Fact]
    public void A_growth_package_that_was_bought_before_midnight_and_collected_after_it_has_missed_no_day()
    {
        // 23.9 hours is 23:54, so the package is bought six minutes before midnight and first
        // collected at noon on the next day, which must still count as day 1.
        using var game = new GameDriver(new DriverOptions { StartUtc = noon.Date.AddHours(23.9) });
        game.EnterCity(keys: 24);
        Announcing.Resume("growth");
        GrowthPackageDataMgr.Deliver();
        for (int day = 1; day <= 10; day++)
        {
            Global.SetServerTimeUtc(noon.AddDays(day));
            game.Nudge();
            Assert.Equal(day, GrowthPackageDataMgr.CurrentDay);
            Assert.NotNull(GrowthPackageDataMgr.Claim());
        }
        Assert.True(PlayerRuntimeData.GetIsReceivedFinalReward());
    }

    [Fact]
    public void A_login_reward_that_is_collected_after_the_day_has_turned_is_still_that_day_s_and_the_next_waits()
    {
        using var game = new GameDriver(new DriverOptions { StartUtc = noon });
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        DateTime turn = PlayerDay.StartOf(PlayerDay.Today.AddDays(1));
        // Stands one minute before the day turns, with yesterday's reward marked as the last one
        // taken, so today's is due when the panel opens.
        Global.SetServerTimeUtc(turn.AddMinutes(-1));
        PlayerRuntimeData.PlayerLastLoginReward(PlayerDay.Today.AddDays(-1));
        game.Frames(2);
        UIManager.OpenPanel(Common.DailyRewardPanel);
        game.Seconds(2);
        // The day turns while the panel is open. The claim must count for the day on which it was
        // opened, giving a run of 1, and leave the new day's reward waiting.
        Global.SetServerTimeUtc(turn.AddMinutes(2));
        game.Tap($"{Common.DailyRewardPanel}/BG/ClaimBtn");
        game.WaitUntilGone(Common.DailyRewardPanel);
        Assert.Equal(1, PlayerRuntimeData.PlayerSeqLoginDays());
        Assert.True(LoginCalendar.Instance.GetNews() is not null);
    }

    [Theory]
    [InlineData(400)]
    [InlineData(-4380)]
    public void A_day_on_a_wrong_clock_has_its_login_reward_and_the_week_goes_on(int wrongBy)
    {
        using var game = new GameDriver(new DriverOptions { StartUtc = noon });
        game.EnterCity(keys: 24);
        PlayerRuntimeData.PlayerLastLoginReward(PlayerDay.Today.AddDays(-1));
        // Pairs of day and rewards shown as collected. The wrong day shows a list of its own with
        // 1, and day 3 then goes on to 3, so the wrong day counted as one login and the two before
        // it were kept.
        foreach ((int day, int collected) in new[] { (0, 1), (1, 2), (2 + wrongBy, 1), (3, 3), (4, 4) })
        {
            game.Restart(noon.AddDays(day) - Time.UtcNow);
            game.WaitForTitle();
            game.Nudge();
            UIManager.OpenPanel(Common.DailyRewardPanel);
            game.Seconds(2);
            game.Tap($"{Common.DailyRewardPanel}/BG/ClaimBtn");
            game.WaitUntilGone(Common.DailyRewardPanel);
            Assert.Equal(collected, PlayerRuntimeData.GetDailyRewardList().Count(package => package > 0));
        }
        Assert.Equal(5, PlayerRuntimeData.PlayerSeqLoginDays());
    }

    [Fact]
    public void Days_that_were_left_on_a_wrong_clock_go_on()
    {
        using var game = new GameDriver(new DriverOptions { StartUtc = noon.AddDays(1) });
        game.EnterCity(keys: 24);
        List<int> tasks = DailyTaskManager.Instance.DailyTaskDatas.ConvertAll(task => task.Id);
        PlayerRuntimeData.AddReward2SaveData(1, 9000);
        PlayerRuntimeData.AddReward2SaveData(2, 9000);
        LocalActivityManager.ActionActivity(ELocalActType.ELAT_Uninterrupt);
        // Each round goes to a wrong date and back by the same span: 14 days ahead, then 2000
        // behind. The wrong day must have other tasks, and the return must bring back the same
        // tasks, two rewards and a progress of 1.
        foreach (int wrongBy in new[] { 14, -2000 })
        {
            game.Restart(TimeSpan.FromDays(wrongBy));
            game.WaitForTitle();
            game.Seconds(1);
            LoginCalendar.Instance.GetNews();
            Assert.NotEqual(tasks, DailyTaskManager.Instance.DailyTaskDatas.ConvertAll(task => task.Id));
            game.Restart(TimeSpan.FromDays(-wrongBy));
            game.WaitForTitle();
            game.Seconds(1);
            LoginCalendar.Instance.GetNews();
            Assert.Equal(tasks, DailyTaskManager.Instance.DailyTaskDatas.ConvertAll(task => task.Id));
            Assert.Equal(2, PlayerRuntimeData.GetDailyRewardList().Count(package => package > 0));
            Assert.Equal(1, LocalActivityManager.GetProgress(ELocalActType.ELAT_Uninterrupt));
        }
    }

    /// <summary>What was bought for hours lasts as long, but no clock makes it last longer.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(9000)]
    [InlineData(-1)]
    [InlineData(-9000)]
    public void Endless_hearts_and_the_gold_exchange_outlast_a_wrong_clock(int hours)
    {
        const int QuarterHour = 100501, Bought = 3 * 3600, City = 2;
        using var game = new GameDriver(new DriverOptions { StartUtc = noon });
        game.EnterCity(keys: 24);
        // Three hours are 10800 seconds, which makes 12 pieces of 900 seconds each.
        PropManager.UseSuperHeart(QuarterHour, Bought / 900);
        ExchangeLastCityGoldManager.Instance.BeginActiveByCityID(City);
        int exchange = ExchangeLastCityGoldManager.ExchangeActivityTime;
        // Goes away and comes back by the same number of hours. 9000 hours are far longer than the
        // 3 that were bought, so time must not simply be taken off by the clock's difference.
        foreach (int away in new[] { hours, -hours })
        {
            game.Restart(TimeSpan.FromHours(away));
            game.WaitForTitle();
            game.Seconds(2);
        }
        Assert.True(PropManager.IsUseSuperHeart);
        // Up to 600 seconds may pass while the game restarts and waits, but the time left may not
        // exceed what was bought.
        Assert.InRange(Global.SuperHeartTime, Bought - 600, Bought);
        Assert.Equal(City, ExchangeLastCityGoldManager.Instance.ActivityCityID);
        Assert.InRange(ExchangeLastCityGoldManager.ExchangeActivityTime, exchange - 600, exchange);
    }

    [Theory]
    [InlineData(365)]
    [InlineData(-365)]
    public void Friends_go_on_writing_once_a_day(int wrongBy)
    {
        using var game = new GameDriver(new DriverOptions { StartUtc = noon, Begin = () => CDManager.Load() });
        var account = new Account { Id = "A" };
        account.Letters.CatchUp(account);
        game.Restart(TimeSpan.FromDays(wrongBy));
        account.Letters.CatchUp(account);
        account.Letters.Ask(["B"]);
        game.Restart(TimeSpan.FromDays(-wrongBy));
        // Emptied after the clock is right again, so what is found 11 minutes later came after the
        // return. It must be B's answer alone, without a second round of the day's letters.
        account.Letters.Hearts.Clear();
        account.Letters.CatchUp(account);
        game.Restart(TimeSpan.FromMinutes(11));
        account.Letters.CatchUp(account);
        Assert.Equal(["B"], account.Letters.Hearts);
        game.Restart(TimeSpan.FromDays(1));
        // A day later the friends write again, which adds to B's heart and shows that the wrong
        // date has not silenced them.
        Assert.True(account.Letters.CatchUp(account));
        Assert.True(account.Letters.Hearts.Count > 1);
    }
}
