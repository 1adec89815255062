/*
 * Plays a tea kitchen by named taps and checks how plates gather in a tower, how that tower is
 * served or thrown away, and how cups and oven trays behave. The constructor starts a fresh level
 * for each test case, since xUnit builds a new instance every time, so the fixed orders are in
 * place before a test begins. Tower tests call MakePlates first and then tap plates onto the
 * tower. Results are read from the tower, the slot rows and the level counters.
 */
using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Mechanisms;
using Harborbite.Level;
using Harborbite.Level.DynamicBalancing;
using Harborbite.Playtest.Driving;

namespace Harborbite.Tests.Restaurants;

public sealed class AfternoonTeaTests : KitchenPlay
{
    private const int Mousse = 6020701;
    private const int JamScone = 6020705;
    private const int CucumberSandwich = 6020708;
    private const int Tea = 6020710;
    private const int Champagne = 6020712;

    private static readonly IReadOnlyList<int> fullTower = [Mousse, JamScone, CucumberSandwich];

    /// <summary>Everything is upgraded and nothing forbidden; the customers want tea, a full tower and champagne.</summary>
    public AfternoonTeaTests() => Game = GameDriver.InLevel(new LevelStart(89, City: 2)
    {
        Upgrades = Upgrades.Full,
        Change = level =>
        {
            // Two visitors match the two fixed orders, and equal bounds for the wait keep it from
            // varying.
            level.limits = new Limits { visitors = 2 };
            level.orders.minWait = 60;
            level.orders.maxWait = 60;
            // The lookup turns the three plates into the single dish id of a tower in region 7, so
            // the first customer has two demands and the second has one.
            level.orders.fixedOrders = [[Champagne, Dishes.FindTrustDishFromDishList(fullTower, 7)], [Tea]];
        },
    });

    private static DishInfoTable Dishes => CDManager.Table<DishInfoTable>();
    private AfternoonTeaTower Tower => Shop.Tower!;

    /// <summary>
    /// The third row taps a second scone when one is already on the tower, and a sandwich without
    /// filling before the filled one; neither may change the result.
    /// </summary>
    [Theory]
    [InlineData("CakePlate1 SconePlates1 SandwichPlates1")]
    [InlineData("SandwichPlates1 CakePlate1 SconePlates1")]
    [InlineData("SconePlates1 SconePlates2 SandwichPlates2 CakePlate1 SandwichPlates1 SconePlates2")]
    public void The_tower_sorts_one_finished_plate_of_each_kind_and_is_served_as_one_dish(string taps)
    {
        MakePlates();
        Play(taps);
        Assert.Equal(fullTower, Tower.Plates);
        Assert.Equal(fullTower.Reverse(), Tower.Places.Select(place => place.GetIngredientGroupID()));

        Play("Tower");

        // One tap serves three plates as a single product, yet the earnings are the sum of the
        // three plate prices.
        Assert.Equal((0, 1), (Tower.TowerCount, PlayerLevelData.CurProductCount));
        Assert.Equal(fullTower.Sum(plate => Dishes.GetDishPrice(7, plate)), PlayerLevelData.CurEarnGolds);
    }

    [Fact]
    public void A_tower_that_nobody_wants_stays_until_each_plate_is_thrown_away()
    {
        MakePlates();
        // The plain scone makes this a tower that was not ordered, so the single tap must leave
        // its three plates.
        Play("CakePlate1 SconePlates2 SandwichPlates1 Tower");
        Assert.Equal(3, Tower.TowerCount);

        DoubleTap("Tower");

        Assert.Equal((0, 3), (Tower.TowerCount, PlayerLevelData.CurAbandonCount));
    }

    [Fact]
    public void The_booster_serves_the_tower_to_its_own_entry_and_leaves_nothing_flying()
    {
        MakePlates();
        Play("CakePlate1 SconePlates1 SandwichPlates1");
        var customer = Shop.CusManager.CurOnSeatCustomer.First(seated => seated.DemandList.Count == 2);
        // Demands and bubble children share an index; with two demands, 1 - tower is the
        // champagne.
        int tower = customer.DemandList.Index().First(demand => demand.Item.DemandProductID != Champagne).Index;

        Shop.AutoServer();
        Assert.Equal(3, FlyingPlates());
        Game.Seconds(2.5);

        Assert.Equal(1, PlayerLevelData.CurProductCount);
        Assert.False(customer.Menu.Children[tower].Active);
        Assert.True(customer.Menu.Children[1 - tower].Active);
        Assert.Equal(0, FlyingPlates());
    }

    [Fact]
    public void Tea_goes_only_into_the_cups_that_were_empty_at_the_start()
    {
        Play("Urn");
        Game.Seconds(3);
        DoubleTap("Cups1");
        // At this second start cup 1 is empty and cups 2 and 3 are full. Cup 2 is emptied after
        // the start, so it must stay empty.
        Play("Urn");
        DoubleTap("Cups2");
        Game.Seconds(3);

        Assert.Equal([Tea, 0, Tea], Shop.Row("Cups").Slots.Select(cup => cup.GetIngredientGroupID()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_scone_in_the_oven_is_thrown_away_only_when_burnt(bool nothingBurns)
    {
        PropManager.IsUseNoBurn = nothingBurns;
        Play("Dough Dough Dough");
        Game.Seconds(3);
        Play("Trays1 Trays2 Trays3 Dough");
        Game.Seconds(3);
        // The fourth scone is done but not burnt, so a double tap must leave it on its tray.
        DoubleTap("Trays1");
        Assert.True(Shop.Row("Trays").Slots[0].IsReady);

        Game.Seconds(11);
        DoubleTap("Trays1");
        Assert.Equal(!nothingBurns, Shop.Row("Trays").Slots[0].IsEmpty());
    }

    [Fact]
    public void Levels_order_towers_whose_plates_are_listed_as_the_kitchen_stacks_them()
    {
        var levels = CDManager.Table<LevelInfoTable>().Rows.FindAll(level => level.region == 7);
        var towers = levels.SelectMany(level => LevelControllerFactory.Create(level, 0.5f, isSimple: false).Orders)
            .SelectMany(order => order).Select(Dishes.GetDishSub).OfType<List<int>>().ToList();

        // Also fails when no tower was found, which would let the two checks below pass on
        // nothing.
        Assert.Equal([2, 3], towers.Select(plates => plates.Count).Distinct().Order());
        Assert.All(towers, plates => Assert.Equal(plates.OrderByDescending(Dishes.GetDishgroup), plates));
        Assert.All(towers, plates => Assert.Equal(plates.Order(), plates));
    }

    /// <summary>A flying tower hangs in no kitchen and in no bubble.</summary>
    private static int FlyingPlates() => Scenes.FindAll<IngredientGroup>().Count(dish => dish.Node.Parent?.Parent is { Parent: null });

    /// <summary>A mousse, a jam scone beside a plain one, and a cucumber sandwich beside two without a filling.</summary>
    private void MakePlates()
    {
        Play("Dough Dough Slicer Cabinet");
        Game.Seconds(8);
        Play("Trays1 Trays2 Jam Cucumbers");
    }
}
