using Harborbite.ConfigureTable;

namespace Harborbite.Level.OrderGeneration;

/// <summary>
/// Sees to it that the dishes which a level brings are also ordered in it, and early. Left to chance, a small part of a large menu often is
/// not.
/// </summary>
internal sealed class Novelties(LevelInfo level, IEnumerable<int> menu)
{
    /// <summary>By which customer, counted from 0, the first of the orders has come, and by which the second.</summary>
    private static readonly IReadOnlyList<int> latest = [1, 4];

    private readonly List<int> novelties = [.. menu.Where(dish => Dishes.GetMiniUsableLevel(dish) == level.lvl)];

    private static DishInfoTable Dishes => CDManager.Table<DishInfoTable>();

    public void PutForward(List<List<int>> orders)
    {
        if (novelties is [])
            return;
        foreach (var (before, place) in latest.Index().Where(each => each.Item < orders.Count))
        {
            if (orders.Take(place + 1).Count(HasAny) > before)
                continue;
            int later = orders.FindIndex(place + 1, HasAny) is >= 0 and var found ? found : PutIntoOne(orders);
            if (later > place)
                (orders[place], orders[later]) = (orders[later], orders[place]);
        }
    }

    private bool HasAny(List<int> order) =>
        order.Exists(dish => novelties.Contains(dish) || Dishes.GetDishes(dish).Exists(novelties.Contains));

    /// <summary>
    /// Exchanges the dish that fetches nearest to as much, so that the orders together still bring what the level asks for. Returns the
    /// order that has it now, or -1.
    /// </summary>
    private int PutIntoOne(List<List<int>> orders)
    {
        var exchanges =
            from order in orders.Index()
            where !HasAny(order.Item)
            from dish in order.Item.Index()
            where Dishes.GetDishSub(dish.Item) is null
            from novelty in novelties
            let gain = Price(novelty) - Price(dish.Item)
            orderby gain < 0, Math.Abs(gain)
            select (Order: order.Index, Dish: dish.Index, novelty);
        if (exchanges.ToList() is not [var best, ..])
            return -1;
        orders[best.Order][best.Dish] = best.novelty;
        return best.Order;
    }

    private int Price(int dish) => OrderGeneratorUtility.ExpectedDishPrice(level.lvl, dish);
}
