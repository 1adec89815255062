using System.Collections.Concurrent;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Storage;
using Harborbite.Engine.Tweens;

namespace Harborbite.Engine;

/// <summary>The moments of a frame at which a part of the engine or the game can have work done, in their order.</summary>
public enum FramePhase
{
    /// <summary>The frame's input is known and no component has been stepped yet.</summary>
    Input,

    /// <summary>After updates, routines and tweens; before the components' after-frame step.</summary>
    Animation,

    /// <summary>Everything has moved; sizes and places can be settled.</summary>
    Layout,

    /// <summary>The last thing before the frame is drawn.</summary>
    End,
}

/// <summary>One start of the game, on the thread that made it. The host feeds it input, steps it and has it drawn.</summary>
public sealed class App : IDisposable
{
    private readonly Session session = new();
    private readonly ConcurrentQueue<Action> posted = new();
    private readonly List<Action>[] phases = [.. Enum.GetValues<FramePhase>().Select(_ => new List<Action>())];
    private readonly Lifecycle lifecycle;
    private readonly Scheduler scheduler;
    private bool hasEnded;

    public App(AppOptions options)
    {
        Options = options;
        session.Enter();
        Session.Set(this);

        // The first to begin is the last to end: whatever the others still write reaches the disk.
        Session.Get<DiskQueue>();
        lifecycle = Session.Get<Lifecycle>();
        scheduler = Session.Get<Scheduler>();
        EveryFrame(FramePhase.Input, Session.Get<PointerDispatcher>().Step);
    }

    /// <summary>Raised after the components were told that the game quits: the last chance to write files.</summary>
    public event Action? Quitting;

    /// <summary>Raised after the components were told that the window was minimised (true) or restored (false).</summary>
    public event Action<bool>? PauseChanged;

    public static App Current => Session.Find<App>()!;

    public AppOptions Options { get; }

    public bool IsPaused { get; private set; }

    public bool IsFocused { get; private set; } = true;

    /// <summary>The game has asked the host to end it.</summary>
    public bool WantsToQuit { get; private set; }

    /// <summary>Plays one frame of the given length in real seconds.</summary>
    public void Step(double seconds)
    {
        session.Enter();
        Time.Advance(seconds);
        Input.BeginFrame();
        RunPosted();
        Scenes.Step();
        lifecycle.StartNewcomers();
        Run(FramePhase.Input);
        while (Time.TryTakeFixedStep())
        {
            lifecycle.FixedStep();
            scheduler.Resume(ResumePoint.FixedStep);
        }
        lifecycle.Update();
        scheduler.Resume(ResumePoint.Frame);
        Session.Get<TweenRunner>().Step();
        Run(FramePhase.Animation);
        lifecycle.AfterUpdate();
        Run(FramePhase.Layout);
        scheduler.Resume(ResumePoint.EndOfFrame);
        Run(FramePhase.End);
    }

    /// <summary>Lets real time go by without a frame, as it does while the window is minimised. The game's own time stands still.</summary>
    public void Sleep(double seconds) => Time.Pass(seconds);

    /// <summary>Has <paramref name="work"/> done in every frame from now on. For things that are not components.</summary>
    public void EveryFrame(FramePhase phase, Action work) => phases[(int)phase].Add(work);

    /// <summary>Has <paramref name="work"/> done at the beginning of the next frame. May be called from any thread.</summary>
    public void Post(Action work) => posted.Enqueue(work);

    public void SetPaused(bool paused)
    {
        if (paused == IsPaused)
            return;
        IsPaused = paused;
        Lifecycle.NotifyAll(component => component.RunAppPaused(paused));
        Log.Guard(() => PauseChanged?.Invoke(paused));
    }

    public void SetFocused(bool focused)
    {
        if (focused == IsFocused)
            return;
        IsFocused = focused;

        // The button may come up over another window, and then nobody tells us.
        if (!focused)
            Input.Feed.ForgetPress();
        Lifecycle.NotifyAll(component => component.RunAppFocused(focused));
    }

    /// <summary>Asks the host to end the game after this frame.</summary>
    public void RequestQuit() => WantsToQuit = true;

    /// <summary>Quits in good order: every component is told, then the session's services are disposed of.</summary>
    public void Dispose()
    {
        if (hasEnded)
            return;
        hasEnded = true;
        session.Enter();
        Lifecycle.NotifyAll(component => component.RunAppQuitting());
        Log.Guard(() => Quitting?.Invoke());
        session.End();
    }

    private void RunPosted()
    {
        // What this work posts in turn waits for the next frame.
        int count = posted.Count;
        for (int i = 0; i < count; i++)
        {
            if (posted.TryDequeue(out Action? work))
                Log.Guard(work);
        }
    }

    private void Run(FramePhase phase)
    {
        List<Action> work = phases[(int)phase];
        for (int i = 0; i < work.Count; i++)
            Log.Guard(work[i]);
    }
}
