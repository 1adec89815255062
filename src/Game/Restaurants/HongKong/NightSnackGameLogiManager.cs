using Harborbite.Core.Sound;
using Harborbite.Level;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants.HongKong;

/// <summary>The night-snack stall, where something always simmers.</summary>
public sealed class NightSnackGameLogiManager : KitchenController
{
    private const int ComboLesson = 2230;
    private const int CurryNoodles = 6030807;
    private const int MangoWaffle = 6030814;
    private const int Soup = 6030817;

    /// <summary>One tutorial begins with a dish of each kind.</summary>
    public override void SpecialProcessing()
    {
        VoiceManager.PlayMakeNoodle_Soup();
        if (!BeginnerGuideManager.IsTutorialOpening || BeginnerGuideManager.CurrentID != ComboLesson
            || !Common.TutorialProductLevel.Contains(GameModeBase.CurLevelTableID))
            return;
        ProductManager.CreateProduct(CurryNoodles, Row("Bowls").Slots[0]);
        ProductManager.CreateProduct(MangoWaffle, Row("Rack").Slots[0]);
        ProductManager.CreateProduct(Soup, Row("SoupBowls").Slots[0]);

        // The bottle may have begun to fill already.
        Row("Bottles").Slots[0].DestroyCurrentProduct(IsDouble: false);
        BeginnerGuideManager.IsSpecial = true;
    }
}
