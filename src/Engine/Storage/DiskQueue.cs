using System.Runtime.ExceptionServices;

namespace Harborbite.Engine.Storage;

/// <summary>
/// The changes of one start that wait for the disk, and the thread that makes them in their order. A file that another program holds keeps
/// none waiting: its change is safe beside it, and takes its place as soon as it can.
/// </summary>
public sealed class DiskQueue : IDisposable
{
    /// <summary>
    /// By then whoever looks at each changed file has let go of it. What is held for longer, the next start puts in place.
    /// </summary>
    private static readonly TimeSpan lastPatience = TimeSpan.FromSeconds(1);

    private readonly Dictionary<string, FileWriter> writers = [];
    private readonly Disk disk = Session.Get<Disk>();
    private readonly bool keepsFiles = App.Current.Options.KeepsFiles;
    private readonly Lock gate = new();
    private readonly List<FileChange> waiting = [];
    private readonly ManualResetEventSlim settled = new(initialState: true);
    private Task worker = Task.CompletedTask;
    private bool isWorking;
    private volatile bool isEnding;

    // These belong to the thread at work: what has been begun and is not over, what the disk has not even taken beside its file, and
    // whether it has refused the last of all changes. Patience would be wasted on the next then.
    private readonly List<FileChange> held = [];
    private readonly List<FileChange> refused = [];
    private bool isRefusing;

    internal bool IsIdle => worker.IsCompleted;

    /// <summary>
    /// For a driven game, which cannot speed up the disk: waits for the writes whose end the game waits for, for so long at most.
    /// </summary>
    public void GiveTime(TimeSpan atMost)
    {
        if (disk.Writing is not null)
            return;
        foreach (FileWriter writer in writers.Values)
        {
            if (writer is { IsAwaited: true, IsBusy: true })
                settled.Wait(atMost);
        }
    }

    /// <summary>Waits until nothing is done to any file, though what is safe may still be kept from its place.</summary>
    public void WaitForRest() => worker.Wait();

    /// <summary>Makes what is left safe, and tries once more what the disk has refused. One that hangs is left alone in the end.</summary>
    public void Dispose()
    {
        isEnding = true;
        if (!worker.Wait(Disk.LongPatience))
            return;
        refused.ToList().ForEach(Add);
        if (worker.Wait(Disk.LongPatience))
            RefusalOf(() => disk.Insist(lastPatience, FinishHeld));
    }

    internal FileWriter WriterFor(string path, bool isAwaited)
    {
        path = Path.GetFullPath(path);
        if (!writers.TryGetValue(path, out FileWriter? writer))
            writers[path] = writer = new FileWriter(path, this);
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

            // One that is further ahead stays: what was written to other files since may build on it.
            if (waiting is [.., var last] && last.Writer == change.Writer)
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

    /// <summary>Waits until each change is safe, over or refused.</summary>
    internal void Wait() => settled.Wait();

    private void Work()
    {
        do
        {
            if (RefusalOf(() => disk.Insist(Disk.LongPatience, MakeChanges)) is { } refusal)
                held.Where(change => !change.IsSafe).ToList().ForEach(change => change.End(refusal));
        }
        while (!HasSettled(isAtRest: true));
    }

    /// <summary>Makes all changes that wait, and throws as long as any is held.</summary>
    private void MakeChanges()
    {
        while (TakeNext() is { } change)
        {
            if (TryKeep(change))
                RefusalOf(FinishHeld);
            if (change is { IsSafe: true, HasEnded: false })
                change.End();
        }
        HasSettled(isAtRest: false);
        if (!isEnding)
            FinishHeld();
    }

    private bool TryKeep(FileChange change)
    {
        TimeSpan patience = isRefusing || change.Writer.Failure is not null ? default : Disk.ShortPatience;
        Exception? refusal = RefusalOf(() => disk.Insist(patience, () => change.Keep(disk)));
        isRefusing = refusal is not null || (isRefusing && !change.IsSafe);
        refused.RemoveAll(earlier => earlier.Writer == change.Writer);
        if (refusal is not null)
        {
            refused.Add(change);
            change.LetGo();
            change.End(refusal);
            return false;
        }
        held.RemoveAll(earlier => earlier.Writer == change.Writer);
        held.Add(change);
        return true;
    }

    /// <summary>Throws the first refusal. What is to happen to the same file later waits behind it.</summary>
    private void FinishHeld()
    {
        Exception? first = null;
        HashSet<string> heldFiles = [];
        foreach (FileChange change in held.ToList())
        {
            if (heldFiles.Contains(change.FilePath))
                continue;
            Exception? failure = RefusalOf(() => change.Finish(disk));
            if (failure is not null && change.IsHeldBy(failure))
            {
                first ??= failure;
                heldFiles.Add(change.FilePath);
                continue;
            }
            held.Remove(change);
            change.LetGo();
            change.End(failure);
        }
        if (first is not null)
            ExceptionDispatchInfo.Throw(first);
    }

    private static Exception? RefusalOf(Action work)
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

    /// <summary>Whether all changes have ended, of which those who wait then hear.</summary>
    /// <param name="isAtRest">Whether the thread ends if no other change has come.</param>
    private bool HasSettled(bool isAtRest)
    {
        lock (gate)
        {
            if (waiting.Count > 0 || !(isEnding || held.TrueForAll(change => change.HasEnded)))
                return false;
            isWorking = !isAtRest;
            settled.Set();
            return true;
        }
    }
}
