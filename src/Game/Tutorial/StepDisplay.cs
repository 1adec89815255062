using Harborbite.City;
using Harborbite.City.Buildings;
using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;
using Harborbite.UI;

namespace Harborbite.Tutorial;

/// <summary>Brings the open step to the screen: waits for its moment, finds and lights its target, and opens the overlay.</summary>
internal static class StepDisplay
{
    private const float SearchSpacing = 0.5f;
    private const int Searches = 20;

    /// <summary>How far from the screen's edge a target on the map has to be, to be clear of the bars and menus.</summary>
    private const float MapMargin = 200;

    public static bool IsInPlayScene => Scenes.Kind is not (SceneKind.Title or SceneKind.Loading);

    private static TutorialInfoTable Table => GuideSteps.Table;

    private static GuideState State => GuideState.Now;

    public static void CheckPanelType() => StepRunner.Begin(ShowPanelType(State.CurrentID));

    public static IEnumerator<Wait> ShowPanelType(int id)
    {
        Log.Info($"[Tutorial]              Show Tutorial        :{id}");
        int delay = Table.GetDelayTime(id);
        bool asksForName = GuideSteps.AsksForName(id);
        bool hasPath = !string.IsNullOrEmpty(Table.GetCircleAssetPath(id)) && !asksForName;

        // Never within the report itself: the reporter may still be building what the step is about.
        yield return delay > 0 ? Wait.Seconds(delay / TutorialInfoTable.AreaMask) : Wait.Frame;
        bool lacksTarget = !hasPath && !asksForName && GuideSteps.EndsOnTarget(id);
        if (lacksTarget || !Table.IsHaveID(id))
        {
            GiveUp($"[Tutorial] Step {id} has no target to click");
            yield break;
        }
        if (!hasPath || delay < 0)
            yield return Wait.Until(IsSceneSettled);
        if (hasPath)
        {
            yield return Wait.For(Search(id));
            if (State.Target is not { } target)
            {
                GiveUp($"[Tutorial] Can't find the target: {Table.GetCircleAssetPath(id)}");
                yield break;
            }
            while (IsPanelMoving(target))
                yield return Wait.Frame;
            yield return Wait.For(BringIntoView(target));
            ShowHightLight(id);
        }
        UIManager.OpenPanel(Common.BeginnerGuidePanel)?.Node.MoveToFront();
    }

    public static Node? FindTarget(int id) => Table.GetCircleAssetPath(id) is { } path ? Scenes.Find(path) : null;

    /// <summary>A building stands on its pivot.</summary>
    public static Node MiddleOf(Node target) => target.Get<CityBuilding>()?.Middle ?? target;

    private static IEnumerator<Wait> Search(int id)
    {
        for (int i = 0; i < Searches; i++)
        {
            if (State.Target is not null)
                yield break;
            yield return Wait.Seconds(State.IsSkipDelayFindTarget ? 0 : SearchSpacing);
            State.Target = FindTarget(id);
        }
    }

    /// <summary>Whether the panel that holds the target is still opening, so that nothing on it is in its place yet.</summary>
    private static bool IsPanelMoving(Node target) => target.IsAlive() && target.GetAbove<WinBase>() is { IsAnimationing: true };

    /// <summary>The map cannot be dragged during a tutorial, so its camera goes to a target that is out of sight.</summary>
    private static IEnumerator<Wait> BringIntoView(Node target)
    {
        if (target.IsInInterface || CameraHandle.Instance is not { } camera)
            yield break;
        yield return Wait.Until(IsSceneSettled);
        if (View.Screen.Inset(new Insets(MapMargin)).Contains(MiddleOf(target).ScreenPosition))
            yield break;
        camera.MoveToTarget(MiddleOf(target), 1);
        yield return Wait.Until(IsSceneSettled);
    }

    private static void ShowHightLight(int id)
    {
        if (id == GuideSteps.VoyageSkins && IHomeLessons.Current.OfferedSkins is { } skins)
            State.Targets = [.. skins];
        foreach (Node target in State.Targets.Where(target => target.IsAlive()))
            State.Highlights.Attach(target, id);
        if (Table.GetCircleOtherAssetPath(id) is { } path)
            State.OtherHighLightGo = State.OtherHighLightGo.Alive() ?? Scenes.Find(path);
        if (State.OtherHighLightGo.Alive() is { } other)
            State.Highlights.Lift(other, clickable: false);
    }

    private static void GiveUp(string fault)
    {
        Log.Error(fault);
        BeginnerGuideManager.Postpone();
    }

    private static bool IsSceneSettled() =>
        IsInPlayScene && !Global.IsCityCameraMoving && !Global.IsCityCameraScale && !Global.IsJumpingScene;
}
