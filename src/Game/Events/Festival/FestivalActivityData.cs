using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engagement;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Level.Customers;
using Harborbite.LevelUI;
using Harborbite.LevelUI.Loss;
using Harborbite.Save;
using Harborbite.UI.Dialogs;

namespace Harborbite.Events.Festival;

/// <summary>
/// When the festival's map and its tasks are open. The save keeps the times, so that a festival goes on after a restart. A later
/// festival has the same number, and is known by its start.
/// </summary>
public sealed class FestivalActivityData : Feature<FestivalActivityData>, ICampaignListener, IEventMap, IGuestHost, IStake
{
    public const string foodFestivalEvent = "foodFestivalEvent";
    public const string christmasTaskEvent = "christmasTaskEvent";

    /// <summary>What campaigns and reports call the festival.</summary>
    public const string ActivityName = "Christmas";

    private const int None = -1;
    private const int Map = (int)EActivityCityType.Christmas;

    private FestivalMapInfo? mapInfo;
    private FestivalTaskInfo? taskInfo;

    /// <summary>Whether the festival's map is open, and there is something to play on it.</summary>
    public bool IsMapOpen => CanShowMap && !CheckIfMapTimeOut() && !CheckIfMapNotYetTime();

    public bool AreTasksOpen => AreTasksOpenAt(Now);

    public int MapSecondsLeft => Global.SecondsUntil(GetFestivalEndTime());

    /// <summary>The days on which festival tasks can still be done, today included.</summary>
    public int TaskDaysLeft => AreTasksOpen ? (PlayerDay.Of(GetFestivalTaskEndTime().AddTicks(-1)) - PlayerDay.Today).Days + 1 : 0;

    public int TaskSecondsLeft => Global.SecondsUntil(GetFestivalTaskEndTime());

    /// <summary>The player has been on its map, and so knows what it is about.</summary>
    public static bool HasBeenVisited => PlayerRuntimeData.CheckMapID(Map);

    bool IGuestHost.SendsGuests => IsMapOpen;

    ResetRemindType IStake.Card => ResetRemindType.ActivityGameInfo;

    int IStake.Rank => 0;

    bool IStake.IsAtStake => RunningLevel.Type == LevelType.LT_ActivityMap;

    string IStake.LeavingWarning => LanguageManager.Instance.GetText(TextIds.GiveUpLosesCheckpoint);

    private static DateTime Now => Global.GetEventTimeUtc();

    /// <summary>The map may be drawn before its levels are written, and the other way round.</summary>
    public static bool CanShowMap =>
        CDManager.Table<LevelInfoTable>().GetMaxLevelInCity(Map) > 0 && Scenes.Exists(Common.GetActivityMapName(Map));

    /// <summary>A win moves the player on along the festival's map; anything else throws the player back.</summary>
    public override void LevelEnded(LevelOutcome outcome)
    {
        if (outcome.Level.levelType != (int)LevelType.LT_ActivityMap)
            return;
        if (outcome.IsWon)
            PlayerRuntimeData.UpdateActivityMapMaxLevel(PlayerRuntimeData.PlayerSelectedWorld, PlayerRuntimeData.PlayerSelectedLevel);
        else
            PlayerRuntimeData.RoolBackActivityLevel(PlayerRuntimeData.PlayerSelectedWorld, PlayerRuntimeData.PlayerSelectedLevel);
    }

    /// <summary>What was earned and left behind when the festival ended is handed over in the next city.</summary>
    public override MapNews? GetNews() =>
        (CheckIfMapTimeOut() && FestivalGifts.IsAnyWaiting) || (CheckIfTaskTimeOut() && ActivityTaskManager.Instance.IsAnyWaiting)
            ? new MapNews(NewsKind.Earned, PayUnclaimedRewards)
            : null;

    public void Announced(Announcement announcement)
    {
        announcement.Read(foodFestivalEvent, MapInitialzed);
        announcement.Read(christmasTaskEvent, TaskInitialzed);
    }

    public int ReachedLevel(int map) => PlayerRuntimeData.GetActivityMapPreSelectMaxLevel(map);

    public int PassedLevel(int map) => PlayerRuntimeData.LastPassedMaxActivityLevelByWorld(map);

    public void MapInitialzed(string json)
    {
        var info = FestivalMapInfo.Parse(json);
        if (PlayerRuntimeData.GetActivityMapInfo() is { } map && IsOther(map.StartTime, info.Start, info.End))
            ChangeMap(info.Start, isOver: Saved(map.EndTime) < Now);
        mapInfo = info;
        RememberMap();
    }

    public void TaskInitialzed(string json)
    {
        var info = FestivalTaskInfo.Parse(json);
        if (PlayerRuntimeData.GetActivityTaskInfo() is { } tasks && IsOther(tasks.startTime, info.Start, info.End))
            ChangeTasks(info.Start, isOver: Saved(tasks.endTime) < Now);
        taskInfo = info;
        PlayerRuntimeData.SetActivityTaskInfoTime(info.startDate, info.endDate);
    }

    /// <summary>Gives a player who comes to the map for the first time a record of it.</summary>
    public void OpenMap(int map)
    {
        if (PlayerRuntimeData.CheckMapID(map))
            return;
        PlayerRuntimeData.MakeNewActivityMapInfo(map);
        RememberMap();
    }

    /// <summary>-1 until a first festival has been announced: the record of a new save belongs to none.</summary>
    public int GetFestivalID() =>
        mapInfo?.eventId ?? (PlayerRuntimeData.GetActivityMapInfo() is { StartTime: not null } map ? map.EventID : None);

    public int GetFestivalTaskID() => mapInfo?.eventId ?? PlayerRuntimeData.GetActivityTaskInfo()?.festivalID ?? None;

    public DateTime GetFestivalStartTime() => mapInfo?.Start ?? Saved(PlayerRuntimeData.GetActivityMapInfo()?.StartTime);

    public DateTime GetFestivalEndTime() => mapInfo?.End ?? Saved(PlayerRuntimeData.GetActivityMapInfo()?.EndTime);

    public DateTime GetFestivalTaskStartTime() => taskInfo?.Start ?? Saved(PlayerRuntimeData.GetActivityTaskInfo()?.startTime);

    public DateTime GetFestivalTaskEndTime() => taskInfo?.End ?? Saved(PlayerRuntimeData.GetActivityTaskInfo()?.endTime);

    /// <summary>Also true while no end is known.</summary>
    public bool CheckIfMapTimeOut() => GetFestivalEndTime() < Now;

    public bool CheckIfMapNotYetTime() => Now < GetFestivalStartTime();

    /// <inheritdoc cref="CheckIfMapTimeOut"/>
    public bool CheckIfTaskTimeOut() => GetFestivalTaskEndTime() < Now;

    public bool AreTasksOpenAt(DateTime time) => time >= GetFestivalTaskStartTime() && time <= GetFestivalTaskEndTime();

    /// <summary>Tells a player who is still there that the festival is over, and leads back to the city.</summary>
    public static void ShowFestivalOver() => Common.OpenNormalPopUpDialog(
        TextIds.FestivalOverTitle, TextIds.FestivalOver, () => Global.JumpToLastSelectCity(normalMap: true), normalClose: false);

    /// <summary>The same as soon as the festival ends and the player is free, for as long as its scene is there.</summary>
    public void ShowFestivalOverWhenDue(Component scene, Func<bool> isPlayerFree)
    {
        Routine? watching = null;
        watching = scene.Every(1, 1, () =>
        {
            if (!CheckIfMapTimeOut() || !isPlayerFree())
                return;
            watching?.Stop();
            ShowFestivalOver();
        });
    }

    private void PayUnclaimedRewards()
    {
        List<Reward> left =
        [
            .. CheckIfMapTimeOut() ? FestivalGifts.TakeAll() : [],
            .. CheckIfTaskTimeOut() ? ActivityTaskManager.Instance.TakeAll() : [],
        ];
        var show = new RewardsPanel.Show { Box = CommonRewardPanelBoxColor.Blue, Occasion = TextIds.RewardsOfFestival };
        if (left.Count > 0)
            Wallet.Pay(Reward.Sum(left), show, PayTerms.ToHighestCity);
    }

    private static DateTime Saved(string? text) => SaveDates.Parse(text) ?? DateTime.MinValue;

    /// <summary>Whether the festival in the save is an earlier one than the announced, or has yet to come.</summary>
    private static bool IsOther(string? savedStart, DateTime start, DateTime end) =>
        SaveDates.Parse(savedStart) is { } saved && (saved < start || saved >= end);

    private static void ChangeMap(DateTime start, bool isOver)
    {
        if (isOver)
            Wallet.Pay(FestivalGifts.TakeAll(), terms: PayTerms.ToHighestCity);
        PlayerRuntimeData.ChangeActivityMap(start);
    }

    private static void ChangeTasks(DateTime start, bool isOver)
    {
        if (isOver)
            Wallet.Pay(ActivityTaskManager.Instance.TakeAll(), terms: PayTerms.ToHighestCity);
        PlayerRuntimeData.ChangeActivityTasks(start);
        ActivityTaskManager.Instance.Load();
    }

    private void RememberMap()
    {
        if (mapInfo is null || PlayerRuntimeData.GetActivityMapInfo() is not { } record)
            return;
        record.EventID = mapInfo.eventId;
        PlayerRuntimeData.SetActivityMapInfoTime(mapInfo.starTime, mapInfo.endTime);
    }
}
