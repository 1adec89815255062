using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Level.DynamicBalancing;

namespace Harborbite.Content.Tables.Levels;

/// <summary>
/// Says how a row's customers behave at each dynamic difficulty. Every setting has a range around what the row's work asks for, and is
/// then held near the place in it where the row is tuned.
/// </summary>
public sealed class OrderMaker(RowPlan plan, Workload work)
{
    private const int SecondsBetweenRushing = 1;

    /// <summary>The share of a level's customers who come before its last rush.</summary>
    private const double RushFrom = 0.6;

    /// <summary>How far the difficulty may move a value to either side, as a share of it. <see cref="Help"/> eases some further.</summary>
    private const float Leeway = 0.12f;

    /// <summary>By how much less patience customers have at the highest difficulty, as a share of it.</summary>
    private const float PatienceLeeway = 0.22f;

    /// <summary>How many times later guests come at the highest difficulty, where that makes up for the patience that they lose.</summary>
    private const double LatestGap = 3;

    /// <summary>
    /// How much of the way from its easiest to its hardest a row may go beyond where it was tuned. Who wins every star early on meets the
    /// first restaurants at the highest difficulty, long before whoever takes only the keys.
    /// </summary>
    private const double MostStrain = 0.08;

    /// <summary>The same where one impatient customer ends the level.</summary>
    private const double MostHoldOutStrain = 0.03;

    /// <summary>The same for the dishes that are ordered before a timer ends: with too few, the fastest cook misses his goal.</summary>
    private const double MostTimedStrain = 0.02;

    private readonly RestaurantRecipe recipe = plan.Recipe;
    private readonly LevelGoal goal = plan.Goal;
    private readonly Help help = plan.Goal.Help;

    /// <summary>Where the row is tuned in a range whose most is the hardest.</summary>
    private readonly double rising = plan.UsualDifficulty;

    /// <summary>The same in a range whose least is the hardest.</summary>
    private readonly double falling = 1 - (double)plan.UsualDifficulty;

    private double Reach => ReachOf(goal == LevelGoal.HoldOut ? MostHoldOutStrain : MostStrain);

    private float PaceLeeway => help.KeepsPace ? 0 : Leeway;

    /// <summary>
    /// Slow hands need patient guests above all, and far more patience than a row may lose where the difficulty can hardly strain it. So
    /// the harder such a row gets, the later its guests come as well.
    /// </summary>
    private bool TradesPatienceForPace => help.KeepsPace && plan.Band.IsOnWayToKey && Reach < 1;

    private OrderRange Patience
    {
        get
        {
            if (TradesPatienceForPace)
                return OrderRange.Through(work.Patience, falling, Math.Min(OrderBounds.Patience.Max, work.Patience / falling));
            double least = work.Patience * (1 - PatienceLeeway);
            return help.LatePatience is { } late && plan.UsualDifficulty >= 1
                ? OrderRange.Through(OrderBounds.Patience.Clamp(least), falling, work.Patience * late.Times)
                : OrderRange.Within(OrderBounds.Patience, least, work.Patience * help.Patience.Times).Near(falling, Reach);
        }
    }

    private OrderRange Gap
    {
        get
        {
            if (TradesPatienceForPace)
                return OrderRange.Through(work.DoorGap, rising, OrderBounds.Spawn.Clamp(work.DoorGap * LatestGap));
            var range = OrderRange.Around(work.DoorGap, OrderBounds.Spawn, PaceLeeway);
            if (goal.IsTimed)
                return range with { Max = Math.Round(range.At(rising), 2) };
            return help.Gap.Times > 1
                ? OrderRange.Within(OrderBounds.Spawn, range.Min, range.Max * help.Gap.Times).Near(falling, Reach)
                : range.Near(rising, Reach);
        }
    }

    /// <summary>None where the row is tuned, and ever more as the difficulty falls from there.</summary>
    private OrderRange ExtraTime
    {
        get
        {
            double growth = work.Timer * (help.Time.Times - 1);
            return new(Math.Round(-growth * falling), Math.Round(growth * rising));
        }
    }

    private OrderRange Density =>
        Eased(OrderRange.Around(work.Density, OrderBounds.Density, PaceLeeway), OrderBounds.Density, help.OrderSize.Times).Near(
            help.IsForSmallOrders ? rising : falling, goal.IsTimed ? ReachOf(MostTimedStrain) : Reach);

    private OrderRange Complexity => Eased(AroundUsual(work.Complexity, OrderBounds.Complexity), OrderBounds.Complexity, EasedComplexity)
        .Near(rising, Reach);

    /// <summary>
    /// A young menu has its simple dishes from one and the same device, so they are no help against a clock. With a single slot they are
    /// none at all: everybody would wait for it.
    /// </summary>
    private bool HasHelpfulDishes =>
        !plan.IsInNewKitchen && !(goal.IsTimed && plan.Band == Band.Opening)
        && (goal != LevelGoal.TimedDishes || recipe.SimplerTimedDishes);

    private double EasedComplexity => HasHelpfulDishes ? help.Complexity.Times : 1;

    private OrderRange Tips => OrderRange.Within(OrderBounds.Tips, work.At(recipe.TipRate), OrderBounds.Tips.Max)
        .Near(falling, Reach);

    private OrderRange ComboPerDish => AroundUsual(work.At(recipe.ComboGoldPerDish), OrderBounds.ComboPerDish)
        .Near(rising, Reach);

    public Orders Make(Goals goals)
    {
        int goldFromCombos = (int)(goals.gold * work.At(recipe.ComboShare));
        var orders = new Orders
        {
            type = (int)EDemandGenMethod.DGM_Random,
            startWait = Workload.StartWaitSeconds,
            randBase = 1,
            randMax = 3,
            numOfVistors = plan.Rush > 0 ? plan.Rush : plan.LastRush,
            rushAfter = plan.Rush > 0 ? 0 : (int)(RushFrom * work.Customers),
            refreshTime = SecondsBetweenRushing,
            minCombo = Math.Min(0, goldFromCombos),
            maxCombo = goldFromCombos,
            dishGroupWeight = recipe.Cravings?.ToDictionary(
                craving => $"{DishGroupInfoTable.MakeGroupID(plan.City, recipe.Id, int.Parse(craving.Key))}", craving => craving.Value),
        };
        (orders.minWait, orders.maxWait) = Patience;
        (orders.minExtraTime, orders.maxExtraTime) = ExtraTime;
        (orders.minSpawn, orders.maxSpawn) = Gap;
        (orders.minDensity, orders.maxDensity) = Density;
        (orders.minCmplx, orders.maxCmplx) = Complexity;
        (orders.minTips, orders.maxTips) = Tips;
        (orders.minCpd, orders.maxCpd) = ComboPerDish;
        return orders;
    }

    private OrderRange AroundUsual(double value, OrderBounds bounds) => OrderRange.Around(value, bounds, Leeway);

    /// <param name="share">What the lowest difficulty leaves of the range's least value.</param>
    private static OrderRange Eased(OrderRange range, OrderBounds bounds, double share) =>
        OrderRange.Within(bounds, range.Min * share, range.Max);

    /// <summary>The share of a range's ends that stays in reach, so that the highest difficulty strains a row no more than this.</summary>
    private double ReachOf(double strain) => rising + strain < 1 ? strain / falling : 1;
}
