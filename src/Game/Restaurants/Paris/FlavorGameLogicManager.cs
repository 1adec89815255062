using Harborbite.ConfigureTable;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants.Paris;

/// <summary>The bistro. The first snails sizzle when it opens, and it tells the tutorials of its first mushrooms.</summary>
public sealed class FlavorGameLogicManager : KitchenController
{
    private const int Snails = 1;
    private const int Mushrooms = 4;

    private bool hasMushrooms;

    protected override void Start()
    {
        base.Start();
        MakeRestaurantProduct(Row("SnailPans").Slots[0], Snails, IsAchievement: false);
    }

    protected override void Update(float seconds)
    {
        base.Update(seconds);
        if (hasMushrooms || Row("Portions").IsEmpty)
            return;
        hasMushrooms = true;
        BeginnerGuideManager.CheckTutorial(TriggerType.FoodCooked, IngredientInfoTable.MakeIngredientTableID(LevelRegion, Mushrooms));
    }
}
