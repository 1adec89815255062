/*
 * Chooses the LevelController subclass for one try at a level from its goal, whether it has a time
 * limit and whether it sets a customer pace. The chosen constructor does the rest: it computes the
 * targets and makes the orders at once, so the controller comes back ready for Generate. The
 * control point and the simple flag pass through unchanged and do not affect the choice.
 */
using Harborbite.ConfigureTable;
using static Harborbite.ConfigureTable.GoalType;

namespace Harborbite.Level.DynamicBalancing;

/// <summary>Picks the tuning that suits a level's goal and limit.</summary>
public static class LevelControllerFactory
{
    public static LevelController Create(LevelInfo level, float controlPoint, bool isSimple)
    {
        if (isSimple)
            Log.Info("已激活大幅降低难度");

        // The first match wins, so in each goal the narrower arms must stay above the wider ones.
        // With minSpawn 3 and maxSpawn 0, Paced is false, and a timed dish goal gets the
        // controller that spaces customers by the timer. Goals without an arm end as gold.
        return (level.Goal, Timed: level.HasTime(), Paced: level.orders is { minSpawn: not 0, maxSpawn: not 0 }) switch
        {
            (ForDishes, Timed: true, Paced: true) => new LevelControllerForGoalDishTimeWithSpawn(level, controlPoint, isSimple),
            (ForDishes, Timed: true, _) => new LevelControllerForGoalDishTimeWithoutSpawn(level, controlPoint, isSimple),
            (ForDishes, _, _) => new LevelControllerForGoalDish(level, controlPoint, isSimple),
            (ForLikes, Timed: true, Paced: true) => new LevelControllerForLikeTimeWithSpawn(level, controlPoint, isSimple),
            (ForLikes, Timed: true, _) => new LevelControllerForLikeTimeWithoutSpawn(level, controlPoint, isSimple),
            (ForLikes, _, _) => new LevelControllerForGoalLike(level, controlPoint, isSimple),
            (ForComboGolds, Timed: true, Paced: true) => new LevelControllerForComboMoneyTimeWithSpawn(level, controlPoint, isSimple),
            (ForComboGolds, Timed: true, _) => new LevelControllerForComboMoneyTimeWithoutSpawn(level, controlPoint, isSimple),
            (ForComboGolds, _, _) => new LevelControllerForComboMoney(level, controlPoint, isSimple),
            (ForTime, _, _) => new LevelControllerForTime(level, controlPoint, isSimple),
            (ForGolds, Timed: true, Paced: true) => new LevelControllerForMoneyTimeWithSpawn(level, controlPoint, isSimple),
            (ForGolds, Timed: true, _) => new LevelControllerForMoneyTimeWithoutSpawn(level, controlPoint, isSimple),
            _ => new LevelControllerForMoney(level, controlPoint, isSimple),
        };
    }
}
