namespace Harborbite.Engine.Storage;

/// <summary>
/// Writes one file without making a frame wait for the disk. The files of a start are all written in one row, in the order of the changes,
/// so that a crash leaves none ahead of what came before it; and the end of the game waits until everything is there.
/// </summary>
public sealed class FileWriter : IPending
{
    private readonly string path;
    private readonly DiskQueue queue;
    private readonly App app = App.Current;
    private readonly List<Action> whenDone = [];
    private volatile Exception? failure;
    private byte[]? coming;
    private int pending;

    internal FileWriter(string path, DiskQueue queue) => (this.path, this.queue) = (path, queue);

    public bool IsBusy => Volatile.Read(ref pending) > 0;

    /// <summary>Whether the disk has taken or refused all that was written so far.</summary>
    public bool IsDone => !IsBusy;

    /// <summary>What is about to become the file's content; null once the disk has it.</summary>
    public byte[]? Coming => Volatile.Read(ref coming);

    /// <summary>What the latest finished write threw, if anything. It is tried once more when the game ends.</summary>
    public Exception? Failure => failure;

    /// <summary>Whether the game goes on differently once a write has ended, so that a driven game has to give it time.</summary>
    public bool IsAwaited { get; init; }

    /// <summary>This start's one writer of the file.</summary>
    public static FileWriter For(string path, bool isAwaited = false) => Session.Get<DiskQueue>().WriterFor(path, isAwaited);

    /// <summary>Has something done to a file that no later write makes needless, in its turn.</summary>
    public static void Once(string path, Action write) => new FileWriter(path, Session.Get<DiskQueue>()).Begin(write);

    /// <summary>The file's newest content, whether the disk has it yet or not; null if there is no file.</summary>
    public byte[]? Read() => Coming ?? (File.Exists(path) ? File.ReadAllBytes(path) : null);

    /// <summary>The same as text, to be read line by line.</summary>
    public TextReader? OpenText() => Read() is { } content ? new StreamReader(new MemoryStream(content)) : null;

    /// <inheritdoc cref="SafeFile.Write"/>
    public void Replace(byte[] content, string? backupPath = null, bool ownerOnly = false)
    {
        Volatile.Write(ref coming, content);
        queue.Add(this, () =>
        {
            try
            {
                SafeFile.Write(path, content, backupPath, ownerOnly);
            }
            finally
            {
                Interlocked.CompareExchange(ref coming, null, content);
            }
        });
    }

    /// <summary>
    /// Has the file written on another thread. Of several writes in a row that pile up behind a slow disk, only the newest is run.
    /// </summary>
    public void Begin(Action write)
    {
        Volatile.Write(ref coming, null);
        queue.Add(this, write);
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

    internal void NotePending() => Interlocked.Increment(ref pending);

    internal void Run(Action write)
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
        if (Interlocked.Decrement(ref pending) == 0)
            app.Post(GoOn);
    }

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
            Log.Warning($"{Path.GetFileName(path)} could not be written: {error.Message}");
        else
            Log.Error(error, path);
    }
}
