/*
 * Keeps the play records by level id and by restaurant id, and passes each mission event to both.
 * An event first makes the records that are missing, then updates them, and the events that end a
 * try save afterwards. LevelController reads the level's record back when it tunes a try. Lookups
 * by the Get methods create nothing.
 */
using Harborbite.ConfigureTable;
using Harborbite.Save.Binary;

namespace Harborbite.Level.DynamicBalancing;

/// <summary>
/// How often each level and each restaurant was played, and with what outcome. Written after a level, on pause and on quit.
/// </summary>
[Serializable]
public sealed class PlayerStatistics
{
    private const string FileKey = "statistics";

    private static readonly PerStart<PlayerStatistics> instance = new(LoadAndListen);

    private readonly Dictionary<int, MissionData> _missionDataCollection = [];
    private readonly Dictionary<int, RegionData> _regionDataCollection = [];

    public static PlayerStatistics Instance => instance.Value;

    /// <summary>
    /// Writes both collections together under one key. The log line appears only if BinarySave
    /// reports success; otherwise the call ends silently.
    /// </summary>
    public void Save()
    {
        if (BinarySave.Save(this, FileKey))
            Log.Info("Statistics saved!");
    }

    /// <summary>
    /// Null for a level without a record, which LevelController treats as no progress and no
    /// earlier tuning.
    /// </summary>
    public MissionData? GetMissionData(int missionId) => _missionDataCollection.GetValueOrDefault(missionId);

    public RegionData? GetRegionData(int regionId) => _regionDataCollection.GetValueOrDefault(regionId);

    public int GetMissionFailCount(int missionId) => GetMissionData(missionId)?.MissionFailedCount ?? 0;

    public int GetMissionContinueBoostUsedCount(int missionId) => GetMissionData(missionId)?.ContinueBoostUsedCount ?? 0;

    /// <summary>The level's record, made if it has none.</summary>
    public MissionData CheckMissionDataExist(int levelId)
    {
        // TryAdd leaves an existing record untouched, so calling this again loses no counts.
        _missionDataCollection.TryAdd(levelId, new());
        return _missionDataCollection[levelId];
    }

    /// <summary>The restaurant's record, made if it has none.</summary>
    public RegionData CheckRegionDataExist(int regionId)
    {
        _regionDataCollection.TryAdd(regionId, new());
        return _regionDataCollection[regionId];
    }

    /// <summary>
    /// Changes memory only; the record reaches the file with the next save.
    /// </summary>
    public void OnMissionStarted(LevelInfo levelInfo) => UpdateRecords(levelInfo, record => record.OnMissionStarted(levelInfo));

    public void OnMissionCompleted(LevelInfo levelInfo)
    {
        UpdateRecords(levelInfo, record => record.OnMissionCompleted(levelInfo));
        Save();
    }

    public void OnMissionFailed(LevelInfo levelInfo)
    {
        UpdateRecords(levelInfo, record => record.OnMissionFailed(levelInfo));
        // Comes after both records are updated, so that the file holds the loss for the level and
        // the restaurant alike.
        Save();
    }

    /// <summary>The goal was missed, and the offer to continue opens.</summary>
    public void OnMissionFailTriggered(LevelInfo levelInfo) => UpdateRecords(levelInfo, record => record.OnMissionFailTriggered(levelInfo));

    public void OnMissionAbandoned(LevelInfo levelInfo)
    {
        UpdateRecords(levelInfo, record => record.OnMissionAbandoned(levelInfo));
        Save();
    }

    /// <summary>
    /// Boosts are not part of IDDNAEventListener, so this bypasses UpdateRecords. The level's
    /// record counts the boost; the restaurant's is only made if missing.
    /// </summary>
    public void OnBoostUsed(LevelInfo levelInfo)
    {
        CheckMissionDataExist(levelInfo.id).OnBoostUsed(levelInfo);
        CheckRegionDataExist(levelInfo.region);
    }

    private static PlayerStatistics LoadAndListen()
    {
        // Starts with empty records when Load returns null.
        var statistics = BinarySave.Load<PlayerStatistics>(FileKey) ?? new PlayerStatistics();
        // Both handlers hold on to this object. Running the method twice would leave two objects
        // saving under the same key, each overwriting the other's counts.
        App.Current.Quitting += statistics.Save;
        App.Current.PauseChanged += paused =>
        {
            if (paused)
                statistics.Save();
        };
        return statistics;
    }

    /// <summary>
    /// Calls the action twice, first for the level and then for the restaurant, so anything that
    /// must happen once per event, such as saving, belongs outside it.
    /// </summary>
    private void UpdateRecords(LevelInfo level, Action<IDDNAEventListener> news)
    {
        news(CheckMissionDataExist(level.id));
        news(CheckRegionDataExist(level.region));
    }
}
