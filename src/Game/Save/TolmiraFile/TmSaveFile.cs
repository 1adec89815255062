using System.Text;
using Harborbite.Engine.Storage;

namespace Harborbite.Save.TolmiraFile;

/// <summary>Where the progress that was read came from.</summary>
public enum SaveOrigin
{
    /// <summary>There was no save.</summary>
    NewGame,

    SaveFile,

    /// <summary>The save was damaged or gone; this is the one before it.</summary>
    Backup,

    /// <summary>There were saves, but all were damaged.</summary>
    NewAfterDamage,
}

/// <summary>
/// The save on the disk. A write replaces it in one step and keeps the one before as a backup; a damaged file
/// is moved aside, and nothing is written until that has worked.
/// </summary>
public sealed class TmSaveFile : TmFileBase
{
    public const string BackupSuffix = SafeFile.BackupSuffix;
    public const string BackupPattern = TmFileManager.SavePattern + BackupSuffix;
    public const string ReplacedSuffix = ".replaced-";

    private FileWriter? writer;

    /// <summary>Belongs to the disk's thread while the writer is busy.</summary>
    private readonly List<string> unreadable = [];

    public SaveOrigin Origin { get; private set; }

    public bool IsWriting => writer?.IsBusy == true;

    /// <summary>Why the latest finished write failed; null when it did not.</summary>
    public Exception? WriteFailure => writer?.Failure;

    /// <summary>Reads the save, or else its backup; with neither, the result keeps its record.</summary>
    /// <exception cref="IOException">
    /// One of them cannot be read now. It may be as good as ever, so nothing else takes its place; so with the other refusals.
    /// </exception>
    public override bool Read(string fullPath, TmFileReadResultBase result)
    {
        Wait();
        unreadable.Clear();
        result.UpdateFullPath = fullPath;
        if (TryRead(fullPath, result))
            Origin = SaveOrigin.SaveFile;
        else if (TryRead(fullPath + BackupSuffix, result))
            Origin = SaveOrigin.Backup;
        else
            Origin = unreadable.Count == 0 ? SaveOrigin.NewGame : SaveOrigin.NewAfterDamage;

        if (unreadable.Count > 0)
            WriterOf(fullPath).Begin(SetUnreadableAside);
        return Origin is SaveOrigin.SaveFile or SaveOrigin.Backup;
    }

    public override bool Write(TmFileReadResultBase result)
    {
        if (result is not TmSaveData { UpdateFullPath: not null } save)
            return false;
        BeginWrite(save);
        Wait();
        return WriteFailure is null;
    }

    /// <summary>Takes the record as it is now; laying it out, enciphering and writing it happen on another thread.</summary>
    public void BeginWrite(TmSaveData save)
    {
        if (!App.Current.Options.KeepsFiles)
            return;
        var path = save.UpdateFullPath ?? throw new InvalidOperationException("The save file has to be read before it is written.");
        var json = SaveJson.Write(save.SaveDataItem);
        WriterOf(path).Begin(() =>
        {
            SetUnreadableAside();
            SafeFile.Write(path, Encode(json), path + BackupSuffix);
        });
    }

    public void Wait() => writer?.Wait();

    /// <summary>Keeps progress that is about to be replaced in a file of its own, since the backup only lasts for one more save.</summary>
    public static void KeepAsReplaced(TmSaveData save)
    {
        var stem = save.UpdateFullPath + ReplacedSuffix;
        var json = SaveJson.Write(save.SaveDataItem);
        FileWriter.Once(stem, () => SafeFile.Write(SafeFile.UnusedName(stem), Encode(json)));
    }

    /// <summary>Deletes the save and its backup, which would otherwise come back in its place.</summary>
    public void Delete(string fullPath)
    {
        foreach (var path in new[] { fullPath + BackupSuffix, fullPath })
            WriterOf(path).Begin(() => File.Delete(path));
        Wait();
    }

    private static byte[] Encode(byte[] json) => Encoding.ASCII.GetBytes(TmSaveData.Encipher(json));

    private FileWriter WriterOf(string path) => writer = FileWriter.For(path);

    private bool TryRead(string path, TmFileReadResultBase result)
    {
        using TextReader? text = FileWriter.For(path).OpenText();
        if (text is null)
            return false;
        if (TryParse(path, text, result))
            return true;
        unreadable.Add(path);
        return false;
    }

    private void SetUnreadableAside()
    {
        while (unreadable is [var path, ..])
        {
            if (File.Exists(path))
                SafeFile.SetDamagedAside(path);
            unreadable.RemoveAt(0);
        }
    }
}
