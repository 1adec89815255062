using Harborbite.ConfigureTable;

namespace Harborbite.Level.DynamicBalancing;

/// <summary>A like goal with a limited number of customers.</summary>
public sealed class LevelControllerForGoalLike : LevelController
{
    public LevelControllerForGoalLike(LevelInfo levelInfo, float controlPoint, bool isSimple) : base(levelInfo, controlPoint, isSimple)
    {
        TargetTipsRate = CalculateTipsWithControlPoint(1 - ControlPoint);
        TargetDensity = CalculateDensity(ControlPoint, positive: true);
        TargetSpawn = CalculateSpawn(ControlPoint, positive: false);
        AimAtOrders(CalculateGoalForLikes(ControlPoint));
        OrderByCustomers();
    }
}

/// <summary>A like goal against the clock, with the customers spread over the whole time.</summary>
public sealed class LevelControllerForLikeTimeWithoutSpawn : LevelController
{
    public LevelControllerForLikeTimeWithoutSpawn(LevelInfo levelInfo, float controlPoint, bool isSimple)
        : base(levelInfo, controlPoint, isSimple)
    {
        TargetTipsRate = CalculateTipsWithControlPoint(1 - ControlPoint);
        TargetDensity = CalculateDensity(ControlPoint, positive: true);
        AimAtOrders(CalculateGoalForLikes(ControlPoint));
        TargetSpawn = SpawnToFit(TargetOrderNum);
        OrderByCustomers();
    }
}

/// <summary>A like goal against the clock, with the customers at the pace that the level sets.</summary>
public sealed class LevelControllerForLikeTimeWithSpawn : LevelController
{
    public LevelControllerForLikeTimeWithSpawn(LevelInfo levelInfo, float controlPoint, bool isSimple)
        : base(levelInfo, controlPoint, isSimple)
    {
        TargetTipsRate = CalculateTipsWithControlPoint(1 - ControlPoint);
        TargetDensity = CalculateDensity(ControlPoint, positive: true);
        FillTimer(levelInfo.goals.likes);
        OrderByCustomers();
    }
}
