using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Kitchen.TmTouch;
using Harborbite.Profile;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Tutorial;

/// <summary>The tutorial engine. Every subsystem reports what happens; the engine opens the step of the table that waits for it.</summary>
public static partial class BeginnerGuideManager
{
    /// <summary>
    /// No step ever opens, and nothing is recorded: for runs that are not about the tutorial. Set it before the save is loaded.
    /// </summary>
    public static ref bool IsSwitchedOff => ref State.IsSwitchedOff;

    /// <summary>The pending steps have been read from the table and the save.</summary>
    public static bool Inited => State.Inited;

    /// <summary>A step is being shown, or a forced chain is between two steps.</summary>
    public static bool IsTutorialOpening => State.IsTutorialOpening || UIManager.PanelLessons.IsHeld;

    /// <summary>The step is not in place yet, or is being taken off: no tap counts.</summary>
    public static bool IsForceLock => State.IsForceLock;

    /// <summary>The tap that ended a step is to reach its target too.</summary>
    public static ref bool IsClickTrue => ref State.IsClickTrue;

    /// <summary>That tap.</summary>
    public static ref TmTouchData? TouchData => ref State.TouchData;

    /// <summary>The next drink that a cup makes by itself is finished at once.</summary>
    public static ref bool IsSpecial => ref State.IsSpecial;

    /// <summary>The open step; 0 for none.</summary>
    public static int CurrentID => State.CurrentID;

    /// <summary>The next forced step; -1 for none.</summary>
    public static int CurrentForceID => State.Forced.CurrentForceID;

    /// <summary>What follows the step that was completed last; 0 at the end of a chain.</summary>
    public static int NextID => State.NextID;

    /// <summary>The number that goes into the step's text.</summary>
    public static int CurrentTextParam => State.CurrentTextParam;

    /// <summary>The objects at which the open step points.</summary>
    public static IReadOnlyList<Node> AllCurHighLightGos => State.Targets;

    public static Node? CurHighLightGo => State.Target;

    /// <summary>A second object, which is only lit. Null if it is the one at which the step points anyway.</summary>
    public static Node? OtherHighLightGo => State.OtherHighLightGo.Alive() is { } other && !State.Targets.Contains(other) ? other : null;

    private static TutorialInfoTable Table => GuideSteps.Table;

    private static GuideState State => GuideState.Now;

    /// <summary>Reads from the table and the save which steps are still to come.</summary>
    public static void Init(bool forceInit)
    {
        if (Inited && !forceInit)
            return;
        if (IsTutorialOpening)
            Abandon();
        State.Inited = true;
        State.Forced = new();
        State.Optional = new(TutorialType.Optional);
        State.Activity = new(TutorialType.Activate);
        if (IsSwitchedOff)
            return;

        State.Forced.Load();
        State.Optional.Load();
        State.Activity.Load();
        if (PlayerRuntimeData.IsForceTutorialsFinished(Common.PriorityGroup))
            FirstVoyage.Retire();
        else if (FirstVoyage.Pending.Count > 1)
            FirstVoyage.KeepOnly(Common.BeginYachtID);
        Log.Info(" BeginnerGuide init!");
    }

    /// <summary>
    /// Reports something that a step may be waiting for. The actions run when the step that this report opened is completed.
    /// </summary>
    public static void CheckTutorial(
        TriggerType tType, int? param = null, Node? target = null, Action? optCompletedCb = null, Action? actCompletedCb = null)
    {
        if (Global.IsReplaceDialogOpne)
        {
            UIManager.GetExistencePanelByName<ReplaceProgressDialog>(Common.GameProgressReplaceDialog)
                ?.SetTutorialAct(() => CheckTutorial(tType, param, target, optCompletedCb, actCompletedCb));
            return;
        }

        var report = new Report(tType, param ?? 0, target);
        bool isForced = TryOpen(State.Forced.WaitingFor(tType), report);
        if (isForced || IsTutorialOpening)
            return;
        bool isOpened = TryOpen(State.Optional[tType], report) || TryOpen(State.Activity[tType], report);
        if (isOpened)
            State.Completed = GuideSteps.KindOf(CurrentID) == TutorialType.Optional ? optCompletedCb : actCompletedCb;
    }

    /// <summary>
    /// Reports something that stays true, such as a level's rule. While another step is open, the report waits for its end.
    /// </summary>
    public static void CheckTutorialInTurn(TriggerType tType, int? param = null)
    {
        bool wasOpen = IsTutorialOpening;
        int before = CurrentID;
        CheckTutorial(tType, param);
        if (wasOpen && CurrentID == before)
            AddToTutorialEndCb(() => CheckTutorialInTurn(tType, param));
    }

    /// <summary>Whether reporting this now would begin a lesson.</summary>
    public static bool IsLessonDue(TriggerType tType) =>
        State.Forced.WaitingFor(tType).Concat(State.Optional[tType]).Concat(State.Activity[tType])
            .Any(step => StepChoice.Matches(step, new Report(tType, Parameter: 0, Target: null)));

    /// <summary>For panels that run a tutorial of their own, which ends with the panel at the latest.</summary>
    public static void SetTutorialOpening(WinBase panel, bool isOpening) => UIManager.PanelLessons.Set(panel, isOpening);

    public static bool IsOptTutorialOpen(TriggerType trigger) => IsOpen(TutorialType.Optional, trigger);

    public static bool IsActTutorialOpen(TriggerType trigger) => IsOpen(TutorialType.Activate, trigger);

    public static bool IsJumpSceneTutorial() => Common.JumpSceneTutorialIDs.Contains(CurrentID);

    /// <summary>Calls back, once, when the open tutorial has ended.</summary>
    public static void AddToTutorialEndCb(Action? callback) => State.TutorialEndCb += callback;

    public static void FinshedOptTutorial(int id, bool saveToData = true, bool force = false) =>
        State.Optional.Finish(id, saveToData, force);

    public static void FinshedActTutorial(int id, bool saveToData = true, bool force = false) =>
        State.Activity.Finish(id, saveToData, force);

    public static void FinishedOptTutorialsByType(TriggerType trigger, bool saveToData) => State.Optional.FinishAll(trigger, saveToData);

    public static void FinishedActTutorialsByType(TriggerType trigger, bool saveToData) => State.Activity.FinishAll(trigger, saveToData);

    /// <summary>The pending step of the first voyage, or -1.</summary>
    public static int GetBeginYachtTutorial() => FirstVoyage.Pending.FirstOrDefault(GuideSteps.None);

    public static void CheckBeginYachtTutorial()
    {
        if (!IsTutorialOpening)
            CheckTutorial(TriggerType.FirstBeginYacht);
    }

    /// <summary>Lets the engagement service choose the level at which the first voyage is offered.</summary>
    public static void GetDDNAYachtTutorialInfo(int triggerParameter)
    {
        int id = Table.GetIDFromTriggerParameter(TriggerType.FirstBeginYacht, triggerParameter);
        if (id > 0 && FirstVoyage.Pending.Count > 0)
            FirstVoyage.KeepOnly(id);
    }

    /// <summary>Takes or releases the tutorial's lock on input, which overrides all others.</summary>
    public static void SetEventsEnable(bool enable)
    {
        State.IsForceLock = !enable;
        TouchEventsManager.SetEventsEnableByGroup(TouchEventsType.OpenTutorial, StepRunner.Instance, enable);
    }

    /// <summary>Takes or releases the tutorial's lock on the map's camera.</summary>
    public static void SetMoveable(bool enable) =>
        TouchEventsManager.SetMoveableByGroup(TouchEventsType.OpenTutorial, StepRunner.Instance, enable);

    /// <summary>Keeps the player from the interface and the map's camera for as long as a tutorial lasts.</summary>
    private static void SetTutorialInitEvents()
    {
        SetEventsEnable(false);
        TouchEventsManager.SetUICanvaseRaycaster(false);
        SetMoveable(false);
    }


    private static bool IsOpen(TutorialType kind, TriggerType trigger)
    {
        bool isOpen = IsTutorialOpening && GuideSteps.KindOf(CurrentID) == kind && GuideSteps.TriggerOf(CurrentID) == trigger;
        string kindName = kind == TutorialType.Optional ? "Opt" : "Act";
        Log.Info($"[Tutorial] Is{kindName}TutorialOpen {trigger} {isOpen}");
        return isOpen;
    }
}
