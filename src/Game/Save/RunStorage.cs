namespace Harborbite.Save;

/// <summary>
/// The save has one place for each event, and another run may need it: the next one, or one that a wrong clock has brought. Nobody can tell
/// which, so no run is thrown away. It waits as it was left, with all that was earned, paid for and claimed, until it is announced again.
/// </summary>
public static class RunStorage
{
    private const int MaxRunsPerEvent = 16;

    /// <summary>
    /// Whether a run of which the save has only the end comes after the announced one, and so was met under another clock. The runs of an
    /// event are about equally long.
    /// </summary>
    public static bool IsLaterRun(double end, double announcedStart, double announcedEnd) =>
        end - announcedEnd >= announcedEnd - announcedStart;

    extension<T>(List<T> aside)
        where T : class
    {
        /// <summary>Puts the run that has the place aside, if there is one. Answers the one that comes; null if it is a new one.</summary>
        public T? Exchange(T? leaving, Predicate<T> comes)
        {
            T? coming = aside.TakeStored(comes);
            if (leaving is not null)
                aside.Store(leaving);
            return coming;
        }

        /// <summary>Keeps a run for later. The oldest of too many is forgotten.</summary>
        public void Store(T run)
        {
            aside.Add(run);
            aside.RemoveRange(0, Math.Max(0, aside.Count - MaxRunsPerEvent));
        }

        /// <summary>Takes the newest run that matches out of the list; null if there is none.</summary>
        public T? TakeStored(Predicate<T> matches)
        {
            T? stored = aside.FindLast(matches);
            if (stored is not null)
                aside.Remove(stored);
            return stored;
        }
    }
}
