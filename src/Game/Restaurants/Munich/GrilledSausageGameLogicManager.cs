using Harborbite.ConfigureTable;
using Harborbite.Kitchen.TmTouch;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants.Munich;

/// <summary>The sausage booth. It opens a moment after the level, and tells the tutorials when a sausage is done.</summary>
public sealed class GrilledSausageGameLogicManager : KitchenController
{
    private const float OpeningSeconds = 0.4f;
    private const int Bratwurst = 3002902;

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
}
