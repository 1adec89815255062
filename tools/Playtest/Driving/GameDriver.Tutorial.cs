using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Engine.Inputs;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.Tutorial.Overlay;

namespace Harborbite.Playtest.Driving;

// Doing what the tutorial says, by clicking where its hand points. It needs DriverOptions.Tutorial.
public sealed partial class GameDriver
{
    /// <summary>Long enough for a step's fades, and for the eye.</summary>
    private const double GlanceSeconds = 0.4;

    private const double HoldSeconds = 1.3;

    /// <summary>The step that is on screen and ready for the player; 0 for none.</summary>
    public int TutorialStep => BeginnerGuidePanel.Existing is { IsOpened: true } && !BeginnerGuideManager.IsForceLock && !Input.IsLocked
        ? BeginnerGuideManager.CurrentID
        : 0;

    /// <summary>Where the hand of the open step points.</summary>
    private static Vector2? Fingertip => BeginnerGuidePanel.Existing?.Spotlight.Fingertip;

    /// <summary>Does every step until the open tutorial has ended; nothing if none is open.</summary>
    /// <param name="onStep">Sees each step before it is done. If it answers false, the step is left open.</param>
    /// <returns>False if a step was left open.</returns>
    public bool FollowTutorial(Func<int, bool>? onStep = null)
    {
        while (true)
        {
            WaitUntil(() => !BeginnerGuideManager.IsTutorialOpening || TutorialStep != 0);
            int step = TutorialStep;
            if (step == 0)
                return true;
            Seconds(GlanceSeconds);
            WaitUntil(() => TutorialStep != step || Fingertip is not { } point || PointerDispatcher.AcceptsClickAt(point));
            if (onStep?.Invoke(step) == false)
                return false;
            if (TutorialStep == step)
                TryTutorialStep();
            WaitUntil(() => BeginnerGuideManager.CurrentID != step, what: $"tutorial step {step} to end");
        }
    }

    /// <summary>Counts the forced chains as done, which leaves the steps that come once at a first meeting.</summary>
    public void SkipForcedTutorial()
    {
        WaitUntil(() => Global.GameInitialized);
        foreach (int head in CDManager.Table<TutorialInfoTable>().GetFirstForceTutorialIDs().Values)
            PlayerRuntimeData.SetBeginnerGuideStatus(head, 1);
        BeginnerGuideManager.Init(forceInit: true);
    }

    /// <summary>Does what the step on screen asks for, if there is one.</summary>
    public void TryTutorialStep()
    {
        int step = TutorialStep;
        if (step == 0 || BeginnerGuidePanel.Existing is not { IsAutoClose: false } overlay)
            return;
        if (GuideSteps.AsksForName(step))
        {
            Tap("InputBGImg/casinoBtn");
            Tap("InputBGImg/EnterBtn");
            return;
        }

        Vector2 point = Fingertip ?? overlay.Node.ScreenPosition;
        HandType hand = CDManager.Table<TutorialInfoTable>().GetHandType(step);
        if (hand == HandType.LongTouch)
        {
            Drag(point, point, HoldSeconds);
            return;
        }

        TapAt(point);
        if (hand == HandType.DoubleClick)
            TapAt(point);
    }
}
