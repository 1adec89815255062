using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Level.DynamicBalancing;

namespace Harborbite.Content.Tables.Levels;

/// <summary>
/// Says how a row's customers behave at each dynamic difficulty. Every setting has a range around what the row's work asks for. The row is
/// tuned where a player who is after the keys has the difficulty by then, and gets no harder than that.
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

    private readonly RestaurantRecipe recipe = plan.Recipe;
    private readonly LevelGoal goal = plan.Goal;
    private readonly Help help = plan.Help;

    private float PaceLeeway => help.KeepsPace ? 0 : Leeway;

    /// <summary>Slow hands need patient guests above all, and wherever they may be stuck, losses bring them a lot more of it.</summary>
    private OrderRange Patience
    {
        get
        {
            double min = OrderBounds.Patience.Clamp(work.Patience * (1 - PatienceLeeway));
            if (help.LatePatience is not { } late || (plan.UsualDifficulty < 1 && !plan.Band.IsOnWayToKey))
                return OrderRange.Within(OrderBounds.Patience, min, work.Patience * help.Patience.Times);
            double max = work.Patience * late.Times;
            return new(Math.Round(EndFor(min, max), 2), Math.Round(max, 2));
        }
    }

    private OrderRange Gap => OrderRange.Around(work.DoorGap, OrderBounds.Spawn, PaceLeeway, help.Gap);

    /// <summary>None where the row is tuned, and ever more as the difficulty falls from there.</summary>
    private OrderRange ExtraTime
    {
        get
        {
            double growth = work.Timer * (help.Time.Times - 1);
            return new(Math.Round(growth * (plan.UsualDifficulty - 1)), Math.Round(growth * plan.UsualDifficulty));
        }
    }

    private OrderRange Density => OrderRange.Around(work.Density, OrderBounds.Density, PaceLeeway, help.OrderSize);

    /// <summary>
    /// However early the row comes, its dishes are as mixed as the menu where it is tuned. Were they simpler, all guests would want the
    /// same.
    /// </summary>
    private OrderRange Complexity
    {
        get
        {
            var (min, max) = OrderRange.Around(
                work.Complexity, OrderBounds.Complexity, Leeway, HasHelpfulDishes ? help.Complexity : Adjustment.None);
            return OrderRange.Within(OrderBounds.Complexity, min, EndFor(max, min));
        }
    }

    /// <summary>
    /// A young menu has its simple dishes from one and the same device, so they are no help against a clock. With a single slot they are
    /// none at all: everybody would wait for it.
    /// </summary>
    private bool HasHelpfulDishes
    {
        get
        {
            if (plan.IsInNewKitchen || (goal.IsTimed && plan.Band == Band.Opening))
                return false;
            return goal != LevelGoal.TimedDishes || recipe.SimplerTimedDishes;
        }
    }

    private OrderRange Tips => OrderRange.Within(OrderBounds.Tips, work.At(recipe.TipRate), OrderBounds.Tips.Max);

    private OrderRange ComboPerDish =>
        OrderRange.Around(work.At(recipe.ComboGoldPerDish), OrderBounds.ComboPerDish, Leeway, help.ComboPerDish);

    public Orders Make(Goals goals)
    {
        int goldFromCombos = (int)(goals.gold * work.At(recipe.ComboShare));
        var orders = new Orders
        {
            type = (int)EDemandGenMethod.DGM_Random,
            hardest = Math.Round(plan.UsualDifficulty, 2),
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

    /// <summary>The end of a range that has this value where the row is tuned, and begins at the easiest.</summary>
    private double EndFor(double tuned, double easiest) =>
        plan.UsualDifficulty > 0 ? easiest + (tuned - easiest) / plan.UsualDifficulty : tuned;
}
