using Harborbite.ConfigureTable;

namespace Harborbite.Level.DynamicBalancing;

// Each quantity is taken from the level's range at the control point, eased in simple mode beyond the last lost try, and held in bounds.
public sealed partial class LevelController
{
    /// <summary>The seconds that a customer needs to walk in.</summary>
    public const float WalkTime = 4;

    private const float DefaultTipsRate = 0.2f;
    private const float ComboRecordMargin = 1.2f;

    // How much simple mode eases each quantity.
    private const float EasedWaitTime = 6;
    private const float EasedComplexity = 0.5f;
    private const float LeastEasedComplexity = 2.75f;
    private const float EasedComboPerDish = 2.5f;
    private const int EasedCombo = 50;
    private const float EasedDensity = 0.4f;
    private const float EasedSpawn = 0.5f;
    private const float EasedTips = 0.05f;
    private const int EasedGoal = 2;

    private static readonly Bounds waitTimes = new(8, 30);
    private static readonly Bounds complexities = new(0, 20);
    private static readonly Bounds combosPerDish = new(2.5f, 20);
    private static readonly Bounds densities = new(1, 3);
    private static readonly Bounds easedDensities = new(1.7f, 2.9f);
    private static readonly Bounds spawns = new(1.5f, 6);
    private static readonly Bounds easedSpawns = new(3, 4);
    private static readonly Bounds tipsRates = new(0, 0.3f);

    /// <summary>The most dishes or customers to spare beyond a goal, by sub-level.</summary>
    private static readonly IReadOnlyList<int> MaxPlusGoal = [2, 1, 0];

    private Orders Ranges => LevelInfo.orders;

    private MissionData? Record => PlayerStatistics.Instance.GetMissionData(LevelInfo.id);

    private int BestProgress => Record?.GoalReachedMax ?? 0;

    private int ComboSimpleMode => -Shortfall(LevelInfo.goals.gold);

    public static float CalculateWithControlPoint(double min, double max, float controlPoint) =>
        new Bounds((float)min, (float)max).At(controlPoint);

    public static float CalculateWithReversedControlPoint(double min, double max, float controlPoint) =>
        CalculateWithControlPoint(min, max, 1 - controlPoint);

    /// <summary>The longest interval at which all customers still arrive in time. A lone customer has the whole level.</summary>
    public float CalculateMaxSpawn(float time, int orderNum) => orderNum > 1 ? UsableTime(time) / (orderNum - 1) : time;

    /// <summary>How many customers fit into the time; at least one.</summary>
    public int CalculateOrderNumWithSpawn(float time, float spawn) => Math.Max(1, (int)(UsableTime(time) / spawn));

    public float CalculateWaitTime(float controlPoint)
    {
        var wait = CalculateWithControlPoint(Ranges.minWait, Ranges.maxWait, controlPoint);
        return waitTimes.Clamp(SimpleMode ? Raised(wait, Record?.WaitTime, EasedWaitTime) : wait);
    }

    public float CalculateComplexity(float controlPoint)
    {
        var complexity = CalculateWithControlPoint(Ranges.minCmplx, Ranges.maxCmplx, controlPoint);
        if (SimpleMode)
        {
            var start = complexity == 0 ? Record?.Complexity ?? 0 : complexity;
            complexity = Math.Max(Lowered(start, Record?.Complexity, EasedComplexity), LeastEasedComplexity);
        }
        return complexities.Clamp(complexity);
    }

    public float CalculateComboPerDish(float controlPoint)
    {
        var min = Math.Max(Record?.ComboPerDishMin ?? 0, Ranges.minCpd);
        var max = Math.Max(ComboRecordMargin * (Record?.ComboPerDishMax ?? 0), Ranges.maxCpd);
        var gold = combosPerDish.Clamp(CalculateWithControlPoint(min, max, controlPoint));
        return SimpleMode ? combosPerDish.Clamp(Lowered(gold, UnlessZero(Record?.ComboPerDish), EasedComboPerDish)) : gold;
    }

    /// <summary>In simple mode it is never positive: the orders are worth more by what the player's best try fell short.</summary>
    public int CalculateCombo(float controlPoint)
    {
        var goal = LevelInfo.goals.gold;
        var combo = (int)CalculateWithControlPoint(Ranges.minCombo, Ranges.maxCombo, controlPoint);
        if (SimpleMode)
            combo = Math.Min((int)Lowered(combo, UnlessZero(Record?.Combo), EasedCombo), ComboSimpleMode);
        return (int)new Bounds(-goal, goal).Clamp(combo);
    }

    /// <param name="controlPoint">The difficulty.</param>
    /// <param name="positive">More dishes per order make this kind of level harder.</param>
    public float CalculateDensity(float controlPoint, bool positive)
    {
        var density = CalculateWithControlPoint(Ranges.minDensity, Ranges.maxDensity, positive ? controlPoint : 1 - controlPoint);
        return densities.Clamp(SimpleMode ? Eased(density, Record?.Density, EasedDensity, easedDensities, positive) : density);
    }

    /// <param name="controlPoint">The difficulty.</param>
    /// <param name="positive">Longer gaps between customers make this kind of level harder.</param>
    public float CalculateSpawn(float controlPoint, bool positive)
    {
        var spawn = CalculateWithControlPoint(Ranges.minSpawn, Ranges.maxSpawn, positive ? controlPoint : 1 - controlPoint);
        return spawns.Clamp(SimpleMode ? Eased(spawn, Record?.Spawn, EasedSpawn, easedSpawns, positive) : spawn);
    }

    public float CalculateSpawnWithMax(float controlPoint, float maxSpawn)
    {
        var spawn = CalculateWithControlPoint(Ranges.minSpawn, Math.Min(Ranges.maxSpawn, maxSpawn), controlPoint);
        return spawns.Clamp(SimpleMode ? Lowered(spawn, Record?.Spawn, EasedSpawn) : spawn);
    }

    public float CalculateTipsWithControlPoint(float controlPoint) => tipsRates.Clamp(CalculateWithControlPoint(
        UnlessZero((float)Ranges.minTips) ?? DefaultTipsRate, UnlessZero((float)Ranges.maxTips) ?? DefaultTipsRate, controlPoint));

    public float CalculateTips(float controlPoint)
    {
        var rate = CalculateTipsWithControlPoint(controlPoint);
        return SimpleMode ? tipsRates.Clamp(Raised(rate, Record?.TipsRate, EasedTips)) : rate;
    }

    /// <summary>How many dishes are ordered in a level with a dish goal.</summary>
    public int CalculateGoalForDishes(float controlPoint) =>
        SupplyFor(LevelInfo.goals.dishes, CalculateGoalForDishesWithControlPoint(controlPoint), Record?.DishNum);

    /// <summary>How many customers come in a level with a like goal.</summary>
    public int CalculateGoalForLikes(float controlPoint) =>
        SupplyFor(LevelInfo.goals.likes, CalculateGoalForLikesWithControlPoint(controlPoint), Record?.OrderNum);

    private static int Round(float value) => (int)MathF.Round(value);

    private static float? UnlessZero(float? value) => value == 0 ? null : value;

    private static float Raised(float value, float? lastTry, float step) => Math.Max(value, lastTry ?? value) + step;

    private static float Lowered(float value, float? lastTry, float step) => Math.Min(value, lastTry ?? value) - step;

    /// <summary>A value within the bounds of simple mode, unless that would be harder than without it.</summary>
    private static float Eased(float value, float? lastTry, float step, Bounds bounds, bool isMoreHarder) => isMoreHarder
        ? Math.Min(value, bounds.Clamp(Lowered(value, lastTry, step)))
        : Math.Max(value, bounds.Clamp(Raised(value, lastTry, step)));

    private float UsableTime(float time) => Math.Max(0, time - (float)Ranges.startWait - WalkTime);

    private int Shortfall(int goal) => Math.Max(0, goal - BestProgress);

    private int CalculateGoalForDishesWithControlPoint(float controlPoint) =>
        Ranges.num < LevelInfo.goals.dishes ? LevelInfo.goals.dishes + Spares(controlPoint) : Ranges.num - LevelInfo.goals.dishes;

    private int CalculateGoalForLikesWithControlPoint(float controlPoint) =>
        LevelInfo.limits.visitors < LevelInfo.goals.likes ? LevelInfo.goals.likes + Spares(controlPoint) : LevelInfo.limits.visitors;

    private int Spares(float controlPoint) =>
        Round(CalculateWithReversedControlPoint(0, MaxPlusGoal[LevelInfoTable.FixedSubLevel(LevelInfo.subLvl) - 1], controlPoint));

    /// <summary>At least the goal, and at most as much more as the player's best try fell short of it.</summary>
    private int SupplyFor(int goal, int wanted, int? lastTry) =>
        Math.Clamp(SimpleMode ? (int)Raised(wanted, lastTry, EasedGoal) : wanted, goal, goal + Shortfall(goal));

    /// <summary>A range that, unlike <see cref="Math.Clamp(float, float, float)"/>, bears ends that have crossed.</summary>
    private readonly record struct Bounds(float Min, float Max)
    {
        public float Clamp(float value) => value < Min ? Min : Math.Min(value, Max);

        public float At(float share) => Clamp(Min + (Max - Min) * share);
    }
}
