using Harborbite.ConfigureTable;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Rules;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants.Japan;

/// <summary>The sushi bar. It tells the tutorials when done rice finds no seaweed on the mat.</summary>
public sealed class ShouSiRestGameLogicManager : KitchenController
{
    private const int RiceCannotBeLaid = 1401;

    protected override bool Carry(Step step, TmProductContainer? slot)
    {
        if (base.Carry(step, slot))
            return true;
        if (step.Kind == StepKind.Move && step.Source.Name == "RicePot" && slot!.IsReady)
            BeginnerGuideManager.CheckTutorial(TriggerType.UnableGoToNextCooking, RiceCannotBeLaid);
        return false;
    }
}
