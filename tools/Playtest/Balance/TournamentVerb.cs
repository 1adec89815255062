/*
 * Builds the first levels of a tournament from one seed, once for each newest restaurant asked
 * for, and has simulated cooks play them. For each restaurant, Run gets the levels from
 * GenerateLevels, has Play fill a record for each level through SideBySide, and prints what
 * Describe makes of it. The records of all restaurants are gathered for one verdict, and one
 * Rehearsals serves all the plays and counts them.
 */
using Harborbite.ConfigureTable;
using Harborbite.Content.Tables.Levels;
using Harborbite.Level.DynamicBalancing;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Balance;

/// <summary>Lets the cooks play the beginning of a tournament's run of levels, to see that each can be won.</summary>
public sealed class TournamentVerb : IVerb
{
    private const int DefaultLength = 25;
    private const int DefaultTries = 6;

    /// <summary>The average cook after so many losses that the difficulty has come down as far as it goes.</summary>
    private static readonly CookTrial stubborn = CookTrial.Average with { Name = "stubborn", Difficulty = DifficultyMode.MinMode };

    public string Name => "tournament";

    public string Usage => "[--length N] [--seed S] [--restaurants 5,25]";

    public string Summary =>
        "Plays the first levels of a tournament, for a player who may just enter and for one at the end; fails on one never won.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        int seed = arguments.Number<int>("--seed", 1);
        int length = arguments.Number<int>("--length", DefaultLength);
        using var rehearsals = new Rehearsals(series: $"{Name} {seed}");
        List<RowRecord> records = [];
        foreach (int newest in Newest(arguments.Text("--restaurants")))
        {
            output.WriteLine($"up to restaurant {newest}:");
            List<LevelInfo> levels = Places.Read(() => GenerateLevels(seed, newest, length));
            IReadOnlyList<RowRecord> played = SideBySide.Run(levels, level => Play(level, rehearsals));
            foreach ((int index, RowRecord record) in played.Index())
                output.WriteLine($"{index + 1,4} {Describe(record)}");
            records.AddRange(played);
        }
        // A level counts once even if both cooks never won it. The average cook's rate is only
        // reported and cannot fail the run.
        int misses = records.Count(record => record.Wins(CookTrial.Good) == 0 || record.Wins(stubborn) == 0);
        return new Verdict(misses == 0, $"{misses} of {records.Count} levels were never won, in {rehearsals.Count} plays; "
            + $"the average cook wins {records.Average(record => record.Rate(CookTrial.Average)):P0}");
    }

    /// <summary>
    /// Without the option, only the two ends of the generator's range are played; "5,25" gives 5
    /// and then 25. A part that is no whole number throws.
    /// </summary>
    private static List<int> Newest(string? named) => named is null
        ? [TournamentLevelGenerator.MinRegion, TournamentLevelGenerator.MaxRegion]
        : [.. named.Split(',').Select(int.Parse)];

    private static List<LevelInfo> GenerateLevels(int seed, int newest, int length)
    {
        // One generator makes the whole run, asked for the indices from 0 upwards. The list is
        // complete and each level marked as a tournament's before any is played.
        var generator = new TournamentLevelGenerator(seed, newest, CDManager.Table<LevelInfoTable>().RegionLevelInfos);
        List<LevelInfo> levels = [.. Enumerable.Range(0, length).Select(generator.GenerateLevel)];
        levels.ForEach(level => level.levelType = (int)LevelType.LT_Tournament);
        return levels;
    }

    private static RowRecord Play(LevelInfo level, Rehearsals rehearsals)
    {
        var record = new RowRecord(level, Band.Key, (trial, number) => rehearsals.Play(level, trial, number));
        record.Play(CookTrial.Average, DefaultTries);
        record.Play(stubborn, DefaultTries);
        // The fixed tries above feed the printed rates, while the verdict asks for a single win.
        // These calls may still end without one, which Run then counts as a miss.
        record.PlayUntilWins(stubborn, wins: 1);
        record.PlayUntilWins(CookTrial.Good, wins: 1);
        return record;
    }

    private static string Describe(RowRecord record)
    {
        LevelInfo level = record.Row;
        string goal = level.goals.time > 0 ? $"holds out {level.goals.time} s" : $"{level.Goal}";
        // The good cook's number of tries is not fixed, so his wins are shown beside it and not as
        // a rate.
        return $"restaurant {level.region,2}, {level.Name,-5} {goal,-16} failure rate {level.failureRate} %: "
            + $"the average cook wins {record.Rate(CookTrial.Average):P0}, after many losses {record.Rate(stubborn):P0}, "
            + $"the good one {record.Wins(CookTrial.Good)} of {record.Tries(CookTrial.Good)}";
    }
}
