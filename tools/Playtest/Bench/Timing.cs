using System.Diagnostics;

namespace Harborbite.Playtest.Bench;

/// <summary>Stopwatch work that measurements share.</summary>
public static class Timing
{
    public static TimeSpan Measure(Action work)
    {
        long start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start);
    }

    /// <summary>The middle one of many samples, which other programs on the machine disturb less than they do the mean.</summary>
    public static double Median(int samples, Func<double> take) =>
        Enumerable.Range(0, samples).Select(_ => take()).Order().ElementAt(samples / 2);
}
