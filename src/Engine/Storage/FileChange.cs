namespace Harborbite.Engine.Storage;

/// <summary>
/// One change of a file, on its way to the disk. The change is safe as soon as the next start would find it, for example in a draft. It is
/// finished when the file itself has changed. Until then, another program may hold the file for a while.
/// </summary>
internal abstract class FileChange(FileWriter writer)
{
    public FileWriter Writer => writer;

    public string FilePath { get; } = writer.WritePath;

    /// <summary>The change's number among those of its writer.</summary>
    public int Number { get; } = writer.NextNumber();

    public bool IsSafe { get; protected set; }

    public bool HasEnded => Writer.HasEnded(Number);

    /// <summary>Makes the change safe, if that is possible without touching the file.</summary>
    public virtual void MakeSafe(Disk disk)
    {
    }

    /// <summary>Changes the file itself.</summary>
    public abstract void Finish(Disk disk);

    /// <summary>Whether it makes sense to try <see cref="Finish"/> again after this failure.</summary>
    public virtual bool CanRetryAfter(Exception failure) => SafeFile.IsRefusal(failure);

    /// <summary>Frees the new content in memory, after the change has finished or failed.</summary>
    public virtual void Release()
    {
    }

    /// <summary>Tells the writer that the change is safe, finished or has failed.</summary>
    public void End(Exception? failure = null) => Writer.End(Number, failure);
}

/// <summary>Gives a file new content.</summary>
internal sealed class NewContent(FileWriter writer, Func<byte[]> encode, bool keepsBackup, bool ownerOnly) : FileChange(writer)
{
    private byte[]? content;
    private string draft = "";

    public override void MakeSafe(Disk disk)
    {
        disk.Writing?.Invoke(FilePath);
        content ??= encode();
        draft = Draft.Write(disk, FilePath, content, ownerOnly);
        IsSafe = true;
    }

    public override void Finish(Disk disk)
    {
        // A program that cleans up may have deleted the draft.
        if (!File.Exists(draft))
        {
            IsSafe = false;
            MakeSafe(disk);
        }
        Writer.PutInPlace(draft, keepsBackup);
    }

    public override void Release() => Writer.Forget(content);
}

/// <summary>Replaces a file with the newest draft that an earlier start has left beside it.</summary>
internal sealed class LeftDraft(FileWriter writer) : FileChange(writer)
{
    private bool keepsBackup;

    public override void MakeSafe(Disk disk) => IsSafe = true;

    public override void Finish(Disk disk)
    {
        // Remembered for the next try: a try that was refused may have deleted the backup.
        keepsBackup |= File.Exists(FilePath + SafeFile.BackupSuffix);
        if (Draft.NewestOf(disk, FilePath) is { } newest)
            Writer.PutInPlace(newest, keepsBackup);
        else
            Array.ForEach(Draft.AllOf(FilePath), disk.Delete);
    }
}

/// <summary>
/// Deletes a file once its successor has been written. Another program may keep the file from being deleted, so an empty draft is written
/// first: the next start then takes the file for empty.
/// </summary>
internal sealed class Removal(FileWriter writer, FileWriter successor, bool leavesEmpty) : FileChange(writer)
{
    private bool isDue;
    private string draft = "";

    public override void MakeSafe(Disk disk)
    {
        isDue = successor.Failure is null;
        if (isDue && (leavesEmpty || Disk.CopiesOf(FilePath).Any(File.Exists)))
            draft = Draft.Write(disk, FilePath, []);
        IsSafe = true;
    }

    public override void Finish(Disk disk)
    {
        // A program that cleans up may have deleted the draft. Without it, the file would count again.
        if (!File.Exists(draft))
            MakeSafe(disk);
        if (isDue && leavesEmpty)
            Draft.PutInPlace(disk, draft, FilePath, keepsBackup: false);
        else if (isDue)
            disk.DeleteAll(FilePath);
    }
}

/// <summary>Does anything else to a file, such as renaming it.</summary>
internal sealed class FileAction(FileWriter writer, Action<Disk> work) : FileChange(writer)
{
    public override void Finish(Disk disk)
    {
        disk.Writing?.Invoke(FilePath);
        work(disk);
    }

    /// <summary>A missing file will still be missing at the next try.</summary>
    public override bool CanRetryAfter(Exception failure) =>
        base.CanRetryAfter(failure) && failure is not (FileNotFoundException or DirectoryNotFoundException);
}
