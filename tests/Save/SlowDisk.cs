using Harborbite.Engine.Storage;

namespace Harborbite.Tests.Save;

/// <summary>
/// A disk that takes its time for each file, in the game's own seconds. From the game's end on it is as fast as it can.
/// </summary>
internal sealed class SlowDisk(double secondsForFile) : IDisposable
{
    private readonly SemaphoreSlim turns = new(0);
    private DiskQueue queue = null!;
    private double workedFor;
    private int begun;
    private int ended;
    private bool isInHurry;

    /// <summary>Raised when the disk has another file.</summary>
    public event Action? Landed;

    /// <summary>Either no write is left, or the next one waits for its turn.</summary>
    private bool IsAtRest => queue.IsIdle || Volatile.Read(ref begun) > ended;

    /// <summary>For a game that starts.</summary>
    public void Attach()
    {
        if (isInHurry)
            return;
        queue = Session.Get<DiskQueue>();
        Session.Get<Disk>().Writing = _ =>
        {
            Interlocked.Increment(ref begun);
            turns.Wait();
        };
        App.Current.EveryFrame(FramePhase.Input, Work);
        App.Current.Quitting += () =>
        {
            isInHurry = true;
            turns.Release(1000);
        };
    }

    public void Dispose() => turns.Dispose();

    private void Work()
    {
        SpinWait.SpinUntil(() => IsAtRest);
        workedFor = queue.IsIdle ? 0 : workedFor + Time.UnscaledDelta;
        while (workedFor >= secondsForFile && !queue.IsIdle)
        {
            workedFor -= secondsForFile;
            ended++;
            turns.Release();
            SpinWait.SpinUntil(() => IsAtRest);
            Landed?.Invoke();
        }
    }
}
