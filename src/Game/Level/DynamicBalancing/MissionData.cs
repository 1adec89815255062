/*
 * Gathers what happened in one level's tries, so that LevelController can ease the next one.
 * PlayerStatistics passes the events on to it; the results come from PlayerLevelData and, on a
 * loss, the tuning comes from the loaded LevelController. Counts and best results build up over
 * the tries, while each loss with a loaded controller overwrites the tuning.
 */
using Harborbite.ConfigureTable;

namespace Harborbite.Level.DynamicBalancing;

/// <summary>
/// The statistics of one level, from which the dynamic difficulty tunes the next try. Every field is kept in the statistics file.
/// </summary>
[Serializable]
public sealed class MissionData : IDDNAEventListener
{
#pragma warning disable IDE0052 // Some counts are read by nothing but the file.
    private int _missionStartedCount;
    private int _missionCompletedCount;
    private int _missionFailedCount;
    private int _missionFailTriggeredCount;
    private int _missionAbandonedCount;
    private int _boosterUsedCount;
#pragma warning restore IDE0052

    public int MissionFailedCount => _missionFailedCount;
    public int BoosterUsedCount => _boosterUsedCount;

    /// <summary>
    /// Can raise the upper end of the level's combo range: a record of 5 makes it 1.2 * 5 = 6,
    /// unless the level's own maxCpd is higher.
    /// </summary>
    public float ComboPerDishMax { get; set; }
    public float ComboPerDishMin { get; set; }
    /// <summary>
    /// What is missing from the goal sets the help in simple mode. With a goal of 20 dishes and a
    /// best of 15, the supply may grow to 25 even if fewer were planned.
    /// </summary>
    public int GoalReachedMax { get; set; }

    // The tuning of the last lost try.
    public float Spawn { get; set; }
    public float WaitTime { get; set; }
    public float Density { get; set; }
    /// <summary>
    /// LevelController takes a 0 here, as in ComboPerDish, for no earlier value.
    /// </summary>
    public float Complexity { get; set; }
    public int Combo { get; set; }
    public float TipsRate { get; set; }
    public float ComboPerDish { get; set; }
    public int DishNum { get; set; }
    public int OrderNum { get; set; }
    public float ControlPoint { get; set; }

    public int ContinueBoostUsedCount { get; set; }
    public DateTime? LastDateTimeMissionFailed { get; set; }
    public DateTime? LastDateTimeMissionStarted { get; set; }
    public DateTime? FirstDateTimeMissionFailed { get; set; }
    public float LostCustomerHappinessMax { get; set; }

    public void OnMissionStarted(LevelInfo level)
    {
        _missionStartedCount++;
        LastDateTimeMissionStarted = Time.UtcNow;
    }

    /// <summary>
    /// A win leaves the tuning of the last loss in place.
    /// </summary>
    public void OnMissionCompleted(LevelInfo level)
    {
        _missionCompletedCount++;
        KeepComboRange();
        KeepBestProgress(level);
    }

    public void OnMissionFailed(LevelInfo level)
    {
        // Null when no game mode is loaded. The loss still counts and its progress is kept, but
        // the tuning stays that of an earlier loss.
        var tuning = GameModeBase.IsLoaded ? GameModeBase.LevelController : null;
        _missionFailedCount++;
        KeepComboRange();

        // Progress made with help says nothing about what the player can do.
        if (PlayerLevelData.ContinueBoostUsed())
            ContinueBoostUsedCount++;
        else if (tuning is not { SimpleMode: true })
            KeepBestProgress(level);

        if (tuning is not null)
            KeepTuning(tuning);
        LastDateTimeMissionFailed = Time.UtcNow;
        // Set by the first loss only; later ones move just the last date.
        FirstDateTimeMissionFailed ??= LastDateTimeMissionFailed;
    }

    public void OnMissionAbandoned(LevelInfo level)
    {
        _missionAbandonedCount++;
        // A missing combo value counts as 0 here and so cannot lower the maximum.
        ComboPerDishMax = Math.Max(ComboPerDishMax, PlayerLevelData.ComboPerDish() ?? 0);
        KeepBestProgress(level);
    }

    public void OnMissionFailTriggered(LevelInfo level) => _missionFailTriggeredCount++;

    public void OnBoostUsed(LevelInfo level) => _boosterUsedCount++;

    /// <summary>Keeps how a lost try was tuned, for the next one to be easier.</summary>
    public void KeepTuning(LevelController tuning)
    {
        Combo = tuning.Combo;
        WaitTime = tuning.WaitTime;
        Spawn = tuning.Spawn;
        Density = tuning.Density;
        // Complexity, OrderNum and DishNum are measured on the orders as generated, including
        // those not handed out, so they can differ from the targets.
        Complexity = tuning.Complexity;
        TipsRate = tuning.TipsRate;
        OrderNum = tuning.OrderNum;
        DishNum = tuning.DishNum;
        ComboPerDish = tuning.ComboPerDish;
        // This is 0 after a try in simple mode, whatever difficulty the controller was given.
        ControlPoint = tuning.ControlPoint;
    }

    private void KeepComboRange()
    {
        // Without a combo value the range stays as it was, rather than taking in a false 0.
        if (PlayerLevelData.ComboPerDish() is not { } comboPerDish)
            return;
        ComboPerDishMax = Math.Max(ComboPerDishMax, comboPerDish);
        ComboPerDishMin = Math.Min(ComboPerDishMin, comboPerDish);
    }

    private void KeepBestProgress(LevelInfo level) => GoalReachedMax = Math.Max(GoalReachedMax, PlayerLevelData.GoalReached(level));
}
