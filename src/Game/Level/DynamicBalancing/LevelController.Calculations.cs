using Harborbite.ConfigureTable;

namespace Harborbite.Level.DynamicBalancing;

// Each quantity is taken from the level's range at the control point, eased in simple mode beyond the last lost try, and held in bounds.
public sealed partial class LevelController
{
    /// <summary>The seconds that a customer needs to walk in.</summary>
    public const float WalkTime = 4;

    private const float DefaultTipsRate = 0.2f;
    private const float ComboRecordMargin = 1.2f;

    /// <summary>The most dishes or customers to spare beyond a goal, by sub-level.</summary>
    private static readonly IReadOnlyList<int> MaxPlusGoal = [2, 1, 0];

    private Orders Ranges => LevelInfo.orders;

    private MissionData? Record => PlayerStatistics.Instance.GetMissionData(LevelInfo.id);

    private int BestProgress => Record?.GoalReachedMax ?? 0;

    public static float CalculateWithControlPoint(double min, double max, float controlPoint) =>
        new OrderBounds(min, max).Hold((float)min + ((float)max - (float)min) * controlPoint);

    public static float CalculateWithReversedControlPoint(double min, double max, float controlPoint) =>
        CalculateWithControlPoint(min, max, 1 - controlPoint);

    /// <summary>The longest interval at which all customers still arrive in time. A lone customer has the whole level.</summary>
    public float CalculateMaxSpawn(float time, int orderNum) => orderNum > 1 ? UsableTime(time) / (orderNum - 1) : time;

    /// <summary>How many customers fit into the time; at least one.</summary>
    public int CalculateOrderNumWithSpawn(float time, float spawn) => Math.Max(1, (int)(UsableTime(time) / spawn));

    public float CalculateWaitTime(float controlPoint)
    {
        var seconds = CalculateWithControlPoint(Ranges.minWait, Ranges.maxWait, controlPoint);
        return OrderBounds.Patience.Hold(Adjusted(help.Patience, seconds, Record?.WaitTime));
    }

    public int CalculateExtraTime(float controlPoint)
    {
        var seconds = CalculateWithControlPoint(Ranges.minExtraTime, Ranges.maxExtraTime, controlPoint);
        return Math.Clamp(Round(Adjusted(help.Time, seconds, lastTry: null)), 0, Math.Max(0, LevelInfo.limits.timer));
    }

    /// <summary>0 leaves the dishes as the menu mixes them.</summary>
    public float CalculateComplexity(float controlPoint)
    {
        var complexity = CalculateWithControlPoint(Ranges.minCmplx, Ranges.maxCmplx, controlPoint);
        return OrderBounds.Complexity.Hold(Adjusted(help.Complexity, complexity, NullIfZero(Record?.Complexity)));
    }

    public float CalculateComboPerDish(float controlPoint)
    {
        var min = Math.Max(Record?.ComboPerDishMin ?? 0, Ranges.minCpd);
        var max = Math.Max(ComboRecordMargin * (Record?.ComboPerDishMax ?? 0), Ranges.maxCpd);
        var gold = OrderBounds.ComboPerDish.Hold(CalculateWithControlPoint(min, max, controlPoint));
        return OrderBounds.ComboPerDish.Hold(Adjusted(help.ComboPerDish, gold, NullIfZero(Record?.ComboPerDish)));
    }

    /// <summary>In simple mode it is never positive: the orders are worth more by what the player's best try fell short.</summary>
    public int CalculateCombo(float controlPoint)
    {
        var goal = LevelInfo.goals.gold;
        var usual = (int)CalculateWithControlPoint(Ranges.minCombo, Ranges.maxCombo, controlPoint);
        var combo = (int)Adjusted(help.Combo, usual, Record?.Combo);
        if (SimpleMode)
            combo = Math.Min(combo, -Shortfall(goal));
        return Math.Clamp(combo, -goal, goal);
    }

    /// <param name="controlPoint">The difficulty.</param>
    /// <param name="positive">More dishes per order make this kind of level harder.</param>
    public float CalculateDensity(float controlPoint, bool positive)
    {
        var density = CalculateWithControlPoint(Ranges.minDensity, Ranges.maxDensity, positive ? controlPoint : 1 - controlPoint);
        return OrderBounds.Density.Hold(Adjusted(help.OrderSize, density, Record?.Density));
    }

    /// <param name="controlPoint">The difficulty.</param>
    /// <param name="positive">Longer gaps between customers make this kind of level harder.</param>
    public float CalculateSpawn(float controlPoint, bool positive)
    {
        var spawn = CalculateWithControlPoint(Ranges.minSpawn, Ranges.maxSpawn, positive ? controlPoint : 1 - controlPoint);
        return OrderBounds.Spawn.Hold(Adjusted(help.Gap, spawn, Record?.Spawn));
    }

    public float CalculateSpawnWithMax(float controlPoint, float maxSpawn)
    {
        var spawn = CalculateWithControlPoint(Ranges.minSpawn, Math.Min(Ranges.maxSpawn, maxSpawn), controlPoint);
        return OrderBounds.Spawn.Hold(Adjusted(help.Gap, spawn, Record?.Spawn));
    }

    public float CalculateTipsWithControlPoint(float controlPoint)
    {
        var min = NullIfZero((float)Ranges.minTips) ?? DefaultTipsRate;
        var max = NullIfZero((float)Ranges.maxTips) ?? DefaultTipsRate;
        return OrderBounds.Tips.Hold(CalculateWithControlPoint(min, max, controlPoint));
    }

    public float CalculateTips(float controlPoint) =>
        OrderBounds.Tips.Hold(Adjusted(help.Tips, CalculateTipsWithControlPoint(controlPoint), Record?.TipsRate));

    /// <summary>How many dishes are ordered in a level with a dish goal.</summary>
    public int CalculateGoalForDishes(float controlPoint) =>
        SupplyFor(LevelInfo.goals.dishes, CalculateGoalForDishesWithControlPoint(controlPoint), Record?.DishNum);

    /// <summary>How many customers come in a level with a like goal.</summary>
    public int CalculateGoalForLikes(float controlPoint) =>
        SupplyFor(LevelInfo.goals.likes, CalculateGoalForLikesWithControlPoint(controlPoint), Record?.OrderNum);

    private static int Round(float value) => (int)MathF.Round(value);

    private static float? NullIfZero(float? value) => value == 0 ? null : value;

    /// <summary>A setting of this try: in simple mode it goes beyond the level's range, and beyond the last lost try.</summary>
    private float Adjusted(Adjustment adjustment, float value, float? lastTry) => SimpleMode ? adjustment.Apply(value, lastTry) : value;

    private float UsableTime(float time) => Math.Max(0, time - (float)Ranges.startWait - WalkTime);

    private int Shortfall(int goal) => Math.Max(0, goal - BestProgress);

    private int CalculateGoalForDishesWithControlPoint(float controlPoint)
    {
        var goal = LevelInfo.goals.dishes;
        return Ranges.num < goal ? goal + Spares(controlPoint) : Ranges.num - goal;
    }

    private int CalculateGoalForLikesWithControlPoint(float controlPoint)
    {
        var goal = LevelInfo.goals.likes;
        return LevelInfo.limits.visitors < goal ? goal + Spares(controlPoint) : LevelInfo.limits.visitors;
    }

    private int Spares(float controlPoint) =>
        Round(CalculateWithReversedControlPoint(0, MaxPlusGoal[LevelInfoTable.FixedSubLevel(LevelInfo.subLvl) - 1], controlPoint));

    /// <summary>
    /// At least the goal. Help adds at most as much as the player's best try fell short of it, but who came close is sent no fewer than in
    /// a first try.
    /// </summary>
    private int SupplyFor(int goal, int planned, int? lastTry)
    {
        var max = Math.Max(Math.Min(planned, 2 * goal), goal + Shortfall(goal));
        return Math.Clamp((int)Adjusted(help.Spares, planned, lastTry), goal, max);
    }
}
