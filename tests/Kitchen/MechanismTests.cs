/*
 * Runs an invented kitchen in which each line of stations, rows and machines exercises a mechanism
 * such as fires, freezers, chores, piles or ripening. The Mechanisms text is compiled and
 * installed by the base class before each test. A test then plays a string of taps and waits, and
 * compares the ingredients in a row with a string. Timings in the tests follow from the
 * CookSeconds and BurnSeconds of the devices in that text, so a change there shifts the expected
 * results.
 */
using Harborbite.Engine.Inputs;
using Harborbite.Items;
using Harborbite.Kitchen;
using Harborbite.Level;
using Harborbite.Playtest.Driving;

namespace Harborbite.Tests.Kitchen;

/// <summary>A kitchen with one line for each mechanism.</summary>
public sealed class MechanismTests() : TestKitchen(Mechanisms, Upgrades.Full)
{
    /// <summary>
    /// The last two digits match the Dish Number in the text below: 21 is made of 14 and 15, 22
    /// adds 16, and 23 is 17 alone.
    /// </summary>
    private const int Dumpling = 6010321, CrabDumpling = 6010322, Melon = 6010323;
    private const string Food = $"""{Upgrade} Price="1 2 3" Cooks="true" """;
    /// <summary>
    /// Closes the Ingredient element too, so an opening tag with Food must be followed by Look to
    /// stay well formed.
    /// </summary>
    private const string Look = """<Layer Picture="dot"/></Ingredient>""";
    private const string Tap = """Tap="60 60" """;

    /// <summary>
    /// Food moves along Onto, from a station through its rows to one with Serves. Needs and AtLeast
    /// limit what may be added, and the dishes of group 31 limit which mixtures can arise. At gives
    /// a place for each slot, or Slots gives their number where one place is shared. Device 1 cooks
    /// in 4 seconds and burns after 10 more, device 2 works in 4, the fire of device 3 lasts 6 and
    /// the freezer of device 4 keeps for 20. Lists of three hold a value for each upgrade level.
    /// </summary>
    private const string Mechanisms = $"""
        <Kitchen Restaurant="3" City="1" Controller="TestKitchenController" Art="test" Back="dot" Front="dot">
          <Device Number="1" {Upgrade} CookSeconds="4 4 4" BurnSeconds="10 10 10"/>
          <Device Number="2" {Upgrade} CookSeconds="4 4 4"/>
          <Device Number="3" {Upgrade} Portions="0 0 0" CookSeconds="6 6 6"/>
          <Device Number="4" {Upgrade} Portions="0 0 0" CookSeconds="20 20 20"/>
          <Ingredient Number="1" {Food}>{Look}<Ingredient Number="2" {Food}>{Look}
          <Ingredient Number="3" {Food} Turns="true">{Look}<Ingredient Number="4" {Food}>{Look}
          <Ingredient Number="5" {Food}>{Look}<Ingredient Number="6" {Food}>{Look}<Ingredient Number="7" {Food}>{Look}
          <Ingredient Number="8" {Food}>{Look}<Ingredient Number="9" {Food}>{Look}<Ingredient Number="10" {Food}>{Look}
          <Ingredient Number="11" {Food}>{Look}<Ingredient Number="12" {Food}>{Look}<Ingredient Number="13" {Food}>{Look}
          <Ingredient Number="14" {Food}>{Look}<Ingredient Number="15" {Food}>{Look}<Ingredient Number="16" {Food}>{Look}
          <Ingredient Number="17" {Food}>{Look}<Ingredient Number="18" {Food}>{Look}
          <Ingredient Number="19" {Food} Turns="true">{Look}<Ingredient Number="20" {Food}>{Look}<Ingredient Number="21" {Food}>{Look}
          <Group Number="31">
            <Dish Number="1" Of="1 2"/><Dish Number="2" Of="3 4"/>
            <Dish Number="3" Of="5 7"/><Dish Number="4" Of="6 7"/><Dish Number="5" Of="5 6 7"/>
            <Dish Number="6" Of="8"/><Dish Number="7" Of="9"/><Dish Number="8" Of="10"/>
            <Dish Number="9" Of="11"/><Dish Number="10" Of="12"/><Dish Number="11" Of="11 12"/><Dish Number="12" Of="12 13"/>
            <Dish Number="21" Of="14 15"/><Dish Number="22" Of="14 15 16"/><Dish Number="23" Of="17"/><Dish Number="24" Of="18"/>
            <Dish Number="25" Of="19 20 21"/>
          </Group>

          <Station Name="Dough" Ingredient="1" At="100 600" Onto="Board" {Tap}/>
          <Station Name="Cheese" Ingredient="2" At="170 600" Onto="Board" Needs="1" {Tap}/>
          <Row Name="Board" Device="2" At="240 600; 310 600; 380 600" KeepsRaw="true" Onto="Oven" {Tap}/>
          <Row Name="Oven" Device="1" At="450 600; 520 600; 590 600" Cooks="true" Onto="Pizzas" {Tap}>
            <Part Name="Crust" Picture="dot" When="Done"/><Part Name="Soot" Picture="dot" When="Burnt"/>
          </Row>
          <Machine Name="Wood" Device="3" At="660 600" {Tap}>
            <Gauge Drives="Oven"/><Part Name="Blaze" Picture="dot" When="Left" Between="0.5 1"/>
            <Part Name="Needle" Picture="dot" When="Left" Swings="90 -90"/>
          </Machine>
          <Row Name="Pizzas" Device="2" At="730 600; 800 600; 870 600" Serves="true" {Tap}/>

          <Station Name="Skewers" Ingredient="3" At="100 700" Onto="Rack" {Tap}/>
          <Row Name="Rack" Device="2" At="170 700; 240 700; 310 700" KeepsRaw="true" Gathers="3" Together="true" Onto="Grate" {Tap}/>
          <Machine Name="Grill" Device="1" At="450 700" Row="Grate" Clock="0 0" {Tap}/>
          <Row Name="Grate" Device="1" At="440 700; 450 700; 460 700" Cooks="true" Together="true" Onto="Sticks"/>
          <Station Name="Brush" Ingredient="4" At="520 700" Onto="Grate" Turns="true" {Tap}/>
          <Row Name="Sticks" Device="2" At="590 700; 660 700; 730 700" Serves="true" {Tap}/>

          <Station Name="Pork" Ingredient="5" At="100 800" Onto="Pans" {Tap}/>
          <Station Name="Veal" Ingredient="6" At="170 800" Onto="Pans" {Tap}/>
          <Row Name="Pans" Device="1" At="240 800; 310 800; 380 800" Cooks="true" Onto="PorkTray VealTray" {Tap}>
            <Chore Taps="1" Seconds="2"/><Part Name="Stain" Picture="dot" When="Due"/>
          </Row>
          <Row Name="PorkTray" Device="2" At="440 800; 450 800; 460 800" Takes="5" Onto="Buns" Needs="7"/>
          <Row Name="VealTray" Device="2" At="510 800; 520 800; 530 800" Takes="6" Onto="Buns" Needs="7"/>
          <Machine Name="PorkStore" Device="2" At="450 800" Row="PorkTray" {Tap}/>
          <Machine Name="VealStore" Device="2" At="520 800" Row="VealTray" {Tap}/>
          <Station Name="Bread" Ingredient="7" At="590 800" Onto="Buns" {Tap}/>
          <Row Name="Buns" Device="2" At="660 800; 730 800; 800 800" Serves="true" {Tap}/>

          <Row Name="Spring" Device="2" At="100 900; 170 900; 240 900" Fills="8" Cooks="true" Ripens="8 9 10" RipenSeconds="2"
               Onto="Eggs" {Tap}/>
          <Row Name="Eggs" Device="2" At="310 900; 380 900; 450 900" Serves="true" {Tap}/>

          <Machine Name="Freezer" Device="4" At="1100 600" {Tap}><Gauge Keeps="Mint" StockedBy="3"/></Machine>
          <Station Name="Mint" Ingredient="11" At="1170 600" Onto="Boats" {Tap}/>
          <Station Name="Vanilla" Ingredient="12" At="1240 600" Onto="Boats" {Tap}><Chore Uses="2" Seconds="3"/></Station>
          <Station Name="Berry" Ingredient="13" At="1310 600" Onto="Boats" AtLeast="1" {Tap}/>
          <Row Name="Boats" Device="2" At="1380 600; 1450 600; 1520 600" Serves="true" {Tap}/>

          <Station Name="Skin" Ingredient="14" At="1100 700" Onto="Mat" {Tap}/>
          <Station Name="Stuffing" Ingredient="15" At="1170 700" Onto="Mat" Needs="14" {Tap}/>
          <Row Name="Mat" Device="1" Slots="1 1 1" At="1240 700" KeepsRaw="true" Finishes="ByTap" Seconds="2" HandsOn="true"
               Onto="Steamer" {Tap}/>
          <Row Name="Steamer" Device="1" Slots="1 1 1" At="1310 700" Cooks="true" Throws="Burnt" Clock="0 0" Onto="Baskets"
               FillsAll="true" {Tap}/>
          <Row Name="Baskets" Device="2" At="1380 720; 1380 710; 1380 700" Piled="true" Serves="true" {Tap}/>
          <Station Name="Crab" Ingredient="16" At="1450 700" Onto="Baskets" Needs="14" {Tap}/>

          <Machine Name="Cutter" Device="2" At="1100 800" Row="Slices" Makes="17" Repeats="true" Clock="0 0"/>
          <Row Name="Slices" Device="2" At="1160 800; 1170 800; 1180 800" Serves="true" Throws="Never"/>
          <Machine Name="Parcel" Device="2" At="1170 800" Row="Slices" {Tap}><Chore Uses="1 2 3" Taps="2" BeginsDue="true"/></Machine>

          <Row Name="Kettle" Device="1" Slots="1 1 1" At="1100 900" Refills="18" Cooks="true" Onto="Mugs" FillsAll="true" {Tap}/>
          <Row Name="Mugs" Device="2" At="1170 900; 1240 900; 1310 900" Serves="true" {Tap}/>

          <Station Name="Lobster" Ingredient="19" At="1100 1000" Onto="Slab" {Tap}/>
          <Row Name="Slab" Device="2" Slots="1 1 1" At="1170 1000" KeepsRaw="true" Gathers="19" Finishes="ByItself" Seconds="1"
               Onto="Pot" Also="20" {Tap}/>
          <Row Name="Pot" Device="1" Slots="1 1 1" At="1240 1000" Cooks="true" TurnAdds="21" Onto="Mugs" {Tap}/>
        </Kitchen>
        """;

    [Theory]
    [InlineData(Upgrades.AsSaved)]
    [InlineData(Upgrades.Full)]
    public void The_cook_serves_every_dish_also_after_random_taps(Upgrades upgrades)
    {
        // The constructor has already entered with full upgrades, so that game must go before the
        // kitchen is entered again.
        Game.Dispose();
        Enter(upgrades);
        AssertServesEveryDish(new LevelStart(LastLevel));
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void Food_that_comes_by_itself_keeps_where_it_may_not_burn_or_not_be_thrown_away(bool noBurn, bool noTrash)
    {
        GameModeBase.LevelInfo.limits = new() { noBurn = noBurn, noTrash = noTrash };
        // The kettle refills without a tap, cooks for 4 seconds and would burn 10 later, so 15
        // seconds lead past that point. Either limit alone must prevent it.
        Game.Seconds(5 + BurnSeconds);
        Assert.Equal(!noBurn && !noTrash, Slot("Kettle").ProductIsBurned());
    }

    /// <summary>
    /// Slots are separated by bars and ingredients by spaces, so "1 2||" is one filled slot of
    /// three. In "Lobster 1 Slab1 9 Pot1 2 Pot1" the slab finishes in 1 second and adds 20, the pot
    /// waits to be turned, the turn adds 21 and 2 more seconds cook the other side: "19 20 21||".
    /// In "Spring1 Spring2 6 Spring1 20 Spring2" the 6 seconds are 4 of cooking and 2 of ripening,
    /// which gives 9, and the second spring ripens on to 10.
    /// </summary>
    [Theory]
    [InlineData("Dough Board1 Cheese Cheese", "Board", "1 2||")]
    [InlineData("6 Vanilla Mint Berry", "Boats", "11 12||")]
    [InlineData("6 Berry Mint Mint Vanilla Vanilla Berry", "Boats", "11 12|11 12|")]
    [InlineData("Vanilla Vanilla Vanilla Berry", "Boats", "12 13|12|")]
    [InlineData("Vanilla Vanilla 3 Vanilla", "Boats", "12|12|12")]
    [InlineData("Pork Veal 4 Pork", "Pans", "5|6|5")]
    [InlineData("Pork Veal 4 Pans1 Pans2 Bread Bread VealStore PorkStore", "Buns", "5 6 7|7|")]
    [InlineData("Pork Veal 4 Pans1 Bread PorkStore", "Buns", "5 7||")]
    [InlineData("Spring1 4 Spring1", "Eggs", "8||")]
    [InlineData("Spring1 Spring2 6 Spring1 20 Spring2", "Eggs", "9|10|")]
    [InlineData("4.2 Kettle1", "Mugs", "18|18|18")]
    [InlineData("Lobster Slab1", "Pot", "")]
    [InlineData("Lobster 1 Slab1 9 Pot1 2 Pot1", "Mugs", "19 20 21||")]
    [InlineData("Skin Stuffing Mat1 1", "Steamer", "")]
    [InlineData("Skin Mat1 Stuffing Mat1 2", "Steamer", "14 15")]
    public void Food_goes_where_the_description_and_the_menu_send_it(string taps, string row, string slots)
    {
        Play(taps);
        Assert.Equal(slots, Contents(row));
    }

    [Fact]
    public void A_fire_sets_the_speed_of_its_oven_and_without_it_nothing_cooks_or_burns()
    {
        var oven = Slot("Oven");
        List<string> heard = [];
        oven.Done.Add(() => heard.Add("done"));
        oven.Burnt.Add(() => heard.Add("burnt"));
        Play("Dough Cheese Board1 9");
        // Nine seconds have passed without a fire, yet all 4 seconds of work remain.
        Assert.Equal(4, oven.GetRemainWorkTime());

        Play("Wood 1.75");
        Pause();
        // The tap and the wait make about 2 seconds, which take 2 off the work. The 30 paused
        // seconds in between count for neither the oven nor the fire.
        Assert.Equal(2, oven.GetRemainWorkTime(), 0.1);
        Assert.True(Game.IsShown("Wood/Blaze"));
        // With 4 of its 6 seconds left, the fire stands at two thirds, and the needle has swung
        // from 90 by two thirds of 180 degrees, to -30.
        Assert.Equal(-30, Game.Find("Wood/Needle").Rotation, 3.0);
        Play("2");
        // In these 2 seconds the fire drops from two thirds to one third. The result fits full
        // speed down to one half and half speed below it: 1 + 0.5 seconds of work, which leaves
        // 0.5 of the 2.
        Assert.Equal(0.5, oven.GetRemainWorkTime(), 0.1);
        Assert.False(Game.IsShown("Wood/Blaze"));

        Play("30");
        // The fire goes out soon after the pizza is done, so the rest of the 30 seconds cannot
        // burn it.
        Assert.True(oven.IsReady && Game.IsShown("Oven1/Crust"));
        Play("Wood 5 Wood 5");
        Assert.True(oven.ProductIsBurned());
        Assert.True(Game.IsShown("Oven1/Soot"));
        Assert.False(Game.IsShown("Oven1/Crust"));
        // Each event fires once, although the fire was lit three times.
        Assert.Equal(["done", "burnt"], heard);
    }

    [Fact]
    public void A_freezer_that_thaws_gives_nothing_until_it_is_emptied_and_has_stocked_up()
    {
        // The first tap on Mint comes before the 6 seconds of stocking are over and gives nothing.
        // Tapping the freezer at 20 renews its 20 seconds, so 19 later the mint is still good and
        // fills one boat.
        Play("Mint 20 Freezer 19 Mint");
        Assert.Equal("11||", Contents("Boats"));

        // One more second lets it thaw. Tapping the freezer no longer helps, and only the double
        // tap empties it, which counts as one portion thrown away. The last tap comes while it is
        // still stocking up.
        Play("1 Freezer Mint 1");
        DoubleTap("Mint");
        Play("Mint");
        Assert.Equal("11||", Contents("Boats"));
        Assert.Equal(1, PlayerLevelData.CurAbandonCount);

        // The booster against burning does not stop the thaw: 6 seconds of stocking and 20 of
        // keeping are long over after 60.
        PropManager.IsUseNoBurn = true;
        Play("60 Mint");
        Assert.Equal("11||", Contents("Boats"));
    }

    [Fact]
    public void A_row_with_one_clock_is_filled_brushed_and_emptied_as_one()
    {
        // A tap on the second slot sends both skewers to the grate at once. The third stays on the
        // rack because the grate is taken, and the brush comes too early to add anything.
        Play("Skewers Skewers Rack2 Skewers Rack1 Brush");
        Assert.Equal(("3||", "3|3|"), (Contents("Rack"), Contents("Grate")));
        Assert.True(Game.Find<CountDownItem>("Grill/CountDown").IsShown);

        Play("30 Grill 1 Brush 1");
        Pause();
        // Only the booster can finish the second side within 0.1 seconds. The tap on the grill
        // then empties the whole row, since the grate has no tap area of its own.
        PropManager.IsUseCutDownCookTime = true;
        Play("0.1 Grill");
        Assert.Equal(("||", "3 4|3 4|"), (Contents("Grate"), Contents("Sticks")));
    }

    [Fact]
    public void A_used_pan_takes_nothing_until_it_is_brushed()
    {
        // The pork has moved on to its tray and left the first pan dirty, so the veal skips to the
        // second.
        Play("Pork 4 Pans1 Veal");
        Assert.Equal("|6|", Contents("Pans"));
        Assert.True(Game.IsShown("Pans1/Stain"));

        Play("Pans1");
        Pause();
        // The first veal goes to the third pan, which shows that the 2 seconds of brushing did not
        // run during the pause. After 2 seconds of play the first pan takes pork again.
        Play("Veal 2 Pork");
        Assert.Equal("5|6|6", Contents("Pans"));
        Assert.False(Game.IsShown("Pans1/Stain"));
    }

    [Fact]
    public void Only_the_top_of_a_pile_is_within_reach_and_a_new_batch_goes_underneath()
    {
        // Two seconds on the mat and 4 in the steamer, with 0.2 to spare. The steamer then fills
        // all the free baskets at once.
        const string Batch = "Skin Stuffing Mat1 6.2 Steamer1";
        Play(Batch);
        // The highest slot is the top of the pile. With it thrown away, the second basket is on
        // top and takes the crab, and the second tap on Crab finds nothing below that it may
        // reach.
        DoubleTap("Baskets3");
        Play("Crab Crab");
        Assert.Equal("14 15|14 15 16|", Contents("Baskets"));

        // Only one basket is free, and the new food goes in below the crab, which moves up to the
        // third slot. The customer wants a plain dumpling, but those lie under the crab, so
        // neither the automatic serving nor the tap hands one out.
        Play(Batch);
        Order(Dumpling);
        Shop.AutoServer();
        Play("Baskets3 1");
        Assert.Equal("14 15|14 15|14 15 16", Contents("Baskets"));

        Order(CrabDumpling);
        // The first tap serves the crab to the new customer, which uncovers the plain dumpling
        // that the earlier one waits for.
        Play("Baskets3 Baskets3");
        Assert.Equal("14 15||", Contents("Baskets"));
        Assert.Equal(2, PlayerLevelData.CurProductCount);
        Assert.Equal(1, PlayerLevelData.CurAbandonCount);
    }

    /// <summary>
    /// The steamer is emptied in two ways: after 4.1 seconds the food is good and a tap moves it to
    /// the baskets, after 14.1 it is burnt and a double tap throws it away.
    /// </summary>
    [Theory]
    [InlineData("4.1 Steamer1")]
    [InlineData("14.1 Steamer1 Steamer1")]
    public void A_steamer_cooks_by_its_clock_what_comes_in_the_moment_that_it_is_emptied(string emptying)
    {
        // The second batch is finished on the mat while the steamer is still taken, so it moves in
        // by itself once there is room.
        Play($"Skin Stuffing Mat1 2 Skin Stuffing Mat1 {emptying}");
        Assert.True(Slot("Steamer") is { Working: true, Clock: { IsShown: true, IsNormal: true } });

        Play("4");
        Assert.True(Slot("Steamer") is { IsReady: true, Clock: { IsShown: true, IsNormal: false } });
    }

    [Fact]
    public void A_parcel_hands_nothing_out_until_it_is_unwrapped_and_its_maker_fills_it_again()
    {
        Order(Melon, Melon, Melon);
        // The cutter needs 4 seconds for a batch. The parcel starts out wrapped and wants two
        // taps, so one tap leaves the melons out of reach of the serving.
        Play("4 Parcel");
        Shop.AutoServer();
        Assert.Equal(3, Filled("Slices"));

        Play("Parcel Parcel");
        Shop.AutoServer();
        Assert.Equal(0, Filled("Slices"));
        // At full upgrade three uses make the chore due again, so the row shuts as the third
        // portion leaves. The cutter fills it all the same.
        Assert.True(Shop.Row("Slices").IsShut);
        Play("4.1");
        Assert.Equal(3, Filled("Slices"));
    }

    /// <summary>
    /// Pork is ready at 4 seconds and burnt at 14. Two taps in a row throw burnt food away, but
    /// 0.15 seconds more between them is too slow, and for good food even the plain pair is too
    /// slow. With a bun waiting, the first tap on the store moves pork, so it cannot begin a double
    /// click. At 3.6 seconds the first tap meets food that still cooks.
    /// </summary>
    [Theory]
    [InlineData("Pork 15 Pans1 Pans1", 1)]
    [InlineData("Pork 15 Pans1 0.15 Pans1", 0)]
    [InlineData("Pork 4 Pans1 PorkStore PorkStore", 0)]
    [InlineData("Pork Pork 4 Pans1 Pans2 Bread PorkStore PorkStore", 0)]
    [InlineData("Pork 3.6 Pans1 Pans1", 0)]
    public void Only_a_tap_that_could_do_nothing_else_begins_a_double_click_and_good_food_wants_a_quicker_one(string taps, int thrown)
    {
        Play(taps);
        Assert.Equal(thrown, PlayerLevelData.CurAbandonCount);
    }

    [Fact]
    public void A_finger_has_less_time_for_a_double_tap_than_the_mouse()
    {
        Play("Pork 15");
        Input.Feed.SetFingers(1);
        // The same two taps throw the burnt pork away with the mouse, as the case with 15 seconds
        // above shows. With a finger they count as two single taps, while the faster DoubleTap
        // still works.
        Play("Pans1 Pans1");
        Assert.Equal(1, Filled("Pans"));

        DoubleTap("Pans1");
        Assert.Equal(0, Filled("Pans"));
    }

    /// <summary>
    /// Thirty seconds exceed each single time in the description, so a clock that ignored the pause
    /// would have run out.
    /// </summary>
    private void Pause()
    {
        Shop.GameLogicPauseClick(true);
        Game.Seconds(30);
        Shop.PausedContinueClick();
    }

    /// <summary>Lets a customer in, and waits until the order is shown.</summary>
    private void Order(params int[] dishes)
    {
        // Replaces the orders of the level with nine alike, so whichever comes next is the wanted
        // one. The two limits below are read from OrderNum and must therefore be set afterwards.
        Shop.LevelController.Orders = [.. Enumerable.Repeat<List<int>>([.. dishes], 9)];
        GameModeBase.MaxCustomer = Shop.LevelController.OrderNum;
        GameModeBase.MaxCustomerNum = Shop.LevelController.OrderNum;
        var customer = Shop.CusManager.GenerateCustomer(Shop.InstanceShopType)!;
        int seat = Shop.Seating.GetEmptySeatIdx();
        // Seats the customer directly and then places the order for that seat, so the test need
        // not wait for the walk through the room.
        customer.OnGotoSeat(seat, Shop.Seats[seat], IsForce: true);
        Shop.Seating.CustomerOrderSeat(seat);
        Game.WaitUntil(() => customer.IsShowMenuOver);
    }
}
