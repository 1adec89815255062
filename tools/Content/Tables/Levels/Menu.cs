using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Levels;

/// <summary>What a restaurant's dishes are worth and how much work they are, on average, at each main level.</summary>
public sealed class Menu(IEnumerable<DishInfo> allDishes, IEnumerable<IngredientInfo> allIngredients, int restaurant)
{
    private readonly List<DishInfo> dishes = [.. allDishes.Where(dish => dish.region == restaurant)];
    private readonly ILookup<int, IngredientInfo> ingredients = allIngredients.ToLookup(ingredient => ingredient.id);

    /// <summary>At the recommended upgrades; null while the restaurant has no dishes.</summary>
    public double? MeanPrice(int level, IReadOnlyDictionary<string, int>? cravings = null) =>
        Mean(level, dish => dish.foods.SelectMany(id => ingredients[id]).Sum(food => Price(food, level)), cravings);

    public double? MeanComplexity(int level, IReadOnlyDictionary<string, int>? cravings = null) =>
        Mean(level, dish => dish.cmplx, cravings);

    /// <summary>The share of the ordered dishes that hold an ingredient.</summary>
    public double ShareOf(int ingredient, int level) => Mean(level, dish => dish.foods.Contains(ingredient) ? 1 : 0) ?? 0;

    public bool HasTowers(int level) => dishes.Exists(dish => dish.minLevel <= level && dish.dishes is not null);

    private static int Price(IngredientInfo ingredient, int level)
    {
        int upgrades = ingredient.recomLevels.FindLastIndex(from => from <= level) + 1;
        return ingredient.gold.ElementAtOrDefault(upgrades);
    }

    /// <summary>Unless the customers crave some, orders are drawn evenly from the dish groups, however many dishes each has.</summary>
    private double? Mean(int level, Func<DishInfo, double> valueOf, IReadOnlyDictionary<string, int>? cravings = null)
    {
        var groups = dishes.Where(dish => dish.minLevel <= level && dish.dishes is null).GroupBy(dish => dish.dishGroup)
            .Select(group => (Value: group.Average(valueOf), Weight: cravings?.GetValueOrDefault($"{group.Key}") ?? 1)).ToList();
        return groups is [] ? null : groups.Sum(group => group.Value * group.Weight) / groups.Sum(group => group.Weight);
    }
}
