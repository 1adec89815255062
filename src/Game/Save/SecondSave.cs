using Harborbite.Engine.Storage;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Save;

/// <summary>
/// Two saves on this computer: the one that another program held when a start went on without it, and what was played meanwhile; or what
/// was played here, and what has come into the folder from elsewhere. The player chooses one as soon as both can be read, and the other is
/// kept aside.
/// </summary>
public static class SecondSave
{
    private static string Path => TmFileManager.SaveFilePath;

    private static StoredFiles Files => Session.Get<StoredFiles>();

    extension(PlayerRuntimeData)
    {
        /// <summary>The loaded save is the one that began, or went on from an older copy, while the other was held.</summary>
        public static bool IsPlayedMeanwhile => Files.IsLeftOut(Path);

        /// <summary>There may be a save that is not played.</summary>
        public static bool HadSecondSave => Files.HadSecond(Path);

        /// <summary>
        /// The save that is not played, if the player has one to choose; and begins to look for it again if it is still held. One in which
        /// nothing was achieved, or nothing else, is no choice.
        /// </summary>
        public static TmSaveData.TableItem? FindSecondSave()
        {
            Files.ReadAgain(Path);
            if (PlayerRuntimeData.SaveDataRef is not { } played || Files.FindSecond(Path) is not { } found)
                return null;
            if (TmSaveFile.Parse(found.Content) is { } second && PlayerRuntimeData.HasAchieved(second)
                && PlayerRuntimeData.AreDifferent(played, second))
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
            LearnStamps(PlayerRuntimeData.SaveDataRef, TmSaveFile.Parse(second.Content));
            Files.Reunite(Path, second, PlayerRuntimeData.WriteAtOnce);
        }

        /// <summary>Goes on with the other save, and keeps the one that was played aside.</summary>
        public static void TakeSecondSave(TmSaveData.TableItem record)
        {
            if (Files.FindSecond(Path) is not { } second)
                return;
            LearnStamps(record, PlayerRuntimeData.SaveDataRef);
            PlayerRuntimeData.ReplaceLocal(record);
            Files.Reunite(Path, second, PlayerRuntimeData.WriteAtOnce);
        }
    }

    /// <summary>
    /// The cloud's copy that the other knew last counts as seen: no start puts it in the place of what the player keeps. That has not grown
    /// out of the other, which another of his computers may still have.
    /// </summary>
    private static void LearnStamps(TmSaveData.TableItem? kept, TmSaveData.TableItem? other)
    {
        if (kept is null || other is null)
            return;
        if (Seconds(other.LocalSaveTimeStamp) > Seconds(kept.LocalSaveTimeStamp))
            (kept.LocalSaveTimeStamp, kept.SaveTimeStamp, kept.Cloud) = (other.LocalSaveTimeStamp, other.SaveTimeStamp, other.Cloud);
        if (PlayerRuntimeData.HasAchieved(other) && PlayerRuntimeData.AreDifferent(kept, other))
            kept.Cloud = new();

        static double Seconds(string? stamp) => double.TryParse(stamp, out double seconds) ? seconds : 0;
    }
}
