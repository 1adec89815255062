using Harborbite.ConfigureTable;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Rules;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants.Munich;

/// <summary>The forest lodge. It tells the tutorials when a bowl of potatoes is sent on without its sauce.</summary>
public sealed class BlackForestGameLogicManager : KitchenController
{
    private const int BowlHasNoSauce = 2806;

    protected override bool Carry(Step step, TmProductContainer? slot)
    {
        if (base.Carry(step, slot))
            return true;
        if (step is { Kind: StepKind.Move, Source.Name: "Bowls" } && slot!.Food.Count == 1)
            BeginnerGuideManager.CheckTutorial(TriggerType.UnableGoToNextCooking, BowlHasNoSauce);
        return false;
    }
}
