using Harborbite.Items;
using Harborbite.Online;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Events.Contests;

// What a contest asks the server and tells it.
public abstract partial class EventActivityBaseManager
{
    /// <summary>Asks the server how the run stands, and then how the player stands in it. Nothing to ask without a run for him.</summary>
    public void SeverInitGetEventData()
    {
        if (!CheckIfHaveQualificationConnectSever())
            return;
        int id = CurrentEventSerilaNum;
        AnsweredCall.Send(Calls.Data, new GetEventDataRequest(id, EventName), HandleAnswer, HandleMissingAnswer);

        void HandleAnswer(GetEventDataResult? data)
        {
            if (id == CurrentEventSerilaNum && data is { eventStatus: "ACTIVE" or "PENDING" or "RESULT_READY" })
                ApplyEventData(data);
            else
                HandleMissingAnswer();
        }
    }

    /// <param name="isNeedAutoJoin">Enters the player into a group.</param>
    /// <param name="callback">Always comes, and is told whether the player is in a group.</param>
    public void GetEventUserData(bool isNeedAutoJoin, Action<bool>? callback = null)
    {
        int id = CurrentEventSerilaNum;
        var request = new GetEventUserDataRequest(Global.FBPFmanager.GetLocalPlayFabID(), EventName, id, isNeedAutoJoin);
        AnsweredCall.Send(Calls.UserData, request, HandleAnswer, HandleFailure);

        void HandleAnswer(GetEventUserDataResult? data)
        {
            if (data?.eventId != id || id != CurrentEventSerilaNum)
            {
                HandleFailure();
                return;
            }
            ApplyStanding(data);
            callback?.Invoke(data.groupId > 0);
        }

        void HandleFailure()
        {
            HandleMissingAnswer();
            callback?.Invoke(false);
        }
    }

    /// <summary>
    /// The same behind a cover that keeps the player from doing anything else. Without a connection or an answer it says so.
    /// </summary>
    public void GetEventUserDataBusily(bool isNeedAutoJoin, Action<bool> callback)
    {
        if (ServerApiHttp.IsCannotAllowRequest())
        {
            UIManager.OpenPanel(Common.NetOffLineDialog);
            callback(false);
            return;
        }
        UIManager.OpenPanel(Common.BusynessDialog);
        GetEventUserData(isNeedAutoJoin, isInGroup =>
        {
            EventStateManager.CloseLoadingPanel();
            if (!isInGroup && status != EventActivityStatus.None)
                UIManager.OpenPanel(Common.NetOffLineDialog);
            callback(isInGroup);
        });
    }

    public void UpdateUserEventScore() => AnsweredCall.Send(
        Calls.Score,
        new UpdateEventUserScoreRequest(Global.FBPFmanager.GetLocalPlayFabID(), EventName, CurrentEventSerilaNum, GetSelfScore()),
        result =>
        {
            if (result is { groupUsers: not null } && result.eventId == CurrentEventSerilaNum)
                SaveUserGroupWithSorted(result.groupUsers);
        });

    /// <summary>The server has not answered. A run that was only announced waits for its next announcement.</summary>
    private void HandleMissingAnswer()
    {
        if (status != EventActivityStatus.isGetDDNAInfo)
            return;
        SetStatus(EventActivityStatus.None);
        if (HasJoined)
            CheckActivityStatus();
        else
            ClearActLocalSaveData();
    }

    private void ApplyEventData(EventDetail data)
    {
        if (status == EventActivityStatus.IsAcitve && Record.EndTime != data.endTime)
        {
            ClearActLocalSaveData();
            return;
        }
        SetTimes(data.startTime, data.resultDuration);
        Record.EndTime = data.endTime;
        Record.ResultTime = data.resultTime;
        SetCurrentRewards(data.rewards);
        ApplyDetails(data);

        // Nobody is entered unasked; but a player who has joined is put back if the server has lost him.
        GetEventUserData(isNeedAutoJoin: HasJoined);
    }

    private void ApplyStanding(EventStanding standing)
    {
        if (standing.groupId == 0)
        {
            SetStatus(EventActivityStatus.isWaitRegister);
            CheckActivityStatus();
            RefreshCityMapActIconBtn();
            return;
        }

        Records.AddEvents(Record);
        if (standing.rewards is null)
            ApplyRunningContest(standing);
        else
            ApplyResult(standing);
        RefreshCityMapActIconBtn();
    }

    private void ApplyRunningContest(EventStanding standing)
    {
        // Under a clock that ran ahead it was over before its time. It goes on, and its end pays what is then missing.
        if (Mark.IsPaid)
        {
            Mark.Unmark();
            Record.ShutDownTime = 0;
        }
        SetStatus(EventActivityStatus.IsAcitve);
        CheckActivityStatus();
        SaveUserGroupWithSorted(standing.groupUsers ?? []);
        if (GetSelfScore() > ScoreOfSelf(standing.groupUsers))
            UpdateUserEventScore();
        NoteServerAnswer();
    }

    private void ApplyResult(EventStanding standing)
    {
        SetStatus(EventActivityStatus.IsCanGetReward);
        SetCurrentRewards(standing.rewards);
        SaveUserGroupWithSorted(standing.groupUsers ?? []);
        NoteServerAnswer();
        if (IsNothingDue)
            Wallet.Pay(Mark, []);
        if (Mark.IsPaid)
            GrandUserEventRewards();
    }

    private void SetCurrentRewards(List<Dictionary<int, int>>? rewards)
    {
        currentActRewards.Clear();
        foreach (Dictionary<int, int>? place in rewards ?? [])
            currentActRewards.Add(Reward.FromOutside((place ?? []).Select(item => new Reward(item.Key, item.Value))));
    }

    /// <summary>Keeps the group as the server tells it, with the better of the player's two scores. It always has the player.</summary>
    protected void SaveUserGroupWithSorted(List<GroupUser> users)
    {
        string self = Global.FBPFmanager.GetLocalPlayFabID();
        var own = new UserEventsGroup
        {
            UserId = self,
            UserName = Global.FBPFmanager.GetSelfName(),
            Score = Math.Max(GetSelfScore(), ScoreOfSelf(users)),
            AvatarUrl = $"{PlayerRuntimeData.GetPlayerPersonalPhotoId()}",
            AvatarFrame = PlayerRuntimeData.GetPlayerPersonalAvatarFrameId(),
            CharacterId = users.Find(user => user?.userId == self)?.characterId ?? 0,
        };
        IEnumerable<GroupUser> others = users.Where(user => user?.userId is not null && user.userId != self);
        Record.UserEventsGroup = [own, .. others.Select(MemberOf)];
        Sort();
        Records.SaveData();
    }

    private static UserEventsGroup MemberOf(GroupUser user) => new()
    {
        UserId = user.userId!,
        UserName = user.NameToShow(),
        Score = user.currentScore,
        AvatarUrl = user.avatarUrl ?? "",
        AvatarFrame = user.avatarFrame,
        CharacterId = user.characterId,
    };

    private static int ScoreOfSelf(List<GroupUser>? users) =>
        users?.Find(user => user?.userId == Global.FBPFmanager.GetLocalPlayFabID())?.currentScore ?? 0;

    /// <summary>Tells the server that the reward was had. It may be told again: an unheard claim is announced once more.</summary>
    private void GrandUserEventRewards()
    {
        SetStatus(EventActivityStatus.IsJustShow);
        Record.ResultTime = Record.EndTime;
        Record.ShutDownTime = EventStateManager.GetUtcTime() + showduration;
        Records.SaveData();
        RefreshCityMapActIconBtn();
        var claim = new GrantEventUserRewardsRequest(Global.FBPFmanager.GetLocalPlayFabID(), CurrentEventSerilaNum, EventName);
        AnsweredCall.Send(Calls.Grant, claim, _ => { });
    }
}
