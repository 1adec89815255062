using Harborbite.ConfigureTable;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Rules;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants.Munich;

/// <summary>The roadside grill. It tells the tutorials when its fire burns low, and when cheese is spread on no pretzel.</summary>
public sealed class RoadsideGameLogicManager : KitchenController
{
    private const int FireBurnsLow = 2604;
    private const int FireLesson = 2366;
    private const int CheeseHasNoPretzel = 2605;
    private const int PretzelLesson = 2365;

    public override void Initialize()
    {
        base.Initialize();
        foreach (var fire in Gauges)
        {
            fire.RanLow.Add(() => BeginnerGuideManager.CheckTutorial(TriggerType.AddFirewood, FireBurnsLow, fire.Node));
            fire.Tended.Add(() => BeginnerGuideManager.FinshedOptTutorial(FireLesson));
        }
    }

    protected override bool Carry(Step step, TmProductContainer? slot)
    {
        bool isCarried = base.Carry(step, slot);
        if (isCarried && step.Source.Name == "Pretzels")
            BeginnerGuideManager.FinshedOptTutorial(PretzelLesson);
        else if (!isCarried && step.Source.Name == "Cheese" && Row("PretzelPlates").IsEmpty)
            BeginnerGuideManager.CheckTutorial(TriggerType.UnableGoToNextCooking, CheeseHasNoPretzel);
        return isCarried;
    }
}
