using Harborbite.ConfigureTable;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Rules;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants.Hawaii;

/// <summary>The roof terrace. It tells the tutorials when a tart lacks its crust, and when a goblet lacks its ice.</summary>
public sealed class HonoluluGameLogicManager : KitchenController
{
    private const int Crust = 7, Ice = 12;
    private const int TartHasNoCrust = 2507, GobletHasNoIce = 2508;
    private const int IceLesson = 2360, CrustLesson = 2361;

    protected override bool Carry(Step step, TmProductContainer? slot)
    {
        bool isCarried = base.Carry(step, slot);
        if (isCarried)
            Count(step);
        else if (step.To.Name == "Tarts" && step.Kind != StepKind.Serve && !Row("Tarts").Slots.Any(tart => tart.Held.Contains(Crust)))
            BeginnerGuideManager.CheckTutorial(TriggerType.UnableGoToNextCooking, TartHasNoCrust);
        else if (step is { Kind: StepKind.Serve, To.Name: "Goblets" } && slot!.IsEmpty())
            BeginnerGuideManager.CheckTutorial(TriggerType.UnableGoToNextCooking, GobletHasNoIce);
        return isCarried;
    }

    /// <summary>Whoever has found it out needs no lesson.</summary>
    private static void Count(Step step)
    {
        if (step.Gives.HasAny(Food.Of(Crust)))
            BeginnerGuideManager.FinshedOptTutorial(CrustLesson);
        else if (step.Gives.HasAny(Food.Of(Ice)))
            BeginnerGuideManager.FinshedOptTutorial(IceLesson);
    }
}
