/*
 * Turns delayed and repeated calls into iterators, so that they share one list and one resume pass
 * with component routines. Begin appends each routine and advances it at once; Resume then offers
 * every listed routine each point of the frame. Finished ones leave the list only at the end of a
 * frame.
 */
namespace Harborbite.Engine.Objects;

/// <summary>Holds the routines and delayed calls and resumes them in the order in which they began.</summary>
internal sealed class Scheduler
{
    private readonly List<Routine> routines = [];

    public Routine Start(Component host, IEnumerator<Wait> steps) => Begin(new Routine(host, host, steps));

    public Routine CallLater(IDestroyable owner, float seconds, Action call) => Begin(new Routine(owner, null, Once(seconds, call)));

    public Routine CallRepeatedly(IDestroyable owner, float first, float interval, Action call) =>
        Begin(new Routine(owner, null, Repeatedly(first, interval, call)));

    public void Stop(IDestroyable owner, bool calls)
    {
        foreach (Routine routine in routines)
        {
            if (routine.Owner == owner && routine.IsCall == calls)
                routine.Stop();
        }
    }

    public void Resume(ResumePoint point)
    {
        // Routines begun during this pass land behind the count and wait for a later one.
        int count = routines.Count;
        for (int i = 0; i < count; i++)
            routines[i].ResumeIfDue(point);
        if (point == ResumePoint.EndOfFrame)
            routines.RemoveAll(static routine => routine.IsDone);
    }

    private static IEnumerator<Wait> Once(float seconds, Action call)
    {
        yield return Wait.Seconds(seconds);
        call();
    }

    private static IEnumerator<Wait> Repeatedly(float first, float interval, Action call)
    {
        // Counted from the first call, so that the lateness of single frames does not add up.
        double due = Time.Now + first;
        while (true)
        {
            // With first 2 and interval 0.5 from time 10, a call made late at 12.1 is followed by
            // a wait of 0.4, until 12.5.
            yield return Wait.Seconds(due - Time.Now);
            call();
            due += interval;
        }
    }

    private Routine Begin(Routine routine)
    {
        routines.Add(routine);
        routine.Advance();
        return routine;
    }
}
