using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Bench;

/// <summary>What changes of scene cost in time and memory.</summary>
/// <remarks>
/// The first hundred changes still fill things that have an end: every thread that renders tiles gets a pool from the C library, say. A
/// small leak shows only after that, and in the bytes in use.
/// </remarks>
public static class SceneChangeFigures
{
    private const double Kilobyte = 1024;
    private const double Megabyte = 1024 * Kilobyte;

    // Each is one more than a multiple of three, so that a round of three scenes is always measured in the same one.
    private const int Few = 10;
    private const int Warm = 100;
    private const int Many = 250;

    private const double WarmUpMegabytes = 5;

    /// <summary>Without a leak, the readings differ by under a megabyte in all: rare customers, and blocks that threads keep.</summary>
    private const double LeakKilobytes = 10;

    /// <param name="change">Plays one change through. Frames go as fast as they can, so its fixed waits take next to no time.</param>
    public static IReadOnlyList<Figure> Measure(Action change)
    {
        var seconds = new List<double>(Many);
        MemoryReading After(int changes)
        {
            while (seconds.Count < changes)
                seconds.Add(Timing.Measure(() => ChangeAndDraw(change)).TotalSeconds);
            return MemoryReading.Take();
        }

        MemoryReading few = After(Few);
        MemoryReading warm = After(Warm);
        MemoryReading many = After(Many);
        double leak = (many.InUse - warm.InUse) / Kilobyte / (Many - Warm);
        return
        [
            Figure.AtMost("slowest change", seconds.Max(), 1, "s"),
            Figure.AtMost("memory", Math.Max(warm.Resident, many.Resident) / Megabyte, 500, "MB"),
            Figure.AtMost($"growth from {Few} to {Warm} changes", (warm.Resident - few.Resident) / Megabyte, WarmUpMegabytes, "MB"),
            Figure.AtMost($"left behind from {Warm} to {Many} changes", leak, LeakKilobytes, "kB a change"),
        ];
    }

    private static void ChangeAndDraw(Action change)
    {
        change();
        Snapshot.Take().Dispose();
    }
}
