/*
 * Builds a pool of dishes and cuts it into consecutive slices of one to three, one slice per
 * order. The pool is grown either to a number of dishes, after which its complexity is moved
 * towards the level's target, or until its prices, tips and combo gold reach a sum of money.
 * OrderNumAndQueue then draws the slice sizes and CreateOrderList deals out the pool in that
 * order. Pools are shuffled before they are cut, because drawing and sorting leave a pattern in
 * them that the slices would copy.
 */
using Harborbite.ConfigureTable;
using Harborbite.Level.DynamicBalancing;
using static Harborbite.Level.OrderGeneration.OrderGeneratorUtility;

namespace Harborbite.Level.OrderGeneration;

/// <summary>Draws a pool of dishes, evenly over the menu, and cuts it into orders of one to three.</summary>
public sealed class SimpleDishOrderGenerator(LevelController levelController) : OrderGeneratorBase(levelController)
{
    private const float TipsShare = 0.13f;
    private const int ComboMoneyStep = 5;
    private const int Seats = 4;
    private const int MinCombo = ComboInfoTable.MinUnInterruptedComboCount;
    private const int MaxCombo = ComboInfoTable.MaxUnInterruptedComboCount;

    /// <summary>What a combo has paid in all, from the shortest to the longest.</summary>
    private static readonly IReadOnlyList<int> comboMoney = [10, 20, 30, 45, 60, 80];

    /// <summary>The most that combos no longer than <paramref name="maxCombo"/> can earn from so many dishes.</summary>
    public static int MaxComboWithDishNum(int dishNum, int maxCombo)
    {
        // The table holds a sum per combo length from MinCombo on, so a longer limit is answered
        // with 0 instead of an index past its end.
        if (maxCombo > MaxCombo)
            return 0;
        // Index n holds the best sum for n dishes. It starts at 0 and each round allows one more
        // combo length, so a limit below MinCombo leaves 0.
        var best = new int[dishNum + 1];
        for (var length = MinCombo; length <= maxCombo; length++)
            CompleteBackPack(length, comboMoney[length - MinCombo], best);
        return best[dishNum];
    }

    /// <summary>The sizes of the orders: one of all the mixes of ones, twos and threes that add up, shuffled.</summary>
    public static List<int> OrderNumAndQueue(int dishNum, int orderNum)
    {
        // The rest relies on this clamp: with at most three dishes per order and at least one, the
        // bounds of the draw below cannot cross.
        orderNum = FeasibleOrderNum(dishNum, orderNum);
        var beyondOneEach = Math.Max(0, dishNum - orderNum);
        // Too few threes would make the count of ones negative, too many the count of twos. For 7
        // dishes in 4 orders, 3 go beyond one each, so 0 or 1 threes are possible; 1 gives one two
        // and two ones, and 2 + 1 + 1 + 3 is 7.
        var threes = Rng.Range(Math.Max(0, beyondOneEach - orderNum), beyondOneEach / 2 + 1);
        var twos = beyondOneEach - 2 * threes;
        var ones = orderNum - twos - threes;
        List<int> queue = [.. Enumerable.Repeat(1, ones), .. Enumerable.Repeat(2, twos), .. Enumerable.Repeat(3, threes)];
        Shuffle(queue);
        return queue;
    }

    /// <summary>
    /// Ignores canAddOrder: an order number that cannot hold the dishes is moved to the nearest
    /// feasible one either way.
    /// </summary>
    protected override List<List<int>> ByCount(int orderNum, int dishNum, bool canAddOrder) =>
        CreateOrdersWithOrderAndDish(orderNum, dishNum);

    protected override List<List<int>> ByMoney(int targetMoney, int maxMoney, float density)
    {
        var pool = CreateDishPoolWithMoney(targetMoney, maxMoney);
        return CreateOrderList(pool, CeilingOf(pool.Count, density));
    }

    protected override List<List<int>> ByComboMoney(int comboMoney, float comboPerDish, float density)
    {
        // 100 gold at 3 per dish asks for 34 dishes, and a density of 2 then for 17 orders.
        var dishNum = CeilingOf(comboMoney, comboPerDish);
        return CreateOrdersWithOrderAndDish(CeilingOf(dishNum, density), dishNum);
    }

    protected override List<List<int>> ByMoneyWithCombos(float comboPerDish, int maxMoney, float density)
    {
        var pool = CreateDishPoolWithComboPerDish(comboPerDish, maxMoney, density);
        return CreateOrderList(pool, CeilingOf(pool.Count, density));
    }

    /// <summary>Raises the best sum for each number of dishes where combos of one more length earn more.</summary>
    private static void CompleteBackPack(int length, int money, int[] best)
    {
        // Counting upwards lets the same length be used repeatedly. With length 3 and money 10 on
        // an empty array, best[3] becomes 10 and best[6] 10 + best[3], so 20.
        for (var dishes = length; dishes < best.Length; dishes++)
            best[dishes] = Math.Max(best[dishes], money + best[dishes - length]);
    }

    private static int WithTip(int price) => price + (int)MathF.Round(price * TipsShare);

    private static List<List<int>> CreateOrderList(List<int> pool, int orderNum)
    {
        List<List<int>> orders = [];
        var taken = 0;
        foreach (var size in OrderNumAndQueue(pool.Count, orderNum))
        {
            // The sizes add up to the pool's count, so the slices neither overlap nor leave a dish
            // over.
            orders.Add(pool.GetRange(taken, size));
            taken += size;
        }
        Log.Info(string.Concat(pool.Select(dish => $", {dish}")));
        return orders;
    }

    /// <summary>Replaces dish after dish until the pool's complexity has risen (direction 1) or fallen (-1) to the target.</summary>
    private static void ReplaceTowards(float target, int direction, List<int> pool, Func<int, int> replacement, bool farthestFirst)
    {
        var sum = CalculateComplexityForDishPool(pool);
        Log.Info($"Complexity:{sum / pool.Count}");
        // Direction 1 puts the simplest dishes first, -1 the most complex, so those farthest off
        // are replaced before the others.
        if (farthestFirst && IsShort())
            pool.Sort((a, b) => direction * DishCmplx(a).CompareTo(DishCmplx(b)));

        for (var i = 0; i < pool.Count; i++)
        {
            // Tested before each replacement, so the last one may carry the sum past the target.
            if (!IsShort())
                break;
            var old = pool[i];
            pool[i] = replacement(old);
            Log.Info($"old dish, new dish:{old}:{pool[i]}");
            sum = DishCmplx(pool[i]) + (sum - DishCmplx(old));
        }

        // Compares sums instead of means and reads the running sum. Four dishes at target 2.5 need
        // 10: a sum of 9 is short for direction 1, but not for -1.
        bool IsShort() => direction * (pool.Count * target - sum) > 0;
    }

    private List<List<int>> CreateOrdersWithOrderAndDish(int orderNum, int dishNum)
    {
        var pool = CreateDishPoolWithDish(dishNum);
        FixComplexity(LevelController.TargetComplexity, pool);
        return CreateOrderList(pool, orderNum);
    }

    private int AddDish(List<int> pool)
    {
        // The draw weighs the groups by what the pool already holds, so the dish must be added
        // before the next draw.
        var dish = WeightedDishGenerator.RandomDishWithWeights(pool);
        pool.Add(dish);
        return dish;
    }

    private int RealDishPrice(int dishId) => CDManager.Table<DishInfoTable>().GetDishPrice(LevelInfo.region, dishId);

    private List<int> CreateDishPoolWithDish(int targetDishNum)
    {
        List<int> pool = [];
        while (pool.Count < targetDishNum)
            AddDish(pool);
        Shuffle(pool);
        return pool;
    }

    private List<int> CreateDishPoolWithMoney(int targetMoney, int maxMoney)
    {
        List<int> pool = [];
        int expected = 0;
        int real = 0;
        // Whichever price total reaches its limit first ends the drawing, and the last dish may
        // overshoot it.
        while (real < maxMoney && expected < targetMoney && pool.Count < MaxPool)
        {
            var dish = AddDish(pool);
            expected += WithTip(ExpectedDishPrice(LevelInfo.lvl, dish));
            real += WithTip(RealDishPrice(dish));
        }
        Log.Info($"Expected Price:{expected}");
        Log.Info($"Player Price:{real}");
        Shuffle(pool);
        return pool;
    }

    private List<int> CreateDishPoolWithComboPerDish(float targetCpd, int maxMoney, float targetDensity)
    {
        List<int> pool = [];
        // Cut down to a whole number: a density of 1.4 gives 5.6 and so 5, if MaxCombo allows it.
        // The cap also keeps MaxComboWithDishNum from answering 0 for too long a combo.
        var longestCombo = (int)Math.Min(MaxCombo, targetDensity * Seats);
        int expected = 0;
        int real = 0;
        int combos = 0;
        int bestCombos = 0;
        while (pool.Count < MaxPool && !IsEnough())
        {
            var dish = AddDish(pool);
            bestCombos = MaxComboWithDishNum(pool.Count, longestCombo);
            // Rounded down to a multiple of the step, then held to what the pool can earn: 9
            // dishes at 1.5 give 13, hence 10.
            combos = Math.Min((int)(pool.Count * targetCpd) / ComboMoneyStep * ComboMoneyStep, bestCombos);
            // Prices are summed without tips here, since Total adds those to the whole sum.
            expected += ExpectedDishPrice(LevelInfo.lvl, dish);
            real += RealDishPrice(dish);
        }
        LogTotal("Expected", expected, combos);
        LogTotal("Real", real, combos);
        LogTotal("RealMax", real, bestCombos);
        Shuffle(pool);
        return pool;

        // Real prices with the planned combos suffice alone. Otherwise the expected prices must
        // reach the goal with them, and the real ones with the best combos. For a goal of 1000,
        // real 800, expected 850, combos 50 and best 100 give 954, 1010.5 and 1004, which is
        // enough.
        bool IsEnough() =>
            Total(real, combos) >= maxMoney || (Total(expected, combos) >= maxMoney && Total(real, bestCombos) >= maxMoney);

        static float Total(int prices, int comboGold) => prices * TipsShare + (prices + comboGold);

        static void LogTotal(string name, int prices, int comboGold) =>
            Log.Info($"{name} Total:{Total(prices, comboGold)}Combos:{comboGold}Tips{prices * TipsShare}");
    }

    /// <summary>
    /// Moves the pool's mean complexity to the target: first within each dish's group, which keeps the mix, then across groups.
    /// </summary>
    private void FixComplexity(float targetComplexity, List<int> pool)
    {
        // A target of 0 leaves the pool as drawn, and an empty pool has no mean to divide out.
        if (targetComplexity == 0 || pool.Count == 0)
            return;
        var mean = CalculateComplexityForDishPool(pool) / pool.Count;
        Log.Info($"complexity: {mean}, targetComplexity: {targetComplexity}");

        var menu = WeightedDishGenerator;
        if (targetComplexity > mean)
            Move(1, menu.ReplaceWithComplexDishInSameDishGroup, menu.ReplaceWithComplexDish);
        else
            Move(-1, menu.ReplaceWithSimpleDishInSameDishGroup, menu.ReplaceWithSimpleDish);
        Shuffle(pool);

        void Move(int direction, Func<int, int> withinGroup, Func<int, int> acrossGroups)
        {
            ReplaceTowards(targetComplexity, direction, pool, withinGroup, farthestFirst: true);
            Log.Info("----------------------------------");
            // Does nothing if the first pass reached the target, as the sum is tested before any
            // dish is replaced.
            ReplaceTowards(targetComplexity, direction, pool, acrossGroups, farthestFirst: false);
        }
    }
}
