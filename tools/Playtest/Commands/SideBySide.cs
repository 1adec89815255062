using System.Collections.Concurrent;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Commands;

/// <summary>Spreads runs over all cores. Each stays on one thread from start to end, as a game must.</summary>
public static class SideBySide
{
    /// <summary>The results, in the order of the items.</summary>
    public static IReadOnlyList<TResult> Run<T, TResult>(IEnumerable<T> items, Func<T, TResult> run) => Watchdog.WaitForOthers(() =>
        Partitioner.Create(items, EnumerablePartitionerOptions.NoBuffering).AsParallel().AsOrdered()
            .Select(item => Watchdog.Guard(() => run(item))).ToList());

    public static void Run<T>(IEnumerable<T> items, Action<T> run) => Run(items, item =>
    {
        run(item);
        return item;
    });
}
