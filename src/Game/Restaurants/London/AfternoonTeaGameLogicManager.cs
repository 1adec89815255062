namespace Harborbite.Restaurants.London;

/// <summary>The afternoon-tea house. Drinks are handed over one by one; all food goes out on the tower.</summary>
public sealed class AfternoonTeaGameLogicManager : KitchenController
{
    protected override bool CountsIngredients => false;

    /// <summary>The booster serves the tower, and no drinks.</summary>
    public override void AutoServer() => PassTower2Customer(isAuto: true);
}
