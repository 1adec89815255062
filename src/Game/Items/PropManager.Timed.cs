using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Save;

namespace Harborbite.Items;

// Items that last for a time: unlimited boosters and super hearts.
public static partial class PropManager
{
    private const int NotTimed = -1;

    /// <summary>A super heart runs: levels cost no hearts.</summary>
    public static ref bool IsUseSuperHeart => ref State.IsSuperHeartRunning;

    /// <summary>The player has endless hearts: they run, or wait for the next level. He needs no others.</summary>
    public static bool HasSuperHeart => IsUseSuperHeart || Catalogue.SuperHearts.Exists(HaveProp);

    /// <summary>The seconds that wait for the next level. What is still on its way to the counter is left out.</summary>
    public static int WaitingSuperHeartSeconds => Catalogue.SuperHearts.Sum(item => Wallet.Arrived(item) * Catalogue.GetImmortality(item));

    /// <summary>The booster that a timed item makes unlimited; -1 for any other item.</summary>
    public static int GetInfinitePropBaseID(int propID) => (EItemType)Catalogue.GetPropEffectType(propID) switch
    {
        EItemType.IT_InfiniteSpeedUp => (int)EProp.EP_PropSpeed,
        EItemType.IT_InfiniteNoBurn => (int)EProp.EP_PropNoBurn,
        EItemType.IT_InfiniteOrganicFood => (int)EProp.EP_PropGreenFood,
        EItemType.IT_InfiniteFreezeCombo => (int)EProp.EP_PropFreezeCombo,
        _ => NotTimed,
    };

    /// <summary>Starts the time of a timed item's booster, or adds to it.</summary>
    public static void InfinitePropProgram(int InfiniteID, int count)
    {
        var booster = GetInfinitePropBaseID(InfiniteID);
        if (booster == NotTimed)
            return;
        var entry = PlayerRuntimeData.GetPropInfoFromID(booster) ?? PlayerRuntimeData.AddInfinitePropBase(booster);
        entry?.endTime = Math.Max(entry.endTime, Global.GetLocalSeconds()) + (double)count * Catalogue.GetDurationTime(InfiniteID);
    }

    public static double GetInfinitePropEndTime(int propID) => PlayerRuntimeData.GetPropInfoFromID(propID)?.endTime ?? -1;

    /// <summary>Whether the booster is unlimited right now.</summary>
    public static bool GetInfinitePropStatus(int propID) => GetInfinitePropEndTime(propID) > Global.GetLocalSeconds();

    /// <summary>Begins all super hearts that wait, one after another. Until then they lose no time, whatever the clock says.</summary>
    public static void SuperHeartCtl()
    {
        foreach (int item in Catalogue.SuperHearts.Where(HaveProp))
            UseProp(item, BoostUsedLocation.None, GetPropCount(item));
    }

    /// <summary>Starts a super heart or makes the running one longer, and fills the hearts.</summary>
    public static void UseSuperHeart(int PropID, int propCount)
    {
        if (!IsUseSuperHeart)
        {
            IsUseSuperHeart = true;
            PlayerRuntimeData.PlayerUserSuperHeartTime(SaveDates.ToText(Global.GetLocalTime()));
        }
        PlayerRuntimeData.PlayerSuperHeartAllTime(propCount * Catalogue.GetImmortality(PropID));
        PlayerRuntimeData.PlayerEnergy(Common.GetPlayerMaxEnergy(), force: true);
        PlayerRuntimeData.InitLiveTime();
        PlayerRuntimeData.Save();
    }
}
