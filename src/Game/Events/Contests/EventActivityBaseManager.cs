using Harborbite.Core.TmNetwork;
using Harborbite.Engagement;
using Harborbite.Events.Map;
using Harborbite.Items;
using Harborbite.Online;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Events.Contests;

/// <summary>
/// A contest of some days among a group of cooks. A campaign announces it, the player joins, won levels score, the server ranks, and the
/// final place is paid once. A kind of contest says which wins count and for how much.
/// </summary>
public abstract partial class EventActivityBaseManager : Feature, ICampaignListener
{
    private const int SecondsBetweenRequests = 30;
    private const int MaxRunSeconds = 8 * 86_400;

    private readonly List<IReadOnlyList<Reward>> currentActRewards = [];

    private EventActivityStatus status;
    private EventInfo? record;
    private long showduration;
    private bool hasServerAnswered;
    private long nextRequest;

    public abstract ActivityEventType eventType { get; }

    /// <summary>The panel that asks the player to join.</summary>
    public abstract string IntroductionPanel { get; }

    /// <summary>The panel with the ranking.</summary>
    public abstract string MainPanel { get; }

    /// <summary>The place that the player has seen last, from which the ranking climbs; 0 for none.</summary>
    public int LastSelfRank { get; set; }

    /// <summary>The introduction has come up by itself in this start.</summary>
    public bool VezevShownIntroducePanel { get; set; }

    public int CurrentEventSerilaNum => Record.EventSerialNum;

    /// <summary>The group by its places, the player among it.</summary>
    public IReadOnlyList<UserEventsGroup> TempUserGroupList => Record.UserEventsGroup;

    /// <summary>The player's place, from 1; 0 outside a group.</summary>
    public int SelfRank => Record.UserEventsGroup.FindIndex(IsSelf) + 1;

    /// <summary>
    /// The place whose reward the player gets, from 1; 0 for none. Whoever joins at the last moment may stand high without a single win.
    /// </summary>
    public virtual int PaidPlace => GetSelfScore() > 0 ? SelfRank : 0;

    /// <summary>What the player gets if it ends as it stands.</summary>
    public IReadOnlyList<Reward> OwnRewards => PlayerRuntimeData.DueOfContestPrize(Mark, GetCurrentRewardsList(PaidPlace));

    /// <summary>Without a place that counts, or when its prize was had under a clock that ran ahead.</summary>
    private bool IsNothingDue => PaidPlace == 0 || (OwnRewards.Count == 0 && GetCurrentRewardsList(PaidPlace).Count > 0);

    public long startTime { get; private set; }

    /// <summary>The proof in the save that the final place was paid.</summary>
    public PaidMark Mark => new(EventName, CurrentEventSerilaNum);

    /// <summary>The time after the result, in which everybody can look at it.</summary>
    protected bool IsResultShown => GetResulttimeRemainTime() > -showduration;

    /// <summary>The name by which the game server knows the kind.</summary>
    protected string EventName => $"{eventType}";

    /// <summary>The game parameter that announces the kind.</summary>
    protected abstract string Parameter { get; }

    /// <summary>Names the parameter in the report of a bad value, if otherwise than itself.</summary>
    protected virtual string? ParameterAlias => null;

    /// <summary>The member of the announcement that says when the contest ends.</summary>
    protected virtual string EndMember => "endDate";

    protected abstract ContestCalls Calls { get; }

    /// <summary>The run that goes on. It is in the file from the moment at which the player is in a group.</summary>
    protected EventInfo Record => record ??= Records.GetEvent(eventType) ?? new() { EventTypeId = (int)eventType };

    private static TmEventsDataFile Records => TmEventsDataFile.Instance;

    /// <summary>The contest is over, and so is the time until its result.</summary>
    private bool IsResultAwaited => (status is EventActivityStatus.IsAcitve or EventActivityStatus.IsPending)
        && GetEndtimeRemainTime() <= 0 && GetResulttimeRemainTime() < 0;

    private bool HasJoined => Records.GetEvent(eventType) is not null;

    public void Announced(Announcement announcement) => announcement.Read(Parameter, DDNATriggerMsgSetDDNACtrlInfo, ParameterAlias);

    /// <summary>
    /// Takes an announcement, unless another run still goes on. One that ends after the announced run has yet to come: the clock was wrong
    /// when the player joined it, or is now. It gives way until it is announced itself.
    /// </summary>
    public void DDNATriggerMsgSetDDNACtrlInfo(string text)
    {
        var json = CampaignJson.Parse(text);
        int id = json.Number("eventId");
        DateTime date = json.Date(EndMember);
        long end = (long)SaveDates.SecondsSince1970(date);
        bool isOther = CurrentEventSerilaNum != id;
        bool isAccepted = ActivityIsNeedDDNAInfo() || (isOther && end < Record.EndTime);
        if (!isAccepted || date <= Global.GetServerTimeUtc())
            return;

        bool isQualified = CheckIfIsQualified(json);
        if (isOther)
            SwitchToRun(id);
        if (Record.EndTime == 0)
            Record.EndTime = end;
        Record.EventSerialNum = id;

        if (isQualified)
        {
            status = EventActivityStatus.isGetDDNAInfo;
            SeverInitGetEventData();
        }
        else
        {
            status = EventActivityStatus.NoQualify;
            RefreshCityMapActIconBtn();
        }
    }

    /// <summary>Takes up the run that the last start has left, unless that has yet to come.</summary>
    public void ActLocalInit()
    {
        if (GetEndtimeRemainTime() > MaxRunSeconds)
            SwitchToRun(id: 0);
        LastSelfRank = SelfRank;
        CheckActivityStatus();
    }

    /// <summary>
    /// Other progress or another account has taken the player's place. Whoever is in the group goes on with the run, and is owed what
    /// the save that counts now has no mark of.
    /// </summary>
    public void ResumeRun()
    {
        if (SelfRank == 0)
        {
            ClearActLocalSaveData();
            return;
        }
        status = EventActivityStatus.None;
        CheckActivityStatus();
        SeverInitGetEventData();
    }

    public void ClearActLocalSaveData()
    {
        Records.RemoveEventData(eventType);
        record = null;
        status = EventActivityStatus.None;
        startTime = 0;
        showduration = 0;
        LastSelfRank = 0;
        VezevShownIntroducePanel = false;
        hasServerAnswered = false;
        currentActRewards.Clear();
        ClearActTempData();
        RefreshCityMapActIconBtn();
    }

    public EventActivityStatus GetActivityStatus() => status;

    /// <summary>The player has joined, and his wins count.</summary>
    public bool IsRunning => status == EventActivityStatus.IsAcitve;

    public bool ActivityIsNeedDDNAInfo() =>
        status is EventActivityStatus.None or EventActivityStatus.NoQualify or EventActivityStatus.IsJustShow;

    public bool CheckIfHaveQualificationConnectSever() => !ActivityIsNeedDDNAInfo();

    /// <summary>Whether the contest has a place on the map.</summary>
    public bool CheckIfCanDisplayOnCityMapUI() => status is not (EventActivityStatus.None or EventActivityStatus.isGetDDNAInfo);

    public long GetEndtimeRemainTime() => GetTimeRemainTime(Record.EndTime);

    public long GetResulttimeRemainTime() => GetTimeRemainTime(Record.ResultTime);

    public int GetSelfScore() => Record.UserEventsGroup.Find(IsSelf)?.Score ?? 0;

    /// <summary>What a place pays; nothing for one that has no reward, or while the rewards are not known.</summary>
    public IReadOnlyList<Reward> GetCurrentRewardsList(int rank) => currentActRewards.ElementAtOrDefault(rank - 1) ?? [];

    /// <summary>Moves on with the clock. A run that was never joined is forgotten at its end, so that the next can be announced.</summary>
    public void CheckActivityStatus()
    {
        if ((status is EventActivityStatus.isWaitRegister or EventActivityStatus.NoQualify) && GetEndtimeRemainTime() < 1)
            ClearActLocalSaveData();
        bool followsClock = status
            is EventActivityStatus.None or EventActivityStatus.IsAcitve or EventActivityStatus.IsPending or EventActivityStatus.IsJustShow;
        if (!followsClock || !HasJoined)
            return;

        // A payment that never reached the save, because the game was cut off, is still due.
        if (Record.ShutDownTime == 0 || !Mark.IsPaid)
            status = GetEndtimeRemainTime() >= 1 ? EventActivityStatus.IsAcitve : EventActivityStatus.IsPending;
        else if (GetTimeRemainTime(Record.ShutDownTime) < 0)
            ClearActLocalSaveData();
        else
            status = EventActivityStatus.IsJustShow;
    }

    /// <summary>
    /// Pays the final place and tells the server. The reward and its mark enter the save together, so it comes once, whatever is cut off.
    /// </summary>
    /// <returns>Null if there was nothing to pay.</returns>
    public Payment? ClaimReward(IRewardShow show)
    {
        if (status != EventActivityStatus.IsCanGetReward)
            return null;
        IReadOnlyList<Reward> placeRewards = OwnRewards;
        bool isPlaceDue = Mark.TryMarkPaid();
        if (isPlaceDue)
            PlayerRuntimeData.NoteContestPrize(Mark, placeRewards);
        List<Reward> due = [.. isPlaceDue ? placeRewards : [], .. TakeUnclaimedRewards()];
        Payment paid = Wallet.Pay(Reward.Sum(due), due.Count > 0 ? show : null, PayTerms.ToHighestCity);
        Global.SaveNetData();
        GrandUserEventRewards();
        return due.Count > 0 ? paid : null;
    }

    /// <summary>A lost or abandoned level gives time to look at the others.</summary>
    public void RefreshSeverData()
    {
        if (IsRunning && CheckNetwork.Check())
            GetEventUserData(isNeedAutoJoin: false);
    }

    public void ActProcessDataAfterWin(LevelOutcome win)
    {
        if (!IsRunning)
            return;
        int points = ComputGetScore(win);
        if (points > 0)
            AddScore(points);
    }

    /// <summary>
    /// Asks for the result as soon as its time has come, and again until it is there. A level that is being played still counts, so its
    /// end is waited for.
    /// </summary>
    public override void Tick()
    {
        if (!IsResultAwaited || Scenes.Kind == SceneKind.Level || EventStateManager.GetUtcTime() < nextRequest)
            return;
        nextRequest = EventStateManager.GetUtcTime() + SecondsBetweenRequests;
        GetEventUserData(isNeedAutoJoin: false);
    }

    /// <summary>The final place, and the invitation to a run that the player has not joined.</summary>
    public override MapNews? GetNews() => status switch
    {
        EventActivityStatus.IsCanGetReward => new MapNews(NewsKind.Earned, () => UIManager.OpenPanel(MainPanel)),
        EventActivityStatus.isWaitRegister when !VezevShownIntroducePanel =>
            new MapNews(NewsKind.Event, () => UIManager.OpenPanel(IntroductionPanel)),
        _ => null,
    };

    /// <summary>Answers a click on the contest's place on the map.</summary>
    public virtual void ActivityUIIconBtnOnClick()
    {
        switch (status)
        {
            case EventActivityStatus.NoQualify or EventActivityStatus.isWaitRegister:
                UIManager.OpenPanel(IntroductionPanel);
                break;
            case EventActivityStatus.IsAcitve or EventActivityStatus.IsCanGetReward or EventActivityStatus.IsJustShow:
                UIManager.OpenPanel(MainPanel);
                break;
            case EventActivityStatus.IsPending when GetResulttimeRemainTime() < 0:
                GetEventUserDataBusily(isNeedAutoJoin: false, _ =>
                {
                    if (status == EventActivityStatus.IsCanGetReward)
                        UIManager.OpenPanel(MainPanel);
                });
                break;
        }
    }

    public static void RefreshCityMapActIconBtn() => EventButtons.Panel?.RefreshInfo();

    public static bool IsSelf(UserEventsGroup member) => member.UserId == Global.FBPFmanager.GetLocalPlayFabID();

    /// <summary>Whether the player has come far enough for an announced run.</summary>
    protected virtual bool CheckIfIsQualified(CampaignJson announcement) => true;

    /// <summary>The points that a won level brings; 0 if it does not count.</summary>
    protected abstract int ComputGetScore(LevelOutcome win);

    /// <summary>Notes as taken what the player has earned beside his place, and left. It is paid with the place.</summary>
    protected virtual IReadOnlyList<Reward> TakeUnclaimedRewards() => [];

    /// <summary>Forgets what the kind itself remembers of a run.</summary>
    protected virtual void ClearActTempData()
    {
    }

    /// <summary>Takes what only this kind has from the description of its run.</summary>
    protected virtual void ApplyDetails(EventDetail data)
    {
    }

    /// <summary>Counts points at once, with or without a connection: the server hears of them when it can.</summary>
    protected void AddScore(int points)
    {
        if (Record.UserEventsGroup.Find(IsSelf) is not { } self)
            return;
        self.Score += points;
        Sort();
        Records.SaveData();
        UpdateUserEventScore();
    }

    protected static void SaveRecords() => Records.SaveData();

    /// <summary>Takes the player out of a run for which he has not come far enough after all.</summary>
    protected void Disqualify()
    {
        int id = CurrentEventSerilaNum;
        long end = Record.EndTime;
        ClearActLocalSaveData();
        Record.EventSerialNum = id;
        Record.EndTime = end;
        status = EventActivityStatus.NoQualify;
        RefreshCityMapActIconBtn();
    }

    /// <summary>The run that the player was in waits, and one that waited goes on.</summary>
    private void SwitchToRun(int id)
    {
        Records.SetAside(eventType);
        ClearActLocalSaveData();
        record = Records.ResumeRun(eventType, id);
    }

    private void SetStatus(EventActivityStatus value) => status = value;

    private void SetTimes(long start, long resultDuration)
    {
        startTime = start;
        showduration = resultDuration;
    }

    /// <summary>The ranking climbs from the place of the server's first answer: what came before it was never seen.</summary>
    private void NoteServerAnswer()
    {
        if (!hasServerAnswered)
            LastSelfRank = SelfRank;
        hasServerAnswered = true;
    }

    private static long GetTimeRemainTime(long time) => time - (long)SaveDates.SecondsSince1970(Global.GetEventTimeUtc());

    /// <summary>The best first; among equals the player, and then as the server has them.</summary>
    private void Sort() =>
        Record.UserEventsGroup = [.. Record.UserEventsGroup.OrderByDescending(member => member.Score).ThenByDescending(IsSelf)];
}

/// <summary>A kind of contest, which exists once in each start of the game.</summary>
public abstract class EventActivityBaseManager<T> : EventActivityBaseManager
    where T : EventActivityBaseManager<T>, new()
{
    public static T Instance => Session.Get<T>();
}
