using Harborbite.ConfigureTable;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Rules;
using Harborbite.Kitchen.TmTouch;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants.Munich;

/// <summary>
/// The sausage booth. It opens a moment after the level, and tells the tutorials when a sausage is done or finds no roll.
/// </summary>
public sealed class GrilledSausageGameLogicManager : KitchenController
{
    private const float OpeningSeconds = 0.4f;
    private const int Bratwurst = 3002902;
    private const int SausageHasNoRoll = 2901;

    private bool isOpen;

    public override void Initialize()
    {
        base.Initialize();
        Row("Grate").Slots[0].Done.Add(() => BeginnerGuideManager.CheckTutorial(TriggerType.FoodCooked, Bratwurst));
    }

    public override void SpecialProcessing() => After(OpeningSeconds, () => isOpen = true);

    public override void OnTouchHandle(TmTouchData TouchData)
    {
        if (isOpen)
            base.OnTouchHandle(TouchData);
    }

    protected override bool Carry(Step step, TmProductContainer? slot)
    {
        if (base.Carry(step, slot))
            return true;
        if (step is { Kind: StepKind.Move, To.Name: "Boats" } && step.Source.Name != "Ovens" && slot is { IsReady: true }
            && Row("Boats").Slots[0].IsEmpty() && Row("Ovens").Slots.FirstOrDefault(each => each.IsReady) is { } oven)
            BeginnerGuideManager.CheckTutorial(TriggerType.UnableGoToNextCooking, SausageHasNoRoll, oven.Node);
        return false;
    }
}
