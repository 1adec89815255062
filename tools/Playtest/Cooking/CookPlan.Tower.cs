using Harborbite.ConfigureTable;
using Harborbite.Kitchen.Mechanisms;
using Harborbite.Level;
using Harborbite.Level.Customers;

namespace Harborbite.Playtest.Cooking;

// Orders that go out on a tower: its plates are made side by side, and stacked once all are ready.
public sealed partial class CookPlan
{
    private readonly AfternoonTeaTower? tower = controller.Tower;

    /// <summary>
    /// Gives slots to the plates of each tower order, to all of them or to none: two orders that each held a slot which the other needs
    /// would wait for ever. The order that is begun on the tower comes first, then those whose plates are ready.
    /// </summary>
    private List<TowerOrder> AssignTowerSlots()
    {
        if (tower is null)
            return [];
        List<TowerOrder> orders = [.. waiting.SelectMany(customer => customer.DemandList)
            .Where(demand => demand is { IsOK: false, Type: DemandType.Special_Tower })
            .Select(demand => TowerOrderOf(demand.DemandProductID))];
        if (tower.TowerCount > 0)
            MarkBegun(orders, tower);

        orders = [.. orders.OrderByDescending(order => order.IsBegun).ThenByDescending(order => order.Plates.TrueForAll(IsReady))];
        foreach (var order in orders)
        {
            foreach (var job in order.Plates)
                job.Slot = Claim(job.Row, job.Goal);
            if (order.Plates.TrueForAll(job => job.Slot is not null))
                continue;
            ReleaseSlots(order);

            // No other order gets onto the tower before this one, so none may keep the slots that it waits for.
            if (order.IsBegun)
                return [order];
        }
        return orders;

        static bool IsReady(Job job) => job.Row.Slots.Any(slot => job.Row.PlateIn(slot) == job.Goal);
    }

    /// <summary>Marks the order whose plates are on the tower. If several could be meant, it is the one that lacks the fewest.</summary>
    private static void MarkBegun(List<TowerOrder> orders, AfternoonTeaTower tower)
    {
        TowerOrder? begun = orders.Where(order => order.Plates.Count(IsOnTower) == tower.TowerCount).MinBy(order => order.Plates.Count);
        if (begun is null)
            return;
        begun.IsBegun = true;
        begun.Plates.RemoveAll(IsOnTower);

        bool IsOnTower(Job job) => tower.Plates.Contains(job.Dish);
    }

    /// <summary>Gives back the slots of an order that did not get all it needs. Only the plates without a slot stay in its list.</summary>
    private void ReleaseSlots(TowerOrder order)
    {
        foreach (var job in order.Plates)
        {
            if (job.Slot is not null)
                Release(job.Slot);
        }
        order.Plates.RemoveAll(job => job.Slot is not null);
    }

    private TowerOrder TowerOrderOf(int dish) =>
        new(dish, [.. (CDManager.Table<DishInfoTable>().GetDishSub(dish) ?? [dish]).Select(JobOf).OfType<Job>()]);

    /// <summary>Clears a tower that nobody can use, stacks an order whose plates are ready, and serves it.</summary>
    private CookMove? WorkTower(List<TowerOrder> orders)
    {
        if (tower is { TowerCount: > 0 } && orders is not [{ IsBegun: true }, ..])
            return GameModeBase.IsCanAbandon ? new CookMove(tower.Node, Twice: true) : null;
        TowerOrder? ready = orders.Find(order => (order.IsBegun || tower!.TowerCount == 0) && order.Plates.TrueForAll(IsDone));
        if (ready is null)
            return null;
        return ready.Plates is [var next, ..] ? Tap(next.Row, next.Slot!) : new CookMove(tower!.Node, Serves: ready.Dish);
    }

    /// <param name="Plates">Those that are not on the tower yet; while some lack a slot, only those.</param>
    private sealed record TowerOrder(int Dish, List<Job> Plates)
    {
        public bool IsBegun { get; set; }
    }
}
