/*
 * Derives the number of orders from the time to hold out and the customer spacing, then the dishes
 * from the density.
 */
using Harborbite.ConfigureTable;

namespace Harborbite.Level.DynamicBalancing;

/// <summary>A level that is won by holding out.</summary>
public sealed class LevelControllerForTime : LevelController
{
    public LevelControllerForTime(LevelInfo levelInfo, float controlPoint, bool isSimple) : base(levelInfo, controlPoint, isSimple)
    {
        TargetTipsRate = CalculateTipsWithControlPoint(1 - ControlPoint);
        TargetDensity = CalculateDensity(ControlPoint, positive: true);
        TargetSpawn = CalculateSpawn(ControlPoint, positive: false);
        // Reads Spawn and, inside AimAtOrders, Density, so both must be set before.
        AimAtOrders(CalculateOrderNumWithSpawn(levelInfo.goals.time, Spawn));
        OrderByDishes();
    }
}
