/*
 * Keeps the record of the latest run in FruitRunInfo and looks for those of other runs in
 * Aside.FruitRuns, telling them apart by eventId.
 */
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Events.FruitRun;

/// <summary>What the save keeps of the fruit run.</summary>
public static class FruitRunSave
{
    extension(PlayerRuntimeData)
    {
        public static FruitRunActivityInfo? GetFruitInfo() => SaveDataRef?.FruitRunInfo;

        /// <summary>The player's part in a run, also after another has begun.</summary>
        public static FruitRunActivityInfo? GetFruitInfo(int run) =>
            GetFruitInfo() is { } info && info.eventId == run ? info : SaveDataRef?.Aside.FruitRuns.Find(info => info.eventId == run);

        public static bool SetFruitRunInfo(FruitRunActivityInfo info) => ChangeAndSave(SaveDataRef, record =>
        {
            // Must come before the assignment: it hands over the old record, which the next line
            // replaces in FruitRunInfo.
            record.Aside.FruitRuns.Exchange(record.FruitRunInfo, run => run.eventId == info.eventId);
            record.FruitRunInfo = info;
        });

        // Looks the record up by run, so a choice for an earlier run does not land in the current
        // one.
        public static void SetFruitRunCharacterId(int run, int id) => ChangeAndSave(GetFruitInfo(run), info => info.characterId = id);
    }
}
