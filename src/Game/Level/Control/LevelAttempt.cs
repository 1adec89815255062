using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Save;

namespace Harborbite.Level.Control;

/// <summary>What one try at a level means for the player: the heart that it stakes, and the one way in which it ends.</summary>
internal static class LevelAttempt
{
    /// <summary>Begins the endless hearts that wait for a level, or stakes a heart. Only a win gives that back.</summary>
    public static void Enter()
    {
        Global.HoldEventTime(true);
        PropManager.SuperHeartCtl();
        PlayerRuntimeData.IsHeartOnUse = !PropManager.IsUseSuperHeart;
        if (PlayerRuntimeData.IsHeartOnUse)
        {
            PlayerRuntimeData.PlayerEnergy(-1);
            TaskEvents.Report(EDailyTaskType.EDTT_ReduceHeart);
        }
        PlayerRuntimeData.Save();
    }

    /// <summary>Settles the try and tells the features, all in one save.</summary>
    public static LevelOutcome End(LevelInfo level, LevelEnding ending)
    {
        LevelOutcome outcome = ending == LevelEnding.Won ? Win(level) : Lose(level, ending);
        outcome.LeaveForMap();
        FeatureList.Tell(feature => feature.LevelEnded(outcome));
        Global.HoldEventTime(false);
        PlayerRuntimeData.Save();
        return outcome;
    }

    /// <summary>Ends the effects of the level's boosters, and its combo figures.</summary>
    public static void SetPropEffectStatus()
    {
        PropManager.Init();
        ComboInfoTable.RestActivityCombo();
    }

    private static LevelOutcome Win(LevelInfo level)
    {
        if (PlayerLevelData.CurBurnedCount < 1 || PropManager.IsUseAddMoreChance)
            TaskEvents.Report(EDailyTaskType.EDTT_CantBurnAndPassedLevel);
        PlayerRuntimeData.IsPlayReduceEnergy = false;
        return WinRewards.Pay(level);
    }

    private static LevelOutcome Lose(LevelInfo level, LevelEnding ending)
    {
        PlayerRuntimeData.LastPassedMaxLevel(PlayerRuntimeData.PlayerSelectedLevel);
        SetPropEffectStatus();

        // A loss costs a heart even if the one that was staked has grown back meanwhile, and none if the hearts were endless at the start.
        PlayerRuntimeData.IsPlayReduceEnergy = PlayerRuntimeData.IsHeartOnUse;
        if (PlayerRuntimeData.IsHeartOnUse && PlayerRuntimeData.PlayerEnergy() == Common.GetPlayerMaxEnergy())
            PlayerRuntimeData.PlayerEnergy(-1);
        PlayerRuntimeData.IsHeartOnUse = false;
        MapErrand.Drop();
        return new LevelOutcome(level, ending);
    }
}
