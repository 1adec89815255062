namespace Harborbite.Engine.Storage;

/// <summary>The writes of one start that wait for the disk, and the thread that runs them one after the other.</summary>
public sealed class DiskQueue : IDisposable
{
    private readonly Dictionary<string, FileWriter> writers = [];
    private readonly Lock gate = new();
    private readonly List<(FileWriter Writer, Action Write)> waiting = [];
    private readonly Dictionary<FileWriter, Action> refused = [];
    private Task worker = Task.CompletedTask;
    private bool isWorking;

    /// <summary>Runs on the disk's thread before each write, for a test of a slow disk.</summary>
    internal Action? Delay { get; set; }

    /// <summary>
    /// For a driven game, which cannot speed up the disk: waits for the writes whose end the game waits for, for so long at most.
    /// </summary>
    public void GiveTime(TimeSpan atMost)
    {
        if (Delay is not null)
            return;
        foreach (FileWriter writer in writers.Values)
        {
            if (writer is { IsAwaited: true, IsBusy: true })
                worker.Wait(atMost);
        }
    }

    /// <summary>Writes what is left, and tries once more what the disk has refused.</summary>
    public void Dispose()
    {
        Wait();
        foreach ((FileWriter writer, Action write) in refused.ToList())
            Add(writer, write);
        Wait();
    }

    internal FileWriter WriterFor(string path, bool isAwaited)
    {
        if (!writers.TryGetValue(path, out FileWriter? writer))
            writers[path] = writer = new FileWriter(path, this) { IsAwaited = isAwaited };
        return writer;
    }

    internal void Add(FileWriter writer, Action write)
    {
        lock (gate)
        {
            // One that is further ahead stays: what was written to other files since may build on it.
            if (waiting is [.., var last] && last.Writer == writer)
            {
                waiting[^1] = (writer, write);
                return;
            }
            writer.NotePending();
            waiting.Add((writer, write));
            if (isWorking)
                return;
            isWorking = true;
            worker = Task.Run(Work);
        }
    }

    internal void Wait() => worker.Wait();

    private void Work()
    {
        while (TakeNext() is var (writer, write))
        {
            Delay?.Invoke();
            writer.Run(write);
            if (writer.Failure is null)
                refused.Remove(writer);
            else
                refused[writer] = write;
        }
    }

    private (FileWriter Writer, Action Write)? TakeNext()
    {
        lock (gate)
        {
            isWorking = waiting.Count > 0;
            if (!isWorking)
                return null;
            (FileWriter, Action) next = waiting[0];
            waiting.RemoveAt(0);
            return next;
        }
    }
}
