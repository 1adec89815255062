using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Tutorial;

namespace Harborbite.Events;

/// <summary>
/// How far the player has come in the activities of the activity table. The busy days pay for their last step. The uninterrupted wins lend
/// boosters: each step has its own, and they are there for one level.
/// </summary>
public sealed class LocalActivityManager : Feature<LocalActivityManager>, IBoosterLender
{
    public const int LastStep = 10;

    /// <summary>What the steps of the uninterrupted wins lend. The last one has only the glory.</summary>
    private static readonly IReadOnlyList<IReadOnlyList<EProp>> lentBySteps =
    [
        [EProp.EP_PropSnack],
        [EProp.EP_PropCandy, EProp.EP_PropAddTime],
        [EProp.EP_PropCandy],
        [EProp.EP_PropSnack, EProp.EP_PropGreenFood],
        [EProp.EP_PropAutoServer, EProp.EP_PropSpeed],
        [EProp.EP_PropAutoServer, EProp.EP_PropNoBurn],
        [EProp.EP_PropAddTime, EProp.EP_PropOnlyDrink, EProp.EP_PropNoBurn],
        [EProp.EP_PropAddCustomer, EProp.EP_PropAutoServer, EProp.EP_PropSpeed],
        [EProp.EP_PropSnack, EProp.EP_PropAddTime, EProp.EP_PropGreenFood],
    ];

    /// <summary>What is lent for the running level and not yet used. It stays the player's over the activity's end.</summary>
    private readonly List<int> lentBoosters = [];

    /// <summary>What the busy days have paid, until it is shown or the game is closed.</summary>
    private Payment? earned;

    /// <summary>For the last step of the busy days.</summary>
    public static IReadOnlyList<Reward> BusyDaysPrize =>
        Reward.Package(Activities.getRewardPackageFromLevel(Activities.getIDFromType((int)ELocalActType.ELAT_DayAct), level: 1));

    private static ActivityInfoTable Activities => CDManager.Table<ActivityInfoTable>();

    private static TmSaveData.LocalActivityData? SavedActivities => PlayerRuntimeData.SaveDataRef?.LActData;

    private static List<TmSaveData.LocalActivityDataNode> Records => SavedActivities?.LocalActs ?? [];

    /// <summary>The boosters of a step of the uninterrupted wins; none for 0 and the last.</summary>
    public static IEnumerable<int> LentAt(int step) => (lentBySteps.ElementAtOrDefault(step - 1) ?? []).Cast<int>();

    public override void SaveLoaded()
    {
        earned = null;
        UpdateRecords();
    }

    public override void MapEntered(int city) => UpdateRecords();

    public override void NewDay() => UpdateRecords();

    public override void LevelBegan(LevelInfo level)
    {
        UpdateRecords();
        lentBoosters.Clear();
        lentBoosters.AddRange(LentAt(GetProgress(ELocalActType.ELAT_Uninterrupt)));
        lentBoosters.ForEach(item => Wallet.Announce(item));
    }

    public override void LevelEnded(LevelOutcome outcome)
    {
        UpdateRecords();
        lentBoosters.Clear();
        if (outcome is { IsWon: true, IsCityLevel: true })
        {
            Advance(ELocalActType.ELAT_DayAct, 1);
            PayForBusyDays();
            Advance(ELocalActType.ELAT_Uninterrupt, 1);
        }
        else if (outcome.Ending == LevelEnding.Lost && !BeginnerGuideManager.IsTutorialOpening)
        {
            Advance(ELocalActType.ELAT_Uninterrupt, -1);
        }
    }

    public override MapNews? GetNews() =>
        SavedActivities is { IsPrizeUntold: true } saved ? new MapNews(NewsKind.Earned, () => ShowPrize(saved)) : null;

    /// <summary>The step that the player has reached; 0 also if nothing of this kind runs.</summary>
    public static int GetProgress(ELocalActType atype) => RecordOf(atype)?.progress ?? 0;

    /// <summary>Whole seconds; −1 if nothing of this kind runs.</summary>
    public static int GetActivityRemainSec(ELocalActType atype) => Activities.getRemainTime(Activities.getIDFromType((int)atype));

    /// <summary>Makes the first step of an activity that the player only looks at.</summary>
    public static void ActionActivity(ELocalActType atype)
    {
        UpdateRecords();
        if (GetProgress(atype) == 0)
            Advance(atype, 1);
    }

    public bool IsHaveItemInTmpPackage(int itemID) => LentAt(GetProgress(ELocalActType.ELAT_Uninterrupt)).Contains(itemID);

    public bool IsHaveItemInLevelTmpPackage(int itemID) => lentBoosters.Contains(itemID);

    public bool UseItemAtTmpPackage(int itemID) => lentBoosters.Remove(itemID);

    /// <summary>The win that earns it also pays it, for the days may be over before the player is back on a map.</summary>
    private void PayForBusyDays()
    {
        if (RecordOf(ELocalActType.ELAT_DayAct) is not { progress: LastStep, reward: 0 } record)
            return;
        record.reward = 1;
        SavedActivities!.IsPrizeUntold = true;
        earned = Wallet.Pay(BusyDaysPrize).HoldWhile(() => earned is not null);
    }

    private void ShowPrize(TmSaveData.LocalActivityData saved)
    {
        Payment paid = earned ?? Payment.Earlier(BusyDaysPrize);
        earned = null;
        saved.IsPrizeUntold = false;
        PlayerRuntimeData.Save();
        new RewardsPanel.Show { Occasion = TextIds.BusyDaysDone }.Begin(paid);
    }

    /// <summary>Moves a running activity by so many steps. Whoever has made the last one stays there.</summary>
    private static void Advance(ELocalActType kind, int steps)
    {
        if (RecordOf(kind) is not { progress: < LastStep } record)
            return;
        record.progress = Math.Clamp(record.progress + steps, 0, LastStep);
        PlayerRuntimeData.Save();
    }

    private static TmSaveData.LocalActivityDataNode? RecordOf(ELocalActType kind) =>
        Records.Find(record => Activities.getActivityType(record.Id) == (int)kind && !IsOver(record));

    /// <summary>Lets the record of an activity end with its run, and begin with the next one or go on with one that was left.</summary>
    private static void UpdateRecords()
    {
        if (PlayerRuntimeData.SaveDataRef is not { } save)
            return;
        PutEndedAside(save.Aside.LocalActivities);
        AddRunning(save.Aside.LocalActivities);
    }

    private static void PutEndedAside(List<TmSaveData.LocalActivityDataNode> aside)
    {
        foreach (TmSaveData.LocalActivityDataNode ended in Records.FindAll(IsOver))
        {
            Records.Remove(ended);
            if (ended.progress > 0)
                aside.Exchange(ended, _ => false);
        }
    }

    private static void AddRunning(List<TmSaveData.LocalActivityDataNode> aside)
    {
        foreach (ActivityInfo activity in Activities.Rows)
        {
            bool needsRecord = ActivityInfoTable.isNeedLocalStore(activity.type) && Activities.IsUsable(activity.id);
            if (!needsRecord || Records.Exists(record => record.Id == activity.id))
                continue;
            DateTime end = DayAfter(activity.id);
            TmSaveData.LocalActivityDataNode? stored =
                aside.Exchange(leaving: null, left => left.Id == activity.id && EndsWith(left, end));
            Records.Add(stored ?? new()
            {
                Id = activity.id,
                EndDate = activity.endDate,
                NextUsableDateTime = SaveDates.ToText(end),
            });
        }
    }

    /// <summary>Whether the run that a record belongs to does not go on now.</summary>
    private static bool IsOver(TmSaveData.LocalActivityDataNode record)
    {
        if (!Activities.isCurrentActivity(record.Id))
            return true;
        return record.NextUsableDateTime is not null && !EndsWith(record, DayAfter(record.Id));
    }

    /// <summary>The first day on which an activity that runs is over.</summary>
    private static DateTime DayAfter(int id) =>
        PlayerDay.Of(Global.GetServerTimeUtc().AddSeconds(Activities.getRemainTime(id) - 1)).AddDays(1);

    /// <summary>Older versions have written midnight to within some seconds.</summary>
    private static bool EndsWith(TmSaveData.LocalActivityDataNode record, DateTime end) =>
        (SaveDates.Parse(record.NextUsableDateTime) - end)?.Duration() < TimeSpan.FromHours(12);
}
