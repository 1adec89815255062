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

        public static bool SetFruitRunInfo(FruitRunActivityInfo? info) => ChangeAndSave(SaveDataRef, record => record.FruitRunInfo = info);

        public static void SetFruitRunCharacterId(int id) => ChangeAndSave(GetFruitInfo(), run => run.characterId = id);
    }
}
