/*
 * Checks the display shown during a level: the goal count, the clock, the explanations behind the
 * icons, and the snack booster. Each test starts a level with Play, then changes the level's data
 * or taps by path, lets game time pass and reads the texts back. A goal count moves in steps:
 * WillChangeCurrentTarget announces a value, RefreshAnimTarget takes it up, and
 * ChangeTargetWithAnim shows it, often as the callback of a flying item.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Utilities;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.Level.Customers;
using Harborbite.LevelUI.Boosters;
using Harborbite.LevelUI.Hud;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Tests.LevelUI;

public class HeadUpDisplayTests : LevelScreensTest
{
    /// <summary>
    /// The flight calls ChangeTargetWithAnim on landing. After 0.9 seconds it is still on its way
    /// and the label has to read 0; after 2.2 it has landed, the count is through, and its node is
    /// inactive again.
    /// </summary>
    [Fact]
    public void The_count_moves_when_the_flight_lands_and_never_goes_down()
    {
        Play();
        TargetLodingPanel hud = Game.Find<TargetLodingPanel>("TargetLodingPanel");
        hud.WillChangeCurrentTarget(125);
        hud.RefreshAnimTarget();
        Node flight = PoolTools.GetInstance().GetObj(Assets.Load<Template>("Assets/Prefabs/UI/Rewards/LevelDemandFlyItem.prefab")!);
        flight.Require<LevelDemandFlyItem>().FillInfo(
            DemondType.Gold, null, hud.GetTargetTransform(), 0.4f, 0.5f, hud.ChangeTargetWithAnim);
        Game.Seconds(0.9);
        Assert.Equal("0/500", Game.Text("TargetTxt"));
        Game.Seconds(1.3);
        Assert.Equal("125/500", Game.Text("TargetTxt"));
        Assert.False(flight.Active);

        // A lower value goes through the same three steps and must leave the label at 125.
        hud.WillChangeCurrentTarget(40);
        hud.RefreshAnimTarget();
        hud.ChangeTargetWithAnim();
        Game.Seconds(2);
        Assert.Equal("125/500", Game.Text("TargetTxt"));
    }

    /// <summary>
    /// A limit counts down and rounds up: 120 - 5.1 = 114.9 shows as 115, and 3 seconds after the
    /// pause 111.9 shows as 112. A time goal counts up and rounds down: 5.1 shows as 5 and 8.1 as
    /// 8. The 30 paused seconds appear in neither.
    /// </summary>
    [Theory]
    [InlineData(0, 120, "115", "112")]
    [InlineData(60, 0, "5/60", "8/60")]
    public void The_clock_stands_still_during_a_pause(int timeGoal, int timer, string atPause, string later)
    {
        Play(timeGoal > 0 ? new Goals { time = timeGoal } : null, new Limits { timer = timer });
        Game.Seconds(5.1);
        Game.Tap("PauseBtn");
        Game.Seconds(30);
        Assert.Equal(atPause, Game.Text("RemainTxt"));
        Game.Tap("PauseReturnGameBtn");
        Game.Seconds(3);
        Assert.Equal(later, Game.Text("RemainTxt"));
    }

    /// <summary>
    /// The level ends on the very moment the goal is reached, so the label could easily stop at
    /// 5/6.
    /// </summary>
    [Fact]
    public void A_time_goal_is_won_with_its_count_full()
    {
        Play(new Goals { time = 6 }, new Limits());
        Game.WaitUntil(() => Status == EGameStatus.EGSFinish);
        Assert.Equal("6/6", Game.Text("RemainTxt"));
        Assert.False(Game.IsShown("TargetLodingBG2/RemainBG/RemainImg"));
    }

    [Fact]
    public void Full_combos_move_their_goal_at_once()
    {
        Play(new Goals { maxCombo = 3 }, new Limits { visitors = 9 });
        // No flight and no call to the panel follows, so the display has to notice the new combo
        // by itself.
        PlayerLevelData.ResponseMaxCombo();
        Game.Seconds(0.5);
        Assert.Equal("1/3", Game.Text("TargetTxt"));
    }

    /// <summary>
    /// The label shows the likes only, so a full 3/3 is not enough for the tick: the two dishes
    /// count as well. The tick also must not end the level, as there are still customers to come.
    /// </summary>
    [Fact]
    public void The_goal_gets_a_tick_once_all_that_counts_is_there_and_the_level_goes_on()
    {
        Play(new Goals { likes = 3, dishes = 2 }, new Limits { visitors = 9 });
        PlayerLevelData.CurGoodCount = 3;
        TargetLodingPanel hud = Game.Find<TargetLodingPanel>("TargetLodingPanel");
        hud.WillChangeCurrentTarget(3);
        hud.RefreshAnimTarget();
        hud.ChangeTargetWithAnim();
        Game.Seconds(2);
        Assert.Equal("3/3", Game.Text("TargetTxt"));
        Assert.False(Game.IsShown("ReachedMark"), "Two dishes are missing.");

        PlayerLevelData.CurProductCount = 2;
        Game.Seconds(0.5);
        Assert.True(Game.IsShown("ReachedMark"));
        Assert.Equal(EGameStatus.EGSRunning, Status);
    }

    /// <summary>
    /// The three icons share one LimitItem. Tapping another icon replaces its sentence, and tapping
    /// the same icon again closes it.
    /// </summary>
    [Fact]
    public void One_explanation_is_open_at_a_time()
    {
        Play(new Goals { likes = 7 }, new Limits { visitors = 9, noBurn = true });
        foreach ((string icon, string sentence) in new[]
                 { ("TargetImg", "Collect 7 likes"), ("RemainBG", "Customers left: 9"), ("Icons/bunengzuohu", "Don't let any food burn") })
        {
            Game.Tap(icon);
            Game.Seconds(0.6);
            Assert.Equal(sentence, Game.Text("LimitItem"));
        }
        Game.Tap("Icons/bunengzuohu");
        Assert.False(Game.IsShown("LimitItem"));
    }

    [Fact]
    public void Every_fruit_and_drink_goal_has_an_icon_that_explains_itself()
    {
        // Creates the driver that the loop needs; each round then enters a new level in the same
        // game.
        Play();
        foreach (int kind in Enumerable.Range(1, 8).Concat(Enumerable.Range(30, 4)))
        {
            Game.EnterLevel(new LevelStart(10) { Change = row => row.goals = new Goals { fruit = 9, fruitType = kind } });
            Game.TapWhenReady("TargetImg");
            Assert.Equal("Collect 9 of these", Game.Text("LimitItem"));
        }
    }

    /// <summary>
    /// Buying takes all 12 diamonds, uses one snack on the spot and leaves 2. Closing the dialog
    /// costs nothing and gives nothing. Either way the level has to run again.
    /// </summary>
    [Theory]
    [InlineData(true, 0, 2)]
    [InlineData(false, 12, 0)]
    public void A_snack_that_is_not_owned_pauses_for_a_quick_buy_and_is_used_at_once(bool buys, int diamondsLeft, int snacksLeft)
    {
        Play(diamonds: 12);
        Game.Tap("PropSockBtn");
        Assert.False(Game.IsShown("PurchaseItemDialog"), "Boosters wait for the first order.");
        Game.Seconds(10);
        // The guest with the least patience shows whether a snack was used: his satisfaction can
        // only be above the noted value if it was refilled.
        Customer neediest = Scenes.FindAll<Customer>().Where(guest => guest.IsSeated).MinBy(guest => guest.Satisfaction)!;
        float patience = neediest.Satisfaction;

        Game.Tap("PropSockBtn");
        Assert.Equal(EGameStatus.EGSPaused, Status);
        string button = buys ? "PurchaseItemDialog/BG/EnterBtn" : "PurchaseItemDialog/BG/CloseBtn";
        Game.TapWhenReady(button);
        // A second tap right after the first must neither start another purchase nor stop the
        // level again.
        Game.Tap(button);
        Game.Seconds(2.5);
        Assert.Equal(EGameStatus.EGSRunning, Status);
        Assert.Equal(diamondsLeft, PlayerRuntimeData.PlayerDiamons());
        Assert.Equal(snacksLeft, Owned(EProp.EP_PropSnack));
        Assert.Equal(buys, neediest.Satisfaction > patience);
    }

    /// <summary>
    /// The level starts with no diamonds, and a single one arrives while the dialog is open. The
    /// tap on EnterBtn then cannot pay for the booster, and it must let the level go on instead of
    /// leaving it paused behind another offer.
    /// </summary>
    [Fact]
    public void Diamonds_that_did_not_cover_the_booster_resume_the_level_without_a_new_offer()
    {
        Play();
        Game.Seconds(10);
        Game.Tap("PropSockBtn");
        Game.Seconds(1);
        Wallet.Pay([new(Reward.Diamonds, 1)], Game.Find<PurchaseItemDialog>("PurchaseItemDialog"));
        Game.Tap("PurchaseItemDialog/BG/EnterBtn");
        Game.Seconds(2);
        Assert.Equal(EGameStatus.EGSRunning, Status);
        Assert.False(Game.IsShown("PurchaseItemDialog"));
    }

    /// <summary>
    /// Level 6 is where the lock opens: it is still there in the first frames and gone two seconds
    /// later. On level 5 it stays, and on level 7 it is not shown even at first.
    /// </summary>
    [Theory]
    [InlineData(5, true, true)]
    [InlineData(6, true, false)]
    [InlineData(7, false, false)]
    public void The_snack_unlocks_with_its_level(int level, bool lockedAtFirst, bool lockedLater)
    {
        Play(level: level);
        Game.Frames(2);
        Assert.Equal(lockedAtFirst, Game.IsShown("PropSockBtn/LockImg"));
        Game.Seconds(2);
        Assert.Equal(lockedLater, Game.IsShown("PropSockBtn/LockImg"));
    }
}
