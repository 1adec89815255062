/*
 * Chooses how a level is tuned from its goal, timer and spawn range, and builds the controller for
 * one try. Create finds the level's row in a fixed table, lets the constructor set the values that
 * need no kind, then has Plan derive the rest and the orders. NextClockSeconds stops after the
 * constructor.
 */
using Harborbite.ConfigureTable;
using static Harborbite.ConfigureTable.GoalType;

namespace Harborbite.Level.DynamicBalancing;

/// <summary>Picks the tuning that suits a level's goal and limit.</summary>
public static class LevelControllerFactory
{
    /// <summary>
    /// A goal needs a row for each pace that PaceOf can return for it; ForTime is always untimed,
    /// so one row is enough. At a control point of 0.8, Fall reads the tip range at 0.2 and Rise at
    /// 0.8.
    /// </summary>
    private static readonly IReadOnlyList<LevelKind> kinds =
    [
        new("LevelControllerForGoalDish", ForDishes, Pace.Untimed, TipsRule.Fall),
        new("LevelControllerForGoalDishTimeWithoutSpawn", ForDishes, Pace.Spread, TipsRule.Rise),
        new("LevelControllerForGoalDishTimeWithSpawn", ForDishes, Pace.Ranged, TipsRule.Fall),
        new("LevelControllerForGoalLike", ForLikes, Pace.Untimed, TipsRule.Fall),
        new("LevelControllerForLikeTimeWithoutSpawn", ForLikes, Pace.Spread, TipsRule.Fall),
        new("LevelControllerForLikeTimeWithSpawn", ForLikes, Pace.Ranged, TipsRule.Fall),
        new("LevelControllerForMoney", ForGolds, Pace.Untimed, TipsRule.Fall),
        new("LevelControllerForMoneyTimeWithoutSpawn", ForGolds, Pace.Spread, TipsRule.Fall),
        new("LevelControllerForMoneyTimeWithSpawn", ForGolds, Pace.Ranged, TipsRule.Fall),
        new("LevelControllerForComboMoney", ForComboGolds, Pace.Untimed, TipsRule.Fall),
        new("LevelControllerForComboMoneyTimeWithoutSpawn", ForComboGolds, Pace.Spread, TipsRule.Fall),
        new("LevelControllerForComboMoneyTimeWithSpawn", ForComboGolds, Pace.Ranged, TipsRule.Fall),
        new("LevelControllerForTime", ForTime, Pace.Untimed, TipsRule.Fall),
    ];

    public static LevelController Create(LevelInfo level, float controlPoint, bool isSimple)
    {
        if (isSimple)
            Log.Info("已激活大幅降低难度");
        var kind = KindOf(level);
        Log.Info($"Level {level.id} is tuned by {kind.Name}.");
        var controller = new LevelController(level, controlPoint, isSimple);
        // Must follow the constructor, whose Combo and ComboPerDish it reads. Until it has run
        // there are no orders, and Generate returns null.
        controller.Plan(kind);
        return controller;
    }

    /// <summary>The seconds that the player gets at a timed level with the next try.</summary>
    public static int NextClockSeconds(LevelInfo level)
    {
        DynamicDifficulty difficulty = DynamicDifficulty.Instance;
        // The constructor alone settles the extra time, so no orders are generated here. A
        // 60-second timer with 10 extra seconds gives 70.
        return new LevelController(level, difficulty.ControlPoint, difficulty.CheckIfNeedSimpleMode(level)).ClockSeconds;
    }

    private static LevelKind KindOf(LevelInfo level)
    {
        var goal = level.Goal == Undefined ? ForGolds : level.Goal;
        var pace = PaceOf(level);
        // Throws if no row matches, so a new goal or pace needs its rows first.
        return kinds.First(kind => kind.Goal == goal && kind.Pace == pace);
    }

    private static Pace PaceOf(LevelInfo level)
    {
        if (!level.HasTime() || level.Goal == Undefined || level.Goal == ForTime)
            return Pace.Untimed;
        // One end at 0 means no range: 2 to 5 is Ranged, 2 to 0 is Spread.
        var hasRange = level.orders is { minSpawn: not 0, maxSpawn: not 0 };
        return hasRange ? Pace.Ranged : Pace.Spread;
    }
}
