using Harborbite.ConfigureTable;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Rules;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants.HongKong;

/// <summary>The dessert shop. It tells the tutorials when a pancake lies open on its plate.</summary>
public sealed class DessertShopGameLogicManager : KitchenController
{
    private const int CreamRoll = 6030909;

    protected internal override bool TryCarryOut(Step step, TmProductContainer? slot)
    {
        if (!base.TryCarryOut(step, slot))
            return false;
        if (step is { Kind: StepKind.Move, To.KeepsRaw: true })
            BeginnerGuideManager.CheckTutorial(TriggerType.FoodCooked, CreamRoll);
        return true;
    }
}
