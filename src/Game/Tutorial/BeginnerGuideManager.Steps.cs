using Harborbite.Analytics;
using Harborbite.City;
using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Level.Control;
using Harborbite.Tutorial.Listeners;
using Harborbite.Tutorial.Overlay;
using Harborbite.UI;

namespace Harborbite.Tutorial;

// A step from its opening to its completion, and the end of a tutorial.
public static partial class BeginnerGuideManager
{
    /// <summary>The player has acted on the target.</summary>
    public static void ClickBtnHandle(Node target)
    {
        if (IsForceLock || !IsTutorialOpening)
            return;
        Log.Info($"[Tutorial] ClickBtnHandle {target.Name}");
        ClickWinBtnHandle();
    }

    /// <summary>
    /// Completes the step: the level goes on, with the tap that the step held back, and the next step comes or the tutorial ends.
    /// </summary>
    public static void ClickWinBtnHandle()
    {
        if (IsClickTrue || Table.GetPause(CurrentID) == 1)
            GameLogicManager.Current?.PausedContinueClick(BeginnerGuidePanel.Existing);
        IsClickTrue = false;
        TouchData = null;
        SetEventsEnable(false);
        CancelHightLight();
    }

    /// <summary>Moves on from the completed step, and answers whether a tutorial is still open.</summary>
    public static bool LoadNextGuide()
    {
        int id = CurrentID;
        DataAnalysis.RecordTutorialCompleted(id);
        State.NextID = Table.GetNextID(id);
        State.OtherHighLightGo = null;
        if (id != GuideSteps.BurntDish)
            State.Target = null;
        return StepSequel.Advance(id);
    }

    /// <summary>Prepares the pending forced step: opens it if it only follows another, and watches its dish if it waits for one.</summary>
    public static void CheckForceBind()
    {
        int id = CurrentForceID;
        if (GuideSteps.TriggerOf(id) == TriggerType.FinishLastGuide)
        {
            Open(id);
            StepStaging.PrepareFollower(id);
        }
        else if (GuideSteps.TriggerOf(id) == TriggerType.FoodCooked && !GuideSteps.CookedWithoutListener.Contains(id))
        {
            if (StepDisplay.FindTarget(id) is { } slot)
                slot.GetOrAdd<BeginnerGuideCookedListener>();
            else
                Log.Error($"Can't find the circle assetPath from TutorialInfo !!!  {Table.GetCircleAssetPath(id)}");
        }
    }

    /// <summary>Gives the player back the game, and runs what has waited for that.</summary>
    public static void TutorialEnd()
    {
        Log.Info($"[Tutorial]               {CurrentID} has ended");
        StepRunner.Stop();
        State.Highlights.RestoreAll();
        if (State.HoldsCamera)
            CameraHandle.Instance?.ResetCameraTarget();
        State.IsTutorialOpening = false;
        State.IsSkipDelayFindTarget = false;
        State.HoldsCamera = false;
        State.Target = null;
        State.OtherHighLightGo = null;
        State.NextHighLightGo = null;
        State.Completed = null;
        SetEventsEnable(true);
        TouchEventsManager.SetUICanvaseRaycaster(true);
        SetMoveable(true);
        TouchEventsManager.CheckEventsAfterTutorialEnd();
        State.CurrentID = 0;
        UIManager.ClosePanel(Common.BeginnerGuidePanel);

        // Last, since one of them may begin the next tutorial.
        Action? waiting = State.TutorialEndCb;
        State.TutorialEndCb = null;
        waiting?.Invoke();
    }

    /// <summary>Ends the tutorial with its step undone. The step comes again with its trigger, as it would after a restart.</summary>
    internal static void Postpone()
    {
        TutorialEnd();
        if (!IsSwitchedOff)
            State.Forced.Load();
    }

    /// <summary>Postpones a tutorial whose scene has gone, and forgets what waited for its end there.</summary>
    internal static void Abandon()
    {
        State.TutorialEndCb = null;
        Common.IsTutorialCombo = false;
        Postpone();
    }

    private static bool TryOpen(List<int> candidates, Report report)
    {
        int id = StepChoice.Choose(candidates, report);
        if (id == 0)
            return false;
        Open(id);
        StepStaging.Stage(id, report);
        return true;
    }

    private static void Open(int id)
    {
        State.CurrentID = id;
        State.IsTutorialOpening = true;
        StepRunner.Stop();
        SetTutorialInitEvents();
    }

    private static void CancelHightLight()
    {
        StepRunner.Stop();
        State.Highlights.TakeOff(staysLit: CurrentID == GuideSteps.VoyageSkins);
        BeginnerGuidePanel.Existing?.ResetAllGOActive();
        if (!LoadNextGuide())
            TutorialEnd();
    }
}
