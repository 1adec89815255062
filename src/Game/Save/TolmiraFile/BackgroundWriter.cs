namespace Harborbite.Save.TolmiraFile;

/// <summary>
/// Runs the writes of one file on another thread, in turn. Of those that pile up behind a slow disk, only the newest is run.
/// </summary>
internal sealed class BackgroundWriter
{
    private readonly Lock gate = new();
    private Task worker = Task.CompletedTask;
    private Action? waiting;
    private volatile bool isBusy;
    private volatile Exception? failure;

    public bool IsBusy => isBusy;

    /// <summary>What the latest finished write threw, if anything.</summary>
    public Exception? Failure => failure;

    public void Enqueue(Action write)
    {
        lock (gate)
        {
            waiting = write;
            if (isBusy)
                return;
            isBusy = true;
        }
        worker = Task.Run(Work);
    }

    public void Wait() => worker.Wait();

    private void Work()
    {
        while (TakeNext() is { } write)
        {
            try
            {
                write();
                failure = null;
            }
            catch (Exception error)
            {
                // This thread has no log and no player: the game's thread reports it.
                failure = error;
            }
        }
    }

    private Action? TakeNext()
    {
        lock (gate)
        {
            var next = waiting;
            waiting = null;
            isBusy = next is not null;
            return next;
        }
    }
}
