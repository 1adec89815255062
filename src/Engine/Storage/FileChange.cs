namespace Harborbite.Engine.Storage;

/// <summary>
/// One change of a file on its way to the disk. It is safe as soon as the next start would find it, and over when the file is as it should
/// be, for which other programs may have to let go of it first.
/// </summary>
internal abstract class FileChange(FileWriter writer)
{
    public FileWriter Writer => writer;

    /// <summary>Counts the changes of the writer.</summary>
    public int Number { get; } = writer.NextNumber();

    public bool IsSafe { get; protected set; }

    public bool HasEnded => Writer.HasEnded(Number);

    /// <summary>Makes it safe, if that can be done without touching the file.</summary>
    public virtual void Keep(Disk disk)
    {
    }

    public abstract void Finish(Disk disk);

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
        disk.Writing?.Invoke(Writer.FilePath);
        draft = Draft.Write(Writer.FilePath, content ??= encode(), ownerOnly);
        IsSafe = true;
    }

    public override void Finish(Disk disk)
    {
        disk.Touching?.Invoke(Writer.FilePath);
        Draft.PutInPlace(draft, Writer.FilePath, keepsBackup);
    }

    public override void LetGo() => Writer.Forget(content);
}

/// <summary>Something else is done to a file, such as giving it another name.</summary>
internal sealed class FileDeed(FileWriter writer, Action work) : FileChange(writer)
{
    public override void Finish(Disk disk)
    {
        disk.Writing?.Invoke(Writer.FilePath);
        disk.Touching?.Invoke(Writer.FilePath);
        work();
    }
}
