using Harborbite.ConfigureTable;
using Harborbite.Content.Tables.Levels;

namespace Harborbite.Content.Tables.Checks;

/// <summary>
/// No step is sold that changes nothing, and a topping's steps pay for themselves within their restaurant. What rises with another thing
/// comes on top, as its step is already paid for.
/// </summary>
public sealed class CheckUpgradeWorth : TableCheck
{
    /// <summary>About what a main level's two shifts sell: the one for its key and the one for its ticket.</summary>
    private const int DishesPerLevel = 50;

    protected override void Check()
    {
        foreach (var device in Rows<MachineInfo>())
        {
            var levels = device.portions.Zip(device.cookTime, device.overcook).ToList();
            Require(levels.Zip(levels.Skip(1)).All(step => step.First != step.Second), device, "a step changes nothing");
        }
        foreach (var food in Rows<IngredientInfo>())
        {
            Require(food.gold.Zip(food.gold.Skip(1)).All(step => step.First < step.Second), food, "a step does not raise its price");
            if (food.risesWith == 0 && IsTopping(food))
                CheckPayback(food);
        }
    }

    /// <summary>Some dish of its group does without it.</summary>
    private bool IsTopping(IngredientInfo food)
    {
        IEnumerable<DishInfo> dishes = Rows<DishInfo>().Where(dish => dish.region == food.region && dish.dishes is null);
        return dishes.GroupBy(dish => dish.dishGroup).Any(group => group.Any(HasFood) && !group.All(HasFood));

        bool HasFood(DishInfo dish) => dish.foods.Contains(food.id);
    }

    private void CheckPayback(IngredientInfo topping)
    {
        var menu = new Menu(Rows<DishInfo>(), Rows<IngredientInfo>(), topping.region);
        List<LevelInfo> levels = CityLevels.FindAll(row => row.region == topping.region);
        IEnumerable<int> gains = topping.gold.Zip(topping.gold.Skip(1), (before, after) => after - before);
        foreach (var (cost, from, gain) in topping.upgradeGold.Zip(topping.recomLevels, gains))
        {
            double earned = levels.Where(row => row.subLvl == 1 && row.lvl >= from)
                .Sum(row => DishesPerLevel * gain * menu.ShareOf(topping.id, row.lvl));
            Require(cost <= earned || levels is [], topping,
                $"a topping has to pay back, but the step for {cost} gold earns {earned:0} from level {from} on");
        }
    }
}
