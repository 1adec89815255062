using Harborbite.ConfigureTable;
using Harborbite.Level.DynamicBalancing;
using static Harborbite.Level.OrderGeneration.OrderGeneratorUtility;

namespace Harborbite.Level.OrderGeneration;

/// <summary>The orders of the tea room: draws plates, stacks some into towers, and packs them into orders by their size.</summary>
public sealed class ComplexDishOrderGenerator(LevelController levelController) : OrderGeneratorBase(levelController)
{
    /// <summary>The room that the dishes of one order may take together.</summary>
    public const int MaxOrderSize = 4;

    private const float TipsShare = 0.12f;
    private const int MinTowerSize = 2;

    /// <summary>A tower takes at most one plate from each of these dish groups.</summary>
    private static readonly IReadOnlyList<int> towerGroups = [5020703, 5020704, 5020705];

    private static DishInfoTable Dishes => CDManager.Table<DishInfoTable>();

    /// <summary>The room that a dish takes in an order bubble.</summary>
    public static int GetDishSize(int dishId) => Dishes.GetDishSub(dishId) is { } plates ? Math.Max(MinTowerSize, plates.Count) : 1;

    public static int GetOrderSize(List<int> order) => order.Sum(GetDishSize);

    protected override List<List<int>> ByCount(int orderNum, int dishNum, bool canAddOrder)
    {
        Log.Info($"targetDishNum: {dishNum}");
        var pool = CreateDishPoolWithComplexity(LevelController.TargetComplexity * dishNum);
        TryCombineWithDishes(dishNum, pool);
        FixDishNum(dishNum, pool);
        PrintDishPool(pool);
        return CreateOrders(orderNum, canAddOrder, pool);
    }

    protected override List<List<int>> ByMoney(int targetMoney, int maxMoney, float density)
    {
        var pool = CreateDishPoolWithMoney(targetMoney);
        if (LevelController.TargetComplexity > 0)
            TryCombineWithDishes((int)(CalculateComplexityForDishPool(pool) / LevelController.TargetComplexity), pool);
        return CreateOrders(CeilingOf(pool.Count, density), canAddOrder: true, pool);
    }

    // Towers make combos hard to foresee, so these two count gold alone.
    protected override List<List<int>> ByComboMoney(int comboMoney, float comboPerDish, float density) =>
        ByMoney(comboMoney, comboMoney, density);

    protected override List<List<int>> ByMoneyWithCombos(float comboPerDish, int maxMoney, float density) =>
        ByMoney(maxMoney, maxMoney, density);

    private static void PrintDishPool(List<int> pool) => Log.Info($"dishes: {pool.Count}{string.Concat(pool.Select(dish => $",{dish}"))}");

    /// <summary>The largest dishes go first, each into the smallest order that has room for it.</summary>
    private static List<List<int>> CreateOrders(int targetOrderNum, bool canAddOrder, List<int> pool)
    {
        List<List<int>> orders = [];
        while (orders.Count < Math.Min(targetOrderNum, pool.Count))
            orders.Add([]);
        foreach (var dish in pool.OrderByDescending(GetDishSize))
        {
            if (FindOrder(orders, GetDishSize(dish)) is { } smallest)
            {
                smallest.Add(dish);
                continue;
            }
            Log.Info($"no space found for dish:{dish}");
            if (canAddOrder)
                orders.Add([dish]);
        }
        Shuffle(orders);
        return orders;
    }

    private static List<int>? FindOrder(List<List<int>> orders, int dishSize) =>
        orders.Where(order => order.Count < MaxDishesPerOrder && GetOrderSize(order) + dishSize <= MaxOrderSize).MinBy(GetOrderSize);

    /// <summary>The pool's plates for each tier of a tower.</summary>
    private static List<Queue<int>> GroupDishesToDishGroups(List<int> pool)
    {
        List<Queue<int>> tiers = [];
        foreach (var group in towerGroups)
        {
            var plates = CDManager.Table<DishGroupInfoTable>().GetDishes(group);
            tiers.Add(new Queue<int>(pool.Where(plates.Contains)));
        }
        return tiers;
    }

    /// <summary>Takes the next plate from each tier that has any.</summary>
    private static List<int> TakePlates(List<Queue<int>> tiers)
    {
        List<int> plates = [];
        foreach (var tier in tiers)
        {
            if (tier.TryDequeue(out var plate))
                plates.Add(plate);
        }
        return plates;
    }

    /// <summary>Compares sorted copies: the kitchen relies on the order of a row's plates.</summary>
    private static bool UnorderedEqual(List<int>? recipe, List<int> plates) => recipe?.Order().SequenceEqual(plates.Order()) == true;

    private List<int> DrawUntil(float target, Func<int, float> worthOf)
    {
        List<int> pool = [];
        var sum = 0f;
        while (sum < target && pool.Count < MaxPool)
        {
            var dish = WeightedDishGenerator.RandomDishWithWeights();
            pool.Add(dish);
            sum += worthOf(dish);
        }
        return pool;
    }

    private List<int> CreateDishPoolWithComplexity(float targetComplexity)
    {
        var pool = DrawUntil(targetComplexity, DishCmplx);
        PrintDishPool(pool);
        return pool;
    }

    private List<int> CreateDishPoolWithMoney(int targetMoney)
    {
        var pool = DrawUntil(targetMoney, dish => WithTip(ExpectedDishPrice(LevelInfo.lvl, dish)));
        Shuffle(pool);
        return pool;

        static int WithTip(int price) => price + (int)(price * TipsShare);
    }

    /// <summary>Stacks plates into towers while the pool holds more dishes than wanted.</summary>
    private void TryCombineWithDishes(int targetDishNum, List<int> pool)
    {
        var tiers = GroupDishesToDishGroups(pool);
        while (pool.Count > targetDishNum && tiers.Exists(tier => tier.Count > 0))
        {
            var plates = TakePlates(tiers);
            if (CombineTowerDish(plates) is not { } tower)
                continue;
            plates.ForEach(plate => pool.Remove(plate));
            pool.Add(tower.id);
        }
    }

    private DishInfo? CombineTowerDish(List<int> plates) =>
        Dishes.GetDishInfosByRegion(LevelInfo.region)?.Values.FirstOrDefault(row => UnorderedEqual(row.dishes, plates));

    private void FixDishNum(int targetDishNum, List<int> pool)
    {
        while (pool.Count > Math.Max(0, targetDishNum))
            pool.RemoveAt(Rng.Range(0, pool.Count));
        while (pool.Count < targetDishNum)
            pool.Add(WeightedDishGenerator.RandomDishWithWeights());
    }
}
