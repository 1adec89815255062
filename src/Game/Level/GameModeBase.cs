using Harborbite.ConfigureTable;
using Harborbite.Level.DynamicBalancing;
using Harborbite.Tutorial;
using static Harborbite.Level.ECheckResult;

namespace Harborbite.Level;

/// <summary>The rules of the running level: its limits, goals and tuning, and the verdict that they give in each frame.</summary>
public static class GameModeBase
{
    /// <summary>What <see cref="MaxTime"/> and <see cref="MaxCustomer"/> are in a level without that limit.</summary>
    public const int NoLimit = -1;

    private const int TimeLimitLesson = 4;
    private const int LikesLesson = 5;
    private const int NoBurnLesson = 6;
    private const int NoTrashLesson = 7;
    private const int ComboGoldLesson = 15;
    private const int NoLeaveLesson = 16;

    /// <summary>The optional tutorials about burnt food, which the lesson on the prohibition makes needless.</summary>
    private static readonly IReadOnlyList<int> burntFoodTutorials = [2050, 2051];

    /// <summary>The running level; an empty row, without goals and limits, before the first.</summary>
    public static LevelInfo LevelInfo => Rules.Level;

    /// <summary>The tuning and the orders of this try.</summary>
    public static LevelController LevelController => Rules.Controller ?? throw new InvalidOperationException("No level is loaded.");

    public static bool IsLoaded => Rules.Controller is not null;

    public static bool HasLevel => Rules.Definition is not null;

    /// <summary>The restaurant of the running level.</summary>
    public static int ShopType => LevelInfo.region;

    public static int CurLevelTableID => LevelInfo.id;
    public static GoalType LevelGoal => LevelInfo.Goal;
    public static int CurActivityType => 0;

    // Limits.
    public static ref int MaxCustomer => ref Rules.MaxCustomer;

    /// <summary>The number of customers after which a level without a time limit ends.</summary>
    public static ref int MaxCustomerNum => ref Rules.MaxCustomerNum;

    public static int MaxTime => LevelInfo.HasTime() ? Rules.Controller?.ClockSeconds ?? LevelInfo.limits.timer : NoLimit;
    public static bool HasTimeLimit => MaxTime != NoLimit;

    /// <summary>The level ends with its last customer. Else they come for as long as it runs.</summary>
    public static bool HasCustomerLimit => !HasTimeLimit && GoalTime < 1;

    public static bool IsCanAbandon => !LevelInfo.limits.noTrash;
    public static bool IsCanBurned => !LevelInfo.limits.noBurn;
    public static bool IsCanLastCustomer => !LevelInfo.limits.noAwayVistors;
    public static bool IsCanBooster => !LevelInfo.noBooster;

    /// <summary>The customers that the last extra-customers booster granted.</summary>
    public static ref int ExtraCustomerNum => ref Rules.ExtraCustomerNum;

    /// <summary>The seconds that the last extra-time booster granted.</summary>
    public static ref int ExtraTime => ref Rules.ExtraTime;

    // Goals; one of 0 is met from the start.
    public static int DemandGold => LevelInfo.goals.gold;
    public static int DemandMaxCombo => LevelInfo.goals.maxCombo;
    public static int DemandGood => LevelInfo.goals.likes;
    public static int DemandProduct => LevelInfo.goals.dishes;
    public static int DemandComboGolds => LevelInfo.goals.combo;
    public static int GoalTime => LevelInfo.goals.time;
    public static int DemandFuritCount => LevelInfo.goals.fruit;
    public static int DemandFuritType => LevelInfo.goals.fruitType;
    public static int DemandComboMakeFurit => LevelInfo.goals.fruitCombo;
    public static IReadOnlyList<int> TipIds => LevelInfo.hintTextId ?? (IReadOnlyList<int>)[];

    /// <summary>All goals but the time to hold out, each with how much of it is there.</summary>
    public static IReadOnlyList<(int Reached, int Demand)> Counts =>
    [
        (PlayerLevelData.GetGameSceneTotalGolds(), DemandGold),
        (PlayerLevelData.CurProductCount, DemandProduct),
        (PlayerLevelData.CurMaxCombo, DemandMaxCombo),
        (PlayerLevelData.CurGoodCount, DemandGood),
        (PlayerLevelData.GetGameSceneComboGolds(), DemandComboGolds),
        (PlayerLevelData.CurFurintCount, DemandFuritCount),
    ];

    // Customers; times are in seconds.
    public static bool IsTips => LevelInfo.giveTips;
    public static float MaxWaitTime => Rules.Controller?.WaitTime ?? 0;
    public static float StartWaitTime => (float)LevelInfo.orders.startWait;
    public static float CustomerPresentDelayTime => Rules.Controller?.Spawn ?? 0;
    public static float CustomerPresentPCPOffsetTime => LevelInfo.orders.posiCorrection;
    public static float CustomerPresentNCPOffsetTime => LevelInfo.orders.negCorrection;
    public static float CustomerWaitProductTime => 0;

    // The surge: after how many customers it may begin, how many it brings and how far apart.
    public static int AfterCustomerInc => LevelInfo.orders.rushAfter;
    public static int AfterCustomerIncNum => LevelInfo.orders.numOfVistors;
    public static float AfterCustomerPresentDelay => LevelInfo.orders.refreshTime;

    // The orders as the row describes them; those that customers place come from the LevelController.
    public static int OrderMaxNumPerCus => LevelInfo.orders.randMax;
    public static int OrderMinNumPerCus => LevelInfo.orders.randBase;
    public static EDemandGenMethod OrderType => IsLoaded ? (EDemandGenMethod)LevelInfo.orders.type : EDemandGenMethod.DGM_Random;
    public static int OrderNum => Enum.IsDefined(OrderType) ? LevelInfo.orders.num : 0;
    public static List<List<int>>? FixedProducts => OrderType == EDemandGenMethod.DGM_Fix ? LevelInfo.orders.fixedOrders : null;

    /// <summary>The running level is won and paid.</summary>
    public static ref bool GameWin => ref Rules.GameWin;

    private static LevelRules Rules => Session.Get<LevelRules>();

    public static void Initialize(LevelInfo? levelInfo)
    {
        Session.Set(new LevelRules { Definition = levelInfo });
        LoadGameMode();
        Log.Info("parent initialize!!!");
    }

    /// <summary>Tunes the level to the player, makes its orders and tells the tutorial which rules it has.</summary>
    public static void LoadGameMode()
    {
        if (Rules.Definition is not { } level)
            return;
        var difficulty = DynamicDifficulty.Instance;
        Rules.Controller = LevelControllerFactory.Create(level, difficulty.ControlPoint, difficulty.CheckIfNeedSimpleMode(level));
        MaxCustomer = OrNoLimit(level.limits.visitors);
        MaxCustomerNum = level.limits.visitors;
        Log.Info("Scene reglar load success!!!!");
        OfferLessons();
    }

    public static ECheckResult Check()
    {
        if (!GameInstance.IsRunning)
            return ECR_Normal;
        ECheckResult brokenRule = FindBrokenRule();
        if (brokenRule != ECR_Normal)
            return brokenRule;
        if (IsTimeOver())
            return IsWin() ? ECR_TimeOverWin : ECR_TimeOverFail;
        if (AreCustomersOver())
            return IsWin() ? ECR_CustomerOverWin : ECR_CustomerOverFail;
        return ECR_Normal;
    }

    /// <summary>Whether every goal is met.</summary>
    public static bool IsWin() =>
        Counts.All(static goal => goal.Reached >= goal.Demand) && PlayerLevelData.GetKeepGoalTime() >= GoalTime;

    /// <summary>
    /// Whether a player who leaves now has won: all that the level counts is there, and what it forbids has not happened. One that counts
    /// nothing has to be played to its end.
    /// </summary>
    public static bool IsWonEarly() => Counts.Any(static goal => goal.Demand > 0) && IsWin() && FindBrokenRule() == ECR_Normal;

    private static ECheckResult FindBrokenRule()
    {
        if (!IsCanAbandon && PlayerLevelData.CurAbandonCount > 0)
            return ECR_Abandon;
        if (!IsCanBurned && PlayerLevelData.CurBurnedCount > 0)
            return ECR_Burned;
        if (!IsCanLastCustomer && PlayerLevelData.CurLastCustomerCount > 0)
            return ECR_LastCustomer;
        return ECR_Normal;
    }

    private static int OrNoLimit(int limit) => limit == 0 ? NoLimit : limit;

    private static bool IsTimeOver() =>
        (GoalTime > 0 && PlayerLevelData.GetKeepGoalTime() >= GoalTime)
        || (HasTimeLimit && GameInstance.PlayTime >= MaxTime + GameInstance.AddExtraTime);

    private static bool AreCustomersOver() =>
        IsLoaded && HasCustomerLimit && GameInstance.CustomerKilledCount >= MaxCustomerNum + GameInstance.AddExtraCustomer;

    private static void OfferLessons()
    {
        Offer(TimeLimitLesson, MaxTime > 0);
        Offer(LikesLesson, DemandGood > 0);
        Offer(NoBurnLesson, !IsCanBurned);
        if (!IsCanBurned)
        {
            foreach (var tutorial in burntFoodTutorials)
                BeginnerGuideManager.FinshedOptTutorial(tutorial);
        }
        Offer(NoTrashLesson, !IsCanAbandon);
        Offer(NoLeaveLesson, !IsCanLastCustomer);
        Offer(ComboGoldLesson, DemandComboGolds > 0);

        static void Offer(int lesson, bool applies)
        {
            if (applies)
                BeginnerGuideManager.CheckTutorialInTurn(TriggerType.EnterPanel, lesson);
        }
    }

    private sealed class LevelRules
    {
        public LevelInfo? Definition;
        public LevelController? Controller;
        public int MaxCustomer = NoLimit;
        public int MaxCustomerNum;
        public int ExtraCustomerNum;
        public int ExtraTime;
        public bool GameWin;

        public LevelInfo Level => Definition ?? (field ??= new());
    }
}
