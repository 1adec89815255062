using Harborbite.Kitchen.Devices;
using Harborbite.Level;
using Harborbite.Tutorial;

namespace Harborbite.Restaurants.LosAngeles;

/// <summary>The cupcake shop.</summary>
public sealed class CupCakeGameLogicManager : KitchenController
{
    private const int PlainCake = 6010102;
    private const int CreamCake = 6010103;

    /// <summary>One tutorial begins with two cakes on the plates and a juice in its cup.</summary>
    public override void SpecialProcessing()
    {
        if (!BeginnerGuideManager.IsTutorialOpening || !Common.TutorialProductLevel.Contains(GameModeBase.CurLevelTableID))
            return;
        var plates = Row("Plates").Slots;
        ProductManager.CreateProduct(CreamCake, plates[0]);
        ProductManager.CreateProduct(PlainCake, plates[1]);

        // The cup may have begun to fill already.
        Row("Cups").Slots[0].DestroyCurrentProduct(IsDouble: false);
        BeginnerGuideManager.IsSpecial = true;
        Scenes.Find<DrinkInTurnAniCtrl>()?.ResetAll();
    }
}
