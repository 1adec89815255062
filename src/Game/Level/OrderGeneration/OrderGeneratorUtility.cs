using Harborbite.ConfigureTable;

namespace Harborbite.Level.OrderGeneration;

/// <summary>The shuffles and sums that the order generators share.</summary>
public static class OrderGeneratorUtility
{
    public const int MaxDishesPerOrder = 3;

    public static void Shuffle<T>(List<T> list) => MultipleShuffle(list, 2);

    public static void MultipleShuffle<T>(List<T> list, int shuffleTimes)
    {
        for (var i = 0; i < shuffleTimes; i++)
            SingleShuffle(list);
    }

    public static void SingleShuffle<T>(List<T> list) => SingleShuffle(list, Rng.Range);

    /// <summary>One pass with a source of one's own, which draws from its first argument up to, but without, its second.</summary>
    public static void SingleShuffle<T>(List<T> list, Func<int, int, int> draw)
    {
        for (var i = 0; i < list.Count - 1; i++)
        {
            var other = draw(i, list.Count);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }

    /// <summary>The nearest number of orders into which the dishes can be split.</summary>
    public static int FeasibleOrderNum(int dishNum, int orderNum) =>
        dishNum < 1 ? 0 : Math.Clamp(orderNum, (dishNum + MaxDishesPerOrder - 1) / MaxDishesPerOrder, dishNum);

    public static float DishCmplx(int dishId) => CDManager.Table<DishInfoTable>().GetDishCmplx(dishId);

    public static float CalculateComplexityForDishPool(IEnumerable<int> dishPool) =>
        dishPool.Aggregate(0f, (sum, dish) => sum + DishCmplx(dish));

    /// <summary>The mean over all dishes; 0 when there are none.</summary>
    public static float CalculateComplexityForOrders(List<List<int>> orders)
    {
        List<int> dishes = [.. orders.SelectMany(order => order)];
        return CalculateComplexityForDishPool(dishes) / Math.Max(1, dishes.Count);
    }

    /// <summary>What a dish earns when its ingredients have the upgrades recommended for a main level.</summary>
    public static int ExpectedDishPrice(int level, int dishId) =>
        IngredientsOf(dishId).Sum(ingredient => ingredient.gold[RecommendedLevel(ingredient, level) - 1]);

    /// <summary>The upgrade level, from 1, that a device or an ingredient should have at a main level.</summary>
    public static int RecommendedLevel(IUpgradeInfo item, int level) => item.recomLevels.FindLastIndex(from => from <= level) + 2;

    internal static IEnumerable<IngredientInfo> IngredientsOf(int dishId) =>
        CDManager.Table<DishInfoTable>().DishInfos[dishId].foods.Select(id => CDManager.Table<IngredientInfoTable>().IngredientInfos[id]);
}
