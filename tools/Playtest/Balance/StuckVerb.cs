using Harborbite.Content.Tables.Levels;
using Harborbite.Playtest.Commands;

namespace Harborbite.Playtest.Balance;

/// <summary>Has players who keep losing play the keys, and sees whether the game helps them.</summary>
public sealed class StuckVerb : IVerb
{
    private const int UsualTries = 4;

    public string Name => "stuck";

    public string Usage => "[--restaurant N] [--tries T] [--seed S] [--project DIR]";

    public string Summary => "Plays the keys as usual, after a run of losses and in a much easier try; fails where help does not help.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        int tries = arguments.Number<int>("--tries", UsualTries);
        using var levels = new PlannedLevels(arguments.Text("--project") ?? ".", series: $"{Name} {arguments.Number<int>("--seed", 1)}");
        IReadOnlyList<RestaurantPlan> restaurants =
            arguments.Has("--restaurant") ? [levels.Restaurant(arguments.Number<int>("--restaurant"))] : levels.Restaurants;
        var rows = restaurants.SelectMany(PlannedLevels.KeysOf, (restaurant, plan) => (Restaurant: restaurant, Plan: plan));
        var keys = SideBySide.Run(rows, key =>
        {
            RowRecord record = levels.RecordOf(key.Restaurant, key.Plan);
            HelpReport.Play(record, tries);
            if (record.Row.IsCityLevel() && record.Rate(CookTrial.Helped) <= CookTrial.Helped.LeastFairRate)
                record.TryFairness(CookTrial.Helped);
            return (key.Restaurant, Record: record);
        });

        output.WriteLine($"| restaurant | {HelpReport.Heading} |");
        var reports = keys.GroupBy(key => key.Restaurant.Id, key => key.Record)
            .Select(restaurant => (Id: restaurant.Key, Report: new HelpReport([.. restaurant]))).ToList();
        reports.ForEach(one => output.WriteLine($"| {one.Id} | {one.Report.Line} |"));
        var misses = reports.SelectMany(one => one.Report.Misses().Select(miss => $"restaurant {one.Id}: {miss}")).ToList();
        misses.ForEach(miss => output.WriteLine($"MISSED {miss}"));
        return new Verdict(misses is [], $"{misses.Count} missed in {levels.Rehearsals.Count} plays; "
            + $"all keys: {new HelpReport([.. keys.Select(key => key.Record)]).Line}");
    }
}
