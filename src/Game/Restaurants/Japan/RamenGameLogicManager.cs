using Harborbite.ConfigureTable;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Rules;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants.Japan;

/// <summary>The ramen booth. It tells the tutorials when prawns are served out, and when tea lacks a cup.</summary>
public sealed class RamenGameLogicManager : KitchenController
{
    private const int PrawnsServedOut = 10150421;
    private const int TeaHasNoCup = 1508;

    protected override bool Carry(Step step, TmProductContainer? slot)
    {
        bool isCarried = base.Carry(step, slot);
        if (isCarried && step.Kind == StepKind.Move && step.Source.Name == "TempuraPot")
            BeginnerGuideManager.CheckTutorial(TriggerType.FoodCooked, PrawnsServedOut);
        else if (!isCarried && step.Kind == StepKind.Make && step.Source.Name == "Teapot" && !Row("Coasters").Slots.Any(cup => cup.Working))
            BeginnerGuideManager.CheckTutorial(TriggerType.UnableGoToNextCooking, TeaHasNoCup);
        return isCarried;
    }
}
