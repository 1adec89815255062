using Harborbite.Engine.Storage;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Save;

/// <summary>
/// The choice between two saves on this computer. There are two if the game had to begin without a save that another program held, or if
/// somebody has put another save into the folder. The player chooses as soon as both can be read, and the other save is kept aside.
/// </summary>
public static class SecondSave
{
    private static string Path => TmFileManager.SaveFilePath;

    private static StoredFiles Files => Session.Get<StoredFiles>();

    extension(PlayerRuntimeData)
    {
        /// <summary>Whether the game has begun without the latest save, with an older copy or a new game.</summary>
        public static bool IsPlayedMeanwhile => Files.IsLeftOut(Path);

        /// <summary>Whether there may have been a second save when the game began.</summary>
        public static bool HadSecondSave => Files.HadSecond(Path);

        /// <summary>
        /// Returns the save that is not played, if the player has to choose. Drops one that has no progress, or the same. If the save is
        /// still held, begins to read it again, for the next call.
        /// </summary>
        public static TmSaveData.TableItem? CheckSecondSave()
        {
            Files.ReadAgain(Path);
            if (PlayerRuntimeData.SaveDataRef is not { } played || Files.FindSecond(Path) is not { } found)
                return null;
            TmSaveData.TableItem? second = TmSaveFile.Parse(found.Content);
            if (second is not null && PlayerRuntimeData.HasAchieved(second) && PlayerRuntimeData.AreDifferent(played, second))
                return second;
            PlayerRuntimeData.KeepPlayedSave();
            return null;
        }

        /// <summary>Goes on with the save that is played, and keeps the other aside.</summary>
        public static void KeepPlayedSave()
        {
            if (Files.FindSecond(Path) is not { } second)
                return;
            TmSaveFile.KeepAsReplaced(second.Content);
            CopyNewerCloudStamps(PlayerRuntimeData.SaveDataRef, TmSaveFile.Parse(second.Content));
            Files.Reunite(Path, second, PlayerRuntimeData.WriteAtOnce);
        }

        /// <summary>Goes on with the other save, and keeps the one that was played aside.</summary>
        public static void TakeSecondSave(TmSaveData.TableItem record)
        {
            if (Files.FindSecond(Path) is not { } second)
                return;
            CopyNewerCloudStamps(record, PlayerRuntimeData.SaveDataRef);
            PlayerRuntimeData.ReplaceLocal(record);
            Files.Reunite(Path, second, PlayerRuntimeData.WriteAtOnce);
        }
    }

    /// <summary>
    /// The cloud's copy that the other knew last counts as seen: no start puts it in the place of what the player keeps. That has not grown
    /// out of the other, which another of his computers may still have.
    /// </summary>
    private static void CopyNewerCloudStamps(TmSaveData.TableItem? kept, TmSaveData.TableItem? other)
    {
        if (kept is null || other is null)
            return;
        if (Seconds(other.LocalSaveTimeStamp) > Seconds(kept.LocalSaveTimeStamp))
        {
            kept.LocalSaveTimeStamp = other.LocalSaveTimeStamp;
            kept.SaveTimeStamp = other.SaveTimeStamp;
            kept.Cloud = other.Cloud;
        }
        if (PlayerRuntimeData.HasAchieved(other) && PlayerRuntimeData.AreDifferent(kept, other))
            kept.Cloud = new();

        static double Seconds(string? stamp) => double.TryParse(stamp, out double seconds) ? seconds : 0;
    }
}
