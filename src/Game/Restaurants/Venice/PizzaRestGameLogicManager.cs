using Harborbite.ConfigureTable;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants.Venice;

/// <summary>The pizzeria. It tells the tutorials when a pizza is baked, and when the oven's fire has gone out.</summary>
public sealed class PizzaRestGameLogicManager : KitchenController
{
    /// <summary>The number under which the tutorials know that fire.</summary>
    private const int ColdOven = 1207;

    private const int Pizza = 6041201;

    public override void Initialize()
    {
        base.Initialize();
        foreach (var peel in Row("Peels").Slots)
            peel.Done.Add(() => BeginnerGuideManager.CheckTutorial(TriggerType.FoodCooked, Pizza));
        foreach (var fire in Gauges)
            fire.RanOut.Add(() => BeginnerGuideManager.CheckTutorial(TriggerType.AddFirewood, ColdOven, fire.Node));
    }
}
