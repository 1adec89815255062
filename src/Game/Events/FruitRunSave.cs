/*
 * Adds members to PlayerRuntimeData that read and change the fruit run's record in the save. The
 * setters go through ChangeAndSave, most of them by way of ChangeFruitRun.
 */
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Events;

/// <summary>What the save keeps of the fruit run.</summary>
public static class FruitRunSave
{
    extension(PlayerRuntimeData)
    {
        public static FruitRunActivityInfo? GetFruitInfo() => SaveDataRef?.FruitRunInfo;

        public static bool SetFruitRunInfo(FruitRunActivityInfo? info) => ChangeAndSave(SaveDataRef, record => record.FruitRunInfo = info);

        // 0 can also mean that there is no save or no record; GetFruitInfo tells the cases apart.
        public static int GetFruitRunScore() => GetFruitInfo()?.myScore ?? 0;

        public static void SetFruitRunScore(int score) => ChangeFruitRun("Score", run => run.myScore = score);

        public static void SetFruitRunRewardsRecivedState(bool hasRecive) =>
            ChangeFruitRun("rewards Recived State", run => run.hasRecivedRewards = hasRecive);

        public static void SetFruitRunCharacterId(int id) => ChangeFruitRun("CharacterId", run => run.characterId = id);

        // All four values are replaced in one change, so a null overwrites what was there before.
        public static void UpdateFruitRunTimeInfo(string? startTime, string? endTime, string? settlementTime, string? durition) =>
            ChangeAndSave(GetFruitInfo(), run =>
                (run.startTime, run.endTime, run.settlementTime, run.settlementDuration) = (startTime, endTime, settlementTime, durition));
    }

    /// <summary>
    /// The warning covers only a missing save. If the save exists without a fruit run record,
    /// nothing is logged here.
    /// </summary>
    private static void ChangeFruitRun(string what, Action<FruitRunActivityInfo> change)
    {
        if (SaveDataRef is null)
            Log.Warning($"SaveDataRef Not Exist When Set FruitRun {what}");
        ChangeAndSave(GetFruitInfo(), change);
    }
}
