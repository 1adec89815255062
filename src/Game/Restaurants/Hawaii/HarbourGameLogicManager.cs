using Harborbite.ConfigureTable;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Mechanisms;
using Harborbite.Kitchen.Rules;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants.Hawaii;

/// <summary>The fishing quay. It tells the tutorials when something for the pots finds a dirty one, and who knows how to scrub.</summary>
public sealed class HarbourGameLogicManager : KitchenController
{
    private const int PotIsDirty = 2303;
    private const int BrushLesson = 2330;

    public override void Initialize()
    {
        base.Initialize();
        foreach (var pot in Row("Pots").Slots)
            pot.Node.Get<Chore>()?.Tended.Add(() => BeginnerGuideManager.FinshedOptTutorial(BrushLesson));
    }

    protected internal override bool TryCarryOut(Step step, TmProductContainer? slot)
    {
        if (step is { Kind: StepKind.Put, To.Name: "Pots" }
            && Row("Pots").Slots.FirstOrDefault(pot => pot.Node.Get<Chore>() is { WantsTap: true }) is { } dirty)
            BeginnerGuideManager.CheckTutorial(TriggerType.UnableGoToNextCooking, PotIsDirty, dirty.Node);
        return base.TryCarryOut(step, slot);
    }
}
