using Harborbite.Core.Gating;
using Harborbite.Developer;
using Harborbite.Engine.Inputs;
using Harborbite.GameAds;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Core;

// What the program's own events do: the steps of the frame, the back key, pause, focus and quit.
public sealed partial class Global
{
    private const float BtnPressMinTime = 0.2f;
    private const float ResumeDelay = 0.5f;
    private const float SuperHeartDelay = 60;

    private double backKeyFreeAt;
    private Routine? superHeartWait;

    private static bool IsInLevel => Scenes.Active.Name.StartsWith(Common.GameScenePreName);

    private static bool IsLevelRunning => GameInstance.IsRunning;

    /// <summary>A panel that is still moving in is not on the stack yet, so the key would act on what lies behind it.</summary>
    private static bool IsBackKeyBarred =>
        IsJumpingScene || IsReplaceDialogOpne || PlayerStatus.PlayerGS == EPlayerGameStatus.EPGS_Busyness
        || BeginnerGuideManager.IsTutorialOpening || IsHaveRewardPanel || AdsManager.IsShowing
        || (Input.IsLocked && TouchEventsManager.TouchEventsDict.Holds(TouchEventsType.OpenPanel));

    /// <summary>Starts anew the minute after which a super heart that was given begins by itself.</summary>
    public static void DelayCheckSuperHeart()
    {
        Instance.superHeartWait?.Stop();
        Instance.superHeartWait = Instance.After(SuperHeartDelay, CommitSuperHeart);
    }

    protected override void Update(float seconds)
    {
        // Here and not in the fixed step, which some frames do not have.
        if (Input.WasPressed(Key.Back))
            AndroidEscapeBtnDown();
        if (Input.WasPressed(Key.F12))
            DebugDlalog.OpenForDeveloper();
        TellSaveNotice();
    }

    protected override void FixedStep()
    {
        if (GameInitialized)
            PlayerRuntimeData.FixedTick();
    }

    protected override void AppPaused(bool paused)
    {
        if (!GameInitialized)
            return;
        if (!paused)
        {
            After(ResumeDelay, RefreshAfterPause);
            return;
        }

        if (PlayerRuntimeData.PlayerNeedSave && !PlayerRuntimeData.ForbidSaveData)
        {
            PlayerRuntimeData.PlayerLastExitTime(SaveDates.ToText(GetLocalTime()));
            PlayerRuntimeData.Save();
        }
        PauseLevel();
    }

    protected override void AppFocused(bool focused)
    {
        if (!GameInitialized)
            return;
        FBPFmanager.CheckCompensationGiftList();
        CommitSuperHeart();
        if (!focused)
            PauseLevel();
    }

    /// <summary>Settles what is still open. The files themselves are written by their owners, after this.</summary>
    protected override void AppQuitting()
    {
        if (!GameInitialized)
            return;
        CommitSuperHeart();
        if (Common.TicketCount != 0)
            PlayerRuntimeData.PlayerTickets(Common.TicketCount);
    }

    private static void CommitSuperHeart() => PropManager.SuperHeartCtl(true);

    private static void RefreshAfterPause()
    {
        PlayerRuntimeData.InitLiveTime();
        UIManager.CatchUpOpenPanels();
    }

    private static void PauseLevel()
    {
        if (!IsInLevel || IsJumpingScene || !IsLevelRunning || BeginnerGuideManager.IsTutorialOpening)
            return;
        GameLogicManager.Current?.GameLogicPauseClick(true);
        UIManager.OpenPanel(Common.PauseBgPanel);
    }

    /// <summary>Tells of trouble with the save at a moment when it covers nothing: not in a level, and not over another panel.</summary>
    private static void TellSaveNotice()
    {
        if (!PlayerRuntimeData.HasSaveNotice || !GameInitialized || IsInLevel || Input.IsLocked || IsBackKeyBarred)
            return;
        if (TopPanel() is null && Title?.IsLeaving != true && PlayerRuntimeData.TakeSaveNotice() is { } notice)
            ShowMessage(notice.TitleKey, notice.MessageKey);
    }

    /// <summary>The open dialog in front. It serves scenes that keep no stack of panels.</summary>
    private static StandardPanel? TopPanel() => UIManager.UIRoot?.AllBelow<StandardPanel>().FindLast(panel => panel.IsOpened);

    private static void LeaveScene(string scene)
    {
        if (scene.StartsWith(Common.CityScenePreName))
            JumpSceneAsync(Common.GameStartupScene);
        else if (IsInLevel)
            PauseLevel();
        else if (IsOnTitle && Title is { IsLeaving: false })
            UIManager.OpenPanel(Common.QuitGamePanel);
        else if (scene.StartsWith(Common.YachtSceneName) || scene.StartsWith(Common.ActivityScenePreName)
            || scene == Common.GameWorldMapName)
            JumpToLastSelectCity(normalMap: true);
    }

    private void AndroidEscapeBtnDown()
    {
        if (Time.Unscaled < backKeyFreeAt || IsBackKeyBarred)
            return;
        backKeyFreeAt = Time.Unscaled + BtnPressMinTime;

        string scene = Scenes.Active.Name;
        if (MultiPanelCtrl.Instance is { } stack && stack.PanelShowListCount() > 0)
            stack.TheLastPanelInList()?.Close();
        else if ((IsOnTitle || scene == Common.GameWorldMapName) && TopPanel() is { } dialog)
            dialog.Close();
        else
            LeaveScene(scene);
    }
}
