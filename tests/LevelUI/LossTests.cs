/*
 * Checks the way from a lost level to its end: the panel that points at the reason, the offer to
 * go on, and the fail panel after giving up. The tests bring about a loss by letting the clock or
 * the guests run out or by reporting thrown food, then answer the offer and check status, diamonds
 * and boosters. The status is EGSWaitFinish while the offer is open, EGSRunning once it is taken
 * and EGSFinish once it is declined.
 */
using Harborbite.ConfigureTable;
using Harborbite.Engine.Inputs;
using Harborbite.GameAds;
using Harborbite.Items;
using Harborbite.Kitchen;
using Harborbite.Level;
using Harborbite.Level.DynamicBalancing;
using Harborbite.LevelUI.Loss;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Tests.LevelUI;

public class LossTests : LevelScreensTest
{
    /// <summary>
    /// The same button buys a booster or uses one that is already owned.
    /// </summary>
    private const string MainButton = "RescuedBtns/BuyItemBtn";
    private const string VideoButton = "RescuedBtns/WatchAdBtn";

    [Fact]
    public void A_level_lost_on_time_is_explained_once_continued_and_then_given_up()
    {
        Play(limits: new Limits { timer = 20 }, diamonds: 18);
        Game.WaitFor("GameFailReasonPanel/TopPos");
        // The pointer has to stand on the clock, since time is what ran out.
        Assert.Equal(Game.Find("RemainTxt").Position.X, Game.Find("Circle1").Position.X, 0.01f);
        Game.TapWhenReady(MainButton);
        // The quick second tap must not be charged: 18 diamonds less one price of 9 leaves 9. The
        // bought time is used at once, so none is owned afterwards.
        Game.Tap(MainButton);
        Game.Seconds(1);
        Assert.Equal(EGameStatus.EGSRunning, Status);
        Assert.Equal(9, PlayerRuntimeData.PlayerDiamons());
        Assert.Equal(0, Owned(EProp.EP_PropAddTime));
        // One second after the rescue the clock shows 19, so it went on with about 20 seconds.
        Assert.Equal("19", Game.Text("RemainTxt"));

        PlayerLevelData.CurEarnGolds = 400;
        Game.WaitUntil(() => Status == EGameStatus.EGSWaitFinish);
        Assert.True(Game.IsShown("WaitFinishPanel"), "The second time, nothing is explained.");
        Game.TapWhenReady("GiveUpBtn");
        Game.WaitFor("GameFailPanel/Fail/HeartBroken");
        Assert.Equal(["Time's up!", "400/500"], Game.Texts("GameFailPanel/Reason"));
        Game.TapWhenReady("LevelSelectExitBtn");
        Game.WaitUntilGone("GameFailPanel");
        Assert.Equal((4, 9), (PlayerRuntimeData.PlayerEnergy(), PlayerRuntimeData.PlayerDiamons()));
    }

    /// <summary>
    /// These results have no spot in the kitchen to circle, so SetCheckResult closes the panel and
    /// runs the callback by itself. Closing it again must not run the callback a second time, or
    /// the loss would be handled twice.
    /// </summary>
    [Theory]
    [InlineData(ECheckResult.ECR_LastCustomer)]
    [InlineData(ECheckResult.ECR_Burned)]
    [InlineData(ECheckResult.ECR_CustomerOverFail)]
    [InlineData(ECheckResult.ECR_Normal)]
    public void With_nothing_to_point_at_the_reason_panel_closes_at_once(ECheckResult result)
    {
        Play(new Goals { maxCombo = 5 });
        int calls = 0;
        var panel = (GameFailReasonPanel)UIManager.OpenPanel("GameFailReasonPanel")!;
        panel.SetCheckResult(result, () => calls++);
        panel.Close();
        Assert.Equal(1, calls);
        Assert.False(panel.Node.Active);
    }

    /// <summary>
    /// The circle has to appear at the place where the food was thrown. The player has no diamonds
    /// here, so only the second chance he owns can continue the level.
    /// </summary>
    [Fact]
    public void Thrown_food_is_pointed_at_and_an_owned_second_chance_goes_on()
    {
        Play(limits: new Limits { timer = 120, noTrash = true });
        PropManager.AddProp((int)EProp.EP_PropAddMoreChance, 1);
        KitchenState.ReportThrown(new Vector2(2, -1));
        Assert.Equal(2, Game.WaitFor("Circle1").Position.X, 0.01f);
        Assert.True(Game.IsShown("Circle2"));
        Game.TapWhenReady(MainButton);
        Game.Seconds(3);
        Assert.Equal(EGameStatus.EGSRunning, Status);
        Assert.Equal(0, Owned(EProp.EP_PropAddMoreChance));
    }

    [Fact]
    public void A_click_hurries_the_reason_and_the_guests_who_leave()
    {
        Play(limits: new Limits { timer = 120, noTrash = true });
        // The second half needs guests who are still on their way out when the player gives up.
        Game.WaitUntil(() => !GameInstance.IsSceneEmpty());
        KitchenState.ReportThrown(new Vector2(2, -1));
        Game.WaitFor("Circle1");
        // A click in the first moment is ignored, as the player may still be tapping at dishes.
        // After another 1.5 seconds the same click skips the reason.
        Game.TapAt(new Vector2(960, 900));
        Assert.False(Game.IsShown("WaitFinishPanel"), "That click was still meant for the kitchen.");
        Game.Seconds(1.5);
        Game.TapAt(new Vector2(960, 900));
        Assert.True(Game.IsShown("WaitFinishPanel"));

        Game.TapWhenReady("WaitFinishPanel/BG/CloseBtn");
        Game.WaitUntil(() => Status == EGameStatus.EGSFinish);
        // The fail panel waits for the guests to leave; without the click it would not be there
        // yet.
        Game.Seconds(0.2);
        Assert.False(Game.IsShown("GameFailPanel"));
        Game.TapAt(new Vector2(960, 900));
        Assert.True(Game.IsShown("GameFailPanel"));
    }

    /// <summary>
    /// Five likes are missing, and the five customers that come cover them. EP_PropAddCustomer2 is
    /// the one used, while EP_PropAddCustomer stays with the player.
    /// </summary>
    [Fact]
    public void Extra_customers_show_as_the_customers_left()
    {
        Play(new Goals { likes = 5 }, new Limits { visitors = 3 });
        PropManager.AddProp((int)EProp.EP_PropAddCustomer, 1);
        PropManager.AddProp((int)EProp.EP_PropAddCustomer2, 1);
        Game.TapWhenReady(MainButton, timeout: 200);
        Game.Seconds(1);
        Assert.Equal("5", Game.Text("RemainTxt"));
        Assert.Equal(1, Owned(EProp.EP_PropAddCustomer));
        Assert.Equal(0, Owned(EProp.EP_PropAddCustomer2));
    }

    /// <summary>
    /// What counts is the number of likes still missing: 3 - 0 and 4 - 1 leave three, which can be
    /// made up, while 4 - 0 leaves one too many.
    /// </summary>
    [Theory]
    [InlineData(3, 0, true)]
    [InlineData(4, 0, false)]
    [InlineData(4, 1, true)]
    public void Nothing_is_offered_that_could_not_win_the_level_any_more(int asked, int reached, bool isOffered)
    {
        Play(new Goals { likes = asked }, new Limits { visitors = 3 }, diamonds: 100);
        PlayerLevelData.CurGoodCount = reached;
        // Waits for either panel, so that a missing offer is only reported once the level is
        // really lost.
        Game.WaitUntil(() => Game.IsShown("WaitFinishPanel") || Game.IsShown("GameFailPanel"), timeout: 200);
        Assert.Equal(isOffered, Game.IsShown("WaitFinishPanel"));
    }

    /// <summary>
    /// With 275 of 470 gold 195 are missing, with 420 only 50. There are diamonds enough in both
    /// rows, so the price cannot be why nothing is offered.
    /// </summary>
    [Theory]
    [InlineData(275, false)]
    [InlineData(420, true)]
    public void More_customers_are_offered_only_for_as_much_gold_as_they_can_pay(int earned, bool isOffered)
    {
        Play(new Goals { gold = 470 }, new Limits { visitors = 3 }, diamonds: 100, level: 6);
        PlayerLevelData.CurEarnGolds = earned;
        Game.WaitUntil(() => Game.IsShown("WaitFinishPanel") || Game.IsShown("GameFailPanel"), timeout: 200);
        Assert.Equal(isOffered, Game.IsShown("WaitFinishPanel"));
    }

    /// <summary>
    /// The goal is 500. After 150 gold the missing 350 are too much for the extra time, after 200
    /// the missing 300 are not.
    /// </summary>
    [Theory]
    [InlineData(150, false)]
    [InlineData(200, true)]
    public void More_time_is_offered_only_where_a_good_pace_can_still_reach_the_goal(int earned, bool isOffered)
    {
        Play(limits: new Limits { timer = 40 }, diamonds: 100);
        PlayerLevelData.CurEarnGolds = earned;
        Game.WaitUntil(() => Game.IsShown("WaitFinishPanel") || Game.IsShown("GameFailPanel"), timeout: 60);
        Assert.Equal(isOffered, Game.IsShown("WaitFinishPanel"));
    }

    [Fact]
    public void The_first_loss_is_continued_for_free()
    {
        // The level is started without Play, which has no way to switch the tutorial on.
        Game = GameDriver.InLevel(
            new LevelStart(5)
            {
                Change = row =>
                {
                    row.goals = new Goals { likes = 3 };
                    row.limits = new Limits { visitors = 3 };
                },
            },
            new DriverOptions { Tutorial = true });
        int diamonds = PlayerRuntimeData.PlayerDiamons();
        while (!Game.IsShown("WaitFinishPanel"))
        {
            Game.FollowTutorial();
            Game.Seconds(1);
        }
        // The tutorial also leads through the offer itself, so the rescue is taken here.
        Game.FollowTutorial();
        Game.WaitUntil(() => Status == EGameStatus.EGSRunning);
        Assert.Equal(diamonds, PlayerRuntimeData.PlayerDiamons());
    }

    /// <summary>
    /// The advice fits what ended the level. With noAwayVistors a clock of 8 seconds still runs out
    /// first, but at 60 the guests' patience matters more, and without a clock only patience is
    /// left.
    /// </summary>
    [Theory]
    [InlineData(20, false, "You now have more time. Try again!")]
    [InlineData(8, true, "You now have more time. Try again!")]
    [InlineData(60, true, "Customers now wait longer for you. Try again!")]
    [InlineData(0, false, "Customers now wait longer for you. Try again!")]
    public void Who_keeps_losing_is_told_what_helps_with_the_next_try(int clock, bool mustKeepAll, string help)
    {
        Game = GameDriver.InLevel(new LevelStart(10)
        {
            Change = row =>
            {
                row.goals = new Goals { gold = 30 };
                row.limits = new Limits { timer = clock, noAwayVistors = mustKeepAll };
                row.orders.maxExtraTime = clock;
                // Five failures are recorded before the level begins, so this loss already counts
                // as one of a series.
                for (int i = 0; i < 5; i++)
                    DynamicDifficulty.Instance.OnMissionFailedEvent(row);
            },
        });
        // 20 of 30 gold is close enough for a rescue to be offered, and GiveUpBtn only exists on
        // that offer.
        PlayerLevelData.CurEarnGolds = 20;
        Game.TapWhenReady("GiveUpBtn", timeout: 200);
        Game.WaitFor("GameFailPanel/Fail/Comfort");
        Assert.Equal(help, Game.Text("GameFailPanel/Fail/Comfort/Text"));
    }

    /// <summary>
    /// Three boosters for 2 diamonds come to less than one diamond apiece, which whole numbers
    /// would round down to 0. The rescue must still cost 1, so 5 diamonds become 4.
    /// </summary>
    [Fact]
    public void A_rescue_is_never_free()
    {
        Play(limits: new Limits { timer = 20 }, diamonds: 5);
        StoreInfoTable store = CDManager.Table<StoreInfoTable>();
        store.Rows[store.Rows.FindIndex(row => row.id == 101)] =
            new StoreInfo { id = 101, itemId = (int)EProp.EP_PropAddTime, itemCount = 3, price = 2 };
        Game.TapWhenReady(MainButton);
        Assert.Equal(4, PlayerRuntimeData.PlayerDiamons());
    }

    [Fact]
    public void The_price_no_longer_looks_too_dear_once_diamonds_have_come()
    {
        Play(limits: new Limits { timer = 20 }, diamonds: 5);
        Game.WaitFor("WaitFinishPanel");
        // With 5 diamonds the price of 9 is marked by colour. It is read before the 20 arrive, and
        // the open panel must then drop the mark without being opened again.
        string tooDear = Game.Text($"{MainButton}/Buy/Price/Text");
        PlayerRuntimeData.PlayerDiamons(20);
        Assert.Equal(("<color=#fff000>9</color>", "9"), (tooDear, Game.Text($"{MainButton}/Buy/Price/Text")));
    }

    /// <summary>
    /// After the decision the other button may stay visible for a while. It is tapped until it is
    /// gone, or for 5 seconds, and neither a video nor the shop may open, nor the outcome change.
    /// </summary>
    [Theory]
    [InlineData(MainButton, VideoButton, EGameStatus.EGSRunning)]
    [InlineData("WaitFinishPanel/BG/CloseBtn", VideoButton, EGameStatus.EGSFinish)]
    [InlineData(MainButton, "AddDiamonsBtn", EGameStatus.EGSRunning)]
    public void Once_the_player_has_decided_no_other_button_answers(string decision, string other, EGameStatus outcome)
    {
        Play(limits: new Limits { timer = 20 }, diamonds: 18, level: 16);
        AdsManager.Initialize();
        Game.TapWhenReady(decision);
        double end = Game.SecondsPlayed + 5;
        while (Game.IsShown(other) && Game.SecondsPlayed < end)
        {
            Game.Tap(other);
            Assert.False(AdsManager.IsShowing || Game.IsShown("ShopPanel"));
        }
        Assert.Equal(outcome, Status);
    }

    /// <summary>
    /// Giving up first opens the reminder, and going back from it returns to the offer with the
    /// level still undecided. The Back key has to do the same as the button that is in front at
    /// that moment.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void With_an_event_at_stake_only_the_reminder_gives_up(bool byKey)
    {
        Play(limits: new Limits { timer = 20 });
        Game.WaitFor("WaitFinishPanel").Child<ResetReminder>("RemindReset").Prepare(ResetRemindType.JackPotRemindInfo);
        Game.WaitUntil(() => Game.CanTap("GiveUpBtn"));
        Answer("GiveUpBtn");
        Assert.True(Game.IsShown("JackPotRemindInfo"));
        Answer("JackPotRemindInfo/BackBtn");
        Assert.False(Game.IsShown("JackPotRemindInfo"));
        Answer("GiveUpBtn");
        Assert.Equal(EGameStatus.EGSWaitFinish, Status);
        // Tapped in both rows, because the Back key would close the reminder and not give up.
        Game.Tap("JackPotRemindInfo/closebtn");
        Game.WaitFor("GameFailPanel");

        void Answer(string button)
        {
            if (byKey)
                Game.Press(Key.Back);
            else
                Game.Tap(button);
            Game.Seconds(1);
        }
    }
}
