using Harborbite.Content.Tables.Levels;
using Harborbite.Playtest.Commands;

namespace Harborbite.Playtest.Balance;

/// <summary>What the plays of some keys come to.</summary>
public interface IKeysReport
{
    string Line { get; }

    IEnumerable<string> Misses();
}

/// <summary>Has cooks play the keys of one restaurant or of all, and judges each restaurant's together.</summary>
public abstract class KeysVerb : IVerb
{
    private const int DefaultTries = 4;

    /// <summary>Where a restaurant seems to miss, it is played so many times as often: a handful of losses says little.</summary>
    private const int TimesInDoubt = 6;

    public abstract string Name { get; }

    public string Usage => "[--restaurant N] [--tries T] [--seed S] [--project DIR]";

    public abstract string Summary { get; }

    protected abstract string Heading { get; }

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        int tries = arguments.Number<int>("--tries", DefaultTries);
        using var levels = new PlannedLevels(arguments.Text("--project") ?? ".", series: $"{Name} {arguments.Number<int>("--seed", 1)}");
        IReadOnlyList<RestaurantPlan> restaurants =
            arguments.Has("--restaurant") ? [levels.Restaurant(arguments.Number<int>("--restaurant"))] : levels.Restaurants;
        var rows = restaurants.SelectMany(PlannedLevels.KeysOf, (restaurant, plan) => (Restaurant: restaurant, Plan: plan));
        var keys = SideBySide.Run(rows, key =>
        {
            RowRecord record = levels.CreateRecord(key.Restaurant, key.Plan);
            Play(record, tries);
            return (key.Restaurant, Record: record);
        });

        var reports = keys.GroupBy(key => key.Restaurant.Id, key => key.Record)
            .Select(restaurant => (Id: restaurant.Key, Records: restaurant.ToList(), Report: ReportOf([.. restaurant]))).ToList();
        List<RowRecord> inDoubt = [.. reports.Where(one => one.Report.Misses().Any()).SelectMany(one => one.Records)];
        SideBySide.Run(inDoubt, record => Play(record, TimesInDoubt * tries));

        output.WriteLine($"| restaurant | {Heading} |");
        reports.ForEach(one => output.WriteLine($"| {one.Id} | {one.Report.Line} |"));
        if (reports.Count == 1)
        {
            foreach (RowRecord record in reports[0].Records)
                output.WriteLine($"| {record.Row.Name} {CookReport.GoalOf(record.Row)} | {ReportOf([record]).Line} |");
        }
        var misses = reports.SelectMany(one => one.Report.Misses().Select(miss => $"restaurant {one.Id}: {miss}")).ToList();
        misses.ForEach(miss => output.WriteLine($"MISSED {miss}"));
        return new Verdict(misses is [],
            $"{misses.Count} missed in {levels.Rehearsals.Count} plays; all keys: {ReportOf([.. keys.Select(key => key.Record)]).Line}");
    }

    /// <summary>Has the cooks play a key so often, as far as they have not yet.</summary>
    protected abstract void Play(RowRecord key, int tries);

    protected abstract IKeysReport ReportOf(IReadOnlyList<RowRecord> keys);
}
