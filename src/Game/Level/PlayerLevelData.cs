using Harborbite.ConfigureTable;

namespace Harborbite.Level;

/// <summary>What the player has achieved, and done wrong, in the running level.</summary>
public static partial class PlayerLevelData
{
    /// <summary>Food thrown away.</summary>
    public static ref int CurAbandonCount => ref Tally.Thrown;

    public static ref int CurBurnedCount => ref Tally.Burnt;

    /// <summary>Customers who left unserved.</summary>
    public static ref int CurLastCustomerCount => ref Tally.LostCustomers;

    /// <summary>Dishes served.</summary>
    public static ref int CurProductCount => ref Tally.Dishes;

    public static ref int CurServerCustomerCount => ref Tally.ServedCustomers;

    /// <summary>Likes.</summary>
    public static ref int CurGoodCount => ref Tally.Likes;

    /// <summary>Gold from the prices of dishes.</summary>
    public static ref int CurEarnGolds => ref Tally.PriceGold;

    public static ref int CurTip => ref Tally.Tips;
    public static ref int CurComboGolds => ref Tally.ComboGold;
    public static int CurComboDishGolds { get => Tally.ComboDishGold; private set => Tally.ComboDishGold = value; }

    /// <summary>The level's score for the fruit run.</summary>
    public static ref int CurComboScore => ref Tally.ComboScore;

    /// <summary>How many combos reached the maximum.</summary>
    public static ref int CurMaxCombo => ref Tally.MaxCombos;

    /// <summary>How often the maximum was announced.</summary>
    public static int LevelMaxComboCount { get => Tally.AnnouncedMaxCombos; private set => Tally.AnnouncedMaxCombos = value; }

    public static ref int CurFurintCount => ref Tally.Fruit;

    /// <summary>The level was continued after a loss.</summary>
    public static ref bool IsUseResume => ref Tally.IsResumed;

    /// <summary>The sum of the frames played, in seconds.</summary>
    public static ref float IntervalTime => ref Tally.Seconds;

    /// <summary>Uses by booster.</summary>
    public static IReadOnlyDictionary<int, int> BoostUsed => Tally.Boosters;

    /// <summary>
    /// The seconds of a time goal that the player has held out. It follows the level's clock, so no screen has to drive it.
    /// </summary>
    public static float KeepGoalTime => (float)Math.Min(GameInstance.PlayTime, GameModeBase.GoalTime);

    private static Tallies Tally => Session.Get<Tallies>();

    /// <summary>Begins a level with empty tallies and no combo.</summary>
    public static void Initialize()
    {
        Session.Set(new Tallies());
        ComboInfoTable.Reset();
    }

    public static bool ContinueBoostUsed() => IsUseResume;

    public static void OnBoostUsed(int boostID) => Tally.Boosters[boostID] = BoostUsed.GetValueOrDefault(boostID) + 1;

    public static int GetGameSceneTotalGolds() => CurEarnGolds + CurTip + CurComboGolds;

    public static int GetGameSceneComboGolds() => CurComboGolds + CurComboDishGolds;

    public static int GetGameSceneComboAllGolds() => CurComboGolds;

    public static float GetKeepGoalTime() => KeepGoalTime;

    public static void UpdateComboGolds(int price) => CurComboDishGolds += price;

    /// <summary>Forgets the gold and the score once they are paid; the counts stay.</summary>
    public static void GameWinOrFailReset()
    {
        CurEarnGolds = 0;
        CurTip = 0;
        CurComboGolds = 0;
        CurComboDishGolds = 0;
        CurComboScore = 0;
    }

    /// <summary>Forgives whatever the level forbids, for a second chance.</summary>
    public static void ResumeLimitTarget()
    {
        if (!GameModeBase.IsCanAbandon)
            CurAbandonCount = 0;
        if (!GameModeBase.IsCanBurned)
            CurBurnedCount = 0;
        if (!GameModeBase.IsCanLastCustomer)
            CurLastCustomerCount = 0;
    }

    /// <summary>The progress towards a gold, like or dish goal; 0 for the other kinds.</summary>
    public static int GoalReached(LevelInfo level) => level.Goal switch
    {
        GoalType.ForGolds => GetGameSceneTotalGolds(),
        GoalType.ForLikes => CurGoodCount,
        GoalType.ForDishes => CurProductCount,
        _ => 0,
    };

    /// <summary>Combo gold for each dish served; null while there is none.</summary>
    public static float? ComboPerDish() => CurProductCount > 0 ? (float)CurComboGolds / CurProductCount : null;

    private sealed class Tallies
    {
        public readonly Dictionary<int, int> Boosters = [];
        public int Thrown;
        public int Burnt;
        public int LostCustomers;
        public int Dishes;
        public int ServedCustomers;
        public int Likes;
        public int PriceGold;
        public int Tips;
        public int ComboGold;
        public int ComboDishGold;
        public int ComboScore;
        public int MaxCombos;
        public int AnnouncedMaxCombos;
        public int Fruit;
        public bool IsResumed;
        public float Seconds;
    }
}
