/*
 * Holds each level's pairs of minimum and maximum against OrderBounds through RequireRange, then
 * looks at the optional settings. Fixed orders go to CheckFixedOrders, and the limit on maxCombo
 * applies only to gold goals without them. Dish group weights are checked only where a row has
 * them.
 */
using Harborbite.ConfigureTable;
using Harborbite.Level.DynamicBalancing;

namespace Harborbite.Content.Tables.Checks;

/// <summary>A level's order settings lie within what the level engine accepts, and name only what its restaurant serves.</summary>
public sealed class CheckLevelOrders : TableCheck
{
    protected override void Check()
    {
        foreach (var row in Rows<LevelInfo>())
        {
            var orders = row.orders;

            // Patience and pace may begin lower: the engine then keeps to its least for a while.
            RequireRange(row, "Wait", orders.minWait, orders.maxWait, OrderBounds.PatienceEnds);
            // The with expression makes a copy, so the lower end changes for this check alone and
            // OrderBounds.Spawn keeps its own.
            RequireRange(row, "Spawn", orders.minSpawn, orders.maxSpawn, OrderBounds.Spawn with { Min = 0 });
            RequireRange(row, "Density", orders.minDensity, orders.maxDensity, OrderBounds.Density);
            RequireRange(row, "Cmplx", orders.minCmplx, orders.maxCmplx, OrderBounds.Complexity);
            RequireRange(row, "Tips", orders.minTips, orders.maxTips, OrderBounds.Tips);
            RequireRange(row, "Cpd", orders.minCpd, orders.maxCpd, OrderBounds.ComboPerDish);
            if (orders.fixedOrders is { } fixedOrders)
                CheckFixedOrders(row, fixedOrders);
            else if (row.Goal == GoalType.ForGolds)
                Require(orders.maxCombo < row.goals.gold, row, "maxCombo stays below the gold goal, or nothing is left to order");
            if (orders.dishGroupWeight is { } weights)
            {
                // The ids become text because the weights have text keys. SetEquals works both
                // ways: for groups 1 and 2, the keys 1 alone fail, and so do 1, 2 and 3.
                var groups = Rows<DishGroupInfo>().Where(group => group.region == row.region).Select(group => $"{group.id}");
                Require(groups.ToHashSet().SetEquals(weights.Keys), row, "dishGroupWeight lists every dish group of the restaurant");
            }
        }
    }

    /// <summary>
    /// Both ends are inclusive and the two values may be equal: within 0 to 10, the pair 3 and 3
    /// passes, while 5 and 3 fails.
    /// </summary>
    private void RequireRange(LevelInfo row, string name, double min, double max, OrderBounds bounds) =>
        Require(bounds.Min <= min && min <= max && max <= bounds.Max, row,
            $"min{name} and max{name} rise within {bounds.Min} to {bounds.Max}");

    private void CheckFixedOrders(LevelInfo row, List<List<int>> orders)
    {
        // An empty list of orders fails here, as does an order without dishes.
        Require(orders.Count > 0 && orders.TrueForAll(order => order.Count is >= 1 and <= 3), row, "a fixed order has one to three dishes");
        // IntersectBy yields a dish once, however often it is ordered. A dish may be ordered from
        // the very level that opens it.
        foreach (var dish in Rows<DishInfo>().IntersectBy(orders.SelectMany(order => order), dish => dish.id))
            Require(dish.region == row.region && dish.minLevel <= row.lvl, row, $"dish {dish.id} is not served in this level");
    }
}
