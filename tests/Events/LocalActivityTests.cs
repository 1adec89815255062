/*
 * Checks the events that the game keeps by its own calendar, the boosters they lend, and the
 * cooking contest with its ranking. The constructor brings each test onto the quiet map on a
 * Saturday, when the uninterrupted wins are on, and a restart with some days away reaches the busy
 * days. End reports a won or lost level straight to the features without playing it, so a test can
 * climb the steps quickly. Levels are only entered where a lent booster or a change of day has to
 * be seen in play.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Features;
using Harborbite.Core.TmNetwork;
using Harborbite.Engine.Text;
using Harborbite.Events;
using Harborbite.Events.ScoreRank;
using Harborbite.Items;
using Harborbite.Offers;
using Harborbite.LevelUI.Pause;
using Harborbite.Online;
using Harborbite.Online.Legacy;
using Harborbite.Level.Control;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;

namespace Harborbite.Tests.Events;

public sealed class LocalActivityTests : IDisposable
{
    private const int Snack = (int)EProp.EP_PropSnack;
    private const int SpeedCooker = (int)EProp.EP_PropSpeed;
    private const int ExtraTime = (int)EProp.EP_PropAddTime;

    private readonly GameDriver game = new(
        new DriverOptions { StartUtc = new DateTime(2027, 3, 6, 9, 0, 0, DateTimeKind.Utc), Zone = TimeZoneInfo.Utc });

    public LocalActivityTests() => Arrive();

    private static int Step => LocalActivityManager.GetProgress(ELocalActType.ELAT_Uninterrupt);

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The first button is there on Saturday. The second belongs to the busy days and is visited
    /// two days later, on Monday.
    /// </summary>
    [Theory]
    [InlineData("activity_100014", Common.PassedLevelDialog, 0)]
    [InlineData("activity_100001", Common.ActivityDayDialog, 2)]
    public void A_button_opens_the_panel_that_its_row_names_and_leads_into_a_level(string button, string panel, int daysLater)
    {
        game.Restart(away: TimeSpan.FromDays(daysLater));
        Arrive();
        game.TapAndSettle(button);
        Assert.True(game.IsShown(panel));
        game.TapAndSettle($"{panel}/BG/EnterBtn");
        game.WaitFor(Common.LevelSelectPanel);
    }

    [Fact]
    public void Uninterrupted_wins_go_up_with_each_win_and_down_with_a_loss_and_begin_anew_each_weekend()
    {
        (LevelEnding Ending, int Step)[] levels =
        [
            (LevelEnding.Won, 1), (LevelEnding.Won, 2), (LevelEnding.Won, 3), (LevelEnding.Lost, 2), (LevelEnding.Lost, 1),
            (LevelEnding.Lost, 0), (LevelEnding.Lost, 0), (LevelEnding.Won, 1),
        ];
        // Three wins lead to step 3, and each loss takes one step back. At 0 a further loss
        // changes nothing.
        foreach ((LevelEnding ending, int step) in levels)
        {
            End(ending);
            Assert.Equal(step, Step);
        }

        (double Days, int Step)[] visits = [(1, 1), (-1, 1), (7, 0)];
        // Sunday keeps the step, and so does a clock set back to Saturday. A week later another
        // weekend begins at 0.
        foreach ((double days, int step) in visits)
        {
            game.Restart(away: TimeSpan.FromDays(days));
            game.WaitForTitle();
            Assert.Equal(step, Step);
        }
        for (int win = 0; win < 12; win++)
            End(LevelEnding.Won);
        // After twelve wins in a row a single loss must leave the player on the last step, not one
        // below it.
        End(LevelEnding.Lost);
        Assert.Equal(LocalActivityManager.LastStep, Step);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Ten_wins_on_the_busy_days_pay_once_and_the_next_map_shows_it_even_if_the_game_was_closed(bool isClosed)
    {
        game.Restart(away: TimeSpan.FromDays(2));
        Arrive();
        game.DismissOffers();
        (int Diamonds, int Candies) before = Purse();
        for (int win = 0; win < 10; win++)
        {
            // Looked at before each win, so nothing may be paid for the first nine. The tenth
            // brings 3 diamonds and 1 candy.
            Assert.Equal(before, Purse());
            End(LevelEnding.Won);
        }
        Assert.Equal((before.Diamonds + 3, before.Candies + 1), Purse());
        // The reward is in the purse already, but the map has not shown it. That must be
        // remembered across a restart.
        if (isClosed)
        {
            game.Restart();
            game.WaitForTitle();
        }
        game.EnterCity(keys: 24);
        game.WaitFor(Common.RewardsPanel);

        game.Restart();
        game.WaitForTitle();
        // An eleventh win on the same days pays nothing more.
        End(LevelEnding.Won);
        Assert.Equal((before.Diamonds + 3, before.Candies + 1), Purse());

        static (int, int) Purse() => (Wallet.Balance(Reward.Diamonds), Wallet.Balance((int)EProp.EP_PropCandy));
    }

    [Fact]
    public void The_boosters_of_a_step_are_lent_for_one_level_and_used_before_the_players_own()
    {
        End(LevelEnding.Won);
        // Gives the player a snack of his own, so that it can be seen which one is used first.
        PropManager.AddProp(Snack, 1);
        int own = PropManager.GetPropCount(Snack);
        game.EnterLevel(new LevelStart(22));
        game.Seconds(1);
        Assert.Equal($"{own + 1}", game.Text("PropSockBtn/CountBg/Count"));

        // The snack is tapped only once a customer is seated.
        game.WaitUntil(() => GameLogicManager.Current!.CusManager.CurOnSeatCustomer.Count > 0, timeout: 30);
        game.Seconds(1);
        game.Tap("PropSockBtn");
        // The button counted the lent snack on top of his own. After one use the lent one is gone
        // and his own are untouched.
        Assert.Equal(own, PropManager.GetPropCount(Snack));
        Assert.False(Booster.IsLent(Snack));
        Assert.False(Booster.IsLent(ExtraTime));
        Assert.Equal($"{own}", game.Text("PropSockBtn/CountBg/Count"));
    }

    [Fact]
    public void The_pause_screen_uses_a_lent_booster_before_the_players_own()
    {
        // Five wins reach a step that lends the speed cooker too.
        for (int win = 0; win < 5; win++)
            End(LevelEnding.Won);
        int own = PropManager.GetPropCount(SpeedCooker);
        game.EnterLevel(new LevelStart(22));
        game.Seconds(3);
        game.TapAndSettle("PauseBtn");
        PausePanelItem item = Scenes.FindAll<PausePanelItem>().Find(item => item.ItemID == SpeedCooker)!;
        Assert.Equal($"{own + 1}", item.Node.Child<Label>("ItemCountImg/ItemCountTxt").Text);
        game.Tap(item.Node);
        game.TapAndSettle("PauseReturnGameBtn");
        // The booster is switched on although the player's own stock has not changed, so the lent
        // one was taken.
        Assert.Equal(own, PropManager.GetPropCount(SpeedCooker));
        Assert.True(PropManager.GetPropStatus(SpeedCooker));
        Assert.False(Booster.IsLent(SpeedCooker));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void When_the_day_turns_the_open_panel_and_its_button_go_but_not_what_was_lent(bool isInLevel)
    {
        End(LevelEnding.Won);
        PlayerRuntimeData.RechargeGift(EBoughtGiftType.EBGT_Notice);
        // From Saturday 09:00 this leads to Monday 03:59:24, shortly before the day turns at
        // 04:00. The sixty seconds below carry the game over it.
        game.Restart(away: TimeSpan.FromHours(42.99));
        Arrive();
        if (isInLevel)
            game.EnterLevel(new LevelStart(22));
        else
            game.TapAndSettle("activity_100014");
        Assert.Equal(!isInLevel, game.IsShown(Common.PassedLevelDialog));
        game.Seconds(60);
        // On the map the weekend's step is cleared at once. Inside a level the step and the lent
        // snack stay until it is over.
        Assert.Equal(isInLevel ? 1 : 0, Step);
        Assert.Equal(isInLevel, Booster.IsLent(Snack));
        Assert.False(game.IsShown(Common.PassedLevelDialog) || game.IsShown("activity_100014"));
    }

    [Fact]
    public void The_map_notes_the_video_that_it_offers_and_what_led_into_the_welcome_offer()
    {
        PlayerRuntimeData.SetNoticeGiftEndTime(3600);
        game.Seconds(1.5);
        Assert.Single(game.Events("adPlacementImpression"));

        LeaveOffer();
        game.TapAndSettle("activity_100011");
        Assert.True(game.IsShown(Common.NoticeGiftDialog));
        Assert.Equal("BUTTON_SPECIAL_OFFE", game.Events("shopEntered").Last().GetProperty("shopEntrySource").GetString());

        LeaveOffer();
        // Without a connection the same button must not open the offer.
        CheckNetwork.IsOffline = true;
        game.TapAndSettle("activity_100011");
        Assert.False(game.IsShown(Common.NoticeGiftDialog));

        void LeaveOffer()
        {
            UIManager.ClosePanel(Common.NoticeGiftDialog);
            game.Seconds(1);
        }
    }

    [Fact]
    public void A_cooking_contest_begins_without_points_and_is_explained()
    {
        // Points left over from before. The new contest must take its own number 7 and start at 0,
        // not at 50.
        PlayerRuntimeData.EventProgress(50, isInc: false);
        Global.ServerEvents.Add(new ServerEvent(7, ActType: 2, Flag: 0, Status: 1, StartDate: "03/01/2027", EndDate: "03/09/2027"));
        game.Seconds(1.5);
        game.TapAndSettle("ScoreRankBtn");
        Assert.True(game.IsShown(Common.Rank5ActivityBeforeDialog));
        Assert.Equal((7, 0), (PlayerRuntimeData.EventID(), PlayerRuntimeData.EventProgress()));
    }

    [Fact]
    public void A_cooking_contest_counts_failed_tries_against_a_win_and_ranks_the_player_ahead_of_equals()
    {
        Global.ServerEvents.Add(new ServerEvent(7, ActType: 2, Flag: 0, Status: 1, StartDate: "03/01/2027", EndDate: "03/09/2027"));
        PlayerRuntimeData.PlayerGameID(1);
        PlayerRuntimeData.AddNewEvent(7, eventType: 2);
        LevelInfo level = CDManager.Table<LevelInfoTable>().GetLevelInfo(1, 22, 1)!;
        List<int> points = [];
        foreach (int failures in new[] { 0, 1, 2, 5 })
        {
            PlayerRuntimeData.GetRunningActivityData()?.Clear();
            // Each failure is a beginning without an end, so two failures mean three beginnings
            // before the win.
            for (int tries = 0; tries <= failures; tries++)
                TopActivityManager.Instance.LevelBegan(level);
            int before = PlayerRuntimeData.EventProgress();
            TopActivityManager.Instance.LevelEnded(new LevelOutcome(level, LevelEnding.Won));
            points.Add(PlayerRuntimeData.EventProgress() - before);
        }
        // A win brings 100 points, 70 after one failure and 50 after two. Five failures cost no
        // more than two.
        Assert.Equal([100, 70, 50, 50], points);

        Global.MyEventRank.EventID = 7;
        // The list still has the player at 0, but his own count is 100 + 70 + 50 + 50 = 270. That
        // equals Bo, whom he precedes, and leaves only Ada ahead.
        Global.MyEventRank.RankInf.AddRange([new(2, "Ada", 300, 1, "0"), new(3, "Bo", 270, 1, "0"), new(1, "I", 0, 1, "0")]);
        Assert.Equal(2, TopActivityManager.Instance.GetMyLocalRank());
    }

    private static void End(LevelEnding ending)
    {
        LevelInfo level = CDManager.Table<LevelInfoTable>().GetLevelInfo(1, 22, 1)!;
        FeatureList.Tell(feature => feature.LevelEnded(new LevelOutcome(level, ending)));
    }

    private void Arrive()
    {
        // Each test needs a map that has come to rest, so that its buttons can be clicked.
        game.EnterCity(keys: 24);
        game.WaitForQuietMap();
        game.Seconds(1.5);
    }
}
