/*
 * Offers the numbers of the selected level's goals, limits and orders as editable rows, plus the
 * difficulty mode. The rows close over the objects of PlayerRuntimeData.LevelInfo, so a confirmed
 * value is written straight into them. The status line holds the figures worked out from that
 * level when the panel was last filled.
 */
using Harborbite.ConfigureTable;
using Harborbite.Level.DynamicBalancing;
using Harborbite.Save;
using static Harborbite.Developer.DeveloperCommand;

namespace Harborbite.Developer;

/// <summary>Tunes the selected level's row, in memory and for the rest of the run, and shows what the difficulty makes of it.</summary>
public sealed class LevelDebugDialog : DeveloperPanel
{
    /// <summary>
    /// A level that lacks its goals, limits or orders gives an empty table, just as no level does,
    /// so the rows can use all three without checks.
    /// </summary>
    protected override IEnumerable<DeveloperCommand> Commands =>
        PlayerRuntimeData.LevelInfo is { goals: { } goals, limits: { } limits, orders: { } orders } ? RowsOf(goals, limits, orders) : [];

    private static DynamicDifficulty Difficulty => DynamicDifficulty.Instance;

    protected override void Fill()
    {
        // The base has to go first, because it empties the status line at its end.
        base.Fill();
        Status.Text = PlayerRuntimeData.LevelInfo is { } level ? Figures(level) : "No level is selected.";
    }

    /// <summary>
    /// The goal row shows the first of gold, likes and dishes that is not 0: with gold 0, likes 12
    /// and dishes 3 it shows 12, and SetGoal writes the new number to likes.
    /// </summary>
    private static DeveloperCommand[] RowsOf(Goals goals, Limits limits, Orders orders) =>
    [
        Value(
            "Goal", () => new[] { goals.gold, goals.likes, goals.dishes }.FirstOrDefault(goal => goal != 0), goal => SetGoal(goals, goal)),
        Value("Time", () => limits.timer, value => limits.timer = value),
        Value("Min wait", () => orders.minWait, value => orders.minWait = value),
        Value("Max wait", () => orders.maxWait, value => orders.maxWait = value),
        Value("Min spawn", () => orders.minSpawn, value => orders.minSpawn = value),
        Value("Max spawn", () => orders.maxSpawn, value => orders.maxSpawn = value),
        Value("Min density", () => orders.minDensity, value => orders.minDensity = value),
        Value("Max density", () => orders.maxDensity, value => orders.maxDensity = value),
        Value("Min combo", () => orders.minCombo, value => orders.minCombo = value),
        Value("Max combo", () => orders.maxCombo, value => orders.maxCombo = value),
        Value("Min complexity", () => orders.minCmplx, value => orders.minCmplx = value),
        Value("Max complexity", () => orders.maxCmplx, value => orders.maxCmplx = value),
        Value("Min tips", () => orders.minTips, value => orders.minTips = value),
        Value("Max tips", () => orders.maxTips, value => orders.maxTips = value),
        Value("Mode (1 to 4)", () => (int)Difficulty.Mode, SetMode),
    ];

    private static string Figures(LevelInfo level)
    {
        // A controller is created just to read its targets, from the same control point that the
        // text prints.
        LevelController targets = LevelControllerFactory.Create(level, Difficulty.ControlPoint, Difficulty.CheckIfNeedSimpleMode(level));
        return $"Level {level.id}: base {Difficulty.BasePoints:F1}, balance {Difficulty.BalancePoints:F1}, "
            + $"control point {Difficulty.ControlPoint:F2}\n"
            + $"Targets: wait {targets.TargetWaitTime:F1}, spawn {targets.TargetSpawn:F1}, density {targets.TargetDensity:F2}, "
            + $"combo {targets.TargetCombo}, tips {targets.TargetTipsRate:F2}, "
            + $"dishes {targets.TargetDishNum}, orders {targets.TargetOrderNum}";
    }

    /// <summary>
    /// The order of the tests must match the one in which the goal row reads, or a number would be
    /// shown from one goal and written to another. A level whose goals are all 0 stays unchanged.
    /// </summary>
    private static void SetGoal(Goals goals, int goal)
    {
        if (goals.gold != 0)
            goals.gold = goal;
        else if (goals.likes != 0)
            goals.likes = goal;
        else if (goals.dishes != 0)
            goals.dishes = goal;
    }

    /// <summary>
    /// A number that DifficultyMode does not define selects DynamicMode instead of being stored as
    /// it is.
    /// </summary>
    private static void SetMode(int mode) =>
        Difficulty.Mode = Enum.IsDefined((DifficultyMode)mode) ? (DifficultyMode)mode : DifficultyMode.DynamicMode;
}
