namespace Harborbite.Engine.Storage;

/// <summary>
/// Writes one file without making a frame wait for the disk. The files of a start are all written in one row, in the order of the changes,
/// so that a crash leaves none ahead of what came before it; and the end of the game waits until everything is there.
/// </summary>
public sealed class FileWriter
{
    private readonly string path;
    private readonly DiskQueue queue;
    private readonly App app = App.Current;
    private volatile Exception? failure;
    private int pending;

    internal FileWriter(string path, DiskQueue queue) => (this.path, this.queue) = (path, queue);

    public bool IsBusy => Volatile.Read(ref pending) > 0;

    /// <summary>What the latest finished write threw, if anything. It is tried once more when the game ends.</summary>
    public Exception? Failure => failure;

    /// <summary>Whether the game goes on differently once a write has ended, so that a driven game has to give it time.</summary>
    public bool IsAwaited { get; init; }

    /// <summary>This start's one writer of the file.</summary>
    public static FileWriter For(string path, bool isAwaited = false) => Session.Get<DiskQueue>().WriterFor(path, isAwaited);

    /// <inheritdoc cref="SafeFile.Write"/>
    public void Replace(byte[] content, string? backupPath = null, bool ownerOnly = false) =>
        Begin(() => SafeFile.Write(path, content, backupPath, ownerOnly));

    /// <summary>
    /// Has the file written on another thread. Of several writes in a row that pile up behind a slow disk, only the newest is run.
    /// </summary>
    public void Begin(Action write) => queue.Add(this, write);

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
        Interlocked.Decrement(ref pending);
    }

    private void Report(Exception error)
    {
        if (SafeFile.IsRefusal(error))
            Log.Warning($"{Path.GetFileName(path)} could not be written: {error.Message}");
        else
            Log.Error(error, path);
    }
}
