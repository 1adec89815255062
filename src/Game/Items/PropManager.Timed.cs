using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Save;
using Harborbite.Tutorial;

namespace Harborbite.Items;

// Items that last for a time: unlimited boosters and super hearts.
public static partial class PropManager
{
    private const int NotTimed = -1;

    /// <summary>A super heart runs: levels cost no hearts.</summary>
    public static ref bool IsUseSuperHeart => ref State.IsSuperHeartRunning;

    /// <summary>The super heart that was granted and waits to be used; 0 for none.</summary>
    public static int SuperHeart_ID => State.WaitingSuperHeart.Id;

    public static int SuperHeart_Count => State.WaitingSuperHeart.Count;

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

    /// <summary>Uses the waiting super heart, or lets a granted one wait so that its time does not run behind the reward panel.</summary>
    public static void SuperHeartCtl(bool CanUse, int id = 0, int count = 0)
    {
        if (CanUse)
        {
            UseWaitingSuperHeart();
        }
        else if (id == 0 || count == 0)
        {
            Log.Warning("超级红心  赋值错误");
        }
        else
        {
            // Only one can wait, and the earlier must not be lost.
            UseWaitingSuperHeart();
            State.WaitingSuperHeart = (id, count);
            Global.DelayCheckSuperHeart();
        }
    }

    /// <summary>A super heart that was waiting when the game was cut off lies in the save, and waits anew.</summary>
    public static void ResumeWaitingSuperHeart()
    {
        if (SuperHeart_Count == 0 && PlayerRuntimeData.SaveDataRef?.PropInfos.PropInfoNodes
                .Find(entry => entry.Count > 0 && Catalogue.GetPropEffectType(entry.ID) == (int)EItemType.IT_SuperHeart) is { } left)
            SuperHeartCtl(false, left.ID, left.Count);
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
        BeginnerGuideManager.CheckTutorial(TriggerType.FirstGetSuperHeart, PropID);
    }

    private static void UseWaitingSuperHeart()
    {
        var (id, count) = State.WaitingSuperHeart;
        State.WaitingSuperHeart = default;
        if (count != 0)
            UseProp(id, BoostUsedLocation.None, count);
    }
}
