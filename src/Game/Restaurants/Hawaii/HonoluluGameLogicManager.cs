using Harborbite.ConfigureTable;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Rules;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants.Hawaii;

/// <summary>The roof terrace. It tells the tutorials when a goblet that is tapped still lacks its ice.</summary>
public sealed class HonoluluGameLogicManager : KitchenController
{
    private const int GobletHasNoIce = 2508;
    private const int IceLesson = 2360;

    protected override bool Carry(Step step, TmProductContainer? slot)
    {
        bool isCarried = base.Carry(step, slot);

        // Whoever has found out the ice maker needs no lesson.
        if (isCarried && step.Source.Name == "IceMaker")
            BeginnerGuideManager.FinshedOptTutorial(IceLesson);
        else if (!isCarried && step is { Kind: StepKind.Serve, To.Name: "Goblets" } && slot!.IsEmpty())
            BeginnerGuideManager.CheckTutorial(TriggerType.UnableGoToNextCooking, GobletHasNoIce);
        return isCarried;
    }
}
