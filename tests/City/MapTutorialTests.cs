/*
 * Plays the map with the tutorial switched on and checks that the two wait for each other:
 * ceremonies, offers and level panels hold back while a step is shown, and a lesson holds back
 * while a panel is open. The constructor clears away the forced steps, so a test meets only the
 * lesson it sets up, by its own rows in the tutorial table, by MeetLesson or by LeaveOnly.
 * FollowTutorial then plays the steps to their end, and the test looks at what the map does next
 * and whether camera, input and panels are free again.
 */
using Harborbite.City;
using Harborbite.City.Levels;
using Harborbite.City.LevelSelect;
using Harborbite.City.Ship;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Features;
using Harborbite.Core.Gating;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Friends;
using Harborbite.GoldExchange;
using Harborbite.Items;
using Harborbite.Offers;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Playtest.Tutorial;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Tests.City;

/// <summary>How the map takes turns with the tutorial.</summary>
public sealed class MapTutorialTests : IDisposable
{
    private const int FirstLostHeart = 2042;

    private readonly GameDriver game = new(new DriverOptions { Tutorial = true });

    public MapTutorialTests()
    {
        game.SkipForcedTutorial();
        // The lessons about tickets are marked as finished and saved, so that they do not come
        // between the steps under test.
        BeginnerGuideManager.FinishedOptTutorialsByType(TriggerType.TicketCount, saveToData: true);
    }

    private static bool IsExchangeShown => UIManager.CheckPanelOpeningByName(Common.LastCityGoldExchangePanel);

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(2901)]
    [InlineData(3901)]
    public void A_building_s_opening_waits_for_an_optional_or_an_activity_tutorial_and_then_goes_on_once(int first)
    {
        // The table now holds two steps: the first starts when building 103 is unlocked, the
        // second when the first is finished. Init has to be forced, so that the manager takes up
        // the new rows.
        CDManager.Put(new TutorialInfoTable
        {
            Rows = [Step(first, TriggerType.UnlockBuilding, 103, next: first + 1),
                Step(first + 1, TriggerType.FinishLastGuide, first, next: 0)],
        });
        BeginnerGuideManager.Init(forceInit: true);
        game.EnterCity(keys: 19);
        game.ReturnFromWin(20);
        game.TapWhenReady("Quset");
        game.TapWhenReady(Common.BuildingRewardsPanel);
        game.WaitUntil(() => BeginnerGuideManager.IsTutorialOpening);

        List<int> steps = [];
        game.FollowTutorial(step =>
        {
            steps.Add(step);
            game.Seconds(3);
            // The camera must keep the wider view of the opening through both steps, three seconds
            // each, and the level's panel must stay away. Only after the last step does the view
            // go back to its default size.
            Assert.Equal(9.9f, View.World.HalfHeight);
            Assert.False(game.IsShown(Common.LevelSelectPanel));
            return true;
        });
        // Each step was met once and in turn; a ceremony that started again would show its first
        // step twice.
        Assert.Equal([first, first + 1], steps);

        game.WaitFor(Common.LevelSelectPanel);
        game.Seconds(1);
        game.Press(Key.Back);
        Assert.Equal(21, PlayerRuntimeData.PlayerSelectedLevel);
        Assert.Equal(MainSceneManager.DefaultCameraSize, View.World.HalfHeight);
        // Time for a second opening to show itself after Back has closed the panel. None may come,
        // and no lock or touch handler may be left behind.
        game.Seconds(3);
        Assert.False(game.IsShown(Common.LevelSelectPanel) || Input.IsLocked);
        Assert.True(TouchEventsManager.TouchEventsDict.IsEmpty && TouchEventsManager.MoveableDict.IsEmpty);
    }

    [Fact]
    public void A_step_that_follows_the_ship_gives_the_camera_back()
    {
        game.EnterCity(keys: 13);
        game.WaitForQuietMap();
        int level = PlayerRuntimeData.PlayerCanSelectedMaxLevel(canMaxLevel: true);
        // The trigger is compared with a level's id, so it is taken from the highest level this
        // player can select and not written as a number.
        int levelId = CDManager.Table<LevelInfoTable>().GetLevelID(1, level, 1);
        PlayerRuntimeData.SetBeginnerGuideStatus(GuideSteps.VoyageBegins, 0);
        CDManager.Put(new TutorialInfoTable { Rows = [Step(2901, TriggerType.FirstBeginYacht, levelId, next: 0)] });
        BeginnerGuideManager.Init(forceInit: true);

        BeginnerGuideManager.CheckBeginYachtTutorial();
        game.WaitUntil(() => game.TutorialStep == 2901);
        // While the step runs, the camera's target hangs on another node, which carries it along;
        // afterwards the camera must no longer be guided.
        Assert.NotNull(CameraHandle.Instance!.Camera2D.Target.Parent);
        game.FollowTutorial();
        Assert.False(CameraHandle.Instance.Camera2D.IsGuided);
    }

    [Fact]
    public void The_gift_of_endless_hearts_explains_itself_and_leads_to_its_level()
    {
        game.MeetLesson(GuideSteps.HeartsGift);
        game.FollowTutorial();
        game.WaitFor(Common.LevelSelectPanel);
        game.Seconds(2);
        Assert.Equal(14, PlayerRuntimeData.PlayerSelectedLevel);
        Assert.True(PropManager.HasSuperHeart);
        Assert.Equal(0, game.TutorialStep);
        // With endless hearts the level costs nothing, and the price on the play button has to say
        // so.
        Assert.Equal("0", game.Text("PlayBtn/Price/Text"));
        Assert.True(PlayerRuntimeData.IsOptionalBegginerGuideFinished(GuideSteps.SuperHeart));
    }

    [Fact]
    public void Nothing_comes_up_while_the_first_lost_heart_is_explained()
    {
        game.EnterCity(keys: 24);
        Lessons.LeaveOnly(Lessons.FirstStepOf(FirstLostHeart));
        SocialSignIn.Instance.RemindSoon();
        // Set by hand to make the loss of a heart known to the map; quitting level 25 then gives
        // it a level to offer after the lesson and the reminder.
        PlayerRuntimeData.IsPlayReduceEnergy = true;
        PlayerRuntimeData.PlayerSelectedLevel = 25;
        new LevelOutcome(CDManager.Table<LevelInfoTable>().GetLevelInfo(1, 25, 1)!, LevelEnding.Quit).LeaveForMap();
        game.EnterCity();
        game.WaitUntil(() => game.TutorialStep == FirstLostHeart);
        game.Seconds(2);
        Assert.False(game.IsShown(Common.RemindToLogFaceBookPanel));
        game.FollowTutorial();
        game.TapWhenReady($"{Common.RemindToLogFaceBookPanel}/BG/CloseBtn");
        game.WaitFor(Common.LevelSelectPanel);
    }

    [Fact]
    public void The_lesson_of_the_lost_heart_does_not_cover_a_panel_that_the_player_has_opened()
    {
        game.EnterCity(keys: 24);
        Lessons.LeaveOnly(Lessons.FirstStepOf(FirstLostHeart));
        PlayerRuntimeData.IsPlayReduceEnergy = true;
        game.EnterCity();
        // Opened right after the map, before the lesson has begun. Four seconds are enough for it
        // to come up if it did not respect the panel.
        UIManager.OpenPanel(Common.BuyResultDialog);
        game.Seconds(4);
        Assert.False(BeginnerGuideManager.IsTutorialOpening);
    }

    [Fact]
    public void After_the_tour_of_the_shop_the_next_level_comes_and_no_offer()
    {
        game.WaitForLogin();
        PlayerRuntimeData.SetNoticeGiftEndTime(Common.DefNoticeGiftCdTime);
        game.MeetLesson(GuideSteps.ShopEntry);
        game.FollowTutorial();
        // Waits for either panel, so that an offer that came first would end the wait and fail the
        // next line at once instead of running into a timeout.
        game.WaitUntil(() => game.IsShown(Common.LevelSelectPanel) || game.IsShown(Common.NoticeGiftDialog));
        Assert.True(game.IsShown(Common.LevelSelectPanel));
        Assert.False(game.IsShown(Common.ShopPanel));
    }

    [Theory]
    [InlineData(9)]
    [InlineData(13)]
    [InlineData(18)]
    public void Whoever_opens_a_level_at_once_has_the_booster_of_which_its_lesson_speaks(int level)
    {
        BoosterInfo booster = BoosterGift.WaitingAt(1, level)!;
        game.EnterCity(keys: level - 2);
        // For level 13 the player enters with 11 keys, wins 12 and opens 13 at once, ahead of
        // whatever the map would show first.
        game.ReturnFromWin(level - 1);
        UIManager.CheckOpenLevelPanel(level);
        game.WaitUntil(() => game.TutorialStep != 0);
        game.FollowTutorial();
        game.Seconds(1);
        Assert.False(game.IsShown(Common.PurchaseItemDialog));
        Assert.True(game.Find<SelectPanelItem>($"booster{booster.id}").IsUsed);
        // Exactly the gift's count: the booster is chosen but not yet used up, and it was not
        // given twice.
        Assert.Equal(booster.defaultCount, PropManager.GetPropCount(booster.id));
    }

    [Fact]
    public void London_s_gold_exchange_waits_for_the_voyage_and_the_welcome_and_opens_once()
    {
        game.EnterCity(2);
        // Ends at the first step of the voyage or at the exchange, whichever comes first; three
        // more seconds then show that the exchange does not push in. ActivityCityID stays 0 until
        // it has really opened.
        game.WaitUntil(() => game.TutorialStep != 0 || IsExchangeShown);
        game.Seconds(3);
        Assert.False(IsExchangeShown);
        Assert.Equal(0, ExchangeLastCityGoldManager.Instance.ActivityCityID);

        game.FollowTutorial();
        game.WaitUntil(() => IsExchangeShown || BeginnerGuideManager.IsTutorialOpening);
        // Whatever comes after the voyage may come only when the ship has stopped and the camera
        // stands still.
        Assert.False(ShipMoveManager.Instance!.IsStart || Global.IsCityCameraMoving);
        game.FollowTutorial();
        game.TapWhenReady($"{Common.LastCityGoldExchangePanel}/BG/CloseBtn");
        game.Seconds(3);
        Assert.False(IsExchangeShown);
        Assert.Equal(2, ExchangeLastCityGoldManager.Instance.ActivityCityID);
        Assert.True(game.CanTap("Quset"));
    }

    /// <summary>
    /// Builds one row of the tutorial table: a bubble that a click finishes. A next of 0 ends the
    /// chain.
    /// </summary>
    private static TutorialInfo Step(int id, TriggerType trigger, int parameter, int next) => new()
    {
        id = id,
        nextId = next,
        trigger = (int)trigger,
        triggerParameter = parameter,
        finishCondition = (int)FinishCondition.ClickWin,
        action = new() { type = (int)TriggerAction.BubbleDialog, textId = TextIds.LondonOpens, dialogue = new() },
    };
}
