/*
 * Splits the requested game minutes into runs of at most five, plays them through SideBySide and
 * sums their outcomes into one verdict. Run gives every run a seed and a starting point by its
 * index; Play then builds the game, lets the starting point reach its place and hands over to a
 * MonkeyPlayer with the invariants. A run that throws becomes a text in its Outcome, so the other
 * runs still count.
 */
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Monkey;

/// <summary>Shares the minutes out among short runs with seeds of their own, which go side by side and can be repeated singly.</summary>
public sealed class MonkeyVerb : IVerb
{
    private const double MinutesARun = 5;

    public string Name => "monkey";

    public string Usage => "--minutes N [--seed S] [--only NAME]";

    public string Summary =>
        "N game minutes of random taps, back key, pauses, restarts and failing services; fails on a logged error or a broken invariant.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        double minutes = arguments.Number<double>("--minutes");
        int firstSeed = arguments.Number<int>("--seed", 1);
        // Starting points that do not outlast a restart are dropped before --only is applied, so
        // naming one of them does not bring it back.
        IReadOnlyList<IStartingPoint> starts = arguments.Only(
            [.. Discovery.All<IStartingPoint>().Where(start => start.OutlastsRestart)], start => start.Name);
        using var warm = new WarmContents();
        // The last run takes what is left: 12 minutes make runs of 5, 5 and 2, with seeds S, S+1
        // and S+2. The starting points take turns by index.
        IReadOnlyList<Outcome> runs = SideBySide.Run(
            Enumerable.Range(0, (int)Math.Ceiling(minutes / MinutesARun)),
            run => warm.Lend(content =>
                Play(starts[run % starts.Count], firstSeed + run, Math.Min(MinutesARun, minutes - run * MinutesARun), content)));

        var failures = runs.Select(run => run.Failure).OfType<string>().ToList();
        failures.ForEach(output.WriteLine);
        // Zero minutes make no runs, and that counts as failed rather than as a clean pass.
        return new Verdict(
            runs.Count > 0 && failures.Count == 0,
            $"{minutes} game minutes in {runs.Count} runs, {runs.Sum(run => run.Moves)} moves, "
            + $"{runs.SelectMany(run => run.Tapped).Distinct().Count()} different things tapped, "
            + $"{runs.Sum(run => run.Restarts)} restarts, {failures.Count} runs failed");
    }

    private static Outcome Play(IStartingPoint start, int seed, double minutes, WarmContent warm)
    {
        // At most five minutes make a single run at index 0, so its seed is exactly the one given
        // here.
        string again = $"Again with: monkey --minutes {minutes} --seed {seed} --only {start.Name}";
        MonkeyPlayer? player = null;
        string? failure = null;
        try
        {
            using var game = new GameDriver(new DriverOptions { Seed = seed, Tutorial = start.Tutorial, Warm = warm });
            game.BeginChapter(again);
            start.Reach(game);
            player = new MonkeyPlayer(game, Discovery.All<IInvariant>());
            player.Play(TimeSpan.FromMinutes(minutes).TotalSeconds);
        }
        catch (Exception exception)
        {
            failure = $"{PlayFailure.Describe(exception)}\n{again}\n";
        }
        // The player is still null if the game failed to start or to reach its place, hence the
        // zeros and the empty list.
        return new Outcome(player?.Moves ?? 0, player?.Restarts ?? 0, player?.Tapped ?? [], failure);
    }

    /// <summary>What is left of a run; its player would keep the whole game in memory.</summary>
    private sealed record Outcome(int Moves, int Restarts, IReadOnlyCollection<string> Tapped, string? Failure);
}
