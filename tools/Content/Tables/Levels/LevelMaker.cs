using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;

namespace Harborbite.Content.Tables.Levels;

/// <summary>Works out one level row from its plan and its hardness.</summary>
public sealed class LevelMaker(RowPlan plan, Menu menu, float hardness)
{
    /// <summary>Levels open in blocks of this many, each behind a gate that asks for all keys before it.</summary>
    public const int BlockSize = 10;

    public const double WalkSeconds = 4;

    private const double StartWaitSeconds = 1;
    private const int SecondsBetweenRushing = 1;
    private const double ExpectedTipShare = 0.13;
    private const double DefaultComplexity = 6;
    private const int ComboDiamonds = 2;
    private const int RecommendDevices = 1;
    private const int RecommendIngredients = 2;

    /// <summary>Smaller orders do not make a combo goal easier: there is nothing to serve in a row.</summary>
    private const double LeastComboDensity = 1.8;

    /// <summary>How much longer the customers wait at the lowest difficulty.</summary>
    private const double EasedPatience = 0.5;

    /// <summary>
    /// The same when a gold goal has no timer. Such rows keep to one pace: customers who come sooner and order more, for the combos, are no
    /// help to slow hands.
    /// </summary>
    private const double EasedSteadyPatience = 1;

    /// <summary>
    /// Where the goal is to serve guests well, the lowest difficulty leaves this share of their orders' size and of the dishes' complexity.
    /// </summary>
    private const double EasedOrders = 0.6;

    /// <summary>There each guest also comes this many times later, unless a timer runs.</summary>
    private const double EasedGap = 1.5;

    /// <summary>
    /// How much of the way from its easiest to its hardest a row may go beyond where it was tuned. Who wins every star early on meets the
    /// first restaurants at the highest difficulty, long before whoever takes only the keys.
    /// </summary>
    private const double MostStrain = 0.08;

    /// <summary>The same for the dishes that are ordered before a timer ends: with too few, the fastest cook misses his goal.</summary>
    private const double MostTimedStrain = 0.02;

    /// <summary>Players at large lose at this many times the average cook's odds.</summary>
    private const double PlayersLossOdds = 2.5;

    private readonly RestaurantRecipe recipe = plan.Recipe;
    private readonly int level = plan.Level;
    private readonly int subLevel = plan.SubLevel;

    private bool IsTimed => plan.Goal is LevelGoal.TimedGold or LevelGoal.TimedDishes or LevelGoal.TimedLikes or LevelGoal.TimedCombo;
    private bool IsForService => plan.Goal is LevelGoal.Dishes or LevelGoal.Likes or LevelGoal.TimedLikes or LevelGoal.HoldOut;
    private bool IsForCombos => plan.Goal is LevelGoal.Combo or LevelGoal.TimedCombo;
    private bool IsOnWayToKey => subLevel <= plan.KeySubLevel;
    private bool IsClockCut => recipe.CutGoals.Contains(plan.Goal) && IsOnWayToKey;
    private bool IsSteady => plan.Goal == LevelGoal.Gold;
    private float PaceShare => !IsOnWayToKey ? 1 : IsClockCut ? recipe.CutPace : IsSteady ? recipe.SteadyPace : 1;
    private float PaceLeeway => IsSteady ? 0 : recipe.Leeway;
    private int Customers => plan.Special?.Customers ?? RoundTo(1, Math.Max(recipe.Customers.X, At(recipe.Customers)));
    private double Patience => OrderBounds.Patience.Clamp(At(recipe.PatienceSeconds));
    private double Gap => OrderBounds.Spawn.Clamp(AtPace(recipe.SecondsBetweenCustomers));
    private double Density =>
        OrderBounds.Density.Clamp(Math.Max(IsForCombos ? LeastComboDensity : 0, AtPace(recipe.DishesPerCustomer)));
    private double Plates => menu.HasTowers(level) ? Math.Max(1, AtPace(recipe.PlatesPerDish)) : 1;
    private double RushSeconds => StartWaitSeconds + WalkSeconds + Customers * Gap;
    private double NeededSeconds => RushSeconds * (IsClockCut ? 1 - recipe.ClockCut * hardness : 1) + At(recipe.SpareSeconds);
    private int Timer => IsTimed ? RoundTo(5, NeededSeconds) : 0;

    /// <summary>
    /// The customers on whom the goal counts. It follows the timer's rounding, so that a little harder is never much harder.
    /// </summary>
    private double Counted => IsTimed ? Customers * Timer / NeededSeconds : Customers;

    private int Dishes => RoundTo(1, Counted * Density);

    private double DishPrice =>
        menu.MeanPrice(level, recipe.Cravings) * Plates ?? float.Lerp(recipe.DishPrice.X, recipe.DishPrice.Y, plan.Progress);

    /// <summary>Why nobody could win the row; null if somebody can.</summary>
    public string? FaultOf(LevelInfo row) => new PerfectPlay(row, DishPrice).Fault;

    public LevelInfo Make()
    {
        var goals = MakeGoals();
        var row = new LevelInfo
        {
            id = LevelInfoTable.MakeLevelID(recipe.Id, level, subLevel),
            region = recipe.Id,
            cityId = plan.City,
            lvl = level,
            subLvl = subLevel,
            diff = plan.Grade,
            goldCardsNeeded = KeysNeeded(level),
            grindGroup = (level - 1) / BlockSize + 1,
            goals = goals,
            limits = MakeLimits(),
            rewards = MakeRewards(),
            orders = MakeOrders(goals),
            giveTips = true,
            hintTextId = LevelHints.Of(plan),
            upgradeRecom = level < recipe.UpgradeHintsFrom ? 0 : goals.gold > 0 ? RecommendIngredients : RecommendDevices,
            failureRate = RoundTo(1, 100 - 100 * plan.AimedWins / double.Lerp(PlayersLossOdds, 1, plan.AimedWins)),
        };
        LetEnoughCome(row);
        if (recipe.IsForEvent)
            PutOnEventMap(row);
        plan.LastWord?.Invoke(row);
        return row;
    }

    public static int KeysNeeded(int level) => level % BlockSize == 1 ? level - 1 : 0;

    private static int RoundTo(int step, double value) => Math.Max(1, (int)Math.Round(value / step)) * step;

    private static (double Min, double Max) Around(double value, OrderBounds bounds, float leeway) =>
        (bounds.Clamp(Math.Round(value * (1 - leeway), 2)), bounds.Clamp(Math.Round(value * (1 + leeway), 2)));

    /// <summary>There a level leads to the next one, unless its last word is another. It pays by its check points alone.</summary>
    private void PutOnEventMap(LevelInfo row)
    {
        (row.levelType, row.checkPoint) = ((int)LevelType.LT_ActivityMap, level == recipe.FirstLevel);
        row.nextId = level < recipe.LastLevel ? [row.id + LevelInfoTable.MainLevelMask] : [];
        (row.goldCardsNeeded, row.upgradeRecom, row.rewards) = (0, 0, new Rewards());
    }

    private double At(Vector2 range) => float.Lerp(range.X, range.Y, hardness);

    private double AtPace(Vector2 range) => float.Lerp(range.X, range.Y, hardness * PaceShare);

    private Goals MakeGoals() => plan.Goal switch
    {
        LevelGoal.Gold or LevelGoal.TimedGold => new() { gold = RoundTo(5, Dishes * DishPrice * (1 + ExpectedTipShare)) },
        LevelGoal.Dishes or LevelGoal.TimedDishes => new() { dishes = Dishes },
        LevelGoal.Likes or LevelGoal.TimedLikes => new() { likes = RoundTo(1, Counted * At(recipe.LikeShare)) },
        LevelGoal.Combo or LevelGoal.TimedCombo => new() { combo = RoundTo(10, Dishes * At(recipe.ComboGoldPerDish)) },
        _ => new() { time = RoundTo(5, RushSeconds) },
    };

    private Limits MakeLimits() => new()
    {
        timer = Timer,
        visitors = IsTimed || plan.Goal == LevelGoal.HoldOut ? 0 : Customers,
        noBurn = plan.Prohibition == Prohibition.NoBurn,
        noTrash = plan.Prohibition == Prohibition.NoTrash,
        noAwayVistors = plan.Prohibition == Prohibition.NoLeave,
    };

    /// <summary>
    /// Hard levels drop diamonds: by chance on their first sub-levels, for certain on the last. A combo goal pays nothing but its combo
    /// gold, and makes up for the rest in diamonds.
    /// </summary>
    private Rewards MakeRewards() => new()
    {
        goldCard = subLevel == plan.KeySubLevel ? 1 : 0,
        star = subLevel == plan.TicketSubLevel ? 1 : 0,
        diamond = plan.Grade + (IsForCombos ? ComboDiamonds : 0),
        diamondDrop = IsForCombos ? 100 : plan.Grade == 0 ? 0 : subLevel == LevelTable.SubLevelCount ? 100 : 50,
    };

    private Orders MakeOrders(Goals goals)
    {
        var orders = new Orders
        {
            type = (int)EDemandGenMethod.DGM_Random,
            startWait = StartWaitSeconds,
            randBase = 1,
            randMax = 3,
            numOfVistors = plan.Rush,
            refreshTime = SecondsBetweenRushing,
            maxCombo = (int)(goals.gold * Math.Max(0, At(recipe.ComboShare))),
            dishGroupWeight = recipe.Cravings?.ToDictionary(
                craving => $"{DishGroupInfoTable.MakeGroupID(plan.City, recipe.Id, int.Parse(craving.Key))}", craving => craving.Value),
        };
        orders.minWait = OrderBounds.Patience.Clamp(Math.Round(Patience * (1 - recipe.PatienceLeeway), 2));
        orders.maxWait = OrderBounds.Patience.Clamp(Math.Round(Patience * (1 + (IsSteady ? EasedSteadyPatience : EasedPatience)), 2));
        (orders.minSpawn, orders.maxSpawn) = Around(Gap, OrderBounds.Spawn, PaceLeeway);
        (orders.minDensity, orders.maxDensity) = Around(Density, OrderBounds.Density, PaceLeeway);
        (orders.minCmplx, orders.maxCmplx) =
            Around(menu.MeanComplexity(level, recipe.Cravings) * Plates ?? DefaultComplexity, OrderBounds.Complexity);
        if (IsForService)
            EaseService(orders);
        (orders.minTips, orders.maxTips) = (OrderBounds.Tips.Clamp(Math.Round(At(recipe.TipRate), 2)), OrderBounds.Tips.Max);
        (orders.minCpd, orders.maxCpd) = Around(At(recipe.ComboGoldPerDish), OrderBounds.ComboPerDish);
        StayNearTuning(orders);
        return orders;
    }

    /// <summary>Leaves a row as it is at its usual difficulty, and narrows how far another difficulty moves it from there.</summary>
    private void StayNearTuning(Orders orders)
    {
        double usual = plan.UsualDifficulty;
        double reach = ReachOf(MostStrain);
        double paceReach = IsTimed ? ReachOf(MostTimedStrain) : reach;
        (orders.minWait, orders.maxWait) = Narrow(orders.minWait, orders.maxWait, 1 - usual, reach);
        if (IsTimed)
            orders.maxSpawn = Math.Round(double.Lerp(orders.minSpawn, orders.maxSpawn, usual), 2);
        else
            (orders.minSpawn, orders.maxSpawn) = Narrow(orders.minSpawn, orders.maxSpawn, IsForService ? 1 - usual : usual, reach);
        (orders.minDensity, orders.maxDensity) = Narrow(orders.minDensity, orders.maxDensity, IsForService ? usual : 1 - usual, paceReach);
        (orders.minCmplx, orders.maxCmplx) = Narrow(orders.minCmplx, orders.maxCmplx, usual, reach);
        (orders.minTips, orders.maxTips) = Narrow(orders.minTips, orders.maxTips, 1 - usual, reach);
        (orders.minCpd, orders.maxCpd) = Narrow(orders.minCpd, orders.maxCpd, usual, reach);

        double ReachOf(double strain) => usual + strain < 1 ? strain / (1 - usual) : 1;

        static (double Min, double Max) Narrow(double min, double max, double tunedAt, double reach)
        {
            double tuned = double.Lerp(min, max, tunedAt);
            return (Math.Round(double.Lerp(tuned, min, reach), 2), Math.Round(double.Lerp(tuned, max, reach), 2));
        }
    }

    /// <summary>However hard the clock makes the row, it can be won.</summary>
    private void LetEnoughCome(LevelInfo row)
    {
        var longestGap = OrderBounds.Spawn.Clamp(Math.Floor(100 * new PerfectPlay(row, DishPrice).LongestGap) / 100);
        row.orders.maxSpawn = Math.Min(row.orders.maxSpawn, longestGap);
        row.orders.minSpawn = Math.Min(row.orders.minSpawn, longestGap);
    }

    private void EaseService(Orders orders)
    {
        orders.minDensity = OrderBounds.Density.Clamp(Math.Round(orders.minDensity * EasedOrders, 2));
        orders.minCmplx = OrderBounds.Complexity.Clamp(Math.Round(orders.minCmplx * EasedOrders, 2));
        if (!IsTimed)
            orders.maxSpawn = OrderBounds.Spawn.Clamp(Math.Round(orders.maxSpawn * EasedGap, 2));
    }

    private (double Min, double Max) Around(double value, OrderBounds bounds) => Around(value, bounds, recipe.Leeway);
}
