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
/// The save on the disk. A write replaces it in one step and keeps the one before as a backup. A file that is damaged is kept aside before
/// anything takes its place.
/// </summary>
public sealed class TmSaveFile : TmFileBase
{
    public const string BackupSuffix = SafeFile.BackupSuffix;
    public const string ReplacedSuffix = ".replaced-";

    private FileWriter? writer;

    public SaveOrigin Origin { get; private set; }

    /// <summary>Whether the latest write is neither safe on the disk yet nor refused by it.</summary>
    public bool IsWriting => writer?.IsBusy == true;

    /// <summary>Why the latest finished write failed; null when it did not.</summary>
    public Exception? WriteFailure => writer?.Failure;

    /// <summary>Whether this is the content of a save.</summary>
    public static bool IsValid(byte[] content) => Parse(content) is not null;

    /// <summary>The record in a save's content; null if that is damaged.</summary>
    public static TmSaveData.TableItem? Parse(byte[] content)
    {
        using var text = new StreamReader(new MemoryStream(content));
        var save = new TmSaveData();
        return TryParse(text, save, out _) ? save.SaveDataItem : null;
    }

    /// <summary>Reads the save, or else its backup; with neither, the result keeps its record.</summary>
    /// <exception cref="IOException">
    /// One of them cannot be read now, and the player has not chosen to go on without it; so with the other refusals.
    /// </exception>
    public override bool Read(string fullPath, TmFileReadResultBase result)
    {
        Wait();
        result.UpdateFullPath = fullPath;
        Origin = ReadSaveOrBackup(fullPath, result);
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
        writer = FileWriter.For(path);
        writer.Replace(() => Encode(json), keepsBackup: true);
    }

    public void Wait() => writer?.Wait();

    /// <summary>Keeps progress that is about to be replaced in a file of its own, since the backup only lasts for one more save.</summary>
    public static void KeepAsReplaced(TmSaveData save)
    {
        var json = SaveJson.Write(save.SaveDataItem);
        KeepAsReplaced(() => Encode(json));
    }

    /// <inheritdoc cref="KeepAsReplaced(TmSaveData)"/>
    public static void KeepAsReplaced(byte[] content) => KeepAsReplaced(() => content);

    /// <summary>Deletes the save and its backup, which would otherwise come back in its place.</summary>
    public void Delete(string fullPath)
    {
        foreach (var path in new[] { fullPath + BackupSuffix, fullPath })
        {
            writer = FileWriter.For(path);
            writer.Begin(disk => disk.DeleteAll(path));
        }
        Wait();
    }

    private static void KeepAsReplaced(Func<byte[]> content)
    {
        var stem = TmFileManager.SaveFilePath + ReplacedSuffix;
        var taken = SafeFile.FilesLike(Path.GetDirectoryName(stem)!, Path.GetFileName(stem) + "*");
        var number = 1;
        while (taken.Contains(stem + number) || FileWriter.For(stem + number).IsUsed)
            number++;
        FileWriter.For(stem + number).Replace(content);
    }

    private static byte[] Encode(byte[] json) => Encoding.ASCII.GetBytes(TmSaveData.Encipher(json));

    private static SaveOrigin ReadSaveOrBackup(string fullPath, TmFileReadResultBase result)
    {
        FileState save = ReadFile(fullPath, result);
        if (save == FileState.Read)
            return SaveOrigin.SaveFile;
        FileState backup = ReadFile(fullPath + BackupSuffix, result);
        if (backup == FileState.Read)
            return SaveOrigin.Backup;
        bool wasAnyDamaged = save == FileState.Damaged || backup == FileState.Damaged;
        return wasAnyDamaged ? SaveOrigin.NewAfterDamage : SaveOrigin.NewGame;
    }

    private static FileState ReadFile(string path, TmFileReadResultBase result)
    {
        FileWriter file = FileWriter.For(path);
        using TextReader? text = file.OpenText();
        if (text is null)
            return FileState.Missing;
        if (TryParse(path, text, result))
            return FileState.Read;
        file.SetAside("it holds no save.");
        return FileState.Damaged;
    }

    private enum FileState { Missing, Damaged, Read }
}
