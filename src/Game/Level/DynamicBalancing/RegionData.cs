using Harborbite.ConfigureTable;

namespace Harborbite.Level.DynamicBalancing;

/// <summary>The play counters of one restaurant. Entry 0 of each counts all its levels, entries 1 to 3 those of one sub-level.</summary>
[Serializable]
public sealed class RegionData : IDDNAEventListener
{
    private const int Entries = LevelTable.SubLevelCount + 1;

    private readonly int[] _missionStartedCount = new int[Entries];
    private readonly int[] _missionCompletedCount = new int[Entries];
    private readonly int[] _missionFailedCount = new int[Entries];
    private readonly int[] _missionFailTriggeredCount = new int[Entries];
    private readonly int[] _missionAbandonedCount = new int[Entries];

    public IReadOnlyList<int> MissionStartedCount => _missionStartedCount;

    public void OnMissionStarted(LevelInfo level) => Count(_missionStartedCount, level);

    public void OnMissionCompleted(LevelInfo level) => Count(_missionCompletedCount, level);

    public void OnMissionFailed(LevelInfo level) => Count(_missionFailedCount, level);

    public void OnMissionFailTriggered(LevelInfo level) => Count(_missionFailTriggeredCount, level);

    public void OnMissionAbandoned(LevelInfo level) => Count(_missionAbandonedCount, level);

    /// <summary>Goes by the counters that are there: a damaged file may have given fewer.</summary>
    private static void Count(int[] counters, LevelInfo level)
    {
        for (var i = 0; i < counters.Length; i++)
        {
            if (i == 0 || i == level.subLvl)
                counters[i]++;
        }
    }
}
