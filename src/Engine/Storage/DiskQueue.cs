using System.Runtime.ExceptionServices;

namespace Harborbite.Engine.Storage;

/// <summary>
/// The changes of files that wait for the disk, and the thread that makes them in their order. A held file does not block the others: its
/// change waits in a draft, and is finished as soon as possible.
/// </summary>
public sealed class DiskQueue : IDisposable
{
    /// <summary>How long the end of the game waits for held files. The next start puts the rest in place.</summary>
    private static readonly TimeSpan lastTimeout = TimeSpan.FromSeconds(1);

    private readonly Dictionary<string, FileWriter> writers = [];
    private readonly Disk disk = Session.Get<Disk>();
    private readonly bool keepsFiles = App.Current.Options.KeepsFiles;
    private readonly Lock gate = new();
    private readonly List<FileChange> waiting = [];
    private readonly ManualResetEventSlim settled = new(initialState: true);
    private Task worker = Task.CompletedTask;
    private bool isWorking;
    private volatile bool isEnding;

    // Only the working thread uses these three.

    /// <summary>Changes that have begun and are not finished, mostly because another program holds their files.</summary>
    private readonly List<FileChange> held = [];

    /// <summary>Changes that could not even be written to a draft, as on a full disk.</summary>
    private readonly List<FileChange> refused = [];

    /// <summary>Whether the disk has refused the last change. The next one then gets only one try.</summary>
    private bool isRefusing;

    internal bool IsIdle => worker.IsCompleted;

    /// <summary>
    /// Blocks until the writes that the game waits for have ended, or the time is over. A driven game needs it, as it plays faster than the
    /// disk writes.
    /// </summary>
    public void WaitForWrites(TimeSpan atMost)
    {
        if (disk.Writing is not null)
            return;
        foreach (FileWriter writer in writers.Values)
        {
            if (writer is { IsAwaited: true, IsBusy: true })
                settled.Wait(atMost);
        }
    }

    /// <summary>Blocks until the thread has nothing more to do. Some changes may still wait in drafts.</summary>
    public void WaitUntilIdle() => worker.Wait();

    /// <summary>Makes all changes safe, and tries refused ones once more. Gives up on a disk that hangs.</summary>
    public void Dispose()
    {
        isEnding = true;
        if (!worker.Wait(Disk.LongTimeout))
            return;
        refused.ToList().ForEach(Add);
        if (worker.Wait(Disk.LongTimeout))
            CatchRefusal(() => disk.Retry(lastTimeout, FinishHeld));
    }

    internal FileWriter GetOrAddWriter(string path, bool isAwaited)
    {
        path = Path.GetFullPath(path);
        if (!writers.TryGetValue(path, out FileWriter? writer))
        {
            writer = new FileWriter(path, this);
            writers[path] = writer;
        }
        writer.IsAwaited |= isAwaited;
        return writer;
    }

    internal void Add(FileChange change)
    {
        if (!keepsFiles)
        {
            change.End();
            return;
        }
        lock (gate)
        {
            settled.Reset();

            // Replaces an older change of the same file, but only the last in the queue: changes of other files may build on earlier ones.
            if (waiting.Count > 0 && waiting[^1].Writer == change.Writer)
                waiting[^1] = change;
            else
                waiting.Add(change);
            if (!isWorking)
            {
                isWorking = true;
                worker = Task.Run(Work);
            }
        }
    }

    /// <summary>Blocks until each change is safe, finished or refused.</summary>
    internal void Wait() => settled.Wait();

    private void Work()
    {
        do
        {
            Exception? refusal = CatchRefusal(() => disk.Retry(Disk.LongTimeout, MakeChanges));
            if (refusal is not null)
                EndUnsafe(refusal);
        }
        while (!TrySettle(isAtRest: true));
    }

    private void EndUnsafe(Exception refusal)
    {
        foreach (FileChange change in held.Where(change => !change.IsSafe).ToList())
            change.End(refusal);
    }

    /// <summary>Makes all waiting changes. Throws if any file is still held, so that the disk tries again.</summary>
    private void MakeChanges()
    {
        while (TakeNext() is { } change)
        {
            if (TryMakeSafe(change))
                CatchRefusal(FinishHeld);
            if (change is { IsSafe: true, HasEnded: false })
                change.End();
        }
        TrySettle(isAtRest: false);
        if (!isEnding)
            FinishHeld();
    }

    private bool TryMakeSafe(FileChange change)
    {
        bool hasJustFailed = isRefusing || change.Writer.Failure is not null;
        TimeSpan timeout = hasJustFailed ? TimeSpan.Zero : Disk.ShortTimeout;
        Exception? refusal = CatchRefusal(() => disk.Retry(timeout, () => change.MakeSafe(disk)));
        isRefusing = refusal is not null || (isRefusing && !change.IsSafe);
        refused.RemoveAll(earlier => earlier.Writer == change.Writer);
        if (refusal is not null)
        {
            refused.Add(change);
            change.Release();
            change.End(refusal);
            return false;
        }
        held.RemoveAll(earlier => earlier.Writer == change.Writer);
        held.Add(change);
        return true;
    }

    /// <summary>Tries to finish all held changes, and throws the first refusal. Later changes of a held file wait for it.</summary>
    private void FinishHeld()
    {
        Exception? first = null;
        HashSet<string> heldFiles = [];
        foreach (FileChange change in held.ToList())
        {
            if (heldFiles.Contains(change.FilePath))
                continue;
            Exception? failure = CatchRefusal(() => change.Finish(disk));
            if (failure is not null && change.CanRetryAfter(failure))
            {
                first ??= failure;
                heldFiles.Add(change.FilePath);
                continue;
            }
            held.Remove(change);
            change.Release();
            change.End(failure);
        }
        if (first is not null)
            ExceptionDispatchInfo.Throw(first);
    }

    private static Exception? CatchRefusal(Action work)
    {
        try
        {
            work();
            return null;
        }
        catch (Exception refusal)
        {
            return refusal;
        }
    }

    private FileChange? TakeNext()
    {
        lock (gate)
        {
            if (waiting.Count == 0)
                return null;
            FileChange next = waiting[0];
            waiting.RemoveAt(0);
            return next;
        }
    }

    /// <summary>If all changes have ended, releases those who wait for that, and returns true.</summary>
    /// <param name="isAtRest">Whether the thread ends if no other change has come.</param>
    private bool TrySettle(bool isAtRest)
    {
        lock (gate)
        {
            bool haveAllEnded = isEnding || held.TrueForAll(change => change.HasEnded);
            if (waiting.Count > 0 || !haveAllEnded)
                return false;
            isWorking = !isAtRest;
            settled.Set();
            return true;
        }
    }
}
