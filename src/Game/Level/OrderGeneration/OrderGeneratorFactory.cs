using Harborbite.Level.DynamicBalancing;

namespace Harborbite.Level.OrderGeneration;

/// <summary>Picks the order generator that suits a level's restaurant.</summary>
public static class OrderGeneratorFactory
{
    /// <summary>The restaurant whose dishes stack into towers.</summary>
    public const int TowerRestaurant = 7;

    public static OrderGeneratorBase Create(LevelController levelController) => levelController.LevelInfo.region == TowerRestaurant
        ? new ComplexDishOrderGenerator(levelController)
        : new SimpleDishOrderGenerator(levelController);
}
