using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Levels;

/// <summary>
/// Makes one level row from its plan and its hardness. These give its <see cref="Workload"/>, from which follow its goal, its limits and,
/// by the <see cref="OrderMaker"/>, its orders; last of all, <see cref="PerfectPlay"/> sees to it that it can be won.
/// </summary>
public sealed class LevelMaker(RowPlan plan, Menu menu, float hardness)
{
    private const double ExpectedTipShare = 0.13;
    private const int ComboDiamonds = 2;
    private const int RecommendDevices = 1;
    private const int RecommendIngredients = 2;

    /// <summary>Players at large lose at this many times the average cook's odds.</summary>
    private const double PlayersLossOdds = 2.5;

    private readonly Workload work = new(plan, menu, hardness);
    private readonly RestaurantRecipe recipe = plan.Recipe;
    private readonly int level = plan.Level;
    private readonly int subLevel = plan.SubLevel;

    /// <summary>Whoever hears of upgrades before every level soon listens no more.</summary>
    private bool IsWorthAnUpgrade => level == recipe.UpgradeHintsFrom || (level > recipe.UpgradeHintsFrom && plan.IsDemanding);

    /// <summary>The chance, in percent, that the level drops its diamonds.</summary>
    private int DiamondChance
    {
        get
        {
            if (plan.Goal.IsForCombos)
                return 100;
            if (plan.Grade == 0)
                return 0;
            return subLevel == LevelTable.SubLevelCount ? 100 : 50;
        }
    }

    public static int KeysNeeded(int level) => level % LevelInfoTable.LevelsPerBlock == 1 ? level - 1 : 0;

    /// <summary>Why nobody could win the row; null if somebody can.</summary>
    public string? FaultOf(LevelInfo row) => new PerfectPlay(row, work.DishPrice).Fault;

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
            grindGroup = (level - 1) / LevelInfoTable.LevelsPerBlock + 1,
            goals = goals,
            limits = MakeLimits(),
            rewards = MakeRewards(),
            orders = new OrderMaker(plan, work).Make(goals),
            giveTips = true,
            hintTextId = LevelHints.Of(plan),
            upgradeRecom = RecommendUpgrades(goals),
            failureRate = Workload.RoundTo(1, 100 - 100 * plan.AimedWins / double.Lerp(PlayersLossOdds, 1, plan.AimedWins)),
        };
        new PerfectPlay(row, work.DishPrice).ShortenGaps();
        if (recipe.IsForEvent)
            PutOnEventMap(row);
        plan.Overrides?.Invoke(row);
        return row;
    }

    private int RecommendUpgrades(Goals goals)
    {
        if (!IsWorthAnUpgrade)
            return 0;
        return goals.gold > 0 ? RecommendIngredients : RecommendDevices;
    }

    private Goals MakeGoals() => plan.Goal switch
    {
        LevelGoal.Gold or LevelGoal.TimedGold =>
            new() { gold = Workload.RoundTo(5, work.CountedDishes * work.DishPrice * (1 + ExpectedTipShare)) },
        LevelGoal.Dishes or LevelGoal.TimedDishes => new() { dishes = work.CountedDishes },
        LevelGoal.Likes or LevelGoal.TimedLikes =>
            new() { likes = Workload.RoundTo(1, work.CountedCustomers * work.At(recipe.LikeShare)) },
        LevelGoal.Combo or LevelGoal.TimedCombo =>
            new() { combo = Workload.RoundTo(10, work.CountedDishes * work.At(recipe.ComboGoldPerDish)) },
        _ => new() { time = Workload.RoundTo(5, work.ServingSeconds) },
    };

    private Limits MakeLimits() => new()
    {
        timer = work.Timer,
        visitors = plan.Goal.IsTimed || plan.Goal == LevelGoal.HoldOut ? 0 : work.Customers,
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
        diamond = plan.Grade + (plan.Goal.IsForCombos ? ComboDiamonds : 0),
        diamondDrop = DiamondChance,
    };

    /// <summary>There a level leads to the next one, unless its last word is another. It pays by its check points alone.</summary>
    private void PutOnEventMap(LevelInfo row)
    {
        row.levelType = (int)LevelType.LT_ActivityMap;
        row.checkPoint = level == plan.Restaurant.FirstLevel;
        row.nextId = level < plan.Restaurant.LastLevel ? [row.id + LevelInfoTable.MainLevelMask] : [];
        row.goldCardsNeeded = 0;
        row.upgradeRecom = 0;
        row.rewards = new Rewards();
    }
}
