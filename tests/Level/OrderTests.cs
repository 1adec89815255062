/*
 * Checks how a level's orders are made: how dishes are split among customers, which dishes are
 * drawn, and how they are fitted to a wanted complexity or sum of gold. Most tests change a row,
 * ask a generator for orders and look at the flattened dishes; the others go through
 * LevelControllerFactory and see the finished tuning. Tests that need another menu put their own
 * table in place before the generator is built. Since dishes and sizes are drawn at random, many
 * results are checked against bounds instead of exact lists.
 */
using Harborbite.ConfigureTable;
using Harborbite.Level.DynamicBalancing;
using Harborbite.Level.OrderGeneration;
using Harborbite.Save;

namespace Harborbite.Tests.Level;

public sealed class OrderTests : RulesTest
{
    [Fact]
    public void Any_number_of_dishes_splits_into_orders_of_one_to_three()
    {
        foreach (var (dishes, orders) in Enumerable.Range(0, 25).SelectMany(dishes => Enumerable.Range(-1, 30), (d, o) => (d, o)))
        {
            var sizes = SimpleDishOrderGenerator.OrderNumAndQueue(dishes, orders);
            Assert.Equal(dishes, sizes.Sum());
            Assert.All(sizes, size => Assert.InRange(size, 1, 3));
            // The wanted number of orders can be kept only if each gets one to three dishes. Ten
            // dishes do not fit into three orders, which hold nine at most, so there only the sum
            // and the sizes are checked.
            if (orders <= dishes && dishes <= 3 * orders)
                Assert.Equal(orders, sizes.Count);
        }
        // Sorting the sizes makes 311 and 113 the same mix. Five dishes in three orders allow just
        // two mixes, and fifty draws give both the chance to turn up.
        var mixes = Enumerable.Range(0, 50).Select(_ => string.Concat(SimpleDishOrderGenerator.OrderNumAndQueue(5, 3).Order()));
        Assert.Equal(["113", "122"], mixes.Distinct().Order());
    }

    [Fact]
    public void Dishes_follow_the_group_weights_and_the_players_progress()
    {
        var dishes = DishesOf(Generator(Row()).CreateOrdersWithDish(20, 40));
        // About a quarter of the 40 dishes.
        Assert.InRange(dishes.Count(dish => dish == Juice), 10, 11);
        Assert.DoesNotContain(LateCake, dishes);

        // Progress up to level 5 unlocks LateCake, which was missing from the first draw.
        PlayerRuntimeData.LastEnterMaxLevel(5, cityId: 1);
        var onlyCakes = Row();
        onlyCakes.orders.dishGroupWeight = new() { [$"{Cakes}"] = 1 };
        Assert.Equal([Cake, IcedCake, LateCake], DishesOf(Generator(onlyCakes).CreateOrdersWithDish(20, 40)).Distinct().Order());
    }

    [Theory]
    [InlineData(1.2)]
    [InlineData(2)]
    [InlineData(3.8)]
    public void The_dishes_are_moved_to_the_wanted_complexity(double wanted)
    {
        var level = Row();
        // Equal bounds fix the wanted complexity whatever the control point is.
        level.orders.minCmplx = wanted;
        level.orders.maxCmplx = wanted;
        var orders = Generator(level).CreateOrdersWithDish(20, 40);
        Assert.Equal(wanted, OrderGeneratorUtility.CalculateComplexityForOrders(orders), 0.1);
    }

    /// <summary>
    /// At level 3 a juice counts for 5 gold, so 100 gold take 20 of them, and a limit of 50 cuts
    /// that to 10. At levels 4 and 8 a juice counts for more, so 12 and 8 are enough.
    /// </summary>
    [Theory]
    [InlineData(3, 100, 1000, 20)]
    [InlineData(4, 100, 1000, 12)]
    [InlineData(8, 100, 1000, 8)]
    [InlineData(3, 100, 50, 10)]
    public void A_gold_goal_counts_on_the_recommended_upgrades_up_to_what_the_player_earns(int mainLevel, int target, int most, int juices)
    {
        var level = Row();
        level.lvl = mainLevel;
        level.orders.dishGroupWeight = new() { [$"{Drinks}"] = 1 };
        Assert.Equal(Enumerable.Repeat(Juice, juices), DishesOf(Generator(level).CreateOrdersWithMoneyAndDensity(target, most, 2)));
    }

    [Theory]
    [InlineData(15, 8, 140)]
    [InlineData(10, 4, 40)]
    [InlineData(2, 8, 0)]
    public void The_best_combos_of_some_dishes(int dishes, int longest, int gold) =>
        Assert.Equal(gold, SimpleDishOrderGenerator.MaxComboWithDishNum(dishes, longest));

    [Fact]
    public void A_draw_always_finds_something_that_weighs()
    {
        // The items are their own weights. A draw at the very top of the range must land on the 3
        // and not on the last item, which weighs nothing.
        Assert.Equal(3, new Weights<int>([1, 3, 0], weight => weight).At(1));
        // When nothing has a weight, the items share the range evenly, and 0.7 falls into the
        // second half.
        Assert.Equal('b', new Weights<char>("ab", _ => 0).At(0.7f));
    }

    [Theory]
    [InlineData(4, 2.7, 0, 2)]
    [InlineData(7, 2.8, 0, 3)]
    [InlineData(10, 2.9, 0, 4)]
    [InlineData(10, 2.9, 2, 4)]
    public void Dense_orders_and_a_tiny_timer_still_make_a_level(int dishes, double density, int timer, int customers)
    {
        var level = Row(new() { dishes = dishes }, new() { timer = timer });
        level.orders.minDensity = density;
        level.orders.maxDensity = density;

        var tuning = LevelControllerFactory.Create(level, 1, isSimple: false);

        // The upper bounds are the quotients rounded up: 10 / 2.9 is about 3.4, so four customers.
        // Three could not take ten dishes at three each.
        Assert.InRange(tuning.OrderNum, 1, customers);
        Assert.All(tuning.Orders, order => Assert.InRange(order.Count, 1, 3));
        // Only a timer may change the number of dishes; without one the goal is met exactly.
        Assert.True(timer > 0 || tuning.DishNum == dishes);
    }

    [Fact]
    public void A_group_without_devices_is_ordered_beside_one_with_a_weight()
    {
        CDManager.Put(new DishGroupInfoTable
        {
            Rows = [new() { id = Cakes, region = 1, weight = 3, dishes = [Cake] }, new() { id = Drinks, region = 1, dishes = [Juice] }],
        });
        var dishes = new WeightedDishGenerator(Row());

        // Juice comes from the group without a weight and must still take a fair part. The band is
        // wide because the 200 draws are random.
        Assert.InRange(Enumerable.Range(0, 200).Count(_ => dishes.RandomDishWithWeights() == Juice), 60, 160);
    }

    [Fact]
    public void A_player_who_has_reached_no_dish_is_asked_for_the_first_ones()
    {
        // The only dish lies beyond the player's progress, so the generator has to fall back on it
        // instead of coming back empty.
        CDManager.Put(new DishGroupInfoTable { Rows = [new() { id = Cakes, region = 1, dishes = [LateCake] }] });

        Assert.Equal([LateCake, LateCake], DishesOf(Generator(Row()).CreateOrdersWithDish(2, 2)));
    }

    [Fact]
    public void A_restaurant_without_a_menu_has_no_orders()
    {
        var level = Row();
        // No dish of the test tables belongs to this region, so creating the tuning must succeed
        // and Generate must answer null.
        level.region = 2;
        Assert.Null(LevelControllerFactory.Create(level, 0, isSimple: false).Generate());
    }

    [Fact]
    public void Fixed_orders_come_in_turn_then_repeat_and_the_row_keeps_them()
    {
        var level = Row();
        level.orders.fixedOrders = [[Juice], [Cake, Cake]];
        var tuning = LevelControllerFactory.Create(level, 1, isSimple: false);

        Assert.Equal([[Juice], [Cake, Cake]], [tuning.Generate()!, tuning.Generate()!]);
        // After both orders have been used either of them may come next. The count below shows
        // that handing them out does not use up the row's own list.
        Assert.Contains(tuning.Generate()!, level.orders.fixedOrders);
        Assert.Equal(2, level.orders.fixedOrders.Count);
    }

    [Fact]
    public void The_tea_room_stacks_towers_without_touching_their_recipes()
    {
        var level = Row();
        level.region = OrderGeneratorFactory.TowerRestaurant;
        level.orders.minCmplx = 4;
        level.orders.maxCmplx = 4;

        var orders = Generator(level).CreateOrdersWithDish(8, 20);

        Assert.Equal(20, DishesOf(orders).Count);
        Assert.Contains(Tower, DishesOf(orders));
        // An order's size is not its number of entries here, and it may go up to 4.
        Assert.All(orders, order => Assert.InRange(ComplexDishOrderGenerator.GetOrderSize(order), 1, 4));
        // Building towers must work on copies, since a change to this list would alter the recipe
        // in the shared table.
        Assert.Equal([Macaron, Tart, Scone], CDManager.Table<DishInfoTable>().GetDishSub(Tower));
    }

    [Fact]
    public void The_tea_room_bears_a_combo_goal_and_dishes_that_cost_nothing()
    {
        var level = Row(new() { combo = 100 });
        level.region = OrderGeneratorFactory.TowerRestaurant;
        Assert.NotEmpty(LevelControllerFactory.Create(level, 0, isSimple: false).Orders);
    }

    /// <summary>
    /// Starts from a usual, not an easy, try at control point 0; the row's region decides which
    /// generator comes back.
    /// </summary>
    private static OrderGeneratorBase Generator(LevelInfo level) => OrderGeneratorFactory.Create(new LevelController(level, 0, false));

    private static List<int> DishesOf(List<List<int>> orders) => [.. orders.SelectMany(order => order)];
}
