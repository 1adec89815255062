/*
 * Tests what a payment does to the purse, to the two counters in the city and to the marks kept in
 * the save. xUnit builds a new instance for each case, so the constructor puts the purse back to
 * 100 gold and 10 diamonds every time, and the prize of 200 gold and 30 diamonds should end at 300
 * and 40. Purse reads what the player owns, while Counters reads the texts on screen; the two
 * differ while a reward is still being shown, and most cases turn on that gap.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.StatusBar;
using Harborbite.Tests.City.Panels;

namespace Harborbite.Tests.Items;

public sealed class WalletTests : CityPanelTest
{
    private static readonly IReadOnlyList<Reward> prize = [new(Reward.Diamonds, 30), new(Reward.Gold, 200)];

    public WalletTests() => Purse = (100, 10);

    private (string Gold, string Diamonds) Counters => (Game.Text("GoldsTxt"), Game.Text("DiamonsTxt"));

    [Fact]
    public void A_marked_reward_is_paid_and_shown_once_also_if_the_game_ends_during_its_show()
    {
        // The same mark is paid before and after the restart. The second call returns null, so the
        // purse shows one prize, 100 + 200 and 10 + 30. Changing only Part makes another mark,
        // which is paid separately but stored in the same series list.
        var mark = new PaidMark("goldenhat", 2981);
        Assert.NotNull(Wallet.Pay(mark, prize, new RewardsPanel.Show()));
        Restart();

        Assert.Null(Wallet.Pay(mark, prize, new RewardsPanel.Show()));
        Assert.Equal((300, 40), Purse);
        Assert.False(Game.IsShown(Common.RewardsPanel));
        Assert.NotNull(Wallet.Pay(mark with { Part = "box3" }, prize));
        Assert.Equal(["goldenhat-2981", "goldenhat-2981/box3"], PlayerRuntimeData.SaveDataRef!.PaidMarks!["goldenhat"]);
    }

    [Fact]
    public void The_save_keeps_every_mark_of_the_latest_runs_of_each_series_and_no_more()
    {
        // Run 9999 is paid first and still has to go: the latest runs are those paid last, not
        // those with the highest number. Had it stayed in place of a later run, the count would
        // not come to 30 marks for each remembered run. An empty prize still leaves a mark.
        Wallet.Pay(new PaidMark("welcome"), prize);
        Wallet.Pay(new PaidMark("season", 9999), prize);
        for (int run = 1; run <= 100; run++)
        {
            for (int stage = 1; stage <= 30; stage++)
                Wallet.Pay(new PaidMark("season", run, $"{stage}"), []);
        }

        Assert.Equal(PaidMark.RememberedRuns * 30, PlayerRuntimeData.SaveDataRef!.PaidMarks!["season"].Count);
        Assert.True(new PaidMark("season", 101 - PaidMark.RememberedRuns, "1").IsPaid);
        Assert.True(new PaidMark("welcome").IsPaid);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Counters_wait_for_the_show_and_catch_up_however_it_ends(bool isCutOff)
    {
        Game.EnterBareCity(new LevelStart(1));
        Wallet.Pay(prize, new RewardsPanel.Show());
        Game.Seconds(3);
        Assert.Equal(("100", "10"), Counters);
        Assert.False(PlayerInfoPanel.AreCountersAtRest);

        // The panel can vanish without a tap, so both ways out must release the counters;
        // otherwise they would stay at the old sums.
        if (isCutOff)
            Game.Find(Common.RewardsPanel).Destroy();
        else
            Game.Tap(Common.RewardsPanel);
        Game.WaitUntil(() => PlayerInfoPanel.AreCountersAtRest);
        Assert.Equal(("300", "40"), Counters);
    }

    [Fact]
    public void A_shop_that_opens_over_a_reward_shows_all_that_can_be_spent()
    {
        Game.EnterBareCity(new LevelStart(1));
        Wallet.Pay(prize, new RewardsPanel.Show());
        Game.Seconds(1);
        Open(Common.ShopPanel);
        Assert.Equal(("300", "40"), Counters);
    }

    [Fact]
    public void A_spend_is_counted_at_once_and_takes_what_is_under_way_with_it()
    {
        Game.EnterBareCity(new LevelStart(1));
        // This payment is held for good, so only the spend can move a counter. Diamonds go to 10 +
        // 30 - 25 = 15, taking the held 30 along, while gold stays at 100.
        Wallet.Pay(prize).HoldWhile(() => true);
        PlayerRuntimeData.PlayerDiamons(-25);
        Game.Seconds(1.5);
        Assert.Equal(("100", "15"), Counters);
    }

    [Fact]
    public void Gold_for_another_city_leaves_this_ones_counter_alone()
    {
        PlayerRuntimeData.MakeWorldInfoIfNull(2);
        Game.EnterBareCity(new LevelStart(1));
        // The sum is read before the payment because city 2 may already start with gold; only the
        // rise of 200 matters.
        int before = PlayerRuntimeData.GetGoldsOfCity(2);
        Wallet.Pay(prize, new RewardsPanel.Show(), PayTerms.ToHighestCity);
        Game.Seconds(1.5);
        Assert.Equal(before + 200, PlayerRuntimeData.GetGoldsOfCity(2));
        Assert.Equal("100", Counters.Gold);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(-4000)]
    public void Endless_hearts_are_shown_at_once_and_begin_with_a_level_however_much_later(int daysLater)
    {
        PlayerRuntimeData.PlayerEnergy(-Common.GetPlayerMaxEnergy());
        // Two of the first prop and one of the second add up to the 1h 0m on the panel and the
        // 3600 seconds at the end. The time must not run before a level starts, whether the clock
        // moves on by days or far back.
        Wallet.Pay([new((int)EProp.EP_PropHeart15, 2)]);
        Wallet.Pay([new((int)EProp.EP_PropHeart30, 1)]);
        OpenLevel(4);
        Assert.Equal(("", "1h 0m"), (Game.Find<Label>("PowerCountTxt").Text, Game.Text("RecoveryTimeTxt")));

        Game.Restart(TimeSpan.FromDays(daysLater));
        Game.WaitForTitle();
        Game.Seconds(100);
        OpenLevel(4);
        Assert.False(PropManager.IsUseSuperHeart);
        Assert.Equal("1h 0m", Game.Text("RecoveryTimeTxt"));
        Assert.Equal("0", Game.Text("PlayBtn/Price/Text"));
        Game.Tap("Btns/Normal/PlayBtn");
        Game.WaitForScene(Common.GameScene1Name);
        Assert.True(PropManager.IsUseSuperHeart);
        Assert.Equal(3600, Global.SuperHeartTime);
    }
}
