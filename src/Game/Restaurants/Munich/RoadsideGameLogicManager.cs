/*
 * Ties every gauge in Gauges to the tutorials: running low starts the firewood tutorial at that
 * fire's own node, and tending a fire reports lesson 2366 as finished.
 */
using Harborbite.ConfigureTable;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants.Munich;

/// <summary>The roadside grill. It tells the tutorials when its fire burns low.</summary>
public sealed class RoadsideGameLogicManager : KitchenController
{
    private const int FireBurnsLow = 2604;
    private const int FireLesson = 2366;

    public override void Initialize()
    {
        base.Initialize();
        foreach (var fire in Gauges)
        {
            fire.RanLow.Add(() => BeginnerGuideManager.CheckTutorial(TriggerType.AddFirewood, FireBurnsLow, fire.Node));
            fire.Tended.Add(() => BeginnerGuideManager.FinshedOptTutorial(FireLesson));
        }
    }
}
