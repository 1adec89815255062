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

    private static readonly TimeSpan lookEvery = TimeSpan.FromSeconds(1);
    private static readonly TimeSpan timeToTell = TimeSpan.FromSeconds(10);

    [ThreadStatic]
    private static Watchdog? own;

    private readonly TimeSpan patience;
    private readonly Action<string, bool> bark;
    private readonly Thread thread = Thread.CurrentThread;
    private readonly CancellationTokenSource abort = new();
    private readonly TaskCompletionSource<string> place = new();
    private readonly Timer timer;
    private long lastSign = Environment.TickCount64;
    private bool isResting;
    private GameDriver? game;

    private Watchdog(TimeSpan patience, Action<string, bool> bark)
    {
        this.patience = patience;
        this.bark = bark;
        timer = new Timer(_ => Look(), null, lookEvery, lookEvery);
    }

    /// <summary>
    /// Hears what hangs and then, as the last thing, in which line. The work cannot be taken up again, so a tool ends. Looking for the line
    /// can end it too: breaking into a running thread does not always go well.
    /// </summary>
    public static Action<string, bool> Bark { get; set; } = (_, _) => { };

    /// <summary>Does work that has to show signs of life.</summary>
    public static T Guard<T>(Func<T> work, TimeSpan? patience = null, Action<string, bool>? bark = null)
    {
        if (own is { } watching)
            return watching.While(resting: false, work);
        using var watch = new Watchdog(patience ?? defaultTimeout, bark ?? Bark);
        own = watch;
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
            own = null;
        }
    }

    /// <summary>Waits for others that are guarded themselves.</summary>
    public static T Rest<T>(Func<T> wait) => own is { } watching ? watching.While(resting: true, wait) : wait();

    public void Dispose()
    {
        timer.Dispose();
        abort.Dispose();
    }

    internal static void SignOfLife(GameDriver game)
    {
        if (own is not { } watching)
            return;
        watching.game = game;
        Volatile.Write(ref watching.lastSign, Environment.TickCount64);
    }

    private T While<T>(bool resting, Func<T> work)
    {
        bool before = isResting;
        Change(resting);
        try
        {
            return work();
        }
        finally
        {
            Change(before);
        }
    }

    private void Change(bool resting)
    {
        Volatile.Write(ref lastSign, Environment.TickCount64);
        Volatile.Write(ref isResting, resting);
    }

    private void Look()
    {
        if (Volatile.Read(ref isResting) || Environment.TickCount64 - Volatile.Read(ref lastSign) < patience.TotalMilliseconds)
            return;
        timer.Dispose();
        bark($"Nothing has moved for {patience.TotalSeconds:0} s.\n{game?.Story}", false);
        AppDomain.CurrentDomain.FirstChanceException += NotePlace;

        // One wakes a thread that waits, the other breaks into one that runs.
        if (thread.ThreadState.HasFlag(ThreadState.WaitSleepJoin))
            thread.Interrupt();
        else
            Task.Run(abort.Cancel);
        string location = place.Task.Wait(timeToTell) ? place.Task.Result : "a place that does not answer";
        bark($"It hangs in {location}", true);
    }

    private void NotePlace(object? sender, FirstChanceExceptionEventArgs raised)
    {
        if (Thread.CurrentThread != thread || raised.Exception is not (ThreadAbortException or ThreadInterruptedException))
            return;
        place.TrySetResult(Whereabouts.Here());

        // The game could not deal with what comes now, and the tool ends anyway.
        Thread.Sleep(Timeout.Infinite);
    }
}
