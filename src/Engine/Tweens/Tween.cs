namespace Harborbite.Engine.Tweens;

/// <summary>
/// A change over scaled time. It starts by itself, takes its first value when its delay is over, and ends silently with its target.
/// A component as target stands for its object.
/// </summary>
public abstract partial class Tween : IPending
{
    /// <summary>The number of loops of a tween that never ends.</summary>
    public const int Endless = -1;

    private const double Tolerance = 1e-6;

    private readonly IDestroyable? destroyableTarget;
    private Action? onLoop;
    private Action? onComplete;
    private float delay;
    private int loops = 1;
    private bool yoyo;
    private int passesDone;
    private double elapsed;
    private bool hasBegun;
    private bool isStopped;

    private protected Tween(object? target)
    {
        destroyableTarget = target as IDestroyable;
        Target = Subject(target);
        Session.Get<TweenRunner>().Add(this);
    }

    public object? Target { get; }

    public object? Id { get; private set; }

    public bool IsPaused { get; set; }

    public bool IsDone => isStopped || destroyableTarget is { IsDestroyed: true } || Owner is { IsDone: true };

    /// <summary>The chain that steps this tween in place of the runner.</summary>
    internal Chain? Owner { get; set; }

    /// <summary>The time from the start to the end, with delay and loops.</summary>
    internal double Length => delay + (loops == Endless ? double.PositiveInfinity : Duration * loops);

    private protected abstract double Duration { get; }

    private protected Ease Curve { get; private set; } = Ease.OutQuad;

    public Tween Eased(Ease ease) => Set(() => Curve = ease);

    public Tween Delayed(float seconds) => Set(() => delay = seconds);

    /// <param name="yoyo">True plays every second pass backwards; false starts each anew.</param>
    public Tween Looped(int count = Endless, bool yoyo = false) =>
        Set(() =>
        {
            loops = count < 0 ? Endless : Math.Max(1, count);
            this.yoyo = yoyo;
        });

    public Tween WithId(object id) => Set(() => Id = id);

    /// <summary>Calls at the end of every pass.</summary>
    public Tween OnLoop(Action call) => Set(() => onLoop += call);

    public Tween OnComplete(Action? call) => Set(() => onComplete += call);

    /// <param name="complete">True jumps to the end and runs what is due there; an endless tween just stops.</param>
    public void Stop(bool complete = false)
    {
        if (complete && !IsDone && loops != Endless)
            Seek(Length);
        isStopped = true;
    }

    internal static object? Subject(object? target) => target is Component component ? component.Node : target;

    internal void Advance(float seconds)
    {
        elapsed += seconds;
        Seek(elapsed);
    }

    /// <summary>Plays forwards to a time since the start. Returns whether the end was reached.</summary>
    internal bool Seek(double time)
    {
        if (IsDone || time < delay - Tolerance)
            return IsDone;
        if (!hasBegun)
        {
            hasBegun = true;
            Begin();
        }

        bool ended = time >= Length - Tolerance;
        double played = Math.Max(0, time - delay);
        int pass = ended ? loops - 1 : PassAt(played);
        while (passesDone < pass && !IsDone)
            FinishPass();
        if (IsDone)
            return true;
        Show(ended ? Duration : played - pass * Duration);
        if (ended)
            Finish();
        return ended;
    }

    /// <summary>Shows an earlier moment without any callback, for a chain that loops.</summary>
    internal void Rewind(double time)
    {
        if (!hasBegun || IsDone)
            return;
        double played = Math.Clamp(time, delay, Length) - delay;
        int lastPass = loops == Endless ? int.MaxValue : loops - 1;
        passesDone = Duration > 0 ? (int)Math.Min(played / Duration, lastPass) : 0;
        Show(played - passesDone * Duration);
    }

    private protected virtual void Begin()
    {
    }

    /// <summary>Puts the target in the state of a moment within one pass.</summary>
    private protected abstract void Apply(double position);

    private int PassAt(double played) => Duration > 0 ? (int)(played / Duration) : passesDone;

    private void Show(double position) => Apply(yoyo && passesDone % 2 == 1 ? Duration - position : position);

    private void FinishPass()
    {
        Show(Duration);
        passesDone++;
        Show(0);
        onLoop?.Invoke();
    }

    private void Finish()
    {
        if (IsDone)
            return;
        isStopped = Owner is null;
        onLoop?.Invoke();
        onComplete?.Invoke();
    }

    private Tween Set(Action change)
    {
        change();
        return this;
    }
}
