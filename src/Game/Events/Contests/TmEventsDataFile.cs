using Harborbite.Save.Binary;

namespace Harborbite.Events.Contests;

/// <summary>
/// What has to outlive a restart of the contests that the player has joined. It is no proof of any payment: that is in the save.
/// </summary>
[Serializable]
public sealed class TmEventsDataFile
{
    private const string SaveFileName = "TmEventsDataFile";
    private const int MaxStoredRuns = 4;

    private static readonly PerStart<TmEventsDataFile> instance = new(() => BinarySave.Load<TmEventsDataFile>(SaveFileName) ?? new());

    private readonly List<EventInfo> Events = [];

    public static TmEventsDataFile Instance => instance.Value;

    public void SaveData() => BinarySave.Save(this, SaveFileName);

    public EventInfo? GetEvent(ActivityEventType type) => Events.Find(record => record.EventTypeId == (int)type);

    /// <summary>Adds a record, unless its kind has one.</summary>
    public void AddEvents(EventInfo record)
    {
        if (Events.Exists(other => other.EventTypeId == record.EventTypeId))
            return;
        Events.Add(record);
        SaveData();
    }

    public void RemoveEventData(ActivityEventType type)
    {
        if (Events.RemoveAll(record => record.EventTypeId == (int)type) > 0)
            SaveData();
    }

    /// <summary>Makes room for another run. The present one waits until it is announced again, under its kind's negative number.</summary>
    public void SetAside(ActivityEventType type)
    {
        if (GetEvent(type) is { } leaving)
            leaving.EventTypeId = -leaving.EventTypeId;
        foreach (EventInfo old in Events.FindAll(record => record.EventTypeId == -(int)type).SkipLast(MaxStoredRuns))
            Events.Remove(old);
        SaveData();
    }

    /// <summary>Goes on with a run that was set aside; null if there is no such run.</summary>
    public EventInfo? ResumeRun(ActivityEventType type, int run)
    {
        if (Events.Find(record => record.EventTypeId == -(int)type && record.EventSerialNum == run) is not { } coming)
            return null;
        coming.EventTypeId = (int)type;
        SaveData();
        return coming;
    }
}

/// <summary>One contest. Times are seconds since 1970, UTC; 0 is none.</summary>
[Serializable]
public sealed class EventInfo
{
    /// <summary>An <see cref="ActivityEventType"/>; negative for a run that has given way to another.</summary>
    public int EventTypeId { get; set; }

    /// <summary>The run's number.</summary>
    public int EventSerialNum { get; set; }

    public long EndTime { get; set; }
    public long ResultTime { get; set; }

    /// <summary>Until when the ranking is shown after the reward was had.</summary>
    public long ShutDownTime { get; set; }

    /// <summary>The player's group, by its places.</summary>
    public List<UserEventsGroup> UserEventsGroup { get; set; } = [];

    /// <summary>How far the player has come in the tournament's run of levels.</summary>
    public int LevelPoolIndex { get; set; }

    /// <summary>The tournament's next level.</summary>
    public int CurrentSelectLevelID { get; set; }

    /// <summary>How often each level was begun since its last win, for the golden hat.</summary>
    public Dictionary<int, int> LevelPlayedCountDic { get; set; } = [];

    /// <summary>Levels won at the first try, for the golden hat.</summary>
    public int FirstWinCount { get; set; }

    public StageHeartRewardsInfo? StageHeartRewardsInfo { get; set; }
}

/// <summary>Somebody in the player's group, or the player.</summary>
[Serializable]
public sealed class UserEventsGroup
{
    public string UserId { get; init; } = "";
    public string UserName { get; init; } = "";
    public int Score { get; set; }

    /// <summary>A portrait's number or the address of a picture.</summary>
    public string AvatarUrl { get; init; } = "";

    public int AvatarFrame { get; init; }

    /// <summary>The racer chosen for the fruit run.</summary>
    public int CharacterId { get; set; }
}

/// <summary>The golden hat's boxes, which wins at the first try open.</summary>
[Serializable]
public sealed class StageHeartRewardsInfo
{
    /// <summary>What each box holds: items and their counts.</summary>
    public List<Dictionary<int, int>> stageHeartRewards { get; set; } = [];

    /// <summary>The wins that open each box.</summary>
    public List<int> stageFirstWin { get; set; } = [];
}
