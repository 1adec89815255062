using Harborbite.City;
using Harborbite.City.Buildings;
using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;
using Harborbite.Home;
using Harborbite.Level.Control;
using Harborbite.Tutorial.Overlay;
using Harborbite.UI;

namespace Harborbite.Tutorial;

// Bringing the open step to the screen, and taking it off when the player has done it.
public static partial class BeginnerGuideManager
{
    private const float SearchSpacing = 0.5f;
    private const int Searches = 20;

    /// <summary>How far from the screen's edge a target on the map has to be, to be clear of the bars and menus.</summary>
    private const float MapMargin = 200;

    private static bool IsInPlayScene => Scenes.Active.Name is not (Common.GameStartupScene or Common.GameLoadingScene);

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
            GameLogicManager.Current?.PausedContinueClick();
        (IsClickTrue, TouchData) = (false, null);
        SetEventsEnable(false);
        CancelHightLight();
    }

    private static void CancelHightLight()
    {
        StepRunner.Stop();
        State.Highlights.TakeOff(staysLit: GuideSteps.SkinRows.Contains(CurrentID));
        BeginnerGuidePanel.Existing?.ResetAllGOActive();
        if (!LoadNextGuide())
            TutorialEnd();
    }

    private static void CheckPanelType() => StepRunner.Begin(ShowPanelType(CurrentID));

    private static IEnumerator<Wait> ShowPanelType(int id)
    {
        Log.Info($"[Tutorial]              Show Tutorial        :{id}");
        int delay = Table.GetDelayTime(id);
        bool hasPath = !string.IsNullOrEmpty(Table.GetCircleAssetPath(id)) && !GuideSteps.AsksForName(id);

        // Never within the report itself: the reporter may still be building what the step is about.
        yield return delay > 0 ? Wait.Seconds(delay / TutorialInfoTable.AreaMask) : Wait.Frame;
        if (!Table.IsHaveID(id) || (!hasPath && GuideSteps.EndsOnTarget(id) && !GuideSteps.AsksForName(id)))
        {
            GiveUp($"[Tutorial] Step {id} has no target to click");
            yield break;
        }
        if (!hasPath || delay < 0)
            yield return Wait.Until(IsSceneSettled);
        if (hasPath)
        {
            yield return Wait.For(Search(id));
            if (CurHighLightGo is not { } target)
            {
                GiveUp($"[Tutorial] Can't find the target: {Table.GetCircleAssetPath(id)}");
                yield break;
            }
            yield return Wait.For(BringIntoView(target));
            ShowHightLight(id);
        }
        UIManager.OpenPanel(Common.BeginnerGuidePanel)?.Node.MoveToFront();
    }

    private static IEnumerator<Wait> Search(int id)
    {
        for (int i = 0; i < Searches && CurHighLightGo is null; i++)
        {
            yield return Wait.Seconds(State.IsSkipDelayFindTarget ? 0 : SearchSpacing);
            CurHighLightGo = FindTarget(id);
        }
    }

    /// <summary>The map cannot be dragged during a tutorial, so its camera goes to a target that is out of sight.</summary>
    private static IEnumerator<Wait> BringIntoView(Node target)
    {
        if (target.IsInInterface || CameraHandle.Instance is not { } camera)
            yield break;
        yield return Wait.Until(IsSceneSettled);
        if (new Rect(Vector2.Zero, View.ScreenSize).Inset(new Insets(MapMargin)).Contains(MiddleOf(target).ScreenPosition))
            yield break;
        camera.MoveToTarget(MiddleOf(target), 1);
        yield return Wait.Until(IsSceneSettled);
    }

    private static void ShowHightLight(int id)
    {
        if (GuideSteps.SkinRows.Contains(id) && UIManager.GetExistencePanelByName<HomeItemSkinDialog>(Common.HomeSkinDialog) is { } dialog)
            State.Targets = [.. dialog.SkinItems];
        foreach (Node target in State.Targets.Where(target => target.IsAlive()))
            State.Highlights.Attach(target, id);
        if (Table.GetCircleOtherAssetPath(id) is { } path)
            State.OtherHighLightGo = OtherHighLightGo ?? Scenes.Find(path);
        if (OtherHighLightGo is { } other)
            State.Highlights.Lift(other, clickable: false);
    }

    private static void GiveUp(string fault)
    {
        Log.Error(fault);
        Postpone();
    }

    /// <summary>A building stands on its pivot.</summary>
    private static Node MiddleOf(Node target) => target.Get<CityBuilding>()?.Middle ?? target;

    private static Node? FindTarget(int id) => Table.GetCircleAssetPath(id) is { } path ? Scenes.Find(path) : null;

    private static bool IsSceneSettled() =>
        IsInPlayScene && !Global.IsCityCameraMoving && !Global.IsCityCameraScale && !Global.IsJumpingScene;
}
