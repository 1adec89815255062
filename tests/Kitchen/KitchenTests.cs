/*
 * Checks the rules of cooking in one restaurant: what opens with progress, how toppings combine,
 * and how time, pauses and boosters act on food. The constructor opens level 10 for each test, and
 * tests that need another level dispose that game and start their own. Most steps are strings for
 * Play, in which a name is a tap, a trailing digit picks a slot counted from 1, and a bare number
 * is a wait in seconds. Results are read from the slots and from the counters of the current
 * level.
 */
using Harborbite.ConfigureTable;
using Harborbite.Engine.Inputs;
using Harborbite.Items;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Devices;
using Harborbite.Level;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Save;
using Harborbite.Tests.Restaurants;
using Harborbite.Tutorial;

namespace Harborbite.Tests.Kitchen;

public sealed class KitchenTests : KitchenPlay
{
    private const int CookSeconds = 3;
    private const int PourSeconds = 4;
    private const int BurnSeconds = 10;

    /// <summary>Every station is there, and nothing is upgraded.</summary>
    public KitchenTests() => Open(10);

    /// <summary>
    /// Looked up at each use rather than kept in a field, because a test may replace the game after
    /// the constructor has run.
    /// </summary>
    private IReadOnlyList<TmProductContainer> Trays => Shop.Row("Trays").Slots;
    private IReadOnlyList<TmProductContainer> Plates => Shop.Row("Plates").Slots;

    [Theory]
    [InlineData(1, Upgrades.AsSaved, "2 1 2", "Batter")]
    [InlineData(5, Upgrades.Recommended, "4 2 4", "Batter Cream Sprinkles Chocolate")]
    [InlineData(10, Upgrades.Full, "6 3 6", "Batter Cream Sprinkles Chocolate Cherries")]
    public void Progress_and_upgrades_open_the_kitchen(int level, Upgrades upgrades, string slots, string stations)
    {
        Restart(new LevelStart(level) { Upgrades = upgrades });

        // Counts the slots that exist in each row, so "2 1 2" means three rows with two, one and
        // two slots.
        Assert.Equal(slots,
            string.Join(' ', Shop.Kitchen.Rows.Select(row => Game.Find($"Kitchen/{row.Name}").AllBelow<TmProductContainer>().Count)));
        Assert.Equal(stations,
            string.Join(' ', Shop.Kitchen.Stations.Select(station => station.Name).Where(name => Game.CanTap($"Kitchen/{name}"))));
    }

    /// <summary>
    /// Taps that break a rule leave the plate as it was: "Sprinkles Cherries" ends as the same dish
    /// as no topping at all, and both differ from what the same toppings can give after Cream or
    /// Chocolate.
    /// </summary>
    [Theory]
    [InlineData("", 6010102)]
    [InlineData("Sprinkles Cherries", 6010102)]
    [InlineData("Cream Cream Chocolate Cherries", 6010103)]
    [InlineData("Cream Sprinkles Sprinkles", 6010104)]
    [InlineData("Chocolate Cream Sprinkles", 6010105)]
    [InlineData("Chocolate Cherries", 6010106)]
    public void Toppings_follow_their_rules_and_every_plate_can_be_thrown_away(string taps, int dish)
    {
        // The tray is tapped while it still bakes, which must not move the cake to a plate.
        Play("Batter Trays1");
        Assert.True(Plates[0].IsEmpty());
        Game.Seconds(CookSeconds);
        Play($"Trays1 {taps}");
        Assert.Equal(dish, Plates[0].GetIngredientGroupID());

        DoubleTap("Plates1");
        Assert.True(Plates[0].IsEmpty());
        Assert.Equal(1, PlayerLevelData.CurAbandonCount);
    }

    [Fact]
    public void No_plate_that_taps_can_reach_is_off_the_menu()
    {
        var served = ServedPlates();

        Assert.Equal(6, served.Count);
        Assert.All(served, plate => Assert.Contains(Shop.Kitchen.Dishes, plate.Is));
    }

    [Theory]
    [InlineData(true, "6010103 6010102")]
    [InlineData(false, "0 0")]
    public void Only_the_combo_lesson_begins_with_two_cakes_and_a_juice(bool tutorial, string plates)
    {
        const int ComboLesson = 1013;
        Game.Dispose();
        Game = GameDriver.InLevel(new LevelStart(4) { Change = _ => FinishEarlierLessons() }, new DriverOptions { Tutorial = tutorial });
        Game.Seconds(0.2);

        Assert.Equal(plates, string.Join(' ', Plates.Select(plate => plate.GetIngredientGroupID())));
        Assert.Equal(tutorial, Shop.Row("Cups").Slots[0].IsReady);

        static void FinishEarlierLessons()
        {
            // Marks the lessons that come before the combo lesson as done, so that it is the next
            // one due. TakeWhile stops at the first match, so the order of the table decides which
            // lessons are marked.
            foreach (int head in CDManager.Table<TutorialInfoTable>().GetFirstForceTutorialIDs().Values.TakeWhile(head =>
                head != ComboLesson))
                PlayerRuntimeData.SetBeginnerGuideStatus(head, 1);
            // Runs after the statuses are written, so that the guide starts from them.
            BeginnerGuideManager.Init(forceInit: true);
        }
    }

    [Fact]
    public void A_press_is_answered_in_its_own_frame()
    {
        Input.Feed.Press(Aim.At(Game.Find("Batter")));
        // A single step of frames follows the press, with no time to settle, so a delayed answer
        // would fail.
        Game.Frames();

        Assert.True(Trays[0].IsWorking());
        Assert.NotEqual(Vector2.One, Game.Find("Batter/Body").Scale);
    }

    [Fact]
    public void Food_cooks_and_burns_only_while_the_level_runs()
    {
        Play("Batter");
        // A double tap must not throw away food that still cooks. The burnt count of 2 further
        // down depends on it: had the tray been emptied, the second batter would have landed there
        // and only one cake could burn.
        DoubleTap("Trays1");
        Pause(60);
        Play("Batter");
        Assert.True(Trays[0].IsWorking());

        // Food is done after 3 seconds and burns 10 later, at 13. After 11 seconds of play it is
        // ready, and the 60 paused seconds must not count. The 5 that follow lead past 13.
        Game.Seconds(CookSeconds + BurnSeconds - 2);
        Pause(60);
        Assert.True(Trays[0].IsReady);
        Game.Seconds(5);
        // A plain tap on burnt food must not serve it, so the plate stays empty.
        Play("Trays1");
        Assert.True(Trays[0].ProductIsBurned() && Plates[0].IsEmpty());
        Assert.Equal(2, PlayerLevelData.CurBurnedCount);

        DoubleTap("Trays1");
        Play("Batter");
        Assert.True(Trays[0].IsWorking());
    }

    [Fact]
    public void Boosters_finish_the_cooking_and_stop_the_burning()
    {
        Play("Batter");
        // Set between the two batters, so the booster must finish both the cake already baking and
        // the one put in afterwards.
        PropManager.IsUseCutDownCookTime = true;
        Play("Batter");
        Assert.All(Trays, tray => Assert.True(tray.IsReady));

        // Stops one second before burning, so that only the booster can explain why the food is
        // still good a minute later.
        Game.Seconds(BurnSeconds - 1);
        PropManager.IsUseNoBurn = true;
        Game.Seconds(60);
        Assert.All(Trays, tray => Assert.True(tray.IsReady));
    }

    /// <summary>
    /// The limit lies between the two cases: with 0.9 seconds left the food gets 2.3, while with
    /// 1.1 left it keeps its 1.1. The small tolerance allows for WaitUntil ending on a frame
    /// slightly past the asked time.
    /// </summary>
    [Theory]
    [InlineData(0.9, 2.3)]
    [InlineData(1.1, 1.1)]
    public void Continuing_gives_time_back_only_to_food_that_is_about_to_burn(double left, double afterwards)
    {
        Play("Batter");
        Game.WaitUntil(() => Trays[0].SecondsUntilBurnt <= left);
        Trays[0].UsePropReturnGame();

        Assert.Equal(afterwards, Trays[0].SecondsUntilBurnt!.Value, 0.03);
    }

    [Fact]
    public void Food_that_must_be_turned_waits_for_it_without_burning()
    {
        Shop.Kitchen.Ingredient(1).Turns = true;
        Play("Batter");
        Game.Seconds(60);
        Assert.True(Trays[0].ProductNeedChangeSide);

        Play("Trays1");
        // The second side takes half the cooking time, 1.5 seconds. Dividing by 2.0 matters, since
        // whole numbers would give 1.
        Game.Seconds(CookSeconds / 2.0);
        Assert.True(Trays[0].IsReady);
    }

    [Fact]
    public void A_cup_emptied_while_it_fills_fills_again_and_nothing_unburnable_counts_as_burnt()
    {
        var cup = Shop.Row("Cups").Slots[0];
        Game.WaitUntil(cup.IsWorking);
        cup.DestroyCurrentProduct(IsDouble: true);
        Game.Seconds(PourSeconds + 0.1);
        // Asks outright for the juice to burn, which must change neither the cup nor the count.
        cup.SetProductBurn();

        Assert.True(cup.IsReady);
        Assert.Equal(0, PlayerLevelData.CurBurnedCount);
    }

    [Fact]
    public void A_machine_delivers_once_for_each_start_and_without_a_work_time_says_so_and_finishes()
    {
        int batches = 0;
        var machine = new Node("Mill").Add<CountDownMachine>();
        Assert.True(machine.TryBegin(4, () => batches++));
        // A start is refused while the machine works, and the callback passed with it must not run
        // later either. The final count of 2 comes from the first start and the one with -1.
        Assert.False(machine.TryBegin(4, () => batches++));
        Pause(60);
        Assert.Equal(0, batches);

        Game.Seconds(5);
        Assert.Contains("Mill machine worktime error", Assert.Single(Game.ExpectFaults(() => machine.TryBegin(-1, () => batches++))));
        // The start with -1 reports its fault but still delivers, at the latest after this step.
        Game.Frames();
        Assert.Equal(2, batches);
        Assert.False(machine.IsWorking);
    }

    /// <summary>
    /// The flight passes through the origin, so its midpoint is the zero vector and has no
    /// direction of its own. The control point must still lie off the straight line, here 0.8 above
    /// it.
    /// </summary>
    [Fact]
    public void A_flight_through_the_middle_of_the_room_bends_like_any_other() =>
        Assert.Equal(new Vector2(0, 0.8f), IngredientGroup.ControlPoint(new Vector2(-2, 0), new Vector2(2, 0), left: true));

    [Fact]
    public void The_cook_wins_a_late_level_by_taps_alone()
    {
        Restart(new LevelStart(9, 2) { Upgrades = Upgrades.Recommended });

        Assert.True(new Cook(Game, CookSkill.Good).Play().Won);
    }

    private void Restart(LevelStart level)
    {
        // The running game is disposed before the next one is created, so the two do not overlap.
        Game.Dispose();
        Game = GameDriver.InLevel(level);
    }

    /// <summary>
    /// Lets time pass with the level paused, then resumes it, so whatever moved on in between
    /// ignored the pause.
    /// </summary>
    private void Pause(double seconds)
    {
        Shop.GameLogicPauseClick(true);
        Game.Seconds(seconds);
        Shop.PausedContinueClick();
    }
}
