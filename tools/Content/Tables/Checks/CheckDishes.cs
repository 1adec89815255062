using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Checks;

/// <summary>Every dish has a recipe of its own, which can be made from the level on that it is ordered.</summary>
public sealed class CheckDishes : TableCheck
{
    protected override void Check()
    {
        var ingredients = Rows<IngredientInfo>().ToLookup(row => row.id);
        foreach (var menu in Rows<DishInfo>().GroupBy(row => row.region))
        {
            var stages = menu.DistinctBy(row => row.minLevel).Count();
            foreach (var dish in menu)
            {
                Require(dish.foods.Count > 0 && dish.cmplx > 0, dish, "a dish needs an ingredient and a cmplx above 0");
                Require(dish.weights.Count >= stages, dish, $"weights needs {stages} entries, one for each minLevel in the restaurant");
                foreach (var food in dish.foods.SelectMany(id => ingredients[id]))
                    Require(food.region == dish.region && food.minLevel <= dish.minLevel, dish, $"ingredient {food.id} is not at hand");
            }

            // The kitchen finds a dish by the set of its ingredients, and a tower by its plates.
            RequireUnique(menu.Where(dish => dish.dishes is null), dish => string.Join(' ', dish.foods.Distinct().Order()), "ingredients");
            RequireUnique(menu.Where(dish => dish.dishes is not null), dish => string.Join(' ', dish.dishes!), "plates");
            if (Rows<LevelInfo>().FirstOrDefault(level => level.region == menu.Key) is { } first)
                Require(menu.Any(dish => dish.minLevel <= first.lvl), menu.First(), $"nothing can be ordered in level {first.lvl}");
        }
    }
}
