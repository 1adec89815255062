using System.Text;
using System.Text.Json.Nodes;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Items;
using Harborbite.Offers;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Retention.Daily;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;

namespace Harborbite.Tests.Retention;

/// <summary>What the player's days bring him, and what becomes of it when no panel was there.</summary>
public sealed class DayGiftsTests : IDisposable
{
    private const string Login = $"{Common.DailyRewardPanel}/BG/ClaimBtn", Growth = $"{Common.GrowthPackagePanel}/BG/ClaimBtn";

    private readonly GameDriver game = new(new DriverOptions { StartUtc = new DateTime(2027, 3, 5, 9, 0, 0, DateTimeKind.Utc) });

    private static (int Login, int Growth) Waiting =>
        (LoginCalendar.Instance.Gifts.Waiting.Count(), GrowthPackageDataMgr.Instance.Gifts.Waiting.Count());

    public void Dispose() => game.Dispose();

    /// <summary>He has closed the game on the title for two days, and then comes to a map.</summary>
    [Theory]
    [InlineData("City1_LosAngeles")]
    [InlineData("ActivityMap1_Christmas")]
    [InlineData("Home")]
    public void Days_whose_gifts_were_never_seen_are_paid_on_the_next_map_the_oldest_first(string scene)
    {
        BuyGrowthPackage();
        for (int day = 0; day < 2; day++)
        {
            game.Restart(TimeSpan.FromDays(1));
            game.WaitForTitle();
            game.Frames(2);
        }
        Assert.Equal((2, 3), Waiting);
        int diamonds = Wallet.Balance(Reward.Diamonds);
        TmSaveData.DayGift[] gifts = [.. PlayerRuntimeData.SaveDataRef!.Owed.DayGifts];

        Enter(scene);
        foreach (TmSaveData.DayGift gift in gifts.Where(gift => gift.Series == "login"))
        {
            game.WaitUntil(() => game.CanTap(Login));
            Assert.Equal(gift, LoginCalendar.Instance.Gifts.Oldest);
            game.Tap(Login);
            game.WaitUntilGone(Common.DailyRewardPanel);
        }
        game.TapWhenReady(Growth);
        game.WaitUntilGone(Common.GrowthPackagePanel);
        int brought = gifts.Sum(gift => gift.Items.GetValueOrDefault(Reward.Diamonds));
        Assert.Equal((0, 0), Waiting);
        Assert.Equal(diamonds + brought, Wallet.Balance(Reward.Diamonds));
        Assert.Equal(2, PlayerRuntimeData.PlayerSeqLoginDays());
    }

    [Fact]
    public void A_window_that_nobody_touches_for_a_week_is_one_visit()
    {
        BuyGrowthPackage();
        GrowthPackageDataMgr.Claim();
        for (int day = 0; day < 7; day++)
        {
            Time.SleepComputer(TimeSpan.FromDays(1));
            game.Seconds(3);
            Assert.Equal((0, 0), Waiting);
        }
        game.Nudge();
        Assert.Equal((1, 1), Waiting);
        Assert.False(GrowthPackageDataMgr.HasMissedNoDay);
    }

    [Fact]
    public void A_day_that_was_had_weeks_ago_brings_nothing_when_the_clock_is_set_back_to_it()
    {
        const int Days = 20;
        BuyGrowthPackage();
        for (int day = 0; day < Days; day++)
        {
            game.Minimise(TimeSpan.FromDays(1));
            game.Nudge();
        }
        Assert.Equal((Days, 10), Waiting);
        game.Restart(TimeSpan.FromDays(1 - Days));
        game.WaitForTitle();
        game.Nudge();
        Assert.Equal((Days, 10), Waiting);
    }

    /// <summary>The dates on which the game was started, one after another, and which day of its week each has brought.</summary>
    [Theory]
    [InlineData("0 1 6 3 4 5 6 7 8", "1 2 1 3 4 5 - 6 7")]
    [InlineData("0 1 2 3 2 3 5 6", "1 2 3 4 - - 1 2")]
    [InlineData("0 1 2 3 4 5 6 7 8", "1 2 3 4 5 6 7 1 2")]
    public void A_login_week_goes_on_after_a_wrong_clock_also_when_the_wrong_date_comes(string dates, string numbers)
    {
        game.EnterCity(keys: 24);
        PlayerRuntimeData.PlayerLastLoginReward(PlayerDay.Today.AddDays(-1));
        List<string> brought = [];
        int now = 0;
        foreach (int date in dates.Split(' ').Select(int.Parse))
        {
            game.Restart(TimeSpan.FromDays(date - now));
            now = date;
            game.WaitForTitle();
            game.Nudge();
            brought.Add($"{LoginCalendar.Instance.Gifts.Oldest?.Number.ToString() ?? "-"}");
            LoginCalendar.Instance.Gifts.Pay();
        }
        Assert.Equal(numbers, string.Join(' ', brought));
    }

    [Fact]
    public void A_package_that_is_granted_late_on_a_map_shows_its_first_day_there()
    {
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        PlayerRuntimeData.LastEnterMaxLevel(25);
        Announcing.Begin("growth");
        UIManager.ClosePanel(Common.GrowthPackagePanel);
        GrowthPackageDataMgr.Instance.GrantLate("");
        game.Seconds(3);
        game.Tap(Common.RewardsPanel);
        game.TapWhenReady(Growth);
    }

    /// <summary>Each was written by an older version, which did not know these members.</summary>
    [Theory]
    [InlineData("Owed.DayGifts")]
    [InlineData("Owed.DayGifts", "Clock.WallAheadOfUtc")]
    [InlineData("Owed.DayGifts", "Clock.WallAheadOfUtc", "Clock.AheadOfUtc", "Clock.SetOn", "GrowthPackagePlayerData.firstDay")]
    public void An_older_save_goes_on_with_the_next_day_and_has_none_twice(params string[] unknown)
    {
        BuyGrowthPackage();
        GrowthPackageDataMgr.Claim();
        PlayerRuntimeData.PlayerLastLoginReward(PlayerDay.Today.AddDays(-1));
        game.Frames(3);
        LoginCalendar.Instance.Gifts.Pay();
        JsonNode save = JsonNode.Parse(Encoding.UTF8.GetString(SaveJson.Write(PlayerRuntimeData.SaveDataRef!)))!;
        foreach (string[] path in unknown.Select(member => member.Split('.')))
            Assert.True(save[path[0]]!.AsObject().Remove(path[1]));

        foreach (int days in new[] { 0, 1 })
        {
            game.Restart(TimeSpan.FromDays(days));
            game.WaitForTitle();
            PlayerRuntimeData.ServerData = SaveJson.Read(save.ToJsonString());
            PlayerRuntimeData.ReplaceServerDataToLocal();
            game.Frames(3);
            Assert.Equal((days, days), Waiting);
        }
        Assert.Equal((2, 2), (LoginCalendar.Instance.Gifts.Oldest!.Number, GrowthPackageDataMgr.CurrentDay));
        Assert.True(GrowthPackageDataMgr.HasMissedNoDay);
    }

    private void BuyGrowthPackage()
    {
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        PlayerRuntimeData.LastEnterMaxLevel(25);
        Announcing.Begin("growth");
        GrowthPackageDataMgr.Deliver();
    }

    private void Enter(string scene)
    {
        if (scene == Common.YachtSceneName)
            game.ReturnToYacht();
        else if (scene == Common.GetActivityMapName(FestivalWays.Map))
        {
            FestivalWays.BeginFestival();
            game.ComeToFestival();
        }
        else
            game.Tap(GameDriver.PlayButton);
    }
}
