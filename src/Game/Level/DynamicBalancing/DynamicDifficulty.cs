using Harborbite.ConfigureTable;
using Harborbite.Save;

namespace Harborbite.Level.DynamicBalancing;

/// <summary>Whether the control point follows the player or is held at one value by the developer panel.</summary>
public enum DifficultyMode { MinMode = 1, MidMode, MaxMode, DynamicMode }

/// <summary>Makes levels harder for a player who wins and easier for one who loses.</summary>
public sealed class DynamicDifficulty : Singleton<DynamicDifficulty>
{
    public const float MaxPoints = 100;
    public const float MaxBalance = 25;
    public const float DefaultBasePoints = 0;

    /// <summary>With the next loss on the way to a key, a much easier try may come.</summary>
    public const int FreeLosses = 4;

    /// <summary>With so many, it comes for sure.</summary>
    public const int SureLosses = 7;

    // What raises the odds of a much easier try at a key level.
    private const float OddsPerContinue = 0.35f;
    private const float OddsPerHour = 0.015f;
    private const float OddsPerLoss = 0.2f;
    private const int FreeHours = 30;

    // By sub-level.
    private static readonly IReadOnlyList<float> BalanceIncreaseOnMissionCompleted = [10, 15, 25];
    private static readonly IReadOnlyList<float> BalanceDecreaseOnMissionFailed = [10, 10, 10];
    private static readonly IReadOnlyList<float> BaseIncreaseOnMissionCompleted = [1, 2, 6];
    private static readonly IReadOnlyList<float> BaseDecreaseOnMissionFailed = [1, 2, 3];

    public DifficultyMode Mode { get; set; } = DifficultyMode.DynamicMode;

    /// <summary>The player's long-run level.</summary>
    public float BasePoints
    {
        get => (float)(PlayerRuntimeData.SaveDataRef?.BasePoints ?? DefaultBasePoints);
        set => PlayerRuntimeData.SaveDataRef?.BasePoints = Math.Clamp(value, 0, MaxPoints);
    }

    /// <summary>The recent run of wins and losses.</summary>
    public float BalancePoints
    {
        get => (float)(PlayerRuntimeData.SaveDataRef?.BalancePoints ?? 0);
        set => PlayerRuntimeData.SaveDataRef?.BalancePoints = Math.Clamp(value, -MaxBalance, MaxBalance);
    }

    /// <summary>From 0, the easiest, to 1, the hardest.</summary>
    public float ControlPoint => Mode switch
    {
        DifficultyMode.MinMode => 0,
        DifficultyMode.MidMode => 0.5f,
        DifficultyMode.MaxMode => 1,
        _ => Math.Clamp(BasePoints + BalancePoints, 0, MaxPoints) / MaxPoints,
    };

    /// <summary>The chance that a player who is stuck at a key level of a city gets a much easier try; 1 and more is certain.</summary>
    public static float SimpleModeOdds(LevelInfo levelInfo)
    {
        var record = PlayerStatistics.Instance.GetMissionData(levelInfo.id) ?? new MissionData();
        var hours = record.FirstDateTimeMissionFailed is { Ticks: > 0 } first ? (int)(Time.UtcNow - first).TotalHours : 0;
        var losses = LossesOnTheWayTo(levelInfo);
        var odds = OddsPerContinue * record.ContinueBoostUsedCount
            + OddsPerHour * Math.Max(0, hours - FreeHours)
            + OddsPerLoss * Math.Max(0, losses - FreeLosses);
        if (losses >= SureLosses)
            odds = Math.Max(1, odds);
        Log.Info($"boost used count: {record.ContinueBoostUsedCount}");
        Log.Info($"hours count: {hours}");
        Log.Info($"fail count: {losses}");
        Log.Info($"odds: {odds}");
        return odds;
    }

    /// <summary>Whoever has lost a much easier try gets another: the odds only rise, and the luck that they have to beat stays.</summary>
    public bool CheckIfNeedSimpleMode(LevelInfo levelInfo) =>
        HasMuchEasierTries(levelInfo) && SimpleModeOdds(levelInfo) > LuckAt(levelInfo);

    /// <summary>Whether the player has lost so often on the way to a key that the game does all it can to help.</summary>
    public static bool IsStuckAt(LevelInfo level) => HasMuchEasierTries(level) && LossesOnTheWayTo(level) > FreeLosses;

    public void OnMissionStartedEvent(LevelInfo level)
    {
        PlayerStatistics.Instance.OnMissionStarted(level);
        LogEvent("Started", level);
    }

    /// <summary>
    /// A stretch of the festival's map has to be won in one go, so its levels do not get harder with each win on the way.
    /// </summary>
    public void OnMissionCompletedEvent(LevelInfo level)
    {
        PlayerStatistics.Instance.OnMissionCompleted(level);
        LogEvent("Completed", level);
        if (level.levelType != (int)LevelType.LT_ActivityMap)
            AddPoints(ForSubLevel(BalanceIncreaseOnMissionCompleted, level), ForSubLevel(BaseIncreaseOnMissionCompleted, level));
    }

    public void OnMissionFailTriggeredEvent(LevelInfo level)
    {
        PlayerStatistics.Instance.OnMissionFailTriggered(level);
        LogEvent("Fail Triggered", level);
    }

    /// <summary>
    /// Many wins pile up points beyond the highest difficulty. One loss uses them up, so that every further one makes the next try easier.
    /// </summary>
    public void OnMissionFailedEvent(LevelInfo level)
    {
        PlayerStatistics.Instance.OnMissionFailed(level);
        LogEvent("Failed", level);
        float fall = ForSubLevel(BalanceDecreaseOnMissionFailed, level);
        BalancePoints = Math.Min(BalancePoints, MaxPoints - BasePoints + fall);
        AddPoints(-fall, -ForSubLevel(BaseDecreaseOnMissionFailed, level));
    }

    private static bool HasMuchEasierTries(LevelInfo level) =>
        level.IsCityLevel() && CDManager.Table<LevelInfoTable>().IsKeyLevel(level.id);

    /// <summary>The losses at this sub-level and at those of its level that come before it: the key takes them all.</summary>
    private static int LossesOnTheWayTo(LevelInfo level) => RecordsOnTheWayTo(level).Sum(record => record.MissionFailedCount);

    /// <summary>From 0 to 1: nobody chooses the millisecond in which he first loses.</summary>
    private static float LuckAt(LevelInfo level) =>
        (RecordsOnTheWayTo(level).Min(record => record.FirstDateTimeMissionFailed)?.Millisecond ?? 0) / 1000f;

    private static IEnumerable<MissionData> RecordsOnTheWayTo(LevelInfo level) => Enumerable
        .Range(0, LevelInfoTable.GetLevelSubID(level.id))
        .Select(before => PlayerStatistics.Instance.GetMissionData(level.id - before)).OfType<MissionData>();

    private static float ForSubLevel(IReadOnlyList<float> bySubLevel, LevelInfo level) =>
        bySubLevel[LevelInfoTable.FixedSubLevel(level.subLvl) - 1];

    private static void LogEvent(string name, LevelInfo level) =>
        Log.Info($"Dynamic Difficulty: Mission {name} Event Received!{level.lvl}-{level.subLvl}");

    private void AddPoints(float balance, float longRun)
    {
        BalancePoints += balance;
        BasePoints += longRun;
        Log.Info($"Dynamic Difficulty: {BasePoints}:{BalancePoints}");
    }
}
