/*
 * Sums up what the cooks' plays of a restaurant's rows show, as figures, a table and lists of
 * complaints. Nothing is stored but the records: each rate is worked out from them when it is
 * read, so plays added after the report was made still count. A rate is null where no row was
 * played by that cook, and null raises no complaint. Faults suits a few plays, whereas Misses
 * needs the bands, the fairness cooks and the bare kitchen to have been played.
 */
using Harborbite.ConfigureTable;
using Harborbite.Content.Tables.Levels;

namespace Harborbite.Playtest.Balance;

/// <summary>The win rates of a restaurant's rows, held against their bands.</summary>
public sealed class CookReport(IReadOnlyList<RowRecord> records)
{
    private const double LastThird = 2.0 / 3;

    /// <summary>The share of timed goals that have to be met in the last third of their clock.</summary>
    private const double MinCloseShare = 0.8;

    /// <summary>The share of a restaurant's keys that the slow cook wins at the lowest difficulty.</summary>
    private const double MinEasedRate = 0.7;

    public IReadOnlyList<RowRecord> Records => records;

    /// <summary>
    /// Rates that nobody played for are left out, so the text grows with the trials that were run.
    /// The rate after a run of losses is printed only along with the eased one.
    /// </summary>
    public string Figures =>
        string.Join(", ", Band.All.Where(band => Rate(band) is not null).Select(band => $"{band.Name} {Rate(band):P0}"))
        + (BareRate is null ? "" : $"; keys without upgrades {BareRate:P0}")
        + (PressedRate is null ? "" : $"; keys at the highest difficulty {PressedRate:P0} by the good cook")
        + (EasedRate is null ? "" : $"; keys by the eased slow cook {EasedRate:P0}, {StuckRate:P0} after a run of losses")
        + $"; {CloseShare:P0} of timed goals met in the last third";

    /// <summary>The bands whose wins are not as they should be, by themselves or beside one another.</summary>
    public IEnumerable<Band> MissedBands =>
        Band.All.Where(band => !IsHeld(band)).Union(IsInOrder ? [] : [Band.SecondStar, Band.ThirdStar]);

    /// <summary>
    /// As in the rates below, each row weighs the same however often it was played, and rows
    /// without this trial are skipped: rates of 1, 0.5 and null average 0.75.
    /// </summary>
    private double? BareRate => records.Average(record => record.Rate(CookTrial.Bare));

    private double? PressedRate => records.Average(record => record.Rate(CookTrial.Pressed));

    private double? EasedRate => records.Average(record => record.Rate(CookTrial.Eased));

    private double? StuckRate => records.Average(record => record.Rate(CookTrial.Stuck));

    /// <summary>
    /// The opening is left out because its band counts the slow cook, while the share is taken from
    /// the average cook's shifts.
    /// </summary>
    private double? CloseShare => records.Where(record => record.Band != Band.Opening).Average(record => CloseShareOf(record));

    /// <summary>The second stars lie between the keys and the third stars.</summary>
    private bool IsInOrder => !(Rate(Band.SecondStar) < Rate(Band.ThirdStar) || Rate(Band.SecondStar) > Rate(Band.Key));

    /// <summary>
    /// Null when the band has no rows or its cook has played none of them.
    /// </summary>
    public double? Rate(Band band) => records.Where(record => record.Band == band).Average(record => record.Rate(CookTrial.Of(band)));

    public void WriteTable(TextWriter output, Func<RowRecord, CookTrial> watched)
    {
        output.WriteLine($"level  {"goal",-29}{"band",-16}{"cook",-8} wins  tries   gold  goal met at  lost by");
        foreach (var record in records)
        {
            var trial = watched(record);
            var shifts = record.Sample(trial);
            // Grouped by result, so that three losses of two kinds read as "2" and "1", each
            // followed by its result.
            var losses = shifts.Where(shift => !shift.Won).CountBy(shift => shift.Result).Select(count => $"{count.Value} {count.Key}");
            output.WriteLine($"{record.Row.Name,5}  {GoalOf(record.Row),-29}{record.Band.Name,-16}{trial.Name,-8}{record.Rate(trial),5:P0}"
                + $"{shifts.Count,7}{shifts.Average(shift => shift.Gold),7:0}{shifts.Average(shift => shift.GoalMetAt),13:P0}  "
                + string.Join(", ", losses));
        }
    }

    /// <summary>What even a few plays show: a dish that was not made, a level that is never won.</summary>
    public IEnumerable<string> Faults(CookTrial trial, IEnumerable<int> dishes)
    {
        // Shifts of every trial count here, not just those of the given cook, so a dish is
        // reported only if nobody served it.
        IEnumerable<int> served = records.SelectMany(record => record.Shifts).SelectMany(shift => shift.Served);
        foreach (int dish in dishes.Except(served))
            yield return $"dish {dish} was never served";
        // The caller should first let this cook play until he wins once; otherwise a few unlucky
        // tries look like a level that cannot be won.
        foreach (RowRecord record in records.Where(record => record.Wins(trial) == 0))
            yield return $"the {trial.Name} cook never wins {record.Row.Name}";
    }

    /// <summary>What only the whole restaurant shows.</summary>
    public IEnumerable<string> Misses()
    {
        foreach (var band in Band.All.Where(band => !IsHeld(band)))
            yield return $"the {CookTrial.Of(band).Name} cook wins {Rate(band):P1} of the {band.Name}, not {band}";
        if (!IsInOrder)
            yield return $"the second stars, won at {Rate(Band.SecondStar):P0}, do not lie between the keys and the third stars";
        foreach (var wall in records.Where(IsWall))
            yield return $"{wall.Row.Name} is a wall: {wall.Wins(CookTrial.Average)} wins in {wall.Tries(CookTrial.Average)} tries";
        // Each of these cooks is held to his own MinFairRate, which is a third for the stuck one
        // and a half for the other two.
        IEnumerable<string> unfair =
        [
            .. UnfairTo(CookTrial.Pressed, "punishes who wins: at the highest difficulty the good cook"),
            .. UnfairTo(CookTrial.Eased, "stops slow hands: at the lowest difficulty the slow cook"),
            .. UnfairTo(CookTrial.Stuck, "is a wall to slow hands: after a run of losses the slow cook"),
        ];
        foreach (string miss in unfair)
            yield return miss;
        // Comparing null with a number is false, so this check and the two below stay silent when
        // their trials were not played.
        if (CloseShare < MinCloseShare)
            yield return $"only {CloseShare:P0} of the timed goals are met in the last third of their clock";
        if (EasedRate < MinEasedRate)
            yield return $"slow hands get stuck: at the lowest difficulty the slow cook wins only {EasedRate:P0} of the keys";
        if (BareRate >= Band.Key.MinWins)
            yield return $"upgrades hardly matter: {BareRate:P0} of the keys are won without them";
    }

    private static double? CloseShareOf(RowRecord record)
    {
        var timedWins = record.Sample(CookTrial.Average).Where(shift => shift is { Won: true, GoalMetAt: not null });
        // The cast to a nullable number makes the average of no timed wins null instead of an
        // exception, and CloseShare then skips the row. Four timed wins with three in the last
        // third give 0.75.
        return timedWins.Average(shift => (double?)(shift.GoalMetAt >= LastThird ? 1 : 0));
    }

    /// <summary>
    /// A band without a rate counts as held, so a restaurant that lacks it is not blamed.
    /// </summary>
    private bool IsHeld(Band band) => Rate(band) is not { } rate || band.Holds(rate);

    /// <summary>
    /// The limit itself is already unfair: two wins in four tries give 0.5, which fails a cook
    /// whose MinFairRate is 0.5. Rows that he has not played have a null rate and drop out.
    /// </summary>
    private IEnumerable<string> UnfairTo(CookTrial trial, string fault) =>
        records.Where(record => record.Rate(trial) <= trial.MinFairRate)
            .Select(record => $"{record.Row.Name} {fault} wins only {record.Rate(trial):P0}");

    /// <summary>
    /// Tests whether wins / tries is below WallWins / WallTries, multiplied out to avoid dividing.
    /// The first condition keeps rows with too few tries from being called walls.
    /// </summary>
    private static bool IsWall(RowRecord record) =>
        record.Tries(CookTrial.Average) >= RowRecord.WallTries
        && record.Wins(CookTrial.Average) * RowRecord.WallTries < RowRecord.WallWins * record.Tries(CookTrial.Average);

    /// <summary>
    /// The switch binds more tightly than the plus signs, so it sees only the limits. Its first
    /// match wins: a level with both noBurn and noTrash shows " no burn" alone.
    /// </summary>
    public static string GoalOf(LevelInfo level) =>
        level.Goal + (level.limits.timer > 0 ? $" {level.limits.timer}s" : "") + level.limits switch
        {
            { noBurn: true } => " no burn",
            { noTrash: true } => " no trash",
            { noAwayVistors: true } => " no leave",
            _ => "",
        };
}
