namespace Harborbite.Restaurants.Paris;

/// <summary>The bistro. The first snails sizzle when it opens.</summary>
public sealed class FlavorGameLogicManager : KitchenController
{
    private const int Snails = 1;

    protected override void Start()
    {
        base.Start();
        MakeRestaurantProduct(Row("SnailPans").Slots[0], Snails, IsAchievement: false);
    }
}
