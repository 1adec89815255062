using Harborbite.ConfigureTable;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Rules;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants.Paris;

/// <summary>The mirrored dining room. It tells the tutorials when a done steak finds a plate, but no brioche on it.</summary>
public sealed class FrenchUpscaleGameLogicManager : KitchenController
{
    private const int SteakHasNoBrioche = 2006;

    protected override bool Carry(Step step, TmProductContainer? slot)
    {
        if (base.Carry(step, slot))
            return true;
        if (step is { Kind: StepKind.Move, Source.Name: "Pans" } && slot!.IsReady && Row("SteakPlates").Slots.Any(plate => plate.IsEmpty()))
            BeginnerGuideManager.CheckTutorial(TriggerType.UnableGoToNextCooking, SteakHasNoBrioche, slot.Node);
        return false;
    }
}
