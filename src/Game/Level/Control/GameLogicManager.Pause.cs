using Harborbite.Core.Gating;
using Harborbite.Core.Sound;
using Harborbite.Kitchen;
using Harborbite.Kitchen.TmTouch;
using Harborbite.Tutorial;

namespace Harborbite.Level.Control;

// Pausing, and going on after a pause or a second chance. Time itself never stops: whoever holds a deadline moves it.
public partial class GameLogicManager
{
    /// <summary>From this restaurant on, a touch has no object type: its target tells what it means.</summary>
    private const int FirstRegionWithUntypedTouches = 25;

    /// <summary>Those for whom the level waits. It goes on when the last of them is done, or gone.</summary>
    private readonly Held pauses = new();

    private double gamePauseTicks;

    public Signal GamePauseEvent { get; } = new();

    public Signal GameRRuningEvent { get; } = new();

    /// <summary>The level is paused, or waits for the player to decide whether to continue.</summary>
    public bool IsPaused { get; private set; }

    public void AddGamePauseListener(Action Handler) => GamePauseEvent.Add(Handler);

    public void DelGamePauseListener(Action Handler) => GamePauseEvent.Remove(Handler);

    public void AddGameRRuningEventListener(Action Handler) => GameRRuningEvent.Add(Handler);

    public void DelGameRRuningEventListener(Action Handler) => GameRRuningEvent.Remove(Handler);

    /// <param name="holder">What the level waits for, as a panel; the level itself unless given.</param>
    public virtual void GameLogicPauseClick(bool wantPause, Component? holder = null)
    {
        pauses.Set(holder ?? this, wantPause);
        UpdatePaused();
    }

    /// <summary>Goes on after the pause panel or a tutorial step, with the tap that the tutorial held back.</summary>
    public virtual void PausedContinueClick(Component? holder = null)
    {
        GameLogicPauseClick(false, holder);
        if (!BeginnerGuideManager.IsClickTrue)
            return;
        PlayerStatus.End(EPlayerGameStatus.EPGS_Study);
        if (BeginnerGuideManager.TouchData is { } touch
            && (touch.TOType != ETouchObjectType.ETObjNone || LevelRegion >= FirstRegionWithUntypedTouches))
        {
            OnTouchHandle(touch);
            BeginnerGuideManager.TouchData = null;
        }
        BeginnerGuideManager.IsClickTrue = false;
    }

    /// <summary>Takes a lost level up again, with some grace for food and customers that were about to be lost too.</summary>
    public virtual void GameLogicRerun()
    {
        PlayerLevelData.IsUseResume = true;

        // Whatever was bought, the level must not be lost again at once to something that came in the same moment.
        PlayerLevelData.ResumeLimitTarget();
        if (TryResume(EGameStatus.EGSWaitFinish))
        {
            Scenes.FindAll<TmProductContainer>().ForEach(slot => slot.UsePropReturnGame());
            foreach (var customer in CusManager.InSceneCustomer)
                customer.UsePropReturnGame();
            Log.Info("Game Running continue.");
        }
        Boosters.FixedCustomerPresentTimeByProp();
    }

    public void UsePropReturnGame()
    {
        GameLogicRerun();
        VoiceManager.PlayGameSceneBg();
        EndWalkOff();
    }

    private void UpdatePaused()
    {
        // Only a second chance takes a lost level up again.
        bool wantPause = pauses.IsHeld;
        if (wantPause == IsPaused || GameInstance.GetGameStatus() == EGameStatus.EGSWaitFinish)
            return;
        IsPaused = wantPause;
        if (wantPause)
        {
            if (TryPause(EGameStatus.EGSPaused))
                Log.Info("[Game Pause]");
        }
        else if (TryResume(EGameStatus.EGSPaused))
            Log.Info("[Game Running continue]");
    }

    private bool TryPause(EGameStatus status)
    {
        if (!GameInstance.SwitchStatus(status))
            return false;
        IsPaused = true;
        gamePauseTicks = Time.Now;
        GamePauseEvent.Raise();
        return true;
    }

    private bool TryResume(EGameStatus from)
    {
        if (GameInstance.GetGameStatus() != from)
            return false;
        var pause = Time.Now - gamePauseTicks;
        Arrivals.Postpone(pause);
        GameInstance.PauseTime += pause;
        IsPaused = false;
        GameInstance.SwitchStatus(EGameStatus.EGSRunning);
        GameRRuningEvent.Raise();
        return true;
    }
}
