namespace Harborbite.Engine.Storage;

/// <summary>The writes of one start that wait for the disk, and the thread that runs them one after the other.</summary>
public sealed class DiskQueue : IDisposable
{
    private readonly Dictionary<string, FileWriter> writers = [];
    private readonly Disk disk = Session.Get<Disk>();
    private readonly bool keepsFiles = App.Current.Options.KeepsFiles;
    private readonly Lock gate = new();
    private readonly List<Write> waiting = [];
    private readonly List<Write> refused = [];
    private Task worker = Task.CompletedTask;
    private bool isWorking;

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
                worker.Wait(atMost);
        }
    }

    /// <summary>Writes what is left, and tries once more what the disk has refused.</summary>
    public void Dispose()
    {
        Wait();
        foreach (Write write in refused.ToList())
            Add(write.Writer, write.Do);
        Wait();
    }

    internal FileWriter WriterFor(string path, bool isAwaited)
    {
        if (!writers.TryGetValue(path, out FileWriter? writer))
            writers[path] = writer = new FileWriter(path, this);
        writer.IsAwaited |= isAwaited;
        return writer;
    }

    /// <summary>Answers the write's number, which counts the writes of its writer.</summary>
    internal int Add(FileWriter writer, Action write)
    {
        if (!keepsFiles)
            return writer.Skip();
        lock (gate)
        {
            var next = new Write(writer, write, writer.NextNumber());

            // One that is further ahead stays: what was written to other files since may build on it.
            if (waiting is [.., var last] && last.Writer == writer)
                waiting[^1] = next;
            else
                waiting.Add(next);
            if (!isWorking)
            {
                isWorking = true;
                worker = Task.Run(Work);
            }
            return next.Number;
        }
    }

    internal void Wait() => worker.Wait();

    private void Work()
    {
        while (TakeNext() is { } write)
        {
            write.Writer.Run(write.Do, write.Number);
            refused.RemoveAll(earlier => IsOverBy(earlier, write));
            if (write.Writer.Failure is not null)
                refused.Add(write);
        }
    }

    /// <summary>
    /// Whether a refused write must not be tried again after a later one: there is newer content, or what it was to move away is another
    /// file by now.
    /// </summary>
    private static bool IsOverBy(Write earlier, Write later) =>
        earlier.Writer == later.Writer
        || (later.Writer is { IsOfOneWrite: false, Failure: null } && earlier.Writer.FilePath == later.Writer.FilePath);

    private Write? TakeNext()
    {
        lock (gate)
        {
            isWorking = waiting.Count > 0;
            if (!isWorking)
                return null;
            Write next = waiting[0];
            waiting.RemoveAt(0);
            return next;
        }
    }

    private sealed record Write(FileWriter Writer, Action Do, int Number);
}
