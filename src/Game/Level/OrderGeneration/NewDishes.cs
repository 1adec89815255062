using Harborbite.ConfigureTable;

namespace Harborbite.Level.OrderGeneration;

/// <summary>
/// Sees to it that the dishes which a level brings are also ordered in it, and early. Left to chance, a small part of a large menu often is
/// not.
/// </summary>
internal sealed class NewDishes(LevelInfo level, IEnumerable<int> menu)
{
    /// <summary>By which customer, counted from 0, the first of the orders has come, and by which the second.</summary>
    private static readonly IReadOnlyList<int> latestPlaces = [1, 4];

    private readonly List<int> newDishes = [.. menu.Where(dish => Dishes.GetMiniUsableLevel(dish) == level.lvl)];

    private static DishInfoTable Dishes => CDManager.Table<DishInfoTable>();

    public void BringForward(List<List<int>> orders)
    {
        if (newDishes.Count == 0)
            return;
        foreach (var (alreadyOrdered, place) in latestPlaces.Index())
        {
            if (place >= orders.Count || orders.Take(place + 1).Count(HasAny) > alreadyOrdered)
                continue;
            int later = orders.FindIndex(place + 1, HasAny);
            if (later < 0)
                later = AddToOneOrder(orders);
            if (later > place)
                (orders[place], orders[later]) = (orders[later], orders[place]);
        }
    }

    private bool HasAny(List<int> order) =>
        order.Exists(dish => newDishes.Contains(dish) || Dishes.GetDishes(dish).Exists(newDishes.Contains));

    /// <summary>
    /// Exchanges the dish that fetches nearest to as much, so that the orders together still bring what the level asks for. Returns the
    /// order that has it now, or -1.
    /// </summary>
    private int AddToOneOrder(List<List<int>> orders)
    {
        List<Exchange> exchanges = FindExchanges(orders);
        if (exchanges.Count == 0)
            return -1;

        // Any that brings more goes before those that bring less.
        Exchange best = exchanges.MinBy(exchange => (exchange.Gain < 0, Math.Abs(exchange.Gain)));
        orders[best.Order][best.Index] = best.NewDish;
        return best.Order;
    }

    private List<Exchange> FindExchanges(List<List<int>> orders)
    {
        List<Exchange> exchanges = [];
        foreach (var (orderIndex, order) in orders.Index())
        {
            if (HasAny(order))
                continue;
            foreach (var (index, dish) in order.Index())
            {
                bool isTower = Dishes.GetDishSub(dish) is not null;
                if (!isTower)
                    exchanges.AddRange(newDishes.Select(other => new Exchange(orderIndex, index, other, Price(other) - Price(dish))));
            }
        }
        return exchanges;
    }

    private int Price(int dish) => OrderGeneratorUtility.ExpectedDishPrice(level.lvl, dish);

    /// <summary>A dish of an order that could give way to a new one.</summary>
    private readonly record struct Exchange(int Order, int Index, int NewDish, int Gain);
}
