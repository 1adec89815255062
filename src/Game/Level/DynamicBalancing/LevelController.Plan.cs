using Harborbite.ConfigureTable;
using Harborbite.Level.OrderGeneration;

namespace Harborbite.Level.DynamicBalancing;

// The numbers that depend on the kind of level, and the orders that follow from them.
public sealed partial class LevelController
{
    internal void Plan(LevelKind kind)
    {
        TargetTipsRate = CalculateTips(kind.Tips == TipsRule.Rise ? ControlPoint : 1 - ControlPoint);
        TargetDensity = CalculateDensity(ControlPoint, positive: help.IsForSmallOrders);
        var generator = OrderGeneratorFactory.Create(this);
        if (kind.Goal is GoalType.ForGolds or GoalType.ForComboGolds)
            PlanByWorth(kind, generator);
        else
            PlanByCount(kind, generator);
    }

    /// <summary>
    /// The orders come first, since only they tell how many customers the gold takes. Long gaps are hard: they break combos.
    /// Where a level's combos count below 0, all orders together are worth more than the goal, also for a player with every upgrade.
    /// </summary>
    private void PlanByWorth(LevelKind kind, OrderGeneratorBase generator)
    {
        var goals = LevelInfo.goals;
        Orders = kind.Goal == GoalType.ForGolds
            ? generator.CreateOrdersWithMoneyAndDensity(goals.gold - Combo, goals.gold - Math.Min(0, Ranges.maxCombo), Density)
            : generator.CreateOrdersWithComboMoneyCpdAndDensity(goals.combo, ComboPerDish, Density);
        if (kind.Pace == Pace.Untimed)
        {
            TargetSpawn = CalculateSpawn(ControlPoint, positive: true);
            return;
        }
        TargetOrderNum = OrderNum;
        TargetDishNum = DishNum;
        var maxSpawn = SpawnToFit(OrderNum);
        TargetSpawn = kind.Pace == Pace.Spread ? maxSpawn : CalculateSpawnWithMax(ControlPoint, maxSpawn);
    }

    /// <summary>The counts come first, and the orders are made to fit them.</summary>
    private void PlanByCount(LevelKind kind, OrderGeneratorBase generator)
    {
        var isForLikes = kind.Goal == GoalType.ForLikes;
        switch (kind.Pace)
        {
            case Pace.Untimed:
                TargetSpawn = CalculateSpawn(ControlPoint, positive: false);
                AimAtGoal(kind.Goal);
                break;
            case Pace.Spread:
                AimAtGoal(kind.Goal);
                TargetSpawn = SpawnToFit(TargetOrderNum);
                break;
            case Pace.Ranged:
                FillTimer(isForLikes ? LevelInfo.goals.likes : (int)MathF.Ceiling(LevelInfo.goals.dishes / Density));
                break;
        }
        Orders = isForLikes
            ? generator.CreateOrdersWithOrder(TargetOrderNum, TargetDishNum)
            : generator.CreateOrdersWithDish(TargetOrderNum, TargetDishNum);
    }

    private void AimAtGoal(GoalType goal)
    {
        if (goal == GoalType.ForDishes)
            AimAtDishes(CalculateGoalForDishes(ControlPoint));
        else if (goal == GoalType.ForLikes)
            AimAtOrders(CalculateGoalForLikes(ControlPoint));
        else
            AimAtOrders(CalculateOrderNumWithSpawn(LevelInfo.goals.time, Spawn));
    }

    /// <summary>Fixes the dishes, and as many orders as the density gives and as can hold them.</summary>
    private void AimAtDishes(int dishes)
    {
        TargetDishNum = dishes;
        TargetOrderNum = OrderGeneratorUtility.FeasibleOrderNum(dishes, Round(dishes / Density));
    }

    /// <summary>Fixes the orders, and as many dishes as the density gives.</summary>
    private void AimAtOrders(int orders)
    {
        TargetOrderNum = orders;
        TargetDishNum = Round(Density * orders);
    }

    /// <summary>Spaces the customers within the level's range, closely enough for this many, and aims at all that then fit.</summary>
    private void FillTimer(int ordersNeeded)
    {
        TargetSpawn = CalculateSpawnWithMax(ControlPoint, SpawnToFit(ordersNeeded));
        AimAtOrders(CalculateOrderNumWithSpawn(LevelInfo.limits.timer, Spawn));
    }

    private float SpawnToFit(int orders) => CalculateMaxSpawn(LevelInfo.limits.timer, orders);
}
