/*
 * Runs the levels of the loaded game tables, not a small test menu, through LevelControllerFactory
 * and checks that their orders can be played. Reach has to come before each level's tunings,
 * because the dishes on offer depend on how far the player has got. Failure messages name the
 * level, so a bad row in the tables can be found.
 */
using Harborbite.ConfigureTable;
using Harborbite.Level.DynamicBalancing;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Tests.Save;

namespace Harborbite.Tests.Level;

public sealed class RealLevelOrderTests : PlayerTest
{
    [Fact]
    public void Every_level_gives_valid_orders_at_every_difficulty()
    {
        var menus = CDManager.Table<DishInfoTable>().ShopDishInfos;
        // Leaves out levels whose region has no dishes; the next check keeps the test from passing
        // on an empty list.
        var levels = CDManager.Table<LevelInfoTable>().Rows.FindAll(level => menus.ContainsKey(level.region));
        Assert.NotEmpty(levels);

        foreach (var level in levels)
        {
            Reach(level);
            // Counting whole tenths reaches both ends exactly, where adding 0.1 repeatedly would
            // drift.
            for (var tenths = 0; tenths <= 10; tenths++)
                Check(LevelControllerFactory.Create(level, tenths / 10f, isSimple: false));
            Check(LevelControllerFactory.Create(level, 1, isSimple: true));
        }

        void Check(LevelController tuning)
        {
            var level = tuning.LevelInfo;
            var where = $"level {level.id} at {tuning.ControlPoint}{(tuning.SimpleMode ? " (eased)" : "")}";
            Assert.True(tuning.OrderNum > 0 && tuning.Orders.TrueForAll(order => order.Count is >= 1 and <= 3), $"{where}: order sizes");
            Assert.True(tuning.Orders.SelectMany(order => order).All(dish => menus[level.region][dish].minLevel <= level.lvl),
                $"{where}: menu");
            // A pace worked out by division could become infinite or NaN, which a plain comparison
            // with 0 would not fully catch.
            Assert.True(float.IsFinite(tuning.Spawn) && tuning.Spawn > 0, $"{where}: a customer every {tuning.Spawn} s");
            // Timed levels are exempt, since their counts follow from the time. Elsewhere there
            // must be enough dishes for the dish goal and enough customers for the likes.
            Assert.True(level.HasTime() || (tuning.DishNum >= level.goals.dishes && tuning.OrderNum >= level.goals.likes),
                $"{where}: too few");
        }
    }

    [Fact]
    public void What_a_level_brings_is_ordered_by_one_of_its_first_two_guests()
    {
        var menu = CDManager.Table<DishInfoTable>().DishInfos.Values;
        foreach (var level in CDManager.Table<LevelInfoTable>().Rows.FindAll(level => level.orders.fixedOrders is null))
        {
            // The dishes that become available at exactly this level in its restaurant; levels
            // that bring none are skipped.
            List<int> brought = [.. menu.Where(dish => dish.region == level.region && dish.minLevel == level.lvl).Select(dish => dish.id)];
            if (brought is [])
                continue;
            Reach(level);
            // Orders are partly random, so one good result would prove little.
            for (var tries = 0; tries < 5; tries++)
            {
                var first = LevelControllerFactory.Create(level, controlPoint: 1, isSimple: false).PlannedOrders.Take(2);
                Assert.True(first.SelectMany(order => order).Any(brought.Contains), $"Nobody wants what is new in level {level.id}.");
            }
        }
    }

    /// <summary>Where the difficulty is still low, simpler dishes would all come from one device.</summary>
    [Fact]
    public void Guests_of_the_first_city_want_something_of_everything_that_their_restaurant_cooks()
    {
        var levels = CDManager.Table<LevelInfoTable>().Rows.FindAll(level => level.cityId == 1 && level.orders.fixedOrders is null);
        Assert.NotEmpty(levels);
        foreach (var level in levels)
        {
            Reach(level);
            var menu = CDManager.Table<DishInfoTable>().DishesForRegionAndLevel(level.region, level.lvl);
            // Pools the dishes of ten tunings, so that a group's share does not hang on one draw.
            List<int> ordered = [.. Enumerable.Range(0, 10).SelectMany(_ =>
                LevelControllerFactory.Create(level, controlPoint: 1, isSimple: false).PlannedOrders.SelectMany(order => order))];

            foreach (var group in CDManager.Table<DishGroupInfoTable>().DishGroupsForRegion(level.region))
            {
                // A group counts only if the player can already get one of its dishes. It then
                // needs more than a twentieth of the orders: of 200 dishes, at least 11.
                Assert.True(!group.dishes.Exists(menu.Contains) || ordered.Count(group.dishes.Contains) > ordered.Count / 20,
                    $"Hardly anybody wants a dish of group {group.id} in level {level.id}.");
            }
        }
    }

    protected override void PutTables() => CDManager.Load();

    private void Reach(LevelInfo level)
    {
        // Replaces the progress of the level before. A level of city 3 gives worlds 1 to 3, each
        // with this level as the highest entered, and the check below confirms that the game reads
        // it back.
        Record.PlayerWorldInfos.Worlds =
            [.. Enumerable.Range(1, level.cityId).Select(city => new TmSaveData.WorldInfo { ID = city, LastEnterMaxLevel = level.lvl })];
        Assert.Equal(level.lvl, PlayerRuntimeData.LastEnterMaxLevelByWorld(level.cityId));
    }
}
