using Harborbite.ConfigureTable;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Cooking;

/// <summary>A cook in a kitchen with certain upgrades.</summary>
public sealed record CookTrial(string Name, CookSkill Skill, Upgrades Upgrades)
{
    public static CookTrial Good { get; } = new("good", CookSkill.Good, Upgrades.Recommended);
    public static CookTrial Average { get; } = new("average", CookSkill.Average, Upgrades.Recommended);
    public static CookTrial Slow { get; } = new("slow", CookSkill.Slow, Upgrades.Recommended);
    public static CookTrial Bare { get; } = new("bare", CookSkill.Slow, Upgrades.AsSaved);
    public static IReadOnlyList<CookTrial> All { get; } = [Good, Average, Slow, Bare];
}

/// <summary>One try at one level.</summary>
public sealed record CookRun(LevelInfo Level, CookTrial Trial, Shift Shift);

/// <summary>The win rates of a restaurant, and the bands in which they have to lie.</summary>
public sealed class CookReport(IReadOnlyList<CookRun> runs, IReadOnlyList<int> dishes)
{
    private const double EasyFloor = 0.9;
    private const double HardFloor = 0.55;
    private const double HardCeiling = 0.85;

    /// <summary>A restaurant's first main levels are easier, and do not count for the band of the last sub-level.</summary>
    private const int OpeningLevels = 3;

    public IReadOnlyList<LevelInfo> Levels { get; } = [.. runs.Select(run => run.Level).Distinct()];

    public string Figures => $"{runs.Count} tries; good {Rate(CookTrial.Good, _ => true):P0}; average {EasyRate:P0} at sub-level 1, "
        + $"{HardRate:P0} at sub-level 3; slow without upgrades {Rate(CookTrial.Bare, level => !IsOpening(level)):P0} after the opening";

    private double EasyRate => Rate(CookTrial.Average, level => level.subLvl == 1);

    private double HardRate => Rate(CookTrial.Average, level => level.subLvl == LevelTable.SubLevelCount && !IsOpening(level));

    public static string NameOf(LevelInfo level) => $"{level.lvl}-{level.subLvl}";

    public double Rate(CookTrial trial, Func<LevelInfo, bool> counts) =>
        runs.Where(run => run.Trial == trial && counts(run.Level)).Select(run => run.Shift.Won ? 1.0 : 0).DefaultIfEmpty().Average();

    public void WriteTable(TextWriter output)
    {
        List<CookTrial> trials = [.. CookTrial.All.Intersect(runs.Select(run => run.Trial))];
        var watched = trials is [var only] ? only : CookTrial.Average;
        output.WriteLine(
            $"level  {"goal",-26}{string.Concat(trials.Select(trial => $"{trial.Name,11}"))}   gold  the {watched.Name} cook lost by");
        foreach (var level in Levels)
        {
            var shifts = runs.Where(run => run.Level == level && run.Trial == watched).Select(run => run.Shift).ToList();
            string rates = string.Concat(trials.Select(trial => $"{Rate(trial, other => other == level),11:P0}"));
            string losses = string.Join(", ", shifts.Where(shift => !shift.Won).Select(shift => shift.Result).Distinct());
            output.WriteLine($"{NameOf(level),5}  {GoalOf(level),-26}{rates}{shifts.Average(shift => shift.Gold),7:0}  {losses}");
        }
    }

    public IEnumerable<string> Misses()
    {
        foreach (int dish in dishes.Except(runs.SelectMany(run => run.Shift.Served)))
            yield return $"dish {dish} was never served";
        foreach (var level in Levels.Where(level => NeverWins(CookTrial.Good, level)))
            yield return $"the good cook never wins {NameOf(level)}";
        if (EasyRate < EasyFloor)
            yield return $"the average cook wins {EasyRate:P0} at sub-level 1, not {EasyFloor:P0}";
        if (HardRate is < HardFloor or > HardCeiling)
            yield return $"the average cook wins {HardRate:P0} at sub-level 3, not {HardFloor:P0} to {HardCeiling:P0}";
        foreach (var level in Levels.Where(level => IsOpening(level) && NeverWins(CookTrial.Slow, level)))
            yield return $"the slow cook never wins {NameOf(level)}";
        if (!Levels.Any(level => NeverWins(CookTrial.Bare, level)))
            yield return "the slow cook wins every level without upgrades";
    }

    private static string GoalOf(LevelInfo level) =>
        level.Goal + (level.limits.timer > 0 ? $" {level.limits.timer}s" : "") + level.limits switch
        {
            { noBurn: true } => " no burn",
            { noTrash: true } => " no trash",
            { noAwayVistors: true } => " no leave",
            _ => "",
        };

    private bool IsOpening(LevelInfo level) => level.lvl < Levels[0].lvl + OpeningLevels;

    private bool NeverWins(CookTrial trial, LevelInfo level) => Rate(trial, other => other == level) == 0;
}
