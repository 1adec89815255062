using System.Globalization;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Items;
using Harborbite.Offers;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Retention.Daily;
using Harborbite.Save;
using static Harborbite.Save.HeartSave;

namespace Harborbite.Tests.Core;

public sealed class PlayerDayTests
{
    private const int QuarterHour = 100501;
    private const int Speed = (int)EProp.EP_PropSpeed;

    [Theory]
    [InlineData("America/Los_Angeles", "2027-03-02 11:59", 1, 1)]
    [InlineData("America/Los_Angeles", "2027-03-02 12:00", 2, 24 * 60)]
    [InlineData("Pacific/Auckland", "2027-03-01 15:30", 2, 23 * 60 + 30)]
    [InlineData("Asia/Kathmandu", "2027-03-01 22:15", 2, 24 * 60)]
    [InlineData("Europe/London", "2027-03-27 04:00", 27, 23 * 60)]
    [InlineData("Europe/London", "2027-03-29 02:59", 28, 1)]
    public void It_goes_by_the_clock_on_the_wall_and_turns_at_four(string zone, string utc, int day, int minutesLeft)
    {
        using GameDriver game = Begin(zone, utc);
        Assert.Equal((day, minutesLeft), (PlayerDay.Today.Day, (int)Math.Round(PlayerDay.TimeLeft.TotalMinutes)));
    }

    [Theory]
    [InlineData("Asia/Tokyo", "America/Los_Angeles")]
    [InlineData("America/Los_Angeles", "Asia/Tokyo")]
    public void Hearts_and_endless_things_do_not_care_where_the_player_is(string from, string to)
    {
        using GameDriver game = Begin(from, "2027-03-01 10:00");
        PlayerEnergy(-3);
        PropManager.AddProp(Speed, 1);
        PlayerRuntimeData.GetPropInfoFromID(Speed)!.endTime = Global.GetLocalSeconds() + 3 * 3600;
        game.Travel(TimeZones.Named(to));
        game.Restart(TimeSpan.FromHours(1));
        game.WaitForTitle();
        Assert.Equal(4, PlayerEnergy());
        Assert.InRange(PropManager.GetInfinitePropEndTime(Speed) - Global.GetLocalSeconds(), 7100, 7200);
    }

    /// <summary>He lands two dates after the one on which he took off, and then flies to and fro.</summary>
    [Fact]
    public void A_date_that_was_flown_over_costs_no_gift_and_no_flight_brings_one_twice()
    {
        const string LosAngeles = "America/Los_Angeles", Auckland = "Pacific/Auckland";
        using GameDriver game = Begin(LosAngeles, "2027-03-13 04:00");
        game.EnterCity(keys: 24);
        PlayerRuntimeData.LastEnterMaxLevel(25);
        PlayerRuntimeData.PlayerLastLoginReward(PlayerDay.Today.AddDays(-1));
        Announcing.Resume("growth");
        GrowthPackageDataMgr.Deliver();
        foreach ((string zone, int hours, int had) in new[]
            { (LosAngeles, 0, 1), (Auckland, 15, 2), (LosAngeles, 9, 2), (Auckland, 4, 2), (LosAngeles, 20, 2), (LosAngeles, 24, 3) })
        {
            game.Travel(TimeZones.Named(zone));
            game.Restart(TimeSpan.FromHours(hours));
            game.WaitForTitle();
            game.Nudge();
            GrowthPackageDataMgr.Claim();
            if (LoginCalendar.Instance.GetNews() is { } gift)
            {
                gift.Show();
                game.TapWhenReady($"{Common.DailyRewardPanel}/BG/ClaimBtn");
                game.WaitUntilGone(Common.DailyRewardPanel);
            }
            Assert.Equal(had, PlayerRuntimeData.GetDailyRewardIsReceived().Sum());
            Assert.Equal(had, PlayerRuntimeData.GetDailyRewardList().Count(package => package > 0));
            Assert.True(GrowthPackageDataMgr.HasMissedNoDay);
        }
    }

    /// <summary>The computer starts with a clock that is behind and is set right in play, or is set on for a moment.</summary>
    [Theory]
    [InlineData(-7 * 60, 7 * 60, 0)]
    [InlineData(0, 54, -54)]
    [InlineData(0, 54, 0)]
    public void Endless_hearts_outlast_a_clock_that_is_set_while_the_game_runs(int behind, int first, int then)
    {
        using GameDriver game = Begin("Europe/Berlin", "2027-03-01 10:00");
        PropManager.UseSuperHeart(QuarterHour, 4);
        game.Seconds(1);
        game.Restart(TimeSpan.FromMinutes(behind));
        game.WaitForTitle();
        foreach (int minutes in new[] { first, then })
        {
            Time.ShiftCalendar(TimeSpan.FromMinutes(minutes));
            game.Seconds(12);
            Assert.InRange(Global.SuperHeartTime, 3500, 3600);
            Assert.True(PropManager.IsUseSuperHeart);
        }
        Assert.Equal(Time.UtcNow, Global.GetServerTimeUtc(), TimeSpan.FromSeconds(1));

        game.Restart(TimeSpan.FromMinutes(5));
        game.WaitForTitle();
        Assert.InRange(Global.SuperHeartTime, 3100, 3300);
    }

    private static GameDriver Begin(string zone, string utc)
    {
        DateTime start = DateTime.SpecifyKind(DateTime.Parse(utc, CultureInfo.InvariantCulture), DateTimeKind.Utc);
        var game = new GameDriver(new DriverOptions { Zone = TimeZones.Named(zone), StartUtc = start });
        game.WaitForTitle();
        return game;
    }
}
