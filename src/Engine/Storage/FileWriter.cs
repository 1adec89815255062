namespace Harborbite.Engine.Storage;

/// <summary>
/// Writes one file without making a frame wait for the disk. The files of a start are all written in one row, in the order of the changes,
/// so that a crash leaves none ahead of what came before it; and the end of the game waits until everything is there.
/// </summary>
public sealed class FileWriter : IPending
{
    private readonly DiskQueue queue;
    private readonly Disk disk = Session.Get<Disk>();
    private readonly StoredFiles stored = Session.Get<StoredFiles>();
    private readonly App app = App.Current;
    private readonly List<Action> whenDone = [];
    private volatile Exception? failure;
    private byte[]? coming;
    private int asked;
    private int ended;

    internal FileWriter(string path, DiskQueue queue) => (FilePath, this.queue) = (path, queue);

    public bool IsBusy => !IsDone;

    /// <summary>Whether the disk has taken or refused all that was written so far.</summary>
    public bool IsDone => HasEnded(Volatile.Read(ref asked));

    /// <summary>What is about to become the file's content; null once the disk has it.</summary>
    public byte[]? Coming => Volatile.Read(ref coming);

    /// <summary>
    /// What the latest finished write threw, if anything, however often it was tried. The end of the game tries it once more.
    /// </summary>
    public Exception? Failure => failure;

    /// <summary>Whether the game goes on differently once a write has ended, so that a driven game has to give it time.</summary>
    public bool IsAwaited { get; internal set; }

    internal string FilePath { get; }

    /// <summary>Whether this is not the file's usual writer, but was made for one write that stands for itself.</summary>
    internal bool IsOfOneWrite { get; private init; }

    /// <summary>This start's one writer of the file.</summary>
    public static FileWriter For(string path, bool isAwaited = false) => Session.Get<DiskQueue>().WriterFor(path, isAwaited);

    /// <summary>Has something done to a file that no later write makes needless, in its turn.</summary>
    public static void Once(string path, Action write) =>
        new FileWriter(path, Session.Get<DiskQueue>()) { IsOfOneWrite = true }.Begin(write);

    /// <summary>The file's newest content, whether the disk has it yet or not; null if there is no file.</summary>
    /// <exception cref="IOException">It cannot be read now, which says nothing about it; so with the other refusals.</exception>
    public byte[]? Read() => Coming ?? (app.Options.KeepsFiles ? stored.Find(FilePath) ?? disk.Read(FilePath, Disk.ShortPatience) : null);

    /// <summary>The same as text, to be read line by line.</summary>
    public TextReader? OpenText() => Read() is { } content ? new StreamReader(new MemoryStream(content)) : null;

    /// <inheritdoc cref="SafeFile.Write"/>
    public FileWrite Replace(byte[] content, string? backupPath = null, bool ownerOnly = false)
    {
        Volatile.Write(ref coming, content);
        return Add(() =>
        {
            try
            {
                Insist(() => SafeFile.Write(FilePath, content, backupPath, ownerOnly));
            }
            finally
            {
                Interlocked.CompareExchange(ref coming, null, content);
            }
        });
    }

    /// <summary>
    /// Has the file written on another thread. Of several writes in a row that pile up behind a slow disk, only the newest is run. One that
    /// is refused is run again, so it must be able to begin anew.
    /// </summary>
    public void Begin(Action write)
    {
        Volatile.Write(ref coming, null);
        Add(() => Insist(write));
    }

    /// <summary>Calls back in a later frame, when the disk has taken or refused all that was written so far.</summary>
    public void WhenDone(Action next)
    {
        whenDone.Add(next);
        if (IsDone)
            app.Post(GoOn);
    }

    /// <summary>Waits until the disk has all that was written so far, to this file and to others.</summary>
    public void Wait() => queue.Wait();

    internal int NextNumber() => Interlocked.Increment(ref asked);

    internal void Run(Action write, int number)
    {
        try
        {
            write();
            failure = null;
        }
        catch (Exception error)
        {
            // The log belongs to the game's thread.
            if (failure is null)
                app.Post(() => Report(error));
            failure = error;
        }
        Volatile.Write(ref ended, number);
        if (IsDone)
            app.Post(GoOn);
    }

    /// <summary>Counts a write that no file is kept for, and answers its number.</summary>
    internal int Skip()
    {
        int number = NextNumber();
        Run(static () => { }, number);
        return number;
    }

    internal bool HasEnded(int number) => Volatile.Read(ref ended) >= number;

    private FileWrite Add(Action write)
    {
        stored.Forget(FilePath);
        return new FileWrite(this, queue.Add(this, write));
    }

    /// <summary>Once a refusal has lasted, others need not wait behind this file again.</summary>
    private void Insist(Action write) => disk.Insist(failure is null ? Disk.LongPatience : default, () =>
    {
        disk.Writing?.Invoke(FilePath);
        write();
    });

    private void GoOn()
    {
        if (IsBusy)
            return;
        Action[] due = [.. whenDone];
        whenDone.Clear();
        foreach (Action next in due)
            Log.Guard(next);
    }

    private void Report(Exception error)
    {
        if (SafeFile.IsRefusal(error))
            Log.Warning($"{Path.GetFileName(FilePath)} could not be written: {error.Message}");
        else
            Log.Error(error, FilePath);
    }
}

/// <summary>One write of a file. It is done when the disk has taken or refused its content, or a newer one in its place.</summary>
public sealed class FileWrite : IPending
{
    private readonly FileWriter writer;
    private readonly int number;

    internal FileWrite(FileWriter writer, int number) => (this.writer, this.number) = (writer, number);

    public bool IsDone => writer.HasEnded(number);

    /// <inheritdoc cref="FileWriter.Failure"/>
    public Exception? Failure => writer.Failure;
}
