using System.Text.Json;
using Harborbite.Engine.Storage;
using Harborbite.Events.Contests;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Level;
using Harborbite.Online;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;

namespace Harborbite.Events.FruitRun;

/// <summary>The fruit run: the combos of each won level carry the player's racer along one of seven lanes.</summary>
public sealed class FruitRunDataMgr : EventActivityBaseManager<FruitRunDataMgr>
{
    public const string fruitRunEvent = "fruitRunEvent";

    private const int NoRacer = -1;

    // Settings of each run.
    private const string PlayersData = "PlayersData";
    private const string MyAddationScore = "MyAddationScore";
    private const string HasShownIntroduction = "hasShowIntroductionPanelKey";
    private const string HasReportedRacer = "ReportPlayerIndexSucceed";

    private static readonly TimeSpan maxDataAge = TimeSpan.FromMinutes(5);

    private DateTime lastTimeOfGetDataFromSever;

    public override ActivityEventType eventType => ActivityEventType.fruitrun;

    public override string IntroductionPanel => Common.FruitRunIntroductionPanel;

    public override string MainPanel => Common.FruitRunPanel;

    /// <summary>Who has chosen a racer is in the race, and gets at least the last parcel.</summary>
    public override int PaidPlace
    {
        get
        {
            FruitRunPlayerData? own = IfHasSelectPlayer() ? playerDataList.FirstOrDefault(racer => racer.IsSelf) : null;
            return own?.Parcel ?? 0;
        }
    }

    /// <summary>The racers as the server told them last, by their places.</summary>
    public IReadOnlyList<FruitRunPlayerData> playerDataList => FruitRunStandings.TranslateUserData(
        TempUserGroupList.OrderBy(user => user.UserId, StringComparer.Ordinal), Self, OwnPart?.trackId ?? 0, ChosenRacer);

    /// <summary>The same racers at the distances at which the player saw them last.</summary>
    public IReadOnlyList<FruitRunPlayerData> previousPlayerDataList => FruitRunStandings.AsSeen(playerDataList, SeenBefore(), Self);

    protected override string Parameter => fruitRunEvent;

    protected override string EndMember => "endTime";

    protected override ContestCalls Calls { get; } = new(
        ServerApi.GetFruitRunData, ServerApi.GetFruitRunUserData, ServerApi.UpdateFruitRunUserScore, ServerApi.GrantFruitRunUserRewards);

    private static string Self => Global.FBPFmanager.GetLocalPlayFabID();

    /// <summary>What the save keeps of this run; null before the player has seen its track.</summary>
    private FruitRunActivityInfo? OwnPart => PlayerRuntimeData.GetFruitInfo(CurrentEventSerilaNum);

    /// <summary>A choice that the save does not know, because it gave way to an older one, is still known to the others.</summary>
    private int ChosenRacer
    {
        get
        {
            int saved = OwnPart?.characterId ?? NoRacer;
            return saved != NoRacer ? saved : RacerInGroup;
        }
    }

    /// <summary>The server has a racer also for whoever has not chosen one: the first.</summary>
    private int RacerInGroup
    {
        get
        {
            if (TempUserGroupList.FirstOrDefault(IsSelf) is not { } known)
                return NoRacer;
            bool hasChosen = known.Score > 0 || known.CharacterId > 0 || StoredSettings.HasKey(KeyOf(HasReportedRacer));
            return hasChosen ? known.CharacterId : NoRacer;
        }
    }

    public override void LoggedIn() => CheckIfNeedReportMyPlayerIndex();

    public FruitRunActivityState GetActivityState() => GetActivityStatus() switch
    {
        EventActivityStatus.isWaitRegister or EventActivityStatus.IsAcitve => FruitRunActivityState.Normal,
        EventActivityStatus.IsPending => FruitRunActivityState.Resulting,
        EventActivityStatus.IsCanGetReward when !IsResultShown => FruitRunActivityState.WaitForRecivedRewards,
        EventActivityStatus.IsCanGetReward or EventActivityStatus.IsJustShow => FruitRunActivityState.Settlement,
        _ => FruitRunActivityState.Invalid,
    };

    /// <summary>The fruit that runs for the player, or would at first.</summary>
    public int OwnRacer => Math.Max(0, ChosenRacer);

    public bool IfHasSelectPlayer() => ChosenRacer != NoRacer;

    /// <summary>Opens the track, with news of the others if the last are old.</summary>
    public void GetFruitRunData()
    {
        CheckIfNeedReportMyPlayerIndex();
        if ((Global.GetServerTimeUtc() - lastTimeOfGetDataFromSever).Duration() < maxDataAge)
        {
            UIManager.OpenPanel(MainPanel);
            return;
        }
        GetEventUserDataBusily(isNeedAutoJoin: false, isInGroup =>
        {
            if (!isInGroup)
                return;
            lastTimeOfGetDataFromSever = Global.GetServerTimeUtc();
            UIManager.OpenPanel(MainPanel);
        });
    }

    /// <summary>The choice holds at once. The server is told until it has heard of it.</summary>
    public void SetPlayerSelectIndex(int index)
    {
        PlayerRuntimeData.SetFruitRunCharacterId(CurrentEventSerilaNum, index);
        CheckIfNeedReportMyPlayerIndex();
    }

    /// <summary>Gives the player a lane, once in a run.</summary>
    public void CheckAndUpdateLocalInfo()
    {
        if (OwnPart is not null)
            return;
        if (PlayerRuntimeData.GetFruitInfo() is { } last)
        {
            foreach (string setting in new[] { PlayersData, MyAddationScore, HasShownIntroduction, HasReportedRacer })
                StoredSettings.DeleteKey(KeyOf(setting, last.eventId));
        }
        PlayerRuntimeData.SetFruitRunInfo(new()
        {
            eventId = CurrentEventSerilaNum,
            trackId = Rng.Range(0, FruitRunStandings.MAX_PLAYER_COUNT - 1),
            characterId = ChosenRacer,
        });
    }

    /// <summary>From now on the racers are known to be where they are.</summary>
    public void UpdateOldData()
    {
        StoredSettings.SetString(KeyOf(PlayersData), JsonSerializer.Serialize(playerDataList));
        StoredSettings.Save();
    }

    /// <summary>The distance that the last win has brought, for whoever shows it; 0 once it was shown.</summary>
    public int TakeAddationScore()
    {
        int gain = StoredSettings.GetInt(KeyOf(MyAddationScore));
        if (gain > 0)
            StoredSettings.SetInt(KeyOf(MyAddationScore), 0);
        return gain;
    }

    public override void ActivityUIIconBtnOnClick()
    {
        CheckActivityStatus();
        switch (GetActivityState())
        {
            case FruitRunActivityState.WaitForRecivedRewards:
                ClaimParcel();
                break;
            case FruitRunActivityState.Normal when IsRunning:
                GetFruitRunData();
                break;
            default:
                base.ActivityUIIconBtnOnClick();
                break;
        }
    }

    /// <summary>A reward that was not taken while the result was shown comes by itself. The introduction comes up once in a run.</summary>
    public override MapNews? GetNews() => GetActivityState() switch
    {
        FruitRunActivityState.WaitForRecivedRewards => new MapNews(NewsKind.Earned, () => ClaimParcel()),
        FruitRunActivityState.Normal when StoredSettings.HasKey(KeyOf(HasShownIntroduction)) => null,
        FruitRunActivityState.Normal => InvitingOnce(base.GetNews()),
        _ => base.GetNews(),
    };

    /// <summary>Pays the player's parcel, which is then shown as the box of its place.</summary>
    public Payment? ClaimParcel() => ClaimReward(new RewardsPanel.Show
    {
        Box = PaidPlace switch
        {
            1 => CommonRewardPanelBoxColor.BigRed,
            2 => CommonRewardPanelBoxColor.Pink,
            3 => CommonRewardPanelBoxColor.Purple,
            _ => CommonRewardPanelBoxColor.Green,
        },
    });

    protected override int ComputGetScore(LevelOutcome win)
    {
        CheckActivityStatus();
        if (GetActivityState() != FruitRunActivityState.Normal || !IfHasSelectPlayer() || PlayerLevelData.CurComboScore == 0)
            return 0;
        StoredSettings.SetInt(KeyOf(MyAddationScore), PlayerLevelData.CurComboScore);
        return PlayerLevelData.CurComboScore;
    }

    private MapNews? InvitingOnce(MapNews? invitation) => invitation is null ? null : invitation with
    {
        Show = () =>
        {
            StoredSettings.SetInt(KeyOf(HasShownIntroduction), 1);
            invitation.Show();
        },
    };

    /// <summary>Nobody, if what was stored cannot be read: then everybody stands where he is.</summary>
    private List<FruitRunPlayerData> SeenBefore()
    {
        try
        {
            return JsonSerializer.Deserialize<List<FruitRunPlayerData>>(StoredSettings.GetString(KeyOf(PlayersData), "[]")) ?? [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    private void CheckIfNeedReportMyPlayerIndex()
    {
        string reported = KeyOf(HasReportedRacer);
        if (!IfHasSelectPlayer() || StoredSettings.HasKey(reported))
            return;
        var request = new UpdateEventUserCharacterIdRequest(Self, EventName, CurrentEventSerilaNum, ChosenRacer);
        AnsweredCall.Send<UpdateEventUserCharacterIdRequest, UpdateEventUserCharacterIdResult>(
            ServerApi.UpdateFruitRunCharacterId, request, standing =>
            {
                StoredSettings.SetInt(reported, 1);
                if (standing?.groupUsers is { } group)
                    SaveUserGroupWithSorted(group);
            });
    }

    /// <summary>Each run and each account has settings of its own.</summary>
    private string KeyOf(string setting, int? run = null) => $"_FruitRun_{run ?? CurrentEventSerilaNum}_{Self}{setting}";
}
