using Harborbite.ConfigureTable;

namespace Harborbite.Level;

/// <summary>
/// The statistics of one level, from which the dynamic difficulty tunes the next try. Every field is kept in the statistics file.
/// </summary>
[Serializable]
public sealed class MissionData
{
    private int _missionStartedCount;
    private int _missionCompletedCount;
    private int _missionFailedCount;
    private int _missionFailTriggeredCount;
    private int _missionAbandonedCount;
    private int _boosterUsedCount;

    public int MissionFailedCount => _missionFailedCount;
    public int BoosterUsedCount => _boosterUsedCount;

    public float ComboPerDishMax { get; set; }
    public float ComboPerDishMin { get; set; }
    public int GoalReachedMax { get; set; }

    // The tuning of the last lost try.
    public float Spawn { get; set; }
    public float WaitTime { get; set; }
    public float Density { get; set; }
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

    /// <remarks>Only counts, as do the two other endings: the try's combo, goal progress and tuning come with the level engine.</remarks>
    [NotYet]
    public void OnMissionCompleted(LevelInfo level) => _missionCompletedCount++;

    [NotYet]
    public void OnMissionFailed(LevelInfo level)
    {
        _missionFailedCount++;
        LastDateTimeMissionFailed = Time.UtcNow;
        FirstDateTimeMissionFailed ??= LastDateTimeMissionFailed;
    }

    [NotYet]
    public void OnMissionAbandoned(LevelInfo level) => _missionAbandonedCount++;

    public void OnMissionFailTriggered(LevelInfo level) => _missionFailTriggeredCount++;

    public void OnBoostUsed(LevelInfo level) => _boosterUsedCount++;
}
