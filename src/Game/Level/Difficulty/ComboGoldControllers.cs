using Harborbite.ConfigureTable;

namespace Harborbite.Level.DynamicBalancing;

/// <summary>A combo-gold goal with a limited number of customers.</summary>
public sealed class LevelControllerForComboMoney : LevelController
{
    public LevelControllerForComboMoney(LevelInfo levelInfo, float controlPoint, bool isSimple) : base(levelInfo, controlPoint, isSimple)
    {
        TargetTipsRate = CalculateTips(1 - ControlPoint);
        TargetDensity = CalculateDensity(ControlPoint, positive: false);
        TargetSpawn = CalculateSpawn(ControlPoint, positive: true);
        OrderByComboGold();
    }
}

/// <summary>A combo-gold goal against the clock, with the customers spread over the whole time.</summary>
public sealed class LevelControllerForComboMoneyTimeWithoutSpawn : LevelController
{
    public LevelControllerForComboMoneyTimeWithoutSpawn(LevelInfo levelInfo, float controlPoint, bool isSimple)
        : base(levelInfo, controlPoint, isSimple)
    {
        TargetTipsRate = CalculateTips(1 - ControlPoint);
        TargetDensity = CalculateDensity(ControlPoint, positive: false);
        OrderByComboGold();
        AimAtResult();
        TargetSpawn = SpawnToFit(TargetOrderNum);
    }
}

/// <summary>A combo-gold goal against the clock, with the customers at the pace that the level sets.</summary>
public sealed class LevelControllerForComboMoneyTimeWithSpawn : LevelController
{
    public LevelControllerForComboMoneyTimeWithSpawn(LevelInfo levelInfo, float controlPoint, bool isSimple)
        : base(levelInfo, controlPoint, isSimple)
    {
        TargetTipsRate = CalculateTips(1 - ControlPoint);
        TargetDensity = CalculateDensity(ControlPoint, positive: false);
        OrderByComboGold();
        AimAtResult();
        TargetSpawn = CalculateSpawnWithMax(ControlPoint, SpawnToFit(TargetOrderNum));
    }
}
