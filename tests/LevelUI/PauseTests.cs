/*
 * Drives a running level through its pause panel and checks what survives: the level's status, the
 * boosters owned, the hearts, the gold and the diamonds. The tests begin with Play, then act as a
 * player would, by taps, key presses and passing time, and read the result from the static game
 * state. Waiting between the steps matters, since panels open and close over time and the status
 * follows them.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Features;
using Harborbite.Engine.Inputs;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Tests.LevelUI;

public class PauseTests : LevelScreensTest
{
    private const string SpeedItem = "booster100202";

    [Theory]
    [InlineData(1, 149, true)]
    [InlineData(2, 150, false)]
    public void A_booster_is_spent_once_if_it_is_on_when_the_panel_closes(int taps, int left, bool runs)
    {
        // With one tap the booster stays on, so 150 becomes 149. The panel closes twice, yet a
        // second booster must not go. With two taps it is on and off again, and 150 remain.
        Play();
        PropManager.AddProp((int)EProp.EP_PropSpeed, 150);
        Game.Tap("PauseBtn");
        // The label stops at 99 although 150 are owned.
        Assert.Equal("99", Game.Text($"{SpeedItem}/ItemCountImg"));
        for (int i = 0; i < taps; i++)
        {
            // Quick clicks would be one.
            Game.TapWhenReady(SpeedItem);
            Game.Seconds(0.6);
        }

        // The second pause comes while the panel is still shrinking away.
        Game.Tap("PauseReturnGameBtn");
        Game.Minimise(TimeSpan.FromSeconds(5));
        Game.Seconds(1);
        Assert.Equal(EGameStatus.EGSPaused, Status);
        Assert.True(Game.IsShown(SpeedItem));
        Game.Press(Key.Back);
        Game.Seconds(1);
        Assert.Equal(EGameStatus.EGSRunning, Status);
        Assert.Equal(left, Owned(EProp.EP_PropSpeed));
        Assert.Equal(runs, Game.IsShown("Buff/QuickPan"));
    }

    [Theory]
    [InlineData("loading")]
    [InlineData("continued")]
    [InlineData("quick buy closed")]
    public void A_level_that_begins_or_goes_on_without_the_focus_is_paused_at_once(string moment)
    {
        Play(limits: new Limits { timer = 20 }, diamonds: 12);
        if (moment == "continued")
            Game.TapWhenReady("RescuedBtns/BuyItemBtn");
        if (moment == "quick buy closed")
        {
            Game.Seconds(10);
            Game.Tap("PropSockBtn");
            Game.TapWhenReady("PurchaseItemDialog/BG/CloseBtn");
        }
        // For "loading" the focus goes before the level is entered, so the loading itself happens
        // without it. In the other two cases the level is already there and has just been released
        // by a tap.
        Game.App.SetFocused(false);
        if (moment == "loading")
            Game.EnterLevel(new LevelStart(10));
        // In the quick buy case 10 of the 20 seconds are already used up, so a level that ran on
        // unseen would be over by now.
        Game.Seconds(40);
        Assert.Equal(EGameStatus.EGSPaused, Status);
        Assert.True(Game.CanTap("PauseReturnGameBtn"));

        Game.App.SetFocused(true);
        Game.Tap("PauseReturnGameBtn");
        Game.Seconds(1);
        Assert.Equal(EGameStatus.EGSRunning, Status);
    }

    [Fact]
    public void Whoever_comes_back_to_a_minimised_level_first_has_to_see_that_it_is_paused()
    {
        Play();
        Game.Minimise(TimeSpan.FromMinutes(31));
        // The first tap comes 0.4 seconds after the return and must change nothing. The second
        // comes a second later, at 1.4, and lets the level run.
        foreach (EGameStatus status in new[] { EGameStatus.EGSPaused, EGameStatus.EGSRunning })
        {
            Game.Seconds(0.4);
            Game.Tap("PauseReturnGameBtn");
            Game.Seconds(0.6);
            Assert.Equal(status, Status);
        }
    }

    [Fact]
    public void The_level_goes_on_when_nobody_holds_it_any_more()
    {
        Play();
        Game.Tap("PauseBtn");
        WinBase notice = UIManager.OpenPanel("GoldenHatLevelBeginRemindPanel")!;
        Game.Seconds(0.5);
        notice.Close();
        Game.Seconds(1);
        Assert.Equal(EGameStatus.EGSPaused, Status);

        // The node is destroyed without closing the panel, so its hold on the level has to end
        // with the node itself and not only through a proper close.
        Game.Find("PauseBgPanel").Destroy();
        Game.Frames(2);
        Assert.Equal(EGameStatus.EGSRunning, Status);
    }

    [Fact]
    public void A_bought_pack_costs_the_discounted_price_and_ends_switched_on()
    {
        Play(diamonds: 30);
        StoreInfoTable store = CDManager.Table<StoreInfoTable>();
        store.Rows[store.Rows.FindIndex(row => row.id == 109)] =
            new StoreInfo { id = 109, itemId = (int)EProp.EP_PropSpeed, itemCount = 3, price = 30, flag = 4 };
        store.MakeDirectory();
        Game.Tap("PauseBtn");
        Game.TapWhenReady(SpeedItem);
        Game.TapWhenReady("PurchaseItemDialog/BG/EnterBtn");
        Game.TapWhenReady("PauseReturnGameBtn");
        Game.Seconds(1);
        // 30 diamonds less 6 makes 24 paid, a fifth below the row's price of 30. Of the 3 boosters
        // bought, one is spent when the panel closes, which leaves 2.
        Assert.Equal(6, PlayerRuntimeData.PlayerDiamons());
        Assert.Equal(2, Owned(EProp.EP_PropSpeed));
        Assert.True(PropManager.IsUseCutDownCookTime);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Leaving_costs_one_heart_even_if_it_has_grown_back(int grownBack)
    {
        Play();
        PlayerRuntimeData.PlayerEnergy(grownBack);
        Game.Tap("PauseBtn");
        Game.TapWhenReady("PauseReturnMainBtn");
        Game.TapWhenReady("EnterReturnMainPanel/BG/EnterBtn");
        // Both rows expect 4, so a heart gained during the level does not make quitting any
        // cheaper.
        Assert.Equal(4, PlayerRuntimeData.PlayerEnergy());
        Assert.Equal(EGameStatus.EGSFinish, Status);
        Assert.True(LevelOutcome.Waiting?.Ending == LevelEnding.Quit);
        Game.WaitUntilGone("PauseBgPanel");
    }

    [Fact]
    public void Whoever_leaves_a_level_with_its_goal_met_is_not_asked_and_has_won_it()
    {
        Play(limits: new Limits { timer = 120, noBurn = true });
        PropManager.AddProp((int)EProp.EP_PropSpeed, 1);
        int hearts = PlayerRuntimeData.PlayerEnergy();
        int gold = PlayerRuntimeData.PlayerGolds();
        // The level has to be left while the scene is still occupied. It empties only later,
        // behind the win panel.
        Game.WaitUntil(() => !GameInstance.IsSceneEmpty());
        PlayerLevelData.CurEarnGolds = 520;
        Game.Tap("PauseBtn");
        Assert.Equal("Finish level", Game.Text("PauseReturnMainBtn"));
        Game.TapWhenReady(SpeedItem);
        Game.TapWhenReady("PauseReturnMainBtn");
        Game.WaitFor("GameWinPanel");
        // The booster was switched on but is still owned, because the level ended instead of going
        // on. The 520 gold set above is paid in full, and one heart is added.
        Assert.Equal(
            (hearts + 1, gold + 520, 1), (PlayerRuntimeData.PlayerEnergy(), PlayerRuntimeData.PlayerGolds(), Owned(EProp.EP_PropSpeed)));

        Game.WaitUntil(GameInstance.IsSceneEmpty);
        Game.TapWhenReady("tocontinue/Button");
        Game.WaitUntilGone("GameWinPanel");
    }
}
