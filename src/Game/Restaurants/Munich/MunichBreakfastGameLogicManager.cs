using Harborbite.ConfigureTable;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants.Munich;

/// <summary>The farmhouse parlour. It tells the tutorials when bread is baked.</summary>
public sealed class MunichBreakfastGameLogicManager : KitchenController
{
    private const int Bread = 6082701;

    public override void Initialize()
    {
        base.Initialize();
        foreach (var stove in Row("Stove").Slots)
            stove.Done.Add(() => BeginnerGuideManager.CheckTutorial(TriggerType.FoodCooked, Bread));
    }
}
