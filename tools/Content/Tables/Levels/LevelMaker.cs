using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;

namespace Harborbite.Content.Tables.Levels;

/// <summary>Works out one level row from its restaurant's recipe.</summary>
public sealed class LevelMaker(int city, RestaurantRecipe recipe, Menu menu, int level, int subLevel, SpecialLevel? special)
{
    /// <summary>Levels open in blocks of this many, each behind a gate that asks for all keys before it.</summary>
    public const int BlockSize = 10;

    public const double WalkSeconds = 4;

    private const double StartWaitSeconds = 1;
    private const double ExpectedTipShare = 0.13;
    private const double DefaultComplexity = 3;
    private const int RecommendDevices = 1;
    private const int RecommendIngredients = 2;

    private int MainIndex => level - recipe.FirstLevel;
    private int RowIndex => MainIndex * LevelTable.SubLevelCount + subLevel - 1;
    private float Progress => (float)MainIndex / Math.Max(1, recipe.LastLevel - recipe.FirstLevel);
    private int Beat => Cycle(recipe.Rhythm, MainIndex);
    private int Grade => Math.Clamp(Beat - 1, 0, 2);

    private float Hardness => special?.Hardness
        ?? Math.Clamp(Progress * recipe.Growth + (subLevel - 1) * recipe.SubLevelStep + Beat * recipe.RhythmStep, 0, 1);

    private LevelGoal Goal => special?.Goal ?? Cycle(recipe.Goals, RowIndex);
    private bool IsTimed => Goal is LevelGoal.TimedGold or LevelGoal.TimedDishes or LevelGoal.TimedLikes or LevelGoal.TimedCombo;
    private int Customers => special?.Customers ?? RoundTo(1, At(recipe.Customers));
    private int Dishes => RoundTo(1, Customers * At(recipe.DishesPerCustomer));
    private double Plates => menu.HasTowers(level) ? At(recipe.PlatesPerDish) : 1;
    private double RushSeconds => StartWaitSeconds + WalkSeconds + Customers * At(recipe.SecondsBetweenCustomers);

    public LevelInfo Make()
    {
        var goals = MakeGoals();
        return new LevelInfo
        {
            id = LevelInfoTable.MakeLevelID(recipe.Id, level, subLevel),
            region = recipe.Id,
            cityId = city,
            lvl = level,
            subLvl = subLevel,
            diff = Grade,
            goldCardsNeeded = KeysNeeded(level),
            grindGroup = (level - 1) / BlockSize + 1,
            goals = goals,
            limits = MakeLimits(),
            rewards = MakeRewards(),
            orders = MakeOrders(goals),
            giveTips = true,
            upgradeRecom = level < recipe.UpgradeHintsFrom ? 0 : goals.gold > 0 ? RecommendIngredients : RecommendDevices,
            failureRate = RoundTo(1, float.Lerp(5, 80, Hardness)),
        };
    }

    public static int KeysNeeded(int level) => level % BlockSize == 1 ? level - 1 : 0;

    private static T Cycle<T>(List<T> list, int index) => list[index % list.Count];

    private static int RoundTo(int step, double value) => Math.Max(1, (int)Math.Round(value / step)) * step;

    private double At(Vector2 range) => float.Lerp(range.X, range.Y, Hardness);

    private Goals MakeGoals()
    {
        var price = menu.MeanPrice(level) * Plates ?? float.Lerp(recipe.DishPrice.X, recipe.DishPrice.Y, Progress);
        return Goal switch
        {
            LevelGoal.Gold or LevelGoal.TimedGold => new() { gold = RoundTo(5, Dishes * price * (1 + ExpectedTipShare)) },
            LevelGoal.Dishes or LevelGoal.TimedDishes => new() { dishes = Dishes },
            LevelGoal.Likes or LevelGoal.TimedLikes => new() { likes = RoundTo(1, Customers * At(recipe.LikeShare)) },
            LevelGoal.Combo or LevelGoal.TimedCombo => new() { combo = RoundTo(10, Dishes * At(recipe.ComboGoldPerDish)) },
            _ => new() { time = RoundTo(5, RushSeconds) },
        };
    }

    private Limits MakeLimits()
    {
        var prohibition = special?.Prohibition ?? Goal switch
        {
            // Without it the time would simply pass.
            LevelGoal.HoldOut => Prohibition.NoLeave,
            _ => level >= recipe.ProhibitionsFrom ? Cycle(recipe.Prohibitions, RowIndex) : Prohibition.None,
        };
        return new Limits
        {
            timer = IsTimed ? RoundTo(5, RushSeconds + At(recipe.SpareSeconds)) : 0,
            visitors = IsTimed || Goal == LevelGoal.HoldOut ? 0 : Customers,
            noBurn = prohibition == Prohibition.NoBurn,
            noTrash = prohibition == Prohibition.NoTrash,
            noAwayVistors = prohibition == Prohibition.NoLeave,
        };
    }

    /// <summary>Hard levels drop diamonds: by chance on their first sub-levels, for certain on the last.</summary>
    private Rewards MakeRewards() => new()
    {
        goldCard = subLevel == Cycle(recipe.Keys, MainIndex) ? 1 : 0,
        star = subLevel == Cycle(recipe.Tickets, MainIndex) ? 1 : 0,
        diamond = Grade,
        diamondDrop = Grade == 0 ? 0 : subLevel == LevelTable.SubLevelCount ? 100 : 50,
    };

    private Orders MakeOrders(Goals goals)
    {
        var orders = new Orders
        {
            type = (int)EDemandGenMethod.DGM_Random,
            startWait = StartWaitSeconds,
            randBase = 1,
            randMax = 3,
            maxCombo = (int)(goals.gold * At(recipe.ComboShare)),
        };
        (orders.minWait, orders.maxWait) = Around(At(recipe.PatienceSeconds), OrderBounds.Patience);
        (orders.minSpawn, orders.maxSpawn) = Around(At(recipe.SecondsBetweenCustomers), OrderBounds.Spawn);
        (orders.minDensity, orders.maxDensity) = Around(At(recipe.DishesPerCustomer), OrderBounds.Density);
        (orders.minCmplx, orders.maxCmplx) = Around(menu.MeanComplexity(level) * Plates ?? DefaultComplexity, OrderBounds.Complexity);
        (orders.minTips, orders.maxTips) = Around(At(recipe.TipRate), OrderBounds.Tips);
        (orders.minCpd, orders.maxCpd) = Around(At(recipe.ComboGoldPerDish), OrderBounds.ComboPerDish);
        return orders;
    }

    private (double Min, double Max) Around(double value, OrderBounds bounds) =>
        (bounds.Clamp(Math.Round(value * (1 - recipe.Leeway), 2)), bounds.Clamp(Math.Round(value * (1 + recipe.Leeway), 2)));
}
