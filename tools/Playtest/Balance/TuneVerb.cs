/*
 * Finds a hardness for the waiting rows of one restaurant, then plays its key rows to see whether
 * the counter has lulls. Run may first have the Tuner reopen rows, prints each finding as it is
 * reported, and hands over to WatchCounter once the search is done. A row with trouble or a lull
 * fails the verdict.
 */
using System.Diagnostics;
using Harborbite.Content.Tables.Levels;
using Harborbite.Playtest.Commands;

namespace Harborbite.Playtest.Balance;

/// <summary>Tunes a restaurant's rows, and notes how they play then.</summary>
public sealed class TuneVerb : IVerb
{
    private const int CounterTries = 4;

    public string Name => "tune";

    public string Usage => "--restaurant N [--again all|24-3,25-1|TimedGold] [--project DIR]";

    public string Summary =>
        "Finds the hardness of every row that has none, and writes it into the city; fails on a row that cannot reach its band.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        using var levels = new PlannedLevels(arguments.Text("--project") ?? ".");
        RestaurantPlan restaurant = levels.Restaurant(arguments.Number<int>("--restaurant"));
        var tuner = new Tuner(restaurant, levels.Play);
        if (arguments.Text("--again") is { } again)
            tuner.Reopen(LevelNames.Choose([.. restaurant.Rows.Select(row => row.Plan)], plan => plan.Name, again, plan => $"{plan.Goal}"));

        int done = 0;
        // Waiting is worked out anew at each read and shrinks as rows are tuned, so it is counted
        // after reopening and before the search.
        int waiting = tuner.Waiting.Count;
        var clock = Stopwatch.StartNew();
        // Rows are searched side by side, but Tuner calls this under its lock, so the count and
        // the lines do not get mixed up.
        var findings = tuner.Run(found =>
        {
            done++;
            output.WriteLine($"{done,3}/{waiting} {clock.Elapsed:mm\\:ss}  {Describe(found)}");
        });
        restaurant.Tuned.Fingerprint = levels.ComputePrint(restaurant);
        // A row slightly outside its band is no miss after fewer than 100 plays: nine rows sharing
        // 450 get 80 each.
        List<Finding> missed = [.. findings.Where(finding => finding.Trouble is not null)];
        missed.ForEach(finding => output.WriteLine($"MISSED {finding.Plan.Name} ({finding.Plan.Band.Name}) is {finding.Trouble}"));
        CounterReport counter = WatchCounter(levels, restaurant);
        List<string> lulls = [.. counter.Misses()];
        lulls.ForEach(lull => output.WriteLine($"MISSED {lull}: let guests order more, come closer together and wait longer"));
        return new Verdict(missed is [] && lulls is [],
            $"{done} rows tuned, {missed.Count + lulls.Count} missed; {levels.Rehearsals.Count} plays in {clock.Elapsed.TotalSeconds:0} s, "
            + $"{Environment.CpuUsage.TotalTime.TotalSeconds:0} s of processor time");
    }

    private static CounterReport WatchCounter(PlannedLevels levels, RestaurantPlan restaurant)
    {
        List<RowRecord> keys = [.. PlannedLevels.KeysOf(restaurant).Select(plan => levels.CreateRecord(restaurant, plan))];
        SideBySide.Run(keys, key => CounterReport.Play(key, CounterTries));
        return new CounterReport(keys);
    }

    /// <summary>
    /// Wins is already a whole percentage, such as 62, while AimedWins is a fraction that P0
    /// multiplies by 100.
    /// </summary>
    private static string Describe(Finding found) =>
        $"{found.Plan.Name,5} {found.Plan.Goal,-12}{found.Plan.Prohibition,-8}{found.Plan.Band.Name,-15}"
        + $"hardness {found.Tuned.Hardness,5:0.00}, wins {found.Tuned.Wins} % for {found.Plan.AimedWins:P0}, {found.Tuned.Plays} plays";
}
