using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.Tutorial;

namespace Harborbite.Core.CommonDefine;

// Limits that depend on the player and the tables.
public static partial class Common
{
    /// <summary>Raises the heart maximum for whoever owns it.</summary>
    public const int LargerHeartsItem = 101601;

    /// <summary>A gold ticket that waits for a season.</summary>
    public const int SeasonTicketItem = 101701;

    private const float TutorialComboSeconds = 200;
    private const int FrozenComboFactor = 3;

    public static int GetPlayerMaxEnergy() => PlayerRuntimeData.Owns(LargerHeartsItem) ? PlayerUPMaxEnergy : PlayerMaxEnergy;

    /// <summary>The seconds within which the next dish continues a combo. It cannot lapse while the tutorial explains it.</summary>
    public static float GetComboDelayTime()
    {
        if (IsTutorialCombo && BeginnerGuideManager.IsTutorialOpening)
            return TutorialComboSeconds;
        float seconds = CDManager.Table<CityInfoTable>().GetRestaurantComboTime();
        return PropManager.IsUseFreezeCombo ? seconds * FrozenComboFactor : seconds;
    }

    /// <summary>Whether some city is still locked.</summary>
    public static bool CheckIsCanUnlockNewCity() =>
        CDManager.Table<CityInfoTable>().GetCityFromRegion(CanUnlockMaxShopID) > PlayerRuntimeData.EnableWorldMapCity();
}
