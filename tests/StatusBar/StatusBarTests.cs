/*
 * Checks the counters for gold, diamonds, hearts and stars that slide in and out on the city's
 * status bar, together with the menu, the reward panels and the general bar. Tests that need saved
 * values mostly set them before entering a bare city, and then let game seconds pass for slides
 * and counting. Payments held with HoldWhile stay in flight until Land is called, which lets a
 * test look at a counter before and after the arrival.
 */
using Harborbite.City.Celebrations;
using Harborbite.City.Menu;
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Gating;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.StatusBar;
using Harborbite.Tests.City.Panels;
using Harborbite.UI;

namespace Harborbite.Tests.StatusBar;

public sealed class StatusBarTests : CityPanelTest
{
    /// <summary>
    /// The order counts: CountersOnScreen keeps it, and the tests compare whole sequences.
    /// </summary>
    private static readonly IReadOnlyList<string> counters = ["GoldsBGImg", "DiamonsBGImg", "PowerBGImg", "StarBGImg"];

    /// <summary>
    /// Counters that have slid in have a Y below 0, those put away 0 or more. The query runs anew
    /// at each use, so it reflects the present frame.
    /// </summary>
    private IEnumerable<string> CountersOnScreen => counters.Where(name => Game.Find(name).AnchoredPosition.Y < 0);

    [Fact]
    public void Panels_get_their_counters_and_the_menu_comes_back_after_them()
    {
        Game.EnterBareCity(new LevelStart(6));
        Vector2 goldPlace = Game.Find("GoldsBGImg").AnchoredPosition;

        Open("DeviceUpgradePanel_1");
        Assert.Equal(["GoldsBGImg", "DiamonsBGImg"], CountersOnScreen);
        Assert.False(UIManager.CheckPanelOpeningByName(Common.MenuPanel));

        // Taking gold away must close the gap: the diamonds move to the place that gold had, which
        // was noted before the panel opened.
        HiddenTopUI._instance!.RewardsHidden(0, 5, 0, 0);
        Game.Seconds(1);
        Assert.Equal(["DiamonsBGImg"], CountersOnScreen);
        Assert.Equal(goldPlace, Game.Find("DiamonsBGImg").AnchoredPosition);

        Game.TapAndSettle("BG/CloseBtn");
        Assert.Equal(counters, CountersOnScreen);
        Assert.True(Game.CanTap("FlexibleBtn"));
        Assert.Equal("", $"{TouchEventsManager.TouchEventsDict}{TouchEventsManager.MoveableDict}");
    }

    [Fact]
    public void The_extra_counter_shows_one_item_at_a_time_and_counts_up_what_was_won()
    {
        const int Candy = (int)EProp.EP_PropCandy;
        PropManager.AddProp(Candy, 4);
        Game.EnterBareCity(new LevelStart(6));
        HiddenTopUI bar = HiddenTopUI._instance!;
        bar.ChoseImgIncludeSpecial((int)EProp.EP_PropSnack, [HUDType.Multifarious]);
        // The hold never ends by itself, so the three candies are paid but have not landed, and
        // the counter must still say 4.
        Payment won = Wallet.Pay([new(Candy, 3)]).HoldWhile(() => true);
        // Candy replaces the snack chosen before, so there is one text and not two.
        // MultifariousBGImg is not among the names in counters, which is why CountersOnScreen
        // gives just the diamonds.
        bar.ChoseImgIncludeSpecial(Candy, [HUDType.Diamond, HUDType.Multifarious]);
        Game.Seconds(1);
        Assert.Equal(["DiamonsBGImg"], CountersOnScreen);
        Assert.Equal(["4"], Game.Texts("MultifariousBGImg"));

        won.Land(Candy);
        Game.Seconds(1.5);
        Assert.Equal(["7"], Game.Texts("MultifariousBGImg"));
    }

    [Fact]
    public void A_city_reward_of_the_wrong_shape_has_no_rows_but_still_reaches_the_counter()
    {
        const int Diamonds = (int)EProp.EP_PropDiamonds;
        Purse = (0, 0);
        Game.EnterBareCity(new LevelStart(6));
        // The purse starts empty, so the 30 shown at the end must come from this payment, although
        // the panel lists no row for it.
        UIManager.GetPanelByName<CityPassRewardPanel>(Common.CityPassRewardPanel)!.Open(Wallet.Pay([new(Diamonds, 30)]), 310002, null);
        Game.TapWhenReady(Common.CityPassRewardPanel);
        Assert.Empty(Game.Find("RewardItems").Children);

        Game.Seconds(5);
        Assert.Equal("30", Game.Text("DiamonsTxt"));
    }

    [Fact]
    public void Buttons_answer_again_after_a_reward_panel_and_after_a_panel_that_did_not_open()
    {
        Game.EnterBareCity(new LevelStart(1));
        Wallet.Pay([new(Reward.Diamonds, 5)], new RewardsPanel.Show { Box = CommonRewardPanelBoxColor.Yellow });
        Game.Seconds(2);
        Game.TapAndSettle(Common.RewardsPanel);
        Game.TapAndSettle(Common.RewardsPanel);
        Game.Seconds(3);
        Assert.True(Game.CanTap("StarBGImg"));

        // With an empty level table the panel fails to open, with exactly one fault. The star
        // counter must still take a tap afterwards, so the failed opening may leave no input lock
        // behind.
        CDManager.Put(new LevelInfoTable());
        Assert.Single(Game.ExpectFaults(() => UIManager.OpenPanel(Common.LevelSelectPanel)));
        Game.TapAndSettle("StarBGImg");
        Assert.True(Game.IsShown(Common.DianosMesDialog));
    }

    [Fact]
    public void A_panel_can_ask_for_the_tokens_of_the_festival_beside_other_counters()
    {
        Game.EnterBareCity(new LevelStart(1));
        Assets.Put(Template.FullPath("Main/Stall"), Template.Parse("""
            <RewardInfosDialog like="Parts/MessageDialog" Counters="Diamonds, FestivalTokens"/>
            """));

        Open("Stall");
        Assert.Equal(["DiamonsBGImg"], CountersOnScreen);
        Assert.True(Game.Find("MultifariousBGImg") is { AnchoredPosition.Y: < 0, Children: [_] });
    }

    [Fact]
    public void No_click_waits_for_counters_that_slide()
    {
        Game.EnterBareCity(new LevelStart(1));
        HiddenTopUI._instance!.HideTopUi();
        // After these frames the counters are still on their way out, which the next line makes
        // sure of; otherwise the check of the lock would prove nothing.
        Game.Frames();
        Assert.NotEmpty(CountersOnScreen);
        Assert.False(Input.IsLocked);
    }

    /// <summary>
    /// A gain is held back until it lands: 5 is shown, then 7. A cost shows at once: 3 before the
    /// landing and 3 after.
    /// </summary>
    [Theory]
    [InlineData(2, "5")]
    [InlineData(-2, "3")]
    public void Tickets_that_are_still_flying_are_counted_when_they_arrive(int change, string atFirst)
    {
        PlayerRuntimeData.SaveDataRef!.PlayerTickets = 5;
        Payment flying = Wallet.Pay([new(Reward.Tickets, change)]).HoldWhile(() => true);
        Game.EnterBareCity(new LevelStart(1));
        Assert.Equal(atFirst, Game.Text("StarCountTxt"));

        flying.Land(Reward.Tickets);
        Game.Seconds(1.5);
        Assert.Equal($"{5 + change}", Game.Text("StarCountTxt"));
    }

    [Fact]
    public void A_lost_heart_is_taken_away_counted_down_to_and_full_again_in_any_language()
    {
        PlayerRuntimeData.PlayerEnergy(-1);
        PlayerRuntimeData.IsPlayReduceEnergy = true;
        Game.EnterBareCity(new LevelStart(1));
        Game.Seconds(1);
        Assert.False(PlayerRuntimeData.IsPlayReduceEnergy);
        Assert.Equal("4", Game.Text("PowerCountTxt"));
        // The missing heart is just under 30 minutes away by now; the last digit is left open
        // because seconds pass. The hour away below outlasts that and fills up the hearts.
        Assert.StartsWith("29m 5", Game.Text("RecoveryTimeTxt"));

        Game.Minimise(TimeSpan.FromHours(1));
        Game.Seconds(1);
        Assert.Equal(("5", "Full"), (Game.Text("PowerCountTxt"), Game.Text("RecoveryTimeTxt")));

        LanguageManager.Instance.CurrentLanguage = LanguageType.German;
        LanguageManager.Instance.ChangeAllActiveTxt();
        Assert.Equal("Voll", Game.Text("RecoveryTimeTxt"));

        PropManager.AddProp((int)EProp.EP_PropHeart15, 1);
        Game.Seconds(2);
        Assert.Equal("15 min 0 s", Game.Text("RecoveryTimeTxt"));
        Assert.Equal("", Game.Find<Label>("PowerCountTxt").Text);
    }

    [Fact]
    public void A_reward_icon_shows_the_gold_in_use_and_counts_up_after_popping_in()
    {
        Game.EnterBareCity(new LevelStart(1));
        Node icon = Template.Parse("""<RewardItem><Image/><Label name="RewardTxt"/></RewardItem>""").Instantiate(UIManager.UIRoot);
        icon.Require<RewardItem>().FillInfo((int)EProp.EP_PropGolds, 250, isJump: true);
        icon.Require<RewardItem>().Show(0.5f, 0.5f, 1);
        Assert.Equal("1", icon.Require<Image>().Sprite!.Name);

        // Counting waits for the icon to pop in: 0.9 seconds after Show it still says x0, and at
        // 2.4 seconds it has reached x250.
        Game.Seconds(0.9);
        Assert.Equal("x0", Game.Text("RewardTxt"));
        Game.Seconds(1.5);
        Assert.Equal("x250", Game.Text("RewardTxt"));
    }

    [Fact]
    public void The_general_bar_follows_its_currencies()
    {
        const int Diamonds = (int)EProp.EP_PropDiamonds, Candy = (int)EProp.EP_PropCandy;
        Purse = (0, 10);
        Game.EnterBareCity(new LevelStart(1));
        UIManager.GetUIHud([Diamonds, (int)EProp.EP_PropSnack]);
        // Index 1 is the second entry, so candy replaces the snack and diamonds stay first. From
        // 10 and none, the gains below make 40 and 2.
        UIManager.ReplayHudCurrencyByIndex(1, Candy);

        PropManager.AddProp(Diamonds, 30);
        PropManager.AddProp(Candy, 2);
        Game.Seconds(1.1);
        Assert.Equal(["40", "2"], Game.Texts("GeneralHud"));
    }

    [Fact]
    public void The_menu_offers_reached_features_and_folds_by_itself()
    {
        Game.EnterBareCity(new LevelStart(5));
        Assert.False(Game.IsShown("BackpackBtn_4"));

        PropManager.AddProp((int)EProp.EP_PropCandy, 199);
        Game.EnterBareCity(new LevelStart(6));
        Game.TapAndSettle("FlexibleBtn");
        // Left alone, the menu is still open after 55 seconds and folded five seconds later.
        Game.Seconds(55);
        Assert.True(Game.CanTap("BackpackBtn_4"));
        Game.Seconds(5);
        Assert.False(Game.CanTap("BackpackBtn_4"));

        Game.TapAndSettle("FlexibleBtn");
        Game.TapAndSettle("BackpackBtn_4");
        // A slot shows at most 99, so 199 candies fill three: 99, 99 and 1.
        Assert.Equal(["x99", "x99", "x1"], Game.Texts("BackpackPanel").Where(text => text.StartsWith('x')));
    }

    /// <summary>
    /// The row belongs to city 2. In city 1 even 90 passed levels do not open it, in city 2 it
    /// takes 5, and in city 3 it is open from the start. The values -1 and -99 give Hide and
    /// FuncLock even though city 3 has been reached.
    /// </summary>
    [Theory]
    [InlineData(5, 1, 90, EUnOpenState.LevelLock)]
    [InlineData(5, 2, 4, EUnOpenState.LevelLock)]
    [InlineData(5, 2, 5, EUnOpenState.Normal)]
    [InlineData(5, 3, 0, EUnOpenState.Normal)]
    [InlineData(-1, 3, 9, EUnOpenState.Hide)]
    [InlineData(-99, 3, 9, EUnOpenState.FuncLock)]
    public void A_feature_of_the_second_city_opens_with_its_level(int from, int city, int passed, EUnOpenState state)
    {
        CDManager.Put(new UnOpenFuncInfoTable { Rows = [new() { id = 1, mapID = 2, levels = from }] });
        Assert.Equal(state, UnOpenFuncManager.Instance.IsUnlock(1, city, passed));
    }
}
