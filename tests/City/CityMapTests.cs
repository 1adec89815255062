/*
 * Plays the city map as a player meets it: the voyage in, dragging and zooming, prizes that fly
 * after a win, buildings that open, and the rewards they pay. Most tests enter the city with a
 * number of keys, come back from a won level through ReturnFromWin and then read texts, visibility
 * and the saved record. Several restart the game in the middle of an animation to prove that a
 * reward is paid exactly once. Each test has its own GameDriver, made with the instance and
 * disposed after it, while WaitForPanelOf and OpenBuilding hold the steps that recur.
 */
using Harborbite.City;
using Harborbite.City.Buildings;
using Harborbite.City.Celebrations;
using Harborbite.City.Levels;
using Harborbite.City.Ship;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Features;
using Harborbite.Core.Gating;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Items;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Tests.City;

public sealed class CityMapTests : IDisposable
{
    /// <summary>
    /// The package whose diamonds are expected when the second restaurant opens; DiamondsIn looks
    /// up the amount.
    /// </summary>
    private const int SecondRestaurantPackage = 8100302;

    private readonly GameDriver game = new();

    private static View Seen => View.World;

    private static bool IsLevelPanelOpen => UIManager.CheckPanelOpeningByName(Common.LevelSelectPanel);

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Expected payments come from the game's own table, so a change of amounts there needs no
    /// change in the tests. A package without diamonds gives zero.
    /// </summary>
    internal static int DiamondsIn(int package) => CDManager.Table<DailyBonusInfoTable>().GetBonusItemsByTreasureID(package)!
        .Where(item => item.itemId == (int)EProp.EP_PropDiamonds).Sum(item => item.param);

    [Fact]
    public void A_new_player_sails_in_and_can_open_only_the_first_level()
    {
        game.EnterCity();
        Assert.True(ShipMoveManager.Instance!.IsStart);
        game.WaitForQuietMap();
        Assert.Equal(1, PlayerRuntimeData.ShipShopType());
        // The first ten levels are coloured from the start, but colour alone does not open a
        // level: the tap on level 4 below must do nothing.
        Assert.True(game.IsShown("SelBtn-1-10/Color"));
        Assert.False(game.IsShown("SelBtn-1-11/Color"));

        game.Tap("SelBtn-1-4");
        game.Seconds(1);
        Assert.False(IsLevelPanelOpen);
        game.Tap("SelBtn-1-1");
        WaitForPanelOf(1);
    }

    [Fact]
    public void A_drag_glides_on_until_the_next_press_stays_on_the_map_and_presses_nothing()
    {
        game.EnterCity(keys: 9);
        game.WaitForQuietMap();
        float before = Seen.Center.X;
        // Dragging 300 to the left moves the view about three world units to the right; any
        // movement after letGo is the glide.
        game.Drag("SelBtn-1-10", new Vector2(-300, 0));
        float letGo = Seen.Center.X;
        game.Seconds(2);
        Assert.InRange(letGo - before, 2.9, 3.4);
        Assert.True(Seen.Center.X > letGo + 0.5f);
        Assert.False(IsLevelPanelOpen || Input.IsLocked);

        // A pull of 700 upwards is more than the map has room for, so the view must stop at its
        // lower edge, -15.
        game.Drag(new Vector2(900, 200), new Vector2(900, 900));
        game.Seconds(1);
        Assert.Equal(-15, Seen.Area.Min.Y, 0.01);

        // A new drag sets the map gliding again, and the tap must stop it at once: the centre is
        // compared exactly, with no tolerance.
        game.Drag(new Vector2(900, 500), new Vector2(600, 500));
        game.TapAt(new Vector2(900, 200));
        float held = Seen.Center.X;
        game.Seconds(1);
        Assert.Equal(held, Seen.Center.X);
    }

    [Fact]
    public void The_wheel_zooms_towards_the_pointer_within_the_limits()
    {
        game.EnterCity(keys: 45);
        game.WaitForQuietMap();
        Vector2 pointedAt = game.Find("SelBtn-1-44").ScreenPosition;
        // Ten steps reach the nearest zoom, a half height of 4.7. The level under the pointer may
        // shift by at most 8 on the screen meanwhile.
        game.Wheel(10, "SelBtn-1-44");
        game.Seconds(1);
        Assert.Equal(4.7f, Seen.HalfHeight);
        Assert.InRange(Vector2.Distance(pointedAt, game.Find("SelBtn-1-44").ScreenPosition), 0, 8);

        game.Wheel(-20);
        game.Seconds(1);
        Assert.Equal(11, Seen.HalfHeight);
        Assert.False(Input.IsLocked);
    }

    [Fact]
    public void A_refused_move_drops_its_action_and_an_overtaken_one_hands_it_on()
    {
        game.EnterCity(keys: 5);
        List<string> ran = [];
        // Level 91 is past the city's ninety, so the move returns false and its action is dropped.
        Assert.False(CameraHandle.Instance!.MoveToLevel(91, 1, () => ran.Add("refused")));
        // The next call replaces this move before any time has passed. Its action must still run,
        // and ahead of the last one.
        CameraHandle.Instance.MoveToLevel(50, 5, () => ran.Add("overtaken"));
        CameraHandle.Instance.MoveToLevel(2, 1, () => ran.Add("last"));
        game.Seconds(6);
        Assert.Equal(["overtaken", "last"], ran);
    }

    [Fact]
    public void After_a_win_the_key_flies_to_its_building_and_the_next_level_is_offered()
    {
        game.EnterCity(keys: 2);
        game.ReturnFromWin(3);
        // Read straight after the return, while the key is in the air: sign and star still show
        // the state before the win. They change by the time the next level's panel opens.
        Assert.Equal("2/10", game.Text("KeyTips/Pos_2"));
        Assert.False(game.IsShown("SelBtn-1-3/Star_1"));
        WaitForPanelOf(4);
        Assert.Equal("3/10", game.Text("KeyTips/Pos_2"));
        Assert.True(game.IsShown("SelBtn-1-3/Star_1"));
    }

    [Fact]
    public void A_landmark_s_present_comes_when_its_last_key_has_landed()
    {
        game.EnterCity(keys: 19);
        game.ReturnFromWin(20);
        // One second in, the third building's sign is up but the key has not landed, so the
        // scissors must not be there yet.
        game.Seconds(1);
        Assert.True(game.IsShown("KeyTips/Pos_3"));
        Assert.False(game.IsShown(MapWays.Scissors));
        game.WaitForQuietMap();
        game.TapWhenReady(MapWays.Scissors);
        game.WaitFor(Common.BuildingRewardsPanel);
    }

    [Fact]
    public void A_ticket_is_counted_when_it_lands_and_a_third_star_closes_the_level()
    {
        game.EnterCity(keys: 2);
        int tickets = PlayerRuntimeData.PlayerTickets();
        game.ReturnFromWin(2, subLevel: 2);
        // The ticket is still flying after 1.3 seconds, so the panel must show the old number; the
        // new one is expected after the landing.
        game.Seconds(1.3);
        Assert.Contains($"{tickets}", game.Texts(Common.PlayerInfoPanel));
        WaitForPanelOf(3);
        // Closed directly, so that the second return starts from a free map.
        UIManager.ClosePanel(Common.LevelSelectPanel);
        game.Seconds(1);
        Assert.Contains($"{tickets + 1}", game.Texts(Common.PlayerInfoPanel));

        // The single star stays until the flight is over; then the big star takes its place and
        // the button no longer responds.
        game.ReturnFromWin(2, subLevel: 3);
        Assert.True(game.IsShown("SelBtn-1-2/Star_1"));
        Assert.False(game.IsShown("SelBtn-1-2/BigStar"));
        WaitForPanelOf(3);
        Assert.False(game.IsShown("SelBtn-1-2/Star_1"));
        Assert.True(game.IsShown("SelBtn-1-2/BigStar"));
        Assert.False(game.Find<Button>("SelBtn-1-2").Interactable);
    }

    [Fact]
    public void The_back_key_folds_the_side_menu_before_it_leaves_the_city()
    {
        game.EnterCity(keys: 2);
        game.WaitForQuietMap();
        game.TapAndSettle("FlexibleBtn");
        // The first press is spent on the menu, so no change of scene may have begun; the second
        // one leaves.
        game.Press(Key.Back);
        game.Seconds(1);
        Assert.False(game.CanTap("SettingBtn_5"));
        Assert.False(Global.IsJumpingScene);

        game.Press(Key.Back);
        game.WaitForScene(Common.GameStartupScene);
    }

    [Theory]
    [InlineData(MapGoal.Ticket, 1)]
    [InlineData(MapGoal.NewestLevel, 5)]
    public void Whoever_comes_for_a_ticket_or_for_the_next_level_finds_its_panel_open(MapGoal goal, int level)
    {
        game.EnterCity(keys: 4);
        // The errand is left before the map loads and is carried out on entry. With four keys the
        // ticket leads to level 1 and the newest level is 5.
        new MapErrand(goal).LeaveForMap();
        game.EnterCity();
        WaitForPanelOf(level);
    }

    [Theory]
    [InlineData(-3)]
    [InlineData(2)]
    public void Miscounted_keys_and_lost_tickets_are_put_right_on_entry(int surplus)
    {
        game.EnterCity(keys: 6);
        int tickets = PlayerRuntimeData.PlayerTickets();
        // The arguments are added to the balance: -3 leaves three keys and 2 makes eight, and
        // entry must bring either back to 6. The tickets are brought down to zero and come back as
        // 1.
        PlayerRuntimeData.PlayerKeys(surplus);
        PlayerRuntimeData.PlayerTickets(-tickets);
        game.EnterCity();
        Assert.Equal((6, 1), (PlayerRuntimeData.PlayerKeys(), PlayerRuntimeData.PlayerTickets()));
    }

    [Fact]
    public void An_unlocked_item_flies_off_once_and_the_building_curtain_lifts_by_itself()
    {
        game.EnterCity(keys: 2);
        // The same dialog is opened twice: the first time an item flies off, the second time there
        // is none left to fly.
        foreach (bool hasItem in new[] { true, false })
        {
            UIManager.OpenPanel(nameof(UnlockDialog));
            game.TapWhenReady("EnterBtn");
            game.WaitUntilGone(nameof(UnlockDialog));
            Assert.Equal(hasItem, game.IsShown("unlockitem"));
            game.WaitUntilGone("unlockitem", 1.2);
        }

        UIManager.OpenPanel(Common.HomeBuildAnimationPanel);
        // After 1.5 seconds the curtain still blocks the map; a second later it must have lifted
        // without a tap.
        game.Seconds(1.5);
        Assert.Equal("Working…", game.Text("WorkingTxt"));
        Assert.False(game.CanTap("SelBtn-1-3"));
        game.Seconds(1);
        Assert.True(game.CanTap("SelBtn-1-3"));
    }

    [Fact]
    public void A_key_with_nowhere_to_land_still_frees_the_player()
    {
        game.EnterCity(keys: 2);
        game.ReturnFromWin(3);
        // Hides the sign while the key is on its way to it. The next panel must open all the same,
        // and the hold on map touches must be released, or the player would be stuck.
        game.Find("KeyTips/Pos_2").Active = false;
        WaitForPanelOf(4);
        Assert.False(TouchEventsManager.TouchEventsDict.Holds(TouchEventsType.Map));
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(1, 2)]
    [InlineData(1, 3.3)]
    [InlineData(2, 0.5)]
    [InlineData(2, 2)]
    public void A_level_that_is_chosen_while_prizes_fly_opens_at_once_and_is_the_only_one(int subLevel, double seconds)
    {
        game.EnterCity(keys: 2);
        int tickets = PlayerRuntimeData.PlayerTickets();
        // The first star is won on level 3, which is new with two keys; the second on level 2,
        // which is already passed.
        int won = 4 - subLevel;
        game.ReturnFromWin(won, subLevel);
        game.Seconds(seconds);
        game.Tap("SelBtn-1-1");
        game.Seconds(0.5);
        Assert.True(IsLevelPanelOpen);
        Assert.Equal(1, PlayerRuntimeData.PlayerSelectedLevel);
        Assert.True(game.IsShown($"SelBtn-1-{won}/Star_1"));
        // Choosing a level must end the flight at once, with the star already in place.
        Assert.Null(Scenes.Find<LevelBtnTKFly>());

        game.Seconds(1);
        UIManager.ClosePanel(Common.LevelSelectPanel);
        // Leaves time for a panel from the interrupted flight to appear late, which it must not.
        // The counts must be complete nevertheless: a second star adds one ticket, a first star
        // none.
        game.Seconds(3);
        Assert.False(IsLevelPanelOpen);
        Assert.Equal($"{PlayerRuntimeData.PlayerKeys()}/10", game.Text("KeyTips/Pos_2"));
        Assert.Contains($"{tickets + subLevel - 1}", game.Texts(Common.PlayerInfoPanel));
    }

    [Fact]
    public void A_level_with_a_gift_waits_for_the_gift_to_be_taken_once()
    {
        game.EnterCity(keys: 4);
        game.ReturnFromWin(5);
        // Long enough for the panel to open by itself if the gift did not hold it back.
        game.Seconds(6);
        Assert.False(IsLevelPanelOpen);

        // Gift and stock are read before the tap, since both change when it is taken.
        BoosterInfo booster = BoosterGift.WaitingAt(1, 6)!;
        int held = PropManager.GetPropCount(booster.id);
        // The position is kept so that the second tap hits the same spot even if the bubble has
        // gone; the gift must still count once.
        Vector2 bubble = game.Find("SelBtn-1-6/SelBtnProp/PropBtn").ScreenPosition;
        game.TapAt(bubble);
        game.TapAt(bubble);
        WaitForPanelOf(6);
        Assert.Equal(held + booster.defaultCount, PropManager.GetPropCount(booster.id));

        // The second city needs a record before it can be asked. It shows that the gift is noted
        // for city 1 alone.
        PlayerRuntimeData.MakeWorldInfoIfNull(2);
        Assert.True(PlayerRuntimeData.HasGivenProp(1, 6));
        Assert.False(PlayerRuntimeData.HasGivenProp(2, 6));
    }

    [Fact]
    public void While_a_gift_lands_the_player_can_turn_to_something_else_and_stays_there()
    {
        game.EnterCity(keys: 4);
        game.ReturnFromWin(5);
        game.Seconds(6);
        game.Tap("SelBtn-1-6/SelBtnProp/PropBtn");
        // The gift is still in flight when the shop is opened. Its landing would normally open the
        // level panel, which must now stay shut.
        game.Seconds(0.8);
        game.Tap("PlayerInfoPanel/BGImg/DiamonsBGImg");
        game.Seconds(4);
        Assert.True(game.IsShown(Common.ShopPanel));
        Assert.False(IsLevelPanelOpen);
    }

    [Fact]
    public void Ten_keys_bring_the_ship_the_ribbon_the_reward_and_ten_levels()
    {
        game.EnterCity(keys: 9);
        game.ReturnFromWin(10);
        game.WaitForQuietMap();
        Assert.Equal(2, PlayerRuntimeData.ShipShopType());
        // Read after the win and before the opening, so that the difference is the opening's
        // payment alone.
        int diamonds = PlayerRuntimeData.PlayerDiamons();

        OpenBuilding();
        WaitForPanelOf(11);
        game.Seconds(3);
        Assert.Equal(diamonds + DiamondsIn(SecondRestaurantPackage), PlayerRuntimeData.PlayerDiamons());
        Assert.True(game.IsShown("SelBtn-1-20/Color"));
        // A hold left behind by the ceremony would keep the map from being touched or moved.
        Assert.False(
            TouchEventsManager.TouchEventsDict.Holds(TouchEventsType.Map) || TouchEventsManager.MoveableDict.Holds(TouchEventsType.Map));
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(3, false)]
    [InlineData(8, false)]
    [InlineData(1, true)]
    [InlineData(3, true)]
    public void Quitting_during_voyage_or_ceremony_pays_the_reward_once(double seconds, bool afterScissors)
    {
        game.EnterCity(keys: 9);
        int diamonds = PlayerRuntimeData.PlayerDiamons();
        game.ReturnFromWin(10);
        // Without this branch the game is quit at some point after the win; with it, the ceremony
        // has been started by the tap first.
        if (afterScissors)
        {
            game.WaitForQuietMap();
            game.Tap("Quset");
        }

        game.Seconds(seconds);
        game.Restart();
        game.EnterCity();
        game.WaitForQuietMap();
        // Depending on the moment of quitting, the building is already open after the restart or
        // still waits for its scissors. Either way the record must end at level 20 with one
        // payment.
        if (game.IsShown("Quset"))
            OpenBuilding();
        Assert.Equal(
            (20, diamonds + DiamondsIn(SecondRestaurantPackage)), (PlayerRuntimeData.PlayerMaxLevel(), PlayerRuntimeData.PlayerDiamons()));
    }

    [Fact]
    public void A_later_citys_first_restaurant_opens_without_a_tutorial_and_pays_once()
    {
        // Any map will do for the second city: the record and the tables decide.
        game.EnterCity(keys: 5);
        PlayerRuntimeData.PlayerSelectedWorld = 2;
        PlayerRuntimeData.ShipShopType(5);
        int diamonds = PlayerRuntimeData.PlayerDiamons();
        ShowMap();
        // Level 1 is still locked here, as this city's first restaurant has yet to be opened.
        Assert.False(game.IsShown("SelBtn-1-1/Color"));
        game.TapWhenReady($"{Common.LastCityGoldExchangePanel}/BG/CloseBtn");
        game.TapWhenReady("Quset");
        game.WaitFor(Common.BuildingRewardsPanel);
        // Taken before the restart, to be compared afterwards: showing the map again must not add
        // to it.
        int paid = PlayerRuntimeData.PlayerDiamons();

        game.Restart();
        game.WaitUntil(() => Global.GameInitialized);
        ShowMap();
        Assert.True(game.IsShown("SelBtn-1-1/Color"));
        Assert.False(game.IsShown("Quset"));
        Assert.True(paid > diamonds);
        Assert.Equal(paid, PlayerRuntimeData.PlayerDiamons());

        // Loads the first city's scene by name while the record stays on world 2.
        void ShowMap()
        {
            Scenes.Load(Common.GetCitySceneName(1));
            game.Seconds(1);
        }
    }

    [Fact]
    public void Every_building_opens_in_turn_and_the_last_key_pays_the_city_once()
    {
        game.EnterCity(keys: 9);
        // Runs through the block ends 10 to 80, opening one building each time.
        for (int blockEnd = 10; blockEnd < 90; blockEnd += 10)
        {
            game.ReturnFromWin(blockEnd);
            game.WaitForQuietMap();
            OpenBuilding();
            WaitForPanelOf(blockEnd + 1);
            // After the opening at 10, levels 11 to 19 are marked as passed and nine keys added,
            // so that the win of level 20 brings the tenth key.
            for (int level = blockEnd + 1; level < blockEnd + 10; level++)
                PlayerRuntimeData.PlayerLevelInfo(level, (int)ELevelStatus.LS_Passed3, IsForce: true);
            PlayerRuntimeData.PlayerKeys(9);
        }

        Assert.Equal(4, PlayerRuntimeData.ShipShopType());
        int diamonds = PlayerRuntimeData.PlayerDiamons();
        game.ReturnFromWin(90);
        game.WaitFor(Common.CityPassRewardPanel);
        // Quits before the reward is taken, so it must be offered again on entry; after the second
        // restart it must not be.
        game.Restart();
        game.EnterCity();
        game.TapWhenReady(Common.CityPassRewardPanel);
        game.Restart();
        game.EnterCity();
        game.Seconds(5);
        Assert.False(game.IsShown(Common.CityPassRewardPanel));
        Assert.Equal((5, 2), (PlayerRuntimeData.ShipShopType(), PlayerRuntimeData.CanSelectWorld()));
        Assert.Equal(diamonds + DiamondsIn(CityPassRewardPanel.Package), PlayerRuntimeData.PlayerDiamons());
        ShipMoveManager ship = ShipMoveManager.Instance!;
        // The ship must lie at its final angle with its button's picture upright, also when the
        // voyage was cut short by a restart.
        Assert.Equal((ship.GetShipEndAngle(), 0), (ship.ShipModel.Angle, game.Find("StarShipBtn").Child("ShipBtnImg").Rotation));
    }

    [Theory]
    [InlineData(1, 1, CongratulatePassedLevel.Package)]
    [InlineData(9, 30, CongratulatePassedLevel.LastRestaurantPackage)]
    public void The_poster_of_a_finished_restaurant_outlasts_a_restart_and_pays_once(int city, int restaurant, int package)
    {
        game.EnterCity(city, keys: 12);
        int diamonds = PlayerRuntimeData.PlayerDiamons();
        // Notes the finished restaurant in the record and restarts at once, so the poster can come
        // from saved data only.
        PlayerRuntimeData.sCongratulateRestaurant = restaurant;
        game.Restart();
        game.EnterCity(city);
        game.TapWhenReady(Common.CongratulatePassedLevel);
        game.TapAt(View.ScreenSize / 2);
        // A second restart after the poster is closed shows that it neither returns nor pays
        // again.
        game.Restart();
        game.EnterCity(city);
        game.Seconds(2);
        Assert.False(game.IsShown(Common.CongratulatePassedLevel));
        Assert.Equal(diamonds + DiamondsIn(package), PlayerRuntimeData.PlayerDiamons());
    }

    [Fact]
    public void The_reward_panel_holds_only_the_rows_of_its_present_opening()
    {
        game.EnterCity(keys: 5);
        // Three rows come first and then one: rows left over from the first opening would make the
        // second count too high. Hidden rows are counted too, so they cannot go unnoticed.
        foreach (int rows in new[] { 3, 1 })
        {
            Payment paid = Wallet.Pay(Enumerable.Repeat(new Reward(Reward.Diamonds, 2), rows));
            WinBase panel = UIManager.Open(new BuildingRewardPanel.Args(paid, Building: 3, default, NameId: 533013))!;
            game.TapWhenReady(Common.BuildingRewardsPanel);
            Assert.Equal(rows, panel.Node.AllBelow<BuildingRewardItem>(includeHidden: true).Count);
            game.WaitUntilGone(Common.BuildingRewardsPanel);
        }
    }

    [Theory]
    [InlineData(2, "Steakhouse", "x200 x5 x1")]
    [InlineData(3, "Surf Club", "x5 30 min")]
    public void A_locked_building_says_what_it_is_and_promises_what_its_opening_pays(int building, string name, string gifts)
    {
        game.EnterCity(keys: 3);
        game.LookAt($"Building{building}");
        game.TapWhenReady($"Building{building}");
        game.Seconds(1);
        // The texts are joined in the order shown, so the comparison covers the amounts, their
        // order and their number.
        string promised = string.Join(' ', game.Texts("ShowReward/Content").Select(text => text.Trim()));
        Assert.Equal((name, gifts), (game.Text("BuildingNameTxt"), promised));
    }

    [Fact]
    public void A_locked_building_leads_to_the_level_that_still_holds_a_key()
    {
        game.EnterCity(keys: 9);
        // Levels 1 to 9 without the fourth, plus level 10, make nine passed levels. The key count
        // is altered on purpose, and the next entry must restore it to 9.
        PlayerRuntimeData.PlayerLevelInfo(10, (int)ELevelStatus.LS_Passed3, IsForce: true);
        PlayerRuntimeData.PlayerLevelInfo(4, (int)ELevelStatus.LS_Usable, IsForce: true);
        PlayerRuntimeData.PlayerKeys(3, IsInc: false);
        game.EnterCity();
        game.LookAt("Building2");
        game.TapWhenReady("Building2");
        game.Seconds(1);
        Assert.Equal("9/10", game.Text("KeyNumTxt"));
        // The missing key is at level 4, although later levels are already passed.
        game.Tap("FindKeyBtn");
        WaitForPanelOf(4);
    }

    [Fact]
    public void A_campaign_s_lock_counts_its_days_on_the_first_level_that_it_holds_and_ends_with_them()
    {
        game.EnterCity(keys: 3);
        // Thirty hours are more than one day and are shown as 2, so a day that has begun counts as
        // a whole one.
        game.HoldLevel(4, TimeSpan.FromHours(30));
        game.EnterCity();
        game.WaitForQuietMap();
        Assert.Equal("Days left: 2", game.Text("SelBtn-1-4/LockBrand"));
        Assert.True(game.CanTap("SelBtn-1-3"));
        Assert.False(game.CanTap("SelBtn-1-4"));
        // The levels behind the first held one carry no sign of their own.
        Assert.False(game.IsShown("SelBtn-1-5/LockBrand"));

        // One hour longer than the lock lasts.
        game.Minimise(TimeSpan.FromHours(31));
        game.EnterCity();
        game.TapWhenReady("SelBtn-1-4");
        WaitForPanelOf(4);
        Assert.False(game.IsShown("LockBrand"));
    }

    [Theory]
    [InlineData(0.2)]
    [InlineData(1.2)]
    public void Quitting_while_a_key_flies_keeps_it_once_and_the_map_playable(double seconds)
    {
        game.EnterCity(keys: 2);
        game.ReturnFromWin(3);
        // The two cases quit at different moments of the key's flight; neither may lose the key or
        // count it twice.
        game.Seconds(seconds);
        game.Restart();
        game.EnterCity();
        game.TapWhenReady("SelBtn-1-4");
        WaitForPanelOf(4);
        Assert.Equal("3/10", game.Text("KeyTips/Pos_2"));
        Assert.True(game.IsShown("SelBtn-1-3/Star_1"));
    }

    /// <summary>
    /// Needs the scissors on the map or on their way; the tap on the reward panel then closes the
    /// ceremony.
    /// </summary>
    private void OpenBuilding()
    {
        game.TapWhenReady("Quset");
        game.TapWhenReady(Common.BuildingRewardsPanel);
    }

    /// <summary>
    /// The same panel serves every level, so its being open is not enough: the selected level shows
    /// which one it was opened for.
    /// </summary>
    private void WaitForPanelOf(int level)
    {
        game.WaitUntil(() => IsLevelPanelOpen, 10);
        Assert.Equal(level, PlayerRuntimeData.PlayerSelectedLevel);
    }
}
