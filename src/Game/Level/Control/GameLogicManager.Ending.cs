using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Core.Sound;
using Harborbite.Online;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Level.Control;

// The roads from the rules' verdict to the last panel.
public partial class GameLogicManager
{
    private const float MaxWalkOffSeconds = 3;
    private const float LossAfterWalkOff = 3.3f;
    private const float LossInEmptyRoom = 1;

    private ECheckResult mBakGameResult;
    private bool isWalkOff;

    /// <summary>Raised when the player gives a lost level up.</summary>
    public Signal<ECheckResult> GameOverNotice { get; } = new();

    /// <summary>The level is won, and its rewards wait for the customers to walk off.</summary>
    public bool IsWinDue { get; private set; }

    // Closing the window must not cost what is won, also not during the walk-off.
    protected override void AppQuitting()
    {
        if (IsWinDue)
            GameWinHandle();
        else if (GameModeBase.IsWonEarly())
            CloseEarly();
    }

    public virtual void Settlement(ECheckResult Result)
    {
        Log.Info($"[GameLogicManager]         Settlement {Result}");
        mBakGameResult = Result;
        switch (Result)
        {
            case ECheckResult.ECR_TimeOverWin when !isWalkOff:
                isWalkOff = true;
                PlayEndSound(Result);
                AllCustomerWalkOff();
                Run(WaitGameWin());
                break;
            case ECheckResult.ECR_CustomerOverWin:
                if (GameInstance.SwitchStatus(EGameStatus.EGSFinish))
                    GameWinHandle();
                break;
            case ECheckResult.ECR_TimeOverFail or ECheckResult.ECR_CustomerOverFail:
                WillShowWaitingFinishPanel(Result, () => GameLogicWaitFinish(Result));
                break;
            case ECheckResult.ECR_Abandon or ECheckResult.ECR_Burned or ECheckResult.ECR_LastCustomer:
                WillShowWaitingFinishPanel(Result, () => WaitFinshByLimit(Result));
                break;
        }
    }

    /// <summary>Freezes a running level with its customers seated, so that it can still be continued.</summary>
    public virtual bool GameLogicWaitFinishNoClearCustomer()
    {
        if (!TryPause(EGameStatus.EGSWaitFinish))
            return false;
        Log.Info("Game WaitFinish.");
        return true;
    }

    /// <summary>Offers to continue after a missed goal.</summary>
    public virtual void GameLogicWaitFinish(ECheckResult result)
    {
        MissionFailTriggeredEvent?.Invoke(LevelInfo);
        WaitFinshByLimit(result);
    }

    /// <summary>Offers to continue after a broken rule.</summary>
    public void WaitFinshByLimit(ECheckResult Result)
    {
        DataAnalysis.RecordMissionFailedTrigger($"{Result}");
        if (!LevelScreens.TryOfferToContinue(Result))
            ComfirmGameFinish();
    }

    /// <summary>The player has declined to continue.</summary>
    public void ComfirmGameFinish()
    {
        if (GameInstance.GetGameStatus() == EGameStatus.EGSFinish)
            return;
        GameOverNotice.Raise(GameResult);
        closedSign.Drop(isMirrored: CusManager.CustomUIChangeSide);
        AllCustomerWalkOff();
        GameInstance.SwitchStatus(EGameStatus.EGSFinish);
        Run(WaitGameFail());
    }

    public virtual void AllCustomerWalkOff()
    {
        CusManager.WalkOffAllCustomer();
        LevelScreens.Hud?.GameFinished();
    }

    public virtual void GameWinHandle()
    {
        IsWinDue = false;
        UIManager.ClosePanel(Common.PlayerInfoPanel);
        LevelOutcome win = End(LevelEnding.Won);
        GameModeBase.GameWin = true;
        // Paying the rewards is work enough for one frame.
        After(0, () => LevelScreens.OpneGameWinPanel(win));
    }

    /// <summary>A level of the festival map has no panel for its loss.</summary>
    public virtual void GameFailHandle()
    {
        bool hasPanel = LevelInfo.levelType != (int)LevelType.LT_ActivityMap;
        if (hasPanel)
            DataAnalysis.AddOneFailTimes();
        MissionFailedEvent?.Invoke(LevelInfo);
        End(LevelEnding.Lost);
        if (hasPanel)
        {
            LevelScreens.OpenFailPanel();
            return;
        }
        PlayerLevelData.GameWinOrFailReset();
        Global.JumpToLastSelectCity(false);
    }

    /// <summary>
    /// Leaves the level. Whoever has reached its goal has won it, with what he has by now. Else the map follows, and it costs what a loss
    /// costs, but makes no level easier.
    /// </summary>
    public void Quit()
    {
        if (GameModeBase.IsWonEarly())
        {
            CloseEarly();
            return;
        }
        if (!GameInstance.SwitchStatus(EGameStatus.EGSFinish))
            return;
        End(LevelEnding.Quit);
        Global.JumpToLastSelectCity(false);
    }

    /// <summary>Ends a won level as its last customer would, while those who are still there go home.</summary>
    private void CloseEarly()
    {
        UIManager.ClosePanel(Common.PauseBgPanel);
        AllCustomerWalkOff();
        EndPlay(ECheckResult.ECR_CustomerOverWin);
    }

    private void EndWalkOff() => isWalkOff = false;

    private LevelOutcome End(LevelEnding ending)
    {
        PlayerStatus.ChangeGameStatus(EPlayerGameStatus.EPGS_Idle, this);
        VoiceManager.StopLoops();
        Combo.GameIsDoneRefreshComboTime();
        PlayerRuntimeData.DebugActivityEnable = false;
        PlayerRuntimeData.DebugActivityType = 0;
        if (ending == LevelEnding.Lost)
            DataAnalysis.RecordMissionFailed($"{mBakGameResult}");
        else if (ending == LevelEnding.Quit)
            DataAnalysis.RecordMissionAbandoned();

        LevelOutcome outcome = LevelAttempt.End(LevelInfo, ending);
        if (outcome.IsWon)
            MissionCompletedEvent?.Invoke(LevelInfo);
        Global.SaveNetData();
        return outcome;
    }

    /// <summary>Lets the music sink; a bell says that it was the time that ran out.</summary>
    private static void PlayEndSound(ECheckResult result)
    {
        VoiceManager.LowerMusic();
        if (result is ECheckResult.ECR_TimeOverWin or ECheckResult.ECR_TimeOverFail)
            VoiceManager.PlayTimeIsUp();
    }

    private void WillShowWaitingFinishPanel(ECheckResult result, Action offer)
    {
        if (!GameLogicWaitFinishNoClearCustomer())
            return;
        PlayEndSound(result);
        DataAnalysis.AddFailTriggerCount();
        if (GameModeBase.GoalTime != 0 && result == ECheckResult.ECR_CustomerOverFail)
            offer();
        else
            LevelScreens.ShowFailReason(result, offer);
    }

    /// <summary>The customers leave below the closed sign. The last of them ends it, or a click.</summary>
    private IEnumerator<Wait> WaitGameFail()
    {
        if (GameInstance.IsSceneEmpty())
            yield return Wait.For(SkippableWait.For(LossInEmptyRoom));
        else
            yield return Wait.For(SkippableWait.For(LossAfterWalkOff, isOver: GameInstance.IsSceneEmpty));
        GameFailHandle();
    }

    private IEnumerator<Wait> WaitGameWin()
    {
        if (!GameInstance.SwitchStatus(EGameStatus.EGSFinish))
            yield break;
        IsWinDue = true;
        var deadline = Time.Now + MaxWalkOffSeconds;
        while (CusManager.HasCustomers && Time.Now < deadline)
            yield return Wait.Frame;
        if (CusManager.HasCustomers)
            Log.Info("[Force Game Win!]");
        GameWinHandle();
    }
}
