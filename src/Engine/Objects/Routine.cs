namespace Harborbite.Engine.Objects;

/// <summary>A running routine or delayed call. Keep it to stop it.</summary>
public sealed class Routine : IPending
{
    private readonly Stack<IEnumerator<Wait>> steps = new(1);
    private readonly Component? host;
    private readonly int timesHidden;
    private Wait wait;
    private long waitBegan;
    private bool isStopped;

    /// <param name="host">The component whose hiding ends the routine; null for a delayed call.</param>
    internal Routine(IDestroyable owner, Component? host, IEnumerator<Wait> first)
    {
        Owner = owner;
        this.host = host;
        timesHidden = host?.TimesHidden ?? 0;
        steps.Push(first);
    }

    public bool IsDone => isStopped || Owner.IsDestroyed || WasHostHidden;

    internal IDestroyable Owner { get; }

    internal bool IsCall => host is null;

    private bool WasHostHidden => host is not null && (host.TimesHidden != timesHidden || !host.Node.IsActiveInTree);

    /// <summary>Ends the routine at its present or next wait. It may call this on itself.</summary>
    public void Stop() => isStopped = true;

    internal void ResumeIfDue(ResumePoint point)
    {
        if (point == wait.Point && (point != ResumePoint.Frame || waitBegan < Time.Frame))
            Advance();
    }

    internal void Advance()
    {
        try
        {
            if (!IsDone && wait.IsOver)
                RunToNextWait();
        }
        catch (Exception exception)
        {
            Stop();
            Log.Error(exception, Owner);
        }
    }

    private void RunToNextWait()
    {
        while (!IsDone && steps.TryPeek(out IEnumerator<Wait>? current))
        {
            if (!current.MoveNext())
            {
                steps.Pop();
            }
            else if (current.Current.Inner is { } inner)
            {
                steps.Push(inner);
            }
            else
            {
                wait = current.Current;
                waitBegan = Time.Frame;
                return;
            }
        }
        Stop();
    }
}
