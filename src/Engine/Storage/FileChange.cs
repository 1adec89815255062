namespace Harborbite.Engine.Storage;

/// <summary>
/// One change of a file on its way to the disk. It is safe as soon as the next start would find it, and over when the file is as it should
/// be, for which other programs may have to let go of it first.
/// </summary>
internal abstract class FileChange(FileWriter writer)
{
    public FileWriter Writer => writer;

    public string FilePath { get; } = writer.Place;

    /// <summary>Counts the changes of the writer.</summary>
    public int Number { get; } = writer.NextNumber();

    public bool IsSafe { get; protected set; }

    public bool HasEnded => Writer.HasEnded(Number);

    /// <summary>Makes it safe, if that can be done without touching the file.</summary>
    public virtual void Keep(Disk disk)
    {
    }

    public abstract void Finish(Disk disk);

    /// <summary>Whether another try may end better than with this.</summary>
    public virtual bool IsHeldBy(Exception failure) => SafeFile.IsRefusal(failure);

    /// <summary>To be called when it is over, or refused.</summary>
    public virtual void LetGo()
    {
    }

    public void End(Exception? failure = null) => Writer.End(Number, failure);
}

/// <summary>A file gets new content.</summary>
internal sealed class NewContent(FileWriter writer, Func<byte[]> encode, bool keepsBackup, bool ownerOnly) : FileChange(writer)
{
    private byte[]? content;
    private string draft = "";

    public override void Keep(Disk disk)
    {
        disk.Writing?.Invoke(FilePath);
        draft = Draft.Write(disk, FilePath, content ??= encode(), ownerOnly);
        IsSafe = true;
    }

    public override void Finish(Disk disk)
    {
        // A program that cleans up may take away what looks like a left-over.
        if (!File.Exists(draft))
        {
            IsSafe = false;
            Keep(disk);
        }
        Writer.PutInPlace(draft, keepsBackup);
    }

    public override void LetGo() => Writer.Forget(content);
}

/// <summary>What an earlier start had to leave beside a file takes its place. A file that had one before it keeps one.</summary>
internal sealed class LeftDraft(FileWriter writer) : FileChange(writer)
{
    private bool keepsBackup;

    public override void Keep(Disk disk) => IsSafe = true;

    public override void Finish(Disk disk)
    {
        // A try that was refused may have deleted it.
        keepsBackup |= File.Exists(FilePath + SafeFile.BackupSuffix);
        if (Draft.NewestOf(disk, FilePath) is { } newest)
            Writer.PutInPlace(newest, keepsBackup);
        else
            Array.ForEach(Draft.AllOf(FilePath), disk.Delete);
    }
}

/// <summary>
/// A file is of no use any more, as another has what counts. Should a program keep it from being deleted, what is empty and newer says so.
/// </summary>
internal sealed class Removal(FileWriter writer, FileWriter successor, bool leavesEmpty) : FileChange(writer)
{
    private bool isDue;
    private string draft = "";

    public override void Keep(Disk disk)
    {
        isDue = successor.Failure is null;
        if (isDue && (leavesEmpty || Disk.CopiesOf(FilePath).Any(File.Exists)))
            draft = Draft.Write(disk, FilePath, []);
        IsSafe = true;
    }

    public override void Finish(Disk disk)
    {
        // Without it, what is held would count again.
        if (!File.Exists(draft))
            Keep(disk);
        if (isDue && leavesEmpty)
            Draft.PutInPlace(disk, draft, FilePath, keepsBackup: false);
        else if (isDue)
            disk.DeleteAll(FilePath);
    }
}

/// <summary>Something else is done to a file, such as giving it another name.</summary>
internal sealed class FileDeed(FileWriter writer, Action<Disk> work) : FileChange(writer)
{
    public override void Finish(Disk disk)
    {
        disk.Writing?.Invoke(FilePath);
        work(disk);
    }

    /// <summary>Not if there is nothing left to be held.</summary>
    public override bool IsHeldBy(Exception failure) =>
        base.IsHeldBy(failure) && failure is not (FileNotFoundException or DirectoryNotFoundException);
}
