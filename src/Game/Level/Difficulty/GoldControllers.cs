using Harborbite.ConfigureTable;

namespace Harborbite.Level.DynamicBalancing;

/// <summary>A gold goal with a limited number of customers.</summary>
public sealed class LevelControllerForMoney : LevelController
{
    public LevelControllerForMoney(LevelInfo levelInfo, float controlPoint, bool isSimple) : base(levelInfo, controlPoint, isSimple)
    {
        TargetTipsRate = CalculateTipsWithControlPoint(1 - ControlPoint);
        TargetDensity = CalculateDensity(ControlPoint, positive: false);
        TargetSpawn = CalculateSpawn(ControlPoint, positive: true);
        OrderByGold();
    }
}

/// <summary>A gold goal against the clock, with the customers spread over the whole time.</summary>
public sealed class LevelControllerForMoneyTimeWithoutSpawn : LevelController
{
    public LevelControllerForMoneyTimeWithoutSpawn(LevelInfo levelInfo, float controlPoint, bool isSimple)
        : base(levelInfo, controlPoint, isSimple)
    {
        TargetTipsRate = CalculateTips(1 - ControlPoint);
        TargetDensity = CalculateDensity(ControlPoint, positive: false);
        OrderByGold();
        AimAtResult();
        TargetSpawn = SpawnToFit(TargetOrderNum);
    }
}

/// <summary>A gold goal against the clock, with the customers at the pace that the level sets.</summary>
public sealed class LevelControllerForMoneyTimeWithSpawn : LevelController
{
    public LevelControllerForMoneyTimeWithSpawn(LevelInfo levelInfo, float controlPoint, bool isSimple)
        : base(levelInfo, controlPoint, isSimple)
    {
        TargetTipsRate = CalculateTips(1 - ControlPoint);
        TargetDensity = CalculateDensity(ControlPoint, positive: false);
        OrderByGold();
        AimAtResult();
        TargetSpawn = CalculateSpawnWithMax(ControlPoint, SpawnToFit(TargetOrderNum));
    }
}
