/*
 * Checks which panels open by themselves when the player comes to a map, and in what order. A test
 * brings the player to a city, makes several things due at once, returns from a level with
 * ReturnFromWin or LeaveForMap, and compares the names that PanelsThatCome gathers. That helper
 * closes panel after panel and fails if two are open at once, so the tests that use it also check
 * that things take turns. The constructor waits for the login, and tests that restart for another
 * day wait again where they need it.
 */
using Harborbite.Analytics;
using Harborbite.City;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Features;
using Harborbite.Events.Festival;
using Harborbite.Events.FruitRun;
using Harborbite.Events.Tournament;
using Harborbite.Friends;
using Harborbite.GameAds;
using Harborbite.GoldExchange;
using Harborbite.Items;
using Harborbite.Offers;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Retention.Daily;
using Harborbite.Retention.Season;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Tests.City;

/// <summary>What comes up by itself on a map: one thing at a time.</summary>
public sealed class MapNewsTests : IDisposable
{
    private const int Keys = 24;

    /// <summary>
    /// A Friday. Tests that restart some days later count from here, so 3 days lead to Monday and 4
    /// to Tuesday; another date would move the weekday on which they join a contest.
    /// </summary>
    private readonly GameDriver game = new(new DriverOptions { StartUtc = new DateTime(2027, 3, 5, 9, 0, 0, DateTimeKind.Utc) });

    public MapNewsTests() => game.WaitForLogin();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_return_brings_first_all_that_is_the_player_s_then_one_request_and_then_the_next_level()
    {
        game.EnterCity(keys: Keys);
        Announcing.Resume("season");
        game.Seconds(2);
        // Earned before the month goes by, so that the season has something left to hand over when
        // it is past.
        PlayerRuntimeData.AddBattlePassScore(24);

        // A month later the old season still owes something, today's reward and a paid day wait, and there is a new offer.
        game.Restart(TimeSpan.FromDays(30));
        game.WaitForLogin();
        Announcing.Resume("season");
        Announcing.Begin("offer", 0);
        Announcing.Begin("growth");
        GrowthPackageDataMgr.Deliver();
        game.Seconds(2);
        OweLoginReward();

        game.ReturnFromWin(Keys + 1);
        string[] all = [Common.DailyRewardPanel, Common.GrowthPackagePanel, Common.RewardsPanel, Common.GiftShopCommonPanel2];
        // CollectDay claims the paid day once its panel is closed. The offer is the one request of
        // this return; the reminder to sign in has to wait for the next.
        Assert.Equal([.. all, Common.LevelSelectPanel], PanelsThatCome(CollectDay));
        game.ReturnFromWin(Keys + 2);
        Assert.Equal([Common.RemindToLogFaceBookPanel, Common.LevelSelectPanel], PanelsThatCome());
    }

    [Fact]
    public void A_visit_to_the_shop_after_the_login_reward_is_followed_by_one_thing_after_the_other()
    {
        game.EnterCity(keys: Keys);
        game.Seconds(1);
        OweLoginReward();
        game.ReturnFromWin(Keys + 1);
        // The shop is opened from the callback, after the reward has gone, so it stands in the
        // list as the next panel and what follows must wait until it is closed too.
        List<string> seen = PanelsThatCome(closed =>
        {
            if (closed == Common.DailyRewardPanel)
                UIManager.OpenPanel(Common.ShopPanel);
        });
        string[] inTurn = [Common.DailyRewardPanel, Common.ShopPanel, Common.AdsDialog, Common.RemindToLogFaceBookPanel];
        Assert.Equal([.. inTurn, Common.LevelSelectPanel], seen);
    }

    [Fact]
    public void The_ship_waits_for_a_lesson_that_the_player_opens_while_the_rewards_of_a_poster_still_fly()
    {
        const int City = 2, LastLevel = 90;
        const string Season = Common.BattlePassDialogForPet;
        game.EnterCity(City, LastLevel - 1);
        game.WaitForQuietMap();
        Announcing.Resume("season");
        game.Seconds(1);
        // Set before the return, so that a poster comes up first and the way to the ship is still
        // ahead when the player turns to the season.
        PlayerRuntimeData.sCongratulateRestaurant = 8;
        game.ReturnFromWin(LastLevel);
        game.TapWhenReady(Common.CongratulatePassedLevel);
        game.TapWhenReady(Common.RewardsPanel);
        // Tapped straight after the rewards panel, without a pause, so that the lesson opens while
        // the rewards are still on their way.
        game.TapWhenReady("BattlePassBtn");
        for (int step = 0; step < 3; step++)
        {
            game.TapWhenReady($"{Season}/TutorialPanel");
            game.Seconds(2);
        }
        game.TapWhenReady($"{Season}/Points");
        game.TapWhenReady($"{Season}/BG/CloseBtn");
        // The city's reward may be late but not lost: it has to come once the lesson and the
        // season's panel are out of the way.
        game.WaitFor(Common.CityPassRewardPanel);
    }

    [Fact]
    public void Who_goes_on_at_once_gets_what_is_gone_tomorrow_and_is_asked_nothing()
    {
        game.EnterCity(keys: Keys);
        SocialSignIn.Instance.RemindSoon();
        OweLoginReward();
        game.ReturnFromWin(Keys + 1);
        game.Seconds(0.5);
        game.Tap($"SelBtn-1-{Keys + 2}");
        // The short timeout shows that the click itself brings the reward, in place of the level
        // that was clicked. The second click, after the claim, gets the level.
        game.WaitFor(Common.DailyRewardPanel, timeout: 0.2);
        game.TapWhenReady($"{Common.DailyRewardPanel}/BG/ClaimBtn");
        game.WaitUntilGone(Common.DailyRewardPanel);
        game.TapWhenReady($"SelBtn-1-{Keys + 2}");
        game.WaitFor(Common.LevelSelectPanel);
        game.Seconds(1);
        // The reminder was made due by RemindSoon, yet closing the level's panel brings nothing
        // more.
        Assert.Equal([Common.LevelSelectPanel], PanelsThatCome());
    }

    [Fact]
    public void An_event_that_wants_to_be_seen_every_day_gives_way_to_one_that_comes_but_once()
    {
        const int ManyKeys = 120;
        game.Restart(TimeSpan.FromDays(3));
        game.EnterContest(TournamentActivity.Instance, ManyKeys);
        game.Join(TournamentActivity.Instance);
        List<string> seen = [];
        for (int day = 1; day <= 3; day++)
        {
            game.ComeBack(ManyKeys, TimeSpan.FromDays(1));
            Announcing.Resume("fruitrun");
            seen.AddRange(PanelsThatCome());
        }
        // PanelsThatCome drops repeats within one day only, so later days may name a panel again.
        // That is why just the first two are compared: the race's introduction has to come before
        // the tournament that was joined earlier.
        Assert.Equal([Common.FruitRunIntroductionPanel, Common.StageClearEventDialog], seen.Take(2));
    }

    [Fact]
    public void What_comes_by_itself_waits_for_the_end_of_a_video()
    {
        game.EnterCity(keys: Keys);
        game.WaitForQuietMap();
        AdsManager.ShowRewardedAd(AdPlacement.RewardedVideoCityMap);
        // The achievement becomes due while the video runs. Four seconds later it must still be
        // waiting, and only the end of the video lets its dialog come.
        PlayerRuntimeData.WaitNotifications[2] = (int)EAchievementRuntimeStatus.EARS_Noticing;
        game.Seconds(4);
        Assert.True(AdsManager.IsShowing && PlayerRuntimeData.IsHaveWaitNoticeAchi());
        game.WatchVideo();
        game.WaitFor(Common.AchievementShowDialog);
    }

    [Fact]
    public void Whoever_joins_a_race_sees_it_before_the_level_that_was_left()
    {
        const int RaceKeys = 64;
        game.Restart(TimeSpan.FromDays(4));
        game.WaitForLogin();
        game.EnterCity(keys: RaceKeys);
        game.Seconds(1);
        PlayerRuntimeData.PlayerLocalName("Ada");
        Announcing.Resume("fruitrun");
        game.WaitUntil(() => FruitRunDataMgr.Instance.GetActivityState() == FruitRunActivityState.Normal);
        // Level 65 is left by quitting, so the return to the city has a level to offer again, and
        // the race has to come before it.
        PlayerRuntimeData.PlayerSelectedLevel = RaceKeys + 1;
        PlayerRuntimeData.LevelInfo = CDManager.Table<LevelInfoTable>().GetLevelInfo(1, RaceKeys + 1, 1)!;
        new LevelOutcome(PlayerRuntimeData.LevelInfo, LevelEnding.Quit).LeaveForMap();
        game.EnterCity();
        game.TapWhenReady($"{Common.FruitRunIntroductionPanel}/BG/ContinueBtn");
        game.WaitUntilGone(Common.FruitRunIntroductionPanel);
        Assert.Equal([Common.FruitRunPanel, Common.LevelSelectPanel], PanelsThatCome());
    }

    [Fact]
    public void A_won_level_of_a_contest_leads_to_no_level_of_the_city()
    {
        game.EnterCity(keys: Keys);
        var level = LevelInfo.DeepClone(CDManager.Table<LevelInfoTable>().GetLevelInfo(1, Keys, 1)!);
        // The type is changed on a clone, so the table's own row stays a level of the city.
        level.levelType = (int)LevelType.LT_Tournament;
        new LevelOutcome(level, LevelEnding.Won).LeaveForMap();
        game.EnterCity();
        Assert.Empty(PanelsThatCome());
    }

    [Fact]
    public void The_exchange_of_a_new_city_is_news_that_keeps_until_the_player_has_time_and_goes_before_all_other()
    {
        game.EnterCity(city: 2);
        game.Restart(TimeSpan.FromDays(1));
        game.WaitForLogin();
        game.EnterCity(city: 2);
        OweLoginReward();
        game.WaitForQuietMap();
        // The city was entered and left a day earlier without a panel being closed, so the
        // exchange has to outlast a restart and still come before today's reward.
        Assert.Equal([Common.LastCityGoldExchangePanel, Common.DailyRewardPanel], PanelsThatCome());
        Assert.Equal(2, ExchangeLastCityGoldManager.Instance.ActivityCityID);
    }

    [Fact]
    public void A_festival_sells_nothing_by_itself_before_the_player_has_seen_it()
    {
        game.EnterCity(keys: Keys);
        FestivalWays.BeginFestival();
        game.ReturnFromWin(Keys + 1);
        Assert.Equal([Common.LevelSelectPanel], PanelsThatCome());

        // Opening the festival's map is what counts as having seen it; from the next return on,
        // its offer may come by itself.
        FestivalActivityData.Instance.OpenMap(FestivalWays.Map);
        game.ReturnFromWin(Keys + 2);
        Assert.Equal([Common.GiftShopCommonPanel2, Common.LevelSelectPanel], PanelsThatCome());
    }

    [Fact]
    public void Whoever_is_on_the_way_to_the_yacht_opens_nothing_else()
    {
        game.EnterCity(keys: Keys);
        Announcing.Resume("season");
        game.WaitFor("BattlePassBtn");
        string[] ways = ["BattlePassBtn", "ShopBtn", $"SelBtn-1-{Keys + 1}", "LeftPanel/ShipBtn"];
        game.TapWhenReady(ways[^1]);
        // Looks at 0.6, 1.2 and 1.8 seconds after the tap. The ship's own button is among the
        // ways, so it may not be tapped twice either.
        for (int look = 0; look < 3; look++)
        {
            game.Seconds(0.6);
            Assert.DoesNotContain(ways, game.CanTap);
        }
        game.WaitForScene(Common.YachtSceneName);
        Assert.True(Global.IsPlayerFree);
    }

    private static void CollectDay(string closed)
    {
        if (closed == Common.GrowthPackagePanel)
            GrowthPackageDataMgr.Claim();
    }

    /// <summary>
    /// Puts a gift of 10 gold under today's date, which makes the daily reward panel due at the
    /// next chance.
    /// </summary>
    private static void OweLoginReward() => LoginCalendar.Instance.Gifts.Add(PlayerDay.Today, number: 1, [new(Reward.Gold, 10)]);

    /// <summary>Closes what comes up until the map has been quiet for a while, and sees to it that nothing opens beside it.</summary>
    private List<string> PanelsThatCome(Action<string>? closed = null)
    {
        List<string> seen = [];
        // Ends after 400 frames in which no panel was closed, since each closing sets the count
        // back. Panels are closed only at multiples of 60, so one that opens at frame 70 stands
        // until 120, and if it is still moving then, until 180; meanwhile each frame checks that
        // no second one has opened.
        for (int quietFrames = 0; quietFrames < 400; quietFrames++)
        {
            game.Frames();
            List<WinBase> open =
                Scenes.FindAll<WinBase>().FindAll(panel => panel is { IsOpened: true, Stacking: not PanelStacking.Beside });
            Assert.True(open.Count <= 1, $"These are open at once: {string.Join(", ", open)}");
            if (quietFrames % 60 != 0 || open is not [{ IsAnimationing: false } top])
                continue;
            quietFrames = 0;
            seen.Add(top.Node.Name);
            top.Close();
            game.WaitUntil(() => !top.IsOpened);
            // Called only when the panel is gone, so whatever the callback opens does not count as
            // open beside it.
            closed?.Invoke(top.Node.Name);
        }
        // A panel that came twice is named once, at the place where it came first.
        return [.. seen.Distinct()];
    }
}
