using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Levels;

/// <summary>What a restaurant's dishes are worth and how much work they are, on average, at each main level.</summary>
public sealed class Menu(TableSources sources, int restaurant)
{
    private readonly List<DishInfo> dishes = [.. sources.Rows<DishInfo>().Where(dish => dish.region == restaurant)];
    private readonly ILookup<int, IngredientInfo> ingredients = sources.Rows<IngredientInfo>().ToLookup(ingredient => ingredient.id);

    /// <summary>At the recommended upgrades; null while the restaurant has no dishes.</summary>
    public double? MeanPrice(int level) =>
        Mean(level, dish => dish.foods.SelectMany(id => ingredients[id]).Sum(food => Price(food, level)));

    public double? MeanComplexity(int level) => Mean(level, dish => dish.cmplx);

    public bool HasTowers(int level) => dishes.Exists(dish => dish.minLevel <= level && dish.dishes is not null);

    private static int Price(IngredientInfo ingredient, int level) =>
        ingredient.gold.ElementAtOrDefault(ingredient.recomLevels.FindLastIndex(from => from <= level) + 1);

    /// <summary>Orders are drawn evenly from the dish groups, however many dishes each has.</summary>
    private double? Mean(int level, Func<DishInfo, double> valueOf) =>
        dishes.Where(dish => dish.minLevel <= level && dish.dishes is null)
            .GroupBy(dish => dish.dishGroup).Average(group => (double?)group.Average(valueOf));
}
