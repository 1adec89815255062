/*
 * Leads one panel through the choice of a racer, the race and the result. Fill takes the state of
 * the run from FruitRunDataMgr and shows or hides the parts; whether the choice or the result is
 * active then tells the phase. The race starts from OpenAnimFinishCallback if a racer was chosen
 * earlier, or from BeginRace once the choice is made. It sets out the earlier distances, lets
 * those run who have gained, and then shows the new places. Meanwhile CountDown looks every second
 * whether the run has ended.
 */
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Items.Rewards;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.Events.FruitRun;

/// <summary>
/// The track of the fruit run: first the choice of a racer, then the race, and at last the result. The racers stand where the player saw
/// them last, and run on from there.
/// </summary>
public sealed class FruitRunViewMgr : StandardPanel
{
    private const float OPEN_ANI_TOTAL_LENGTH = 1.5f;
    private const float TRACK_MOVE_SPEED_SCALE = 1.5f;
    private const float BackgroundSpeed = 0.0825f;
    private const float SecondsToLeave = 20;

    /// <summary>The racers come with the horn. By then the server has mostly told which rival runs as another fruit.</summary>
    private const float StartSeconds = 0.4f;

    [Child("BG/Track")] private readonly Node tracks = null!;
    [Child("BG/Top")] private readonly RollingImage topBg = null!;
    [Child("BG/Bottom")] private readonly RollingImage bottomBg = null!;
    [Child("BG/TitleImg")] private readonly Node title = null!;
    [Child("BG/TimeImage")] private readonly Node time = null!;
    [Child("BG/TimeImage/ValueText")] private readonly Label timeText = null!;
    [Child("BG/SelectPlayerPanel")] private readonly FruitRunSelectPlayerPanelCtr selectPlayerPanelCtr = null!;
    [Child("BG/Result")] private readonly FruitRunResultUiCtr resultCtr = null!;
    [Child("BG/CcloseTipPanel")] private readonly Node closeTipPanelTr = null!;
    [Child("BG/CcloseTipPanel/BG/MessageTxt_2")] private readonly Label closeTipText = null!;
    [Child("BG/HelpPanel")] private readonly Node helpPanelTr = null!;
    [Child("BG/PackageReward")] private readonly RewardPreview rewards = null!;

    /// <summary>From above.</summary>
    public IReadOnlyList<TrackCtr> Lanes { get; private set; } = [];

    protected override EUIRootType Layer => EUIRootType.EURT_Medium;

    private static FruitRunDataMgr Race => FruitRunDataMgr.Instance;

    private bool IsChoosing => selectPlayerPanelCtr.Node.Active;

    private bool IsResult => resultCtr.Node.Active;

    public override void OpenAnimFinishCallback()
    {
        base.OpenAnimFinishCallback();
        // During the choice the race waits for BeginRace, and a result needs no run. Both flags
        // are as Fill left them.
        if (!IsChoosing && !IsResult)
            ShowPlayersInCompetitionPanel();
    }

    public void ShowHelp(bool isShown) => helpPanelTr.ShowWithFade(isShown);

    /// <summary>For developers: shows the race also after its end.</summary>
    public void ShowCompetitionPanelTest()
    {
        resultCtr.Node.Active = false;
        closeTipPanelTr.Active = false;
        BeginRace();
        VoiceManager.PlayFruitRunCompetitionBgMusic();
    }

    public override bool TakeEscape()
    {
        // Read before ShowHelp hides the panel, so that the answer tells whether this press had a
        // help panel to close.
        bool isHelping = helpPanelTr.Active;
        ShowHelp(false);
        return isHelping;
    }

    protected override void Init()
    {
        IsNeedClickBG = false;
        base.Init();
        // A racer's trackIndex is the index in this list, so the order of the lanes matters.
        // Hidden ones count too, or the later indexes would shift. TranslateUserData gives out 0
        // to 6 at most.
        Lanes = tracks.AllBelow<TrackCtr>(includeHidden: true);
        Node.AllBelow<FruitRunPackageBtnCtr>(includeHidden: true).ForEach(parcel => parcel.Preview = rewards);
    }

    protected override void Fill()
    {
        // Drops what an earlier filling still had waiting, such as a second countdown or the
        // delayed Close.
        CancelCalls();
        ShowHelp(false);
        closeTipPanelTr.Active = false;
        // Every lane is emptied first, because only those with a racer are filled again. The
        // others keep no old card, badge or moving ground.
        foreach (TrackCtr track in Lanes)
            track.InitComponentState();

        Race.CheckActivityStatus();
        FruitRunActivityState state = Race.GetActivityState();
        // In any other state there is nothing to show, and the return keeps the countdown and the
        // music from starting.
        if (state is not (FruitRunActivityState.Normal or FruitRunActivityState.Settlement))
        {
            Close();
            return;
        }
        Race.CheckAndUpdateLocalInfo();

        bool isResult = state == FruitRunActivityState.Settlement;
        resultCtr.Node.Active = isResult;
        bool isChoosing = !isResult && !Race.IfHasSelectPlayer();
        selectPlayerPanelCtr.Node.Active = isChoosing;
        time.Active = !isResult;
        title.Active = !isResult && !isChoosing;
        MoveBg(false);

        if (isResult)
        {
            ShowSettlementPanel();
            VoiceManager.PlayFruitRunResuitPanelBgMusic();
            return;
        }
        // The race of a player who has chosen already is not begun here but when the opening
        // animation is over.
        if (isChoosing)
            selectPlayerPanelCtr.Show(BeginRace);
        EverySecond(CountDown);
        VoiceManager.PlayFruitRunCompetitionBgMusic();
    }

    protected override void Closing() => VoiceManager.PlayGameSceneBg();

    private void BeginRace()
    {
        selectPlayerPanelCtr.Node.ShowWithFade(false);
        title.Active = true;
        VoiceManager.PlaySound(SoundIds.RaceStart);
        After(StartSeconds, ShowPlayersInCompetitionPanel);
    }

    /// <summary>Shows every racer at its earlier distance, and soon lets those run who have come further.</summary>
    private void ShowPlayersInCompetitionPanel()
    {
        IReadOnlyList<FruitRunPlayerData> now = Race.playerDataList;

        // A run that ends while its start is blown has nobody left to show.
        if (now is [])
            return;
        IReadOnlyList<FruitRunPlayerData> before = Race.previousPlayerDataList;
        // Max throws on an empty list, so the check above has to come first.
        int leader = now.Max(racer => racer.score);
        // The earlier list fills the lanes, but the leader's score is the present one. QuiklyRun
        // gets the same leader later, so start and finish of a run are measured alike. With 120
        // and 90 before and 120 and 150 now, both steps use 150.
        foreach (FruitRunPlayerData racer in before)
        {
            TrackCtr track = Lanes[racer.trackIndex];
            track.SetPlayer(racer);
            track.SetRank(racer.rank);
            track.Player.ShowInCompetitionPanel(racer, leader);
        }
        foreach (TrackCtr track in Lanes)
            track.SetTrackImageMoveSpeed(TRACK_MOVE_SPEED_SCALE);
        MoveBg(true);
        // Both lists are held by the delayed call, so it compares what was shown here even if the
        // manager has newer lists by then. After a choice the runs start 0.4 + 1.5 = 1.9 seconds
        // later.
        After(OPEN_ANI_TOTAL_LENGTH, () => ShowScoreChangeAni(now, FruitRunStandings.GetPlayerDataListOfDiffentScore(now, before), leader));
    }

    private void ShowScoreChangeAni(IReadOnlyList<FruitRunPlayerData> now, IReadOnlyList<FruitRunPlayerData> moved, int leader)
    {
        // Comes after the moved racers were picked out by their earlier scores, and before the
        // return, so that it also happens when nobody has moved.
        Race.UpdateOldData();
        if (moved.Count == 0)
            return;
        VoiceManager.PlaySound(SoundIds.RacersRun);
        // All the callbacks share this count. With three runners it goes from 3 to 0, and only the
        // last to arrive changes the badges, so no place changes while somebody still runs.
        int running = moved.Count;
        foreach (FruitRunPlayerData racer in moved)
            Lanes[racer.trackIndex].Player.QuiklyRun(racer.score, leader, () =>
            {
                running--;
                if (running == 0)
                    ShowRanks(now);
            });
    }

    private void ShowRanks(IReadOnlyList<FruitRunPlayerData> racers)
    {
        foreach (FruitRunPlayerData racer in racers)
            Lanes[racer.trackIndex].SetRank(racer.rank);
    }

    private void ShowSettlementPanel()
    {
        IReadOnlyList<FruitRunPlayerData> racers = Race.playerDataList;
        foreach (FruitRunPlayerData racer in racers)
        {
            TrackCtr track = Lanes[racer.trackIndex];
            track.SetPlayer(racer);
            track.SetFinalRank(racer.rank);
            track.Player.ShowInSettlementPanel(racer);
        }
        resultCtr.Show(racers);
    }

    /// <summary>
    /// A moment that has passed gives 0 and not a negative time: -5 seconds are shown as 0.
    /// </summary>
    private static string TimeTo(long secondsLeft) => Common.GetActivityRemainTimeTxt((int)Math.Max(0, secondsLeft));

    private void MoveBg(bool isMoving)
    {
        bottomBg.Speed = isMoving ? BackgroundSpeed : 0;
        topBg.Speed = bottomBg.Speed;
    }

    /// <summary>A race that ends before the player's eyes says when its result comes, and soon takes its leave.</summary>
    private void CountDown()
    {
        timeText.Text = TimeTo(Race.GetEndtimeRemainTime());
        Race.CheckActivityStatus();
        if (Race.GetActivityState() == FruitRunActivityState.Normal)
            return;
        closeTipText.Text = LanguageManager.Instance.GetText(TextIds.RaceEnded, TimeTo(Race.GetResulttimeRemainTime()));
        // The text above is renewed every second, but the rest happens once. Without this return
        // each tick would restart the animation and ask for another Close.
        if (closeTipPanelTr.Active)
            return;
        selectPlayerPanelCtr.Node.ShowWithFade(false);
        closeTipPanelTr.Active = true;
        closeTipPanelTr.Scale = Vector2.Zero;
        closeTipPanelTr.ScaleThrough([(1.05f, 0.2f), (0.95f, 0.2f), (1, 0.2f)]);
        After(SecondsToLeave, Close);
    }
}
