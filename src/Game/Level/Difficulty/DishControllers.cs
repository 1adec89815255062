using Harborbite.ConfigureTable;

namespace Harborbite.Level.DynamicBalancing;

/// <summary>A dish goal with a limited number of customers.</summary>
public sealed class LevelControllerForGoalDish : LevelController
{
    public LevelControllerForGoalDish(LevelInfo levelInfo, float controlPoint, bool isSimple) : base(levelInfo, controlPoint, isSimple)
    {
        TargetTipsRate = CalculateTipsWithControlPoint(1 - ControlPoint);
        TargetDensity = CalculateDensity(ControlPoint, positive: true);
        TargetSpawn = CalculateSpawn(ControlPoint, positive: false);
        AimAtDishes(CalculateGoalForDishes(ControlPoint));
        OrderByDishes();
    }
}

/// <summary>A dish goal against the clock, with the customers spread over the whole time.</summary>
public sealed class LevelControllerForGoalDishTimeWithoutSpawn : LevelController
{
    public LevelControllerForGoalDishTimeWithoutSpawn(LevelInfo levelInfo, float controlPoint, bool isSimple)
        : base(levelInfo, controlPoint, isSimple)
    {
        TargetTipsRate = CalculateTipsWithControlPoint(ControlPoint);
        TargetDensity = CalculateDensity(ControlPoint, positive: false);
        AimAtDishes(CalculateGoalForDishes(ControlPoint));
        TargetSpawn = SpawnToFit(TargetOrderNum);
        OrderByDishes();
    }
}

/// <summary>A dish goal against the clock, with the customers at the pace that the level sets.</summary>
public sealed class LevelControllerForGoalDishTimeWithSpawn : LevelController
{
    public LevelControllerForGoalDishTimeWithSpawn(LevelInfo levelInfo, float controlPoint, bool isSimple)
        : base(levelInfo, controlPoint, isSimple)
    {
        TargetTipsRate = CalculateTipsWithControlPoint(1 - ControlPoint);
        TargetDensity = CalculateDensity(ControlPoint, positive: false);
        FillTimer((int)MathF.Ceiling(levelInfo.goals.dishes / Density));
        OrderByDishes();
    }
}
