namespace Harborbite.Engine.Objects;

/// <summary>One ability of an object. The engine calls its steps; an exception in one is logged and the game goes on.</summary>
public abstract class Component : IDestroyable
{
    private bool enabled = true;
    private bool hasEnded;

    public Node Node { get; private set; } = null!;

    /// <summary>A disabled component is neither stepped nor drawn; its routines go on.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            enabled = value;
            if (IsCreated)
                RefreshActivity();
        }
    }

    /// <summary>Enabled, on an object that is active in the tree.</summary>
    public bool IsRunning { get; private set; }

    public bool IsDestroyed => hasEnded || Node.IsDestroyed;

    /// <summary>Lower numbers are created and stepped first.</summary>
    protected internal virtual int StepOrder => 0;

    internal bool IsCreated { get; private set; }

    internal bool IsStarted { get; private set; }

    /// <summary>The step lists in which the component stands.</summary>
    internal Steps Enlisted { get; set; }

    /// <summary>Counts how often the object was hidden, which ends the routines begun before.</summary>
    internal int TimesHidden { get; private set; }

    /// <summary>Removes this component alone, at once. <c>Node.Destroy()</c> destroys the whole object.</summary>
    public void Remove()
    {
        End();
        Node.Detach(this);
    }

    /// <summary>Runs the routine up to its first wait, and on from frame to frame until it ends or the object is hidden.</summary>
    public Routine Run(IEnumerator<Wait> steps) => Session.Get<Scheduler>().Start(this, steps);

    /// <summary>Calls once after scaled seconds, also if the object is hidden meanwhile, but not if it is destroyed.</summary>
    public Routine After(float seconds, Action call) => Session.Get<Scheduler>().CallLater(this, seconds, call);

    /// <summary>Calls after <paramref name="first"/> seconds and then at every interval, until stopped or destroyed.</summary>
    public Routine Every(float first, float interval, Action call) => Session.Get<Scheduler>().CallRepeatedly(this, first, interval, call);

    /// <summary>Stops all that this component began with <see cref="Run"/>.</summary>
    public void StopRoutines() => Session.Get<Scheduler>().Stop(this, calls: false);

    /// <summary>Cancels all that this component asked for with <see cref="After"/> and <see cref="Every"/>.</summary>
    public void CancelCalls() => Session.Get<Scheduler>().Stop(this, calls: true);

    public override string ToString() => $"{Node?.Path} ({GetType().Name})";

    internal void AttachTo(Node node)
    {
        Node = node;
        Attached();
    }

    internal void RefreshActivity()
    {
        if (!Node.IsActiveInTree)
        {
            TimesHidden++;
        }
        else if (!IsCreated && !hasEnded)
        {
            IsCreated = true;
            Guarded(static component => component.Created());
        }

        bool shouldRun = enabled && Node.IsActiveInTree && !hasEnded;
        if (shouldRun == IsRunning)
            return;
        IsRunning = shouldRun;
        if (shouldRun)
            Session.Get<Lifecycle>().Enlist(this);
        Guarded(shouldRun ? static component => component.Activated() : static component => component.Deactivated());
    }

    internal void End()
    {
        if (hasEnded)
            return;
        hasEnded = true;
        RefreshActivity();
        if (IsCreated)
            Guarded(static component => component.Destroyed());
    }

    internal void RunStart()
    {
        IsStarted = true;
        Guarded(static component => component.Start());
    }

    internal void RunUpdate() => Guarded(static component => component.Update(Time.Delta));

    internal void RunAfterUpdate() => Guarded(static component => component.AfterUpdate());

    internal void RunFixedStep() => Guarded(static component => component.FixedStep());

    internal void RunAppPaused(bool paused) => Guarded(component => component.AppPaused(paused));

    internal void RunAppFocused(bool focused) => Guarded(component => component.AppFocused(focused));

    internal void RunAppQuitting() => Guarded(static component => component.AppQuitting());

    /// <summary>The component has its object, but neither its settings nor the object's children yet.</summary>
    protected virtual void Attached()
    {
    }

    /// <summary>Once: inside the instantiation if the object is active, else when it first becomes so.</summary>
    protected virtual void Created()
    {
    }

    /// <summary>Whenever the component begins to run.</summary>
    protected virtual void Activated()
    {
    }

    /// <summary>Once, before the component's first frame and after all creations of its scene.</summary>
    protected virtual void Start()
    {
    }

    /// <summary>Every frame, with its scaled length.</summary>
    protected virtual void Update(float seconds)
    {
    }

    /// <summary>Every frame, after all updates, routines and tweens.</summary>
    protected virtual void AfterUpdate()
    {
    }

    /// <summary>Every <see cref="Time.FixedStep"/> seconds.</summary>
    protected virtual void FixedStep()
    {
    }

    /// <summary>Whenever the component stops running: hidden, disabled or about to be destroyed.</summary>
    protected virtual void Deactivated()
    {
    }

    /// <summary>Once, and only if <see cref="Created"/> has run.</summary>
    protected virtual void Destroyed()
    {
    }

    protected virtual void AppPaused(bool paused)
    {
    }

    protected virtual void AppFocused(bool focused)
    {
    }

    protected virtual void AppQuitting()
    {
    }

    private void Guarded(Action<Component> step)
    {
        try
        {
            step(this);
        }
        catch (Exception exception)
        {
            Log.Error(exception, this);
        }
    }
}
