using Harborbite.ConfigureTable;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Rules;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants.Munich;

/// <summary>The farmhouse parlour. It tells the tutorials when bread is baked, and when a topping finds no slice on a plate.</summary>
public sealed class MunichBreakfastGameLogicManager : KitchenController
{
    private const int Bread = 6082701;
    private const int SliceIsNotOnPlate = 2702;

    public override void Initialize()
    {
        base.Initialize();
        foreach (var stove in Row("Stove").Slots)
            stove.Done.Add(() => BeginnerGuideManager.CheckTutorial(TriggerType.FoodCooked, Bread));
    }

    protected override bool Carry(Step step, TmProductContainer? slot)
    {
        if (base.Carry(step, slot))
            return true;
        if (step is { Kind: StepKind.Put, To.Name: "BreadPlates" } && Row("Slicer").Slots[0].IsReady
            && Row("BreadPlates").Slots.Any(plate => plate.IsEmpty()))
            BeginnerGuideManager.CheckTutorial(TriggerType.UnableGoToNextCooking, SliceIsNotOnPlate);
        return false;
    }
}
