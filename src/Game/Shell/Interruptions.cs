using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Online;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Shell;

/// <summary>What the program's pause, its loss of the focus and its end do to the game.</summary>
public sealed class Interruptions : Component
{
    private const float ResumeDelay = 0.5f;

    private bool holdsLesson;

    private static bool IsLevelRunning => GameInstance.IsRunning;

    /// <summary>In every frame, since the level may begin or go on while the player is elsewhere.</summary>
    protected override void Update(float seconds)
    {
        bool isAway = !App.Current.IsFocused;
        if (isAway)
            PauseLevel();

        // No panel may cover a lesson, and the level runs until its first words are spoken.
        bool holds = isAway && BeginnerGuideManager.IsTutorialOpening;
        if (holds || holdsLesson)
            GameLogicManager.Current?.GameLogicPauseClick(holds, this);
        holdsLesson = holds;
    }

    protected override void AppPaused(bool paused)
    {
        if (!Global.GameInitialized)
            return;
        if (!paused)
        {
            After(ResumeDelay, RefreshAfterPause);
            return;
        }

        if (PlayerRuntimeData.PlayerNeedSave && !PlayerRuntimeData.ForbidSaveData)
        {
            PlayerRuntimeData.PlayerLastExitTime(SaveDates.ToText(Global.GetLocalTime()));
            PlayerRuntimeData.Save();
        }
        PauseLevel();
        FeatureList.Tell(feature => feature.GameLeft());
    }

    protected override void AppFocused(bool focused)
    {
        if (!Global.GameInitialized)
            return;
        Global.FBPFmanager.CheckCompensationGiftList();
    }

    /// <summary>Settles what is still open. The files themselves are written by their owners, after this.</summary>
    protected override void AppQuitting()
    {
        if (Global.GameInitialized)
            FeatureList.Tell(feature => feature.GameLeft());
    }

    private static void RefreshAfterPause()
    {
        PlayerRuntimeData.InitLiveTime();
        UIManager.CatchUpOpenPanels();
        FeatureList.Tell(feature => feature.GameResumed());
    }

    internal static void PauseLevel()
    {
        if (Scenes.Kind != SceneKind.Level || Global.IsJumpingScene || !IsLevelRunning || BeginnerGuideManager.IsTutorialOpening)
            return;
        UIManager.OpenPanel(Common.PauseBgPanel);
    }
}
