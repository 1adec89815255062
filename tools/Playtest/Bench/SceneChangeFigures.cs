using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Bench;

/// <summary>What a hundred changes of scene cost in time and memory.</summary>
public static class SceneChangeFigures
{
    private const double Megabyte = 1024 * 1024;

    /// <summary>The allocators hand memory back in their own time, so a process at rest varies by about this much.</summary>
    private const double NoiseMegabytes = 8;

    /// <param name="change">Plays one change through. Frames go as fast as they can, so its fixed waits take next to no time.</param>
    public static IReadOnlyList<Figure> Of(Action change)
    {
        double SlowestOf(int changes) => Enumerable.Range(0, changes).Max(_ => Timing.Of(() =>
        {
            change();
            Snapshot.Take().Dispose();
        }).TotalSeconds);

        double slowest = SlowestOf(10);
        double afterTen = Megabytes();
        slowest = Math.Max(slowest, SlowestOf(90));
        double afterHundred = Megabytes();
        return
        [
            Figure.AtMost("slowest change", slowest, 1, "s"),
            Figure.AtMost("memory", afterHundred, 500, "MB"),
            Figure.AtMost("growth from 10 to 100 changes", afterHundred - afterTen, NoiseMegabytes, "MB"),
        ];
    }

    private static double Megabytes()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        return Environment.WorkingSet / Megabyte;
    }
}
