using Harborbite.ConfigureTable;
using Harborbite.Level.DynamicBalancing;

namespace Harborbite.Level.OrderGeneration;

/// <summary>Makes the orders of a level, each a list of dishes. A level with fixed orders gets those, whatever is asked for.</summary>
public abstract class OrderGeneratorBase(LevelController levelController)
{
    /// <summary>No pool grows beyond this, not even from dishes that cost nothing.</summary>
    protected const int MaxPool = 1000;

    protected LevelController LevelController { get; } = levelController;
    protected WeightedDishGenerator WeightedDishGenerator { get; } = new(levelController.LevelInfo);
    protected LevelInfo LevelInfo => LevelController.LevelInfo;

    /// <summary>The row's own list, not a copy; null when it has none.</summary>
    public List<List<int>>? CreateFixedOrders() => LevelInfo.orders.fixedOrders;

    /// <summary>For a level in which the number of customers matters most.</summary>
    public List<List<int>> CreateOrdersWithOrder(int targetOrderNum, int targetDishNum) =>
        FixedOr(() => ByCount(targetOrderNum, targetDishNum, canAddOrder: false));

    /// <summary>For a level in which the number of dishes matters most.</summary>
    public List<List<int>> CreateOrdersWithDish(int targetOrderNum, int targetDishNum) =>
        FixedOr(() => ByCount(targetOrderNum, targetDishNum, canAddOrder: true));

    /// <summary>
    /// Orders worth <paramref name="targetMoney"/> at the recommended upgrades, or <paramref name="maxMoney"/> at the player's.
    /// </summary>
    public List<List<int>> CreateOrdersWithMoneyAndDensity(int targetMoney, int maxMoney, float targetDensity) =>
        FixedOr(() => ByMoney(targetMoney, maxMoney, targetDensity));

    /// <summary>Enough dishes to earn the combo gold at <paramref name="targetCpd"/> for each.</summary>
    public List<List<int>> CreateOrdersWithComboMoneyCpdAndDensity(int targetComboMoney, float targetCpd, float targetDensity) =>
        FixedOr(() => ByComboMoney(targetComboMoney, targetCpd, targetDensity));

    /// <summary>Orders worth <paramref name="maxMoney"/> when combos add <paramref name="targetCpd"/> for each dish.</summary>
    public List<List<int>> CreateOrdersWithCpdAndDensity(float targetCpd, int maxMoney, float targetDensity) =>
        FixedOr(() => ByMoneyWithCombos(targetCpd, maxMoney, targetDensity));

    protected static int CeilingOf(int amount, float share) => (int)Math.Min(MathF.Ceiling(amount / share), MaxPool);

    protected abstract List<List<int>> ByCount(int orderNum, int dishNum, bool canAddOrder);

    protected abstract List<List<int>> ByMoney(int targetMoney, int maxMoney, float density);

    protected abstract List<List<int>> ByComboMoney(int comboMoney, float comboPerDish, float density);

    protected abstract List<List<int>> ByMoneyWithCombos(float comboPerDish, int maxMoney, float density);

    private List<List<int>> FixedOr(Func<List<List<int>>> generate)
    {
        if (CreateFixedOrders() is { } fixedOrders)
            return fixedOrders;
        if (!WeightedDishGenerator.HasDishes)
            return [];
        var orders = generate();
        new NewDishes(LevelInfo, WeightedDishGenerator.Menu).BringForward(orders);
        return orders;
    }
}
