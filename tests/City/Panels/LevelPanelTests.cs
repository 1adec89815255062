/*
 * Drives the panel from which a level is started, through taps on the real interface. Most tests
 * first set the player's stock or the level's data, since the panel is filled when it opens, then
 * open it with OpenLevel or Open, tap, and compare the texts with the player's data. Boosters get
 * the closest look: choosing one in its slot must cost nothing until the level starts. Waits
 * between taps matter, because some tests look for what happens when a second tap or a change
 * arrives early.
 */
using Harborbite.Analytics;
using Harborbite.City.LevelSelect;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Features;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Inputs;
using Harborbite.Items;
using Harborbite.Level.Control;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Tests.City.Panels;

public sealed class LevelPanelTests : CityPanelTest
{
    private const int Speed = (int)EProp.EP_PropSpeed;
    private const int TimedSpeed = 100901;
    private const string SpeedSlot = "booster100202";
    private const string Play = "Btns/Normal/PlayBtn";

    private bool IsSpeedChosen => Game.Find<SelectPanelItem>(SpeedSlot).IsUsed;

    [Fact]
    public void Shows_goals_limits_and_prizes_anew_at_each_opening()
    {
        // Opening and closing once fills the panel with the table's own data, so that leftovers
        // would show when it is opened again with the values set below.
        OpenLevel(3, subLevel: 2);
        Game.TapAndSettle("LevelSelectExitBtn");
        PlayerRuntimeData.LevelInfo!.goals = new() { gold = 1250, likes = 4, fruitType = 99, fruit = 3 };
        PlayerRuntimeData.LevelInfo.limits = new() { timer = 90, noBurn = true };
        PlayerRuntimeData.LevelInfo.orders.minExtraTime = 0;
        PlayerRuntimeData.LevelInfo.orders.maxExtraTime = 20;
        Open(Common.LevelSelectPanel);

        Assert.Equal("Level 3-2", Game.Text("LevelTxt"));
        // Three goals are set but two texts are expected: the fruit goal with type 99 must not
        // appear.
        Assert.Equal(["1250", "4"], Game.Texts("TargetPanel"));
        Assert.Equal(["remain_time", "bunengzuohu"], Game.Find("LimitsPanel").Children.Select(badge => badge.Name));
        // The time shown is the limit plus the largest extra time: 90 + 20 = 110.
        Assert.Contains("110", Game.Texts("LimitsPanel/remain_time").Single());
        Assert.Equal([false, true, false], Enumerable.Range(1, 3).Select(star => Game.IsShown($"LevelLight_{star}/keyTicket")));
        Game.TapAndSettle("TargetPanel/1/TargetImg");
        Assert.Contains("1250", Game.Text("LimitItem/LimitTxt"));
    }

    [Fact]
    public void A_booster_is_spent_only_when_the_level_really_starts()
    {
        PropManager.AddProp(Speed, 2);
        OpenLevel(9);
        Game.TapAndSettle(SpeedSlot);

        // Cleared so that a refused start can be told from a real one: the value must still be 0
        // after the tap that comes during a scene change.
        PlayerRuntimeData.SaveDataRef!.PlayerWorldInfos.Worlds[0].LastEnterMaxLevel = 0;
        Global.IsJumpingScene = true;
        Game.Tap(Play);
        Assert.Equal(2, PropManager.GetPropCount(Speed));
        Assert.Equal(0, PlayerRuntimeData.LastEnterMaxLevelByWorld(1));

        Global.IsJumpingScene = false;
        // Two quick taps may spend just one booster, so the stock goes from 2 to 1.
        DoubleClick(Play);
        Game.WaitForScene(Common.GameScene1Name);
        Assert.Equal(1, PropManager.GetPropCount(Speed));
        Assert.True(PropManager.GetPropStatus(Speed));
        Assert.False(PlayerRuntimeData.sIsSelectLevelUIOpened);
    }

    /// <summary>
    /// With none owned the loan alone must make the slot usable; with two owned the stock must
    /// still be two after the start.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void A_booster_that_an_event_lends_works_and_costs_the_player_none_of_his_own(int owned)
    {
        PropManager.AddProp(Speed, owned);
        FeatureList.Add(new Lender());
        OpenLevel(9);
        Game.TapAndSettle(SpeedSlot);
        Game.Tap(Play);
        Game.WaitForScene(Common.GameScene1Name);
        Assert.Equal(owned, PropManager.GetPropCount(Speed));
        Assert.True(PropManager.GetPropStatus(Speed));
    }

    /// <summary>
    /// Goals, limits and the booster expected for them. The same goal of 5 dishes leads to 100202
    /// if the level has a timer of 60, and to 100203 if it has none.
    /// </summary>
    public static TheoryData<Goals, Limits, int> Recommendations => new()
    {
        { new() { gold = 500 }, new(), 100201 },
        { new() { likes = 5 }, new(), 100202 },
        { new() { dishes = 5 }, new() { timer = 60 }, 100202 },
        { new() { dishes = 5 }, new(), 100203 },
        { new() { combo = 50 }, new(), 100204 },
    };

    [Theory]
    [MemberData(nameof(Recommendations))]
    public void The_booster_that_helps_most_is_recommended_wherever_it_stands_in_the_row(Goals goals, Limits limits, int booster)
    {
        // The player owns one of each, so the stock gives no reason to prefer any of them.
        foreach (int id in new[] { 100201, 100202, 100203, 100204, 100206 })
            PropManager.AddProp(id, 1);
        Game.EnterBareCity(new LevelStart(80)
        {
            Change = level =>
            {
                level.goals = goals;
                level.limits = limits;
            },
        });
        Open(Common.LevelSelectPanel);
        // Collects the slots whose tip is active. The comparison with a list of one fails both
        // when no slot is marked and when a second one is.
        List<SelectPanelItem> marked = Scenes.FindAll<SelectPanelItem>().FindAll(slot => slot.Node.Child("RecommendTip").Active);
        Assert.Equal([booster], marked.Select(slot => slot.itemID));
    }

    [Fact]
    public void The_chosen_boosters_are_reported_by_their_ids()
    {
        PropManager.AddProp(Speed, 1);
        OpenLevel(9);
        Game.TapAndSettle(SpeedSlot);
        Game.Tap(Play);
        Game.WaitUntil(() => Game.Events("missionStarted").Count > 0);
        Assert.Equal($"{Speed}", Game.Events("missionStarted")[0].GetProperty("missionBoosts").GetString());
    }

    [Fact]
    public void Without_a_heart_nothing_starts_and_the_choice_stays()
    {
        PropManager.AddProp(Speed, 1);
        // Takes away as many hearts as a player can have at most, so none is left.
        PlayerRuntimeData.PlayerEnergy(-Common.PlayerMaxEnergy);
        OpenLevel(9);
        Game.TapAndSettle(SpeedSlot);
        Game.TapAndSettle(Play);
        // Back has to clear away what the refused start brought up, or Play could not be tapped in
        // the check below.
        Game.Press(Key.Back);
        Game.Seconds(1.5);

        Assert.True(Game.CanTap(Play) && IsSpeedChosen);
        Assert.True(Game.Find<ClipPlayer>($"{SpeedSlot}/ItemIconImg/Picture").IsPlaying);
        Assert.Equal(1, PropManager.GetPropCount(Speed));
    }

    [Fact]
    public void A_booster_is_locked_until_its_level_and_a_bought_one_is_chosen_visibly()
    {
        Purse = (0, 100);
        OpenLevel(8);
        Game.TapAndSettle(SpeedSlot);
        Assert.Contains("Los Angeles", Game.Text("LimitItem/LimitTxt"));

        OpenLevel(9);
        Game.TapAndSettle(SpeedSlot);
        // Two quick taps must buy one pack: 3 boosters for 27 diamonds, which leaves 73 of 100. A
        // second pack would show in both numbers.
        DoubleClick($"{Common.PurchaseItemDialog}/BG/EnterBtn");
        Game.Seconds(3);
        Assert.Equal((3, 73), (PropManager.GetPropCount(Speed), Purse.Diamonds));
        Assert.True(IsSpeedChosen && Game.IsShown($"{SpeedSlot}/UsedImg/DuigouImg"));
    }

    [Theory]
    [InlineData(true, "ItemTimeImg/ItemTimeTxt")]
    [InlineData(false, "UsedImg/DuigouImg")]
    public void A_pack_is_chosen_visibly_also_if_it_brings_a_timed_booster_or_fewer_than_three(bool isTimed, string sign)
    {
        Purse = (0, 100);
        OpenLevel(9);
        Game.TapAndSettle(SpeedSlot);
        Game.Tap($"{Common.PurchaseItemDialog}/BG/EnterBtn");
        // The stock changes right after the purchase, before the slot is looked at. Either a timed
        // booster joins the three, and the slot must show its time, or two of the three are used
        // and the one left must still carry the tick.
        if (isTimed)
            PropManager.AddProp(TimedSpeed, 1);
        else
            PropManager.UseProp(Speed, BoostUsedLocation.LEVEL_START, 2);
        Game.Seconds(3);
        Assert.True(IsSpeedChosen && Game.IsShown($"{SpeedSlot}/{sign}"));
    }

    /// <summary>
    /// The dialog is filled with 3 boosters for 30 diamonds. From 100 that leaves 70; 29 is one too
    /// few, so nothing is bought and the prompt appears instead.
    /// </summary>
    [Theory]
    [InlineData(100, 3, 70)]
    [InlineData(29, 0, 29)]
    public void A_confirmed_pack_is_bought_once_or_the_missing_diamonds_are_offered(int diamonds, int bought, int diamondsLeft)
    {
        Purse = (0, diamonds);
        Game.EnterBareCity(new LevelStart(9));
        CDManager.Table<StoreInfoTable>().GetStoreInfoFromPropID(Speed, out int storeID, out _, out _, out _);
        UIManager.GetPanelByName<LevelSelectEnterBuyItemPanel>(Common.LevelSelectEnterBuyItemPanel)!.FillInfo(storeID, Speed, 3, 30);
        Open(Common.LevelSelectEnterBuyItemPanel);
        DoubleClick("EnterBuyBtn");
        Game.Seconds(2);
        Assert.Equal(bought == 0, Game.IsShown(Common.PromptPanel));
        Assert.Equal($"{diamondsLeft}", Game.Text("DiamonsTxt"));

        // The numbers are read again after a restart, so the purchase must have reached the save
        // and not just the screen.
        Restart();
        Assert.Equal((bought, diamondsLeft), (PropManager.GetPropCount(Speed), Purse.Diamonds));
    }

    [Theory]
    [InlineData(LevelType.LT_Tournament, "TopRank")]
    [InlineData(LevelType.LT_ActivityMap, "Activity")]
    public void An_events_level_has_its_banner_and_no_upgrade_button(LevelType kind, string banner)
    {
        Game.EnterBareCity(new LevelStart(9) { Change = level => level.levelType = (int)kind });
        Open(Common.LevelSelectPanel);
        Assert.True(Game.IsShown($"LevelType/{banner}") && Game.CanTap("Btns/Activity/PlayBtn"));
        Assert.False(Game.IsShown("LevelType/Normal") || Game.IsShown("Btns/Normal") || Game.IsShown("RuzAndTip/Normal"));
    }

    [Fact]
    public void After_a_loss_the_kitchen_can_be_upgraded_and_the_level_tried_again()
    {
        Game.EnterLevel(new LevelStart(3));
        // Kept for comparison: trying again must produce another level object, so waiting for any
        // current level would end too early.
        var lost = Game.Level;
        Open(Common.GameFailPanel);
        Game.TapAndSettle("Btns/Normal/UpgradeBtn");
        Game.TapAndSettle("DeviceUpgradePanel_1/BG/CloseBtn");
        Assert.Equal("Retry", Game.Text($"{Play}/Text"));

        Game.TapWhenReady(Play);
        Game.WaitUntil(() => GameLogicManager.Current is { } again && again != lost);
    }

    [Fact]
    public void A_timed_booster_stays_chosen_until_it_runs_out()
    {
        PropManager.AddProp(TimedSpeed, 1);
        OpenLevel(9);
        Game.TapAndSettle(SpeedSlot);
        Assert.True(IsSpeedChosen);
        // A little of the half hour has already passed, so the text starts with 29 minutes. Moving
        // the server's clock on by 30 then takes the booster past its end.
        Assert.StartsWith("29m", Game.Text("ItemTimeTxt"));

        Global.SetServerTimeUtc(Global.GetServerTimeUtc().AddMinutes(30));
        Game.Frames(2);
        Assert.False(IsSpeedChosen);
    }

    /// <summary>
    /// Has the speed booster in the general temporary package but not in the level's own, and
    /// answers false when asked to use it up.
    /// </summary>
    private sealed class Lender : Feature, IBoosterLender
    {
        public bool IsHaveItemInTmpPackage(int itemID) => itemID == Speed;

        public bool IsHaveItemInLevelTmpPackage(int itemID) => false;

        public bool UseItemAtTmpPackage(int itemID) => false;
    }
}
