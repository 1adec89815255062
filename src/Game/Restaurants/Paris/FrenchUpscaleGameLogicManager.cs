using Harborbite.ConfigureTable;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Rules;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants.Paris;

/// <summary>
/// The mirrored dining room. It tells the tutorials when a duck is done, and when a done steak finds a plate, but no brioche on it.
/// </summary>
public sealed class FrenchUpscaleGameLogicManager : KitchenController
{
    private const int Duck = 3002001;
    private const int SteakHasNoBrioche = 2006;

    public override void Initialize()
    {
        base.Initialize();
        foreach (var pot in Row("DuckPot").Slots)
            pot.Done.Add(() => BeginnerGuideManager.CheckTutorial(TriggerType.FoodCooked, Duck));
    }

    protected override bool Carry(Step step, TmProductContainer? slot)
    {
        if (base.Carry(step, slot))
            return true;
        if (step is { Kind: StepKind.Move, Source.Name: "Pans" } && slot!.IsReady && Row("SteakPlates").Slots.Any(plate => plate.IsEmpty()))
            BeginnerGuideManager.CheckTutorial(TriggerType.UnableGoToNextCooking, SteakHasNoBrioche, slot.Node);
        return false;
    }
}
