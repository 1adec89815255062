using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Monkey;
using Harborbite.Playtest.Monkey.StartingPoints;

namespace Harborbite.Playtest.Chains;

/// <summary>Plays each chain in a game of its own, so that any of them can be repeated alone.</summary>
public sealed class ChainsVerb : IVerb
{
    private const int DaysOfCalendar = 60;

    public string Name => "chains";

    public string Usage => "--count N [--seed S] [--only NAME]";

    public string Summary => "N short chains of hasty actions all over the game; fails if one of them leaves the player stuck.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        int count = arguments.Number<int>("--count");
        int firstSeed = arguments.Number<int>("--seed", Random.Shared.Next(1_000_000));
        IReadOnlyList<IStartingPoint> starts = arguments.Only(Discovery.All<IStartingPoint>(), start => start.Name);

        // Where most is going on, most can cross each other.
        IStartingPoint busiest = starts.FirstOrDefault(start => start is AmongEvents) ?? starts[0];
        using var warm = new WarmContents();
        IReadOnlyList<Outcome> chains = SideBySide.Run(
            Enumerable.Range(firstSeed, count),
            seed => warm.Lend(content => Play(seed % 2 == 0 ? busiest : starts[seed / 2 % starts.Count], seed, content)));

        var failures = chains.Select(chain => chain.Failure).OfType<string>().ToList();
        failures.ForEach(output.WriteLine);
        return new Verdict(
            count > 0 && failures.Count == 0,
            $"{count} chains from seed {firstSeed}, {chains.SelectMany(chain => chain.Met).Distinct().Count()} different panels met, "
            + $"{failures.Count} chains failed");
    }

    private static Outcome Play(IStartingPoint start, int seed, WarmContent warm)
    {
        string again = $"Again with: chains --count 1 --seed {seed} --only {start.Name}";
        ChainPlayer? player = null;
        string? failure = null;
        try
        {
            using var game = new GameDriver(OptionsFor(start, seed) with { Warm = warm });
            game.BeginChapter(again);
            start.Reach(game);
            player = new ChainPlayer(game, Discovery.All<IInvariant>());
            player.Play();
        }
        catch (Exception exception)
        {
            failure = $"{PlayFailure.Describe(exception)}\nThe chain:\n{player?.Chain}\n{again}\n";
        }
        return new Outcome(player?.Met ?? [], failure);
    }

    /// <summary>Each plays on another day of the calendar, on which other events run.</summary>
    private static DriverOptions OptionsFor(IStartingPoint start, int seed)
    {
        var usual = new DriverOptions();
        return usual with { Seed = seed, Tutorial = start.Tutorial, StartUtc = usual.StartUtc.AddDays(seed % DaysOfCalendar) };
    }

    /// <summary>What is left of a chain; its player would keep the whole game in memory.</summary>
    private sealed record Outcome(IReadOnlyCollection<string> Met, string? Failure);
}
