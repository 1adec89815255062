using System.Runtime;
using System.Runtime.ExceptionServices;

namespace Harborbite.Playtest.Driving;

/// <summary>
/// Finds the step of this thread that never returns, and tells where it hangs. Each frame that a driver has played is a sign of life.
/// </summary>
public sealed class Watchdog : IDisposable
{
    /// <summary>For how long a thread may show no sign of life. Also a slow computer needs far less for its longest step.</summary>
    private static readonly TimeSpan defaultTimeout = TimeSpan.FromMinutes(3);

    private static readonly TimeSpan checkInterval = TimeSpan.FromSeconds(1);
    private static readonly TimeSpan locationTimeout = TimeSpan.FromSeconds(10);

    [ThreadStatic]
    private static Watchdog? ofThisThread;

    private readonly TimeSpan timeout;
    private readonly Action<string, bool> report;
    private readonly Thread thread = Thread.CurrentThread;
    private readonly CancellationTokenSource abort = new();
    private readonly TaskCompletionSource<string> location = new();
    private readonly Timer timer;
    private long lastSign = Environment.TickCount64;
    private bool isResting;
    private GameDriver? game;

    private Watchdog(TimeSpan timeout, Action<string, bool> report)
    {
        this.timeout = timeout;
        this.report = report;
        timer = new Timer(_ => CheckForHang(), null, checkInterval, checkInterval);
    }

    /// <summary>
    /// Hears what hangs and then, as the last thing, in which line. The work cannot be taken up again, so a tool ends. Looking for the line
    /// can end it too: breaking into a running thread does not always go well.
    /// </summary>
    public static Action<string, bool> ReportHang { get; set; } = (_, _) => { };

    /// <summary>Does work that has to show signs of life.</summary>
    public static T Guard<T>(Func<T> work, TimeSpan? timeout = null, Action<string, bool>? report = null)
    {
        if (ofThisThread is { } watching)
            return watching.RunAs(resting: false, work);
        using var watch = new Watchdog(timeout ?? defaultTimeout, report ?? ReportHang);
        ofThisThread = watch;
        try
        {
            T result = default!;
#pragma warning disable SYSLIB0046 // What the thread leaves behind does not matter: the tool ends.
            ControlledExecution.Run(() => result = work(), watch.abort.Token);
#pragma warning restore SYSLIB0046
            return result;
        }
        finally
        {
            ofThisThread = null;
        }
    }

    /// <summary>Waits for others that are guarded themselves.</summary>
    public static T WaitForOthers<T>(Func<T> wait) => ofThisThread is { } watching ? watching.RunAs(resting: true, wait) : wait();

    public void Dispose()
    {
        timer.Dispose();
        abort.Dispose();
    }

    internal static void SignOfLife(GameDriver game)
    {
        if (ofThisThread is not { } watching)
            return;
        watching.game = game;
        Volatile.Write(ref watching.lastSign, Environment.TickCount64);
    }

    private T RunAs<T>(bool resting, Func<T> work)
    {
        bool before = isResting;
        SetResting(resting);
        try
        {
            return work();
        }
        finally
        {
            SetResting(before);
        }
    }

    private void SetResting(bool resting)
    {
        Volatile.Write(ref lastSign, Environment.TickCount64);
        Volatile.Write(ref isResting, resting);
    }

    private void CheckForHang()
    {
        if (Volatile.Read(ref isResting) || Environment.TickCount64 - Volatile.Read(ref lastSign) < timeout.TotalMilliseconds)
            return;
        timer.Dispose();
        report($"Nothing has moved for {timeout.TotalSeconds:0} s.\n{game?.Story}", false);
        AppDomain.CurrentDomain.FirstChanceException += NoteLocation;

        // One wakes a thread that waits, the other breaks into one that runs.
        if (thread.ThreadState.HasFlag(ThreadState.WaitSleepJoin))
            thread.Interrupt();
        else
            Task.Run(abort.Cancel);
        bool isFound = location.Task.Wait(locationTimeout);
        report($"It hangs in {(isFound ? location.Task.Result : "a place that does not answer")}", true);
    }

    private void NoteLocation(object? sender, FirstChanceExceptionEventArgs raised)
    {
        if (Thread.CurrentThread != thread || raised.Exception is not (ThreadAbortException or ThreadInterruptedException))
            return;
        location.TrySetResult(Whereabouts.Here());

        // The game could not deal with what comes now, and the tool ends anyway.
        Thread.Sleep(Timeout.Infinite);
    }
}
