/*
 * Plays a restaurant's levels with simulated cooks and turns what goes wrong into a verdict. Run
 * reads the tables, wraps each row in a record that can play itself, and takes one of two ways:
 * TryOut for chosen rows or a chosen cook, Judge for the whole restaurant. Judge has Examine play
 * each row with the cooks that the reports will ask about, replays the doubtful bands, and only
 * then writes the table, the plot and the misses. A new check in a report therefore needs its
 * plays in Examine too.
 */
using Harborbite.ConfigureTable;
using Harborbite.Content.Tables.Levels;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Balance;

/// <summary>Lets the cooks play every level of a restaurant, to see that each can be won and that it can be lost.</summary>
public sealed class CookVerb : IVerb
{
    private const int DefaultTries = 4;

    /// <summary>Enough that chance does not decide whether a band holds.</summary>
    private const int PlaysPerBand = 300;

    /// <summary>
    /// Shared by the rows of one band between, just as PlaysPerBand is by those of another band.
    /// </summary>
    private const int PlaysBetween = 200;

    /// <summary>A band that seems to be missed is played so many times again before it is judged, since it may have been chance.</summary>
    private const int PlaysToBeSure = 4;

    /// <summary>A row that is won no more often than this may be a wall.</summary>
    private const double SuspectRate = 0.3;

    /// <summary>Enough for all keys together to show whether help helps, and whether the counter is full.</summary>
    private const int TriesOfAllCooks = 4;

    public string Name => "cook";

    public string Usage =>
        "--restaurant N [--tries T] [--seed S] [--plot FILE.png] "
        + "[--levels 24-3,25-3] [--cook good|average|slow|bare|eased|stuck|helped|pressed|perfect] [--losses L] "
        + "[--booster EP_PropCandy]";

    public string Summary =>
        "Plays every level of a restaurant; fails on a dish not made, a level never won, a wall or rates outside their band.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        int restaurant = arguments.Number<int>("--restaurant");
        // At least one try, so that zero or a negative number still leaves shifts to report on.
        int tries = Math.Max(1, arguments.Number<int>("--tries", DefaultTries));
        var (rows, dishes) = Places.Read(() => ReadTables(restaurant));
        // Checked before any play, also because BandOf reads the first row.
        if (dishes is [] || rows is [])
            throw new UsageException($"Restaurant {restaurant} needs a kitchen and levels.");
        using var rehearsals = new Rehearsals(series: $"{Name} {arguments.Number<int>("--seed", 1)}");
        List<RowRecord> records =
            [.. rows.Select(row => new RowRecord(row, BandOf(row, rows), (trial, number) => rehearsals.Play(row, trial, number)))];

        List<string> misses;
        string figures;
        // Any one of these options leads to the quick look, where --plot has no effect and no band
        // is judged; --tries and --seed count both ways.
        if (arguments.OptionNames.Any(option => option is "--levels" or "--cook" or "--losses" or "--booster"))
        {
            List<RowRecord> chosen = LevelNames.Choose(records, record => record.Row.Name, arguments.Text("--levels") ?? "all");
            (misses, figures) = TryOut(chosen, TrialOf(arguments), tries, output);
        }
        else
        {
            string plot = arguments.Text("--plot") ?? Path.Combine(Path.GetTempPath(), $"harborbite-cook-{restaurant}.png");
            (misses, figures) = Judge(records, dishes, tries, plot, output);
        }
        misses.ForEach(miss => output.WriteLine($"MISSED {miss}"));
        return new Verdict(misses is [], $"{misses.Count} missed in {rehearsals.Count} plays; {figures}");
    }

    /// <summary>A quick look at some rows with one cook, which judges no band.</summary>
    private static (List<string> Misses, string Figures) TryOut(List<RowRecord> records, CookTrial trial, int tries, TextWriter output)
    {
        SideBySide.Run(records, record =>
        {
            record.Play(trial, tries);
            // Goes on after the fixed tries, so that Faults does not call a level unwinnable on a
            // few losses.
            record.PlayUntilWins(trial, wins: 1);
        });
        var report = new CookReport(records);
        report.WriteTable(output, _ => trial);

        // Now and then an order is left over; one that is left again and again cannot be made.
        var wanted = records.SelectMany(record => record.Shifts).SelectMany(shift => shift.Ordered).CountBy(dish => dish)
            .Where(orders => orders.Value >= RowRecord.WallWins).Select(orders => orders.Key);
        return ([.. report.Faults(trial, wanted)], $"the {trial.Name} cook wins {records.Average(record => record.Rate(trial)):P0}");
    }

    /// <summary>
    /// The steps build on one another: first plays, then doubts, then replays, and the output last
    /// so that it includes them.
    /// </summary>
    private static (List<string> Misses, string Figures) Judge(
        List<RowRecord> records, List<int> dishes, int tries, string plot, TextWriter output)
    {
        SideBySide.Run(records.OrderByDescending(TriesAt), record => Examine(record, TriesAt(record)));
        var report = new CookReport(records);
        // Fixed as a list before the replays, since MissedBands is worked out anew on each reading
        // and the replays change the rates it rests on.
        var inDoubt = report.MissedBands.ToList();
        // When the second stars are out of order both star bands are replayed, even if each holds
        // by itself.
        SideBySide.Run(records.Where(record => inDoubt.Contains(record.Band)),
            record => record.Play(CookTrial.Of(record.Band), PlaysToBeSure * TriesAt(record)));
        report.WriteTable(output, record => CookTrial.Of(record.Band));
        CookPlot.Save(report, plot);
        output.WriteLine($"plot: {plot}");
        var help = new HelpReport(records.FindAll(IsKey));
        var counter = new CounterReport(records.FindAll(IsKey));
        output.WriteLine($"{HelpReport.Heading}\n{help.Line}\n{CounterReport.Heading}\n{counter.Line}");
        return ([.. report.Faults(CookTrial.Good, dishes), .. report.Misses(), .. help.Misses(), .. counter.Misses()], report.Figures);

        // The rows of a band share its plays.
        int TriesAt(RowRecord record)
        {
            int playsPerBand = record.Band.IsBetween ? PlaysBetween : PlaysPerBand;
            int rows = records.Count(other => other.Band == record.Band);
            // With 300 plays, 7 rows get 43 tries each, because the cast keeps the fraction and it
            // is rounded up. With 100 rows the share is 3, and a default of 4 tries prevails. The
            // row counts itself, so the divisor is never zero.
            return Math.Max(tries, (int)Math.Ceiling((double)playsPerBand / rows));
        }
    }

    private static void Examine(RowRecord record, int tries)
    {
        // Comes first because the next step reads this rate to decide whether the row is suspect.
        record.Play(CookTrial.Of(record.Band), tries);
        if (record.Rate(CookTrial.Of(record.Band)) <= SuspectRate)
            record.PlayUntilWins(CookTrial.Average, RowRecord.WallWins);
        // Judge hands Faults the good cook, so he needs his chance at a win on every row.
        record.PlayUntilWins(CookTrial.Good, wins: 1);
        if (record.Band.IsForKey || record.Band == Band.Opening)
            record.PlayForFairness(CookTrial.Pressed);
        if (record.Band.IsForKey)
        {
            record.PlayForFairness(CookTrial.Eased);

            // On an event map nobody can be without its upgrades.
            if (record.Row.CountsForEvents)
                record.Play(CookTrial.Bare, times: 1);
        }
        // Wider than the test above: a row of another band that gives gold cards is played by the
        // helped cooks too, and these are the rows that Judge gives to both reports.
        if (IsKey(record))
        {
            record.PlayForFairness(CookTrial.Stuck);
            if (record.Row.IsCityLevel())
                record.PlayForFairness(CookTrial.Helped);
            HelpReport.Play(record, TriesOfAllCooks);
            CounterReport.Play(record, TriesOfAllCooks);
        }
    }

    private static bool IsKey(RowRecord record) => record.Band.IsForKey || record.Row.rewards.goldCard > 0;

    /// <summary>
    /// The key of a level is its row that gives gold cards, or the row itself where none does. The
    /// opening is counted from the restaurant's first row: if that has lvl 41, a row with lvl 43 is
    /// passed as 2.
    /// </summary>
    private static Band BandOf(LevelInfo row, List<LevelInfo> rows) => Band.Of(
        row.subLvl,
        keySubLevel: rows.Find(other => other.lvl == row.lvl && other.rewards.goldCard > 0)?.subLvl ?? row.subLvl,
        row.diff,
        Band.IsInOpening(row.region, row.lvl - rows[0].lvl));

    private static CookTrial TrialOf(Arguments arguments)
    {
        var trial = arguments.OneOf("--cook", CookTrial.All, trial => trial.Name, CookTrial.Average);
        // Without --losses the chosen cook keeps his own number, so the stuck cook stays stuck.
        trial = trial with { LossesBefore = arguments.Number<int>("--losses", trial.LossesBefore) };
        if (arguments.Text("--booster") is not { } name)
            return trial;
        if (!Enum.TryParse(name, out EProp booster))
            throw new UsageException($"There is no booster {name}.");
        return trial with { Booster = booster };
    }

    private static (List<LevelInfo> Levels, List<int> Dishes) ReadTables(int restaurant)
    {
        CDManager.Table<DishInfoTable>().GetFoodsInShop(restaurant, out var dishes);
        // An unknown restaurant gives an empty list rather than an exception here, which Run then
        // reports as a usage error.
        return (CDManager.Table<LevelInfoTable>().RegionLevelInfos.GetValueOrDefault(restaurant, []), dishes);
    }
}
