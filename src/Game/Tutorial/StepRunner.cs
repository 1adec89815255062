using Harborbite.ConfigureTable;

namespace Harborbite.Tutorial;

/// <summary>Owns the waits of the step that is being brought to the screen, and notices when that step's scene goes.</summary>
internal sealed class StepRunner : Component
{
    private static readonly PerStart<StepRunner> instance = new(Make);

    public static StepRunner Instance => instance.Value;

    public static void Begin(IEnumerator<Wait> steps) => instance.Value.Run(steps);

    public static void Later(float seconds, Action call) => instance.Value.After(seconds, call);

    public static void Stop() => instance.Value.StopRoutines();

    private static StepRunner Make()
    {
        var node = new Node(nameof(BeginnerGuideManager));
        node.MakePersistent();
        Scenes.Unloaded += HandleSceneUnloaded;
        return node.Add<StepRunner>();
    }

    /// <summary>Only a step that waits for another scene outlives the present one.</summary>
    private static void HandleSceneUnloaded(Scene scene)
    {
        int id = BeginnerGuideManager.CurrentID;
        bool travels = BeginnerGuideManager.IsForceLock
            && (GuideSteps.TriggerOf(id) == TriggerType.EnterHomeScene || GuideSteps.Table.GetGroupID(id) == Common.PriorityGroup);
        if (id != 0 && !travels && SceneKinds.Of(scene.Name) is not (SceneKind.Other or SceneKind.Loading or SceneKind.Title))
            BeginnerGuideManager.Abandon();
    }
}
