using Harborbite.ConfigureTable;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants.Paris;

/// <summary>The mirrored dining room. It tells the tutorials when a duck is done.</summary>
public sealed class FrenchUpscaleGameLogicManager : KitchenController
{
    private const int Duck = 3002001;

    public override void Initialize()
    {
        base.Initialize();
        foreach (var pot in Row("DuckPot").Slots)
            pot.Done.Add(() => BeginnerGuideManager.CheckTutorial(TriggerType.FoodCooked, Duck));
    }
}
