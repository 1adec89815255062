/*
 * Looks up tutorial steps by id and works out which steps of a chain are still open. MakeDirectory
 * indexes the enabled rows, and the lookups read only that index. Most getters go down a path of
 * nullable parts, from step to action to dialogue or circle, and give a fallback if a part is
 * missing. The kind of a step comes from its id, and nextId links the steps into chains. To find
 * the open steps, take the ids of one kind and pass them to the matching Remove method, which
 * narrows the list with the player's finished steps.
 */
using Harborbite.Save;

namespace Harborbite.ConfigureTable;

/// <summary>The steps of all tutorials. A disabled step counts as absent.</summary>
public sealed class TutorialInfoTable : ConfigTable<TutorialInfo>
{
    public const int TutorialTypeMask = 1000;
    /// <summary>
    /// A float, so that dividing whole tenths keeps the fraction: 15 gives 1.5, not 1.
    /// </summary>
    public const float AreaMask = 10;
    public const int DisabledFlag = -1;

    public OrderedDictionary<int, TutorialInfo> TutorialInfos { get; } = [];

    public override void MakeDirectory()
    {
        TutorialInfos.Clear();
        foreach (var row in Rows.Where(row => row.flag != DisabledFlag))
            AddUnique(TutorialInfos, row.id, row);
    }

    public TutorialInfo? GetTutorialInfo(int id) => TutorialInfos.GetValueOrDefault(id);
    public bool IsHaveID(int id) => TutorialInfos.ContainsKey(id);
    /// <summary>
    /// A step without a successor gives 0 and an absent step −1; the chain code below treats both
    /// as the end.
    /// </summary>
    public int GetNextID(int id) => GetTutorialInfo(id)?.nextId ?? -1;
    public int GetGroupID(int id) => GetTutorialInfo(id)?.groupId ?? -1;
    public int GetTriggerType(int id) => GetTutorialInfo(id)?.trigger ?? -1;
    public int GetTriggerParameter(int id) => GetTutorialInfo(id)?.triggerParameter ?? -1;
    public int GetFinishCondition(int id) => GetTutorialInfo(id)?.finishCondition ?? -1;
    public int GetFinishParameter(int id) => GetTutorialInfo(id)?.finishParameter ?? -1;
    /// <summary>
    /// 1 or 0 for a step that exists, −1 for one that doesn't.
    /// </summary>
    public int GetPause(int id) => Number(GetTutorialInfo(id)?.pause);
    public int GetMask(int id) => GetTutorialInfo(id)?.mask ?? -1;
    public int GetCanSkip(int id) => Number(GetTutorialInfo(id)?.canSkip);
    public int GetDelayTime(int id) => GetTutorialInfo(id)?.delayTime ?? -1;
    public int GetRollBack(int id) => GetTutorialInfo(id)?.rollback ?? -1;

    public Action? GetTriggerActionParameter(int id) => GetTutorialInfo(id)?.action;
    public TriggerAction GetActionType(int id) => (TriggerAction)(GetTriggerActionParameter(id)?.type ?? 0);
    public int GetDialogueContentID(int id) => GetTriggerActionParameter(id)?.textId ?? -1;

    public Dialogue? GetTriggerActionDialogParameter(int id) => GetTriggerActionParameter(id)?.dialogue;
    public int GetBubbleStyle(int id) => GetTriggerActionDialogParameter(id)?.bubblePos ?? -1;
    public int GetNPCType(int id) => GetTriggerActionDialogParameter(id)?.npcPos ?? -1;
    public string GetDialogueAssetPath(int id) => GetTriggerActionDialogParameter(id)?.assetPath ?? Common.InvalidString;

    /// <summary>
    /// Needs at least two numbers and ignores further ones. Unlike the circle offsets, they are not
    /// divided by ten.
    /// </summary>
    public Vector2 GetDialoguePos(int id) =>
        GetTriggerActionDialogParameter(id)?.pos is [var x, var y, ..] ? new Vector2(x, y) : Common.InvalidVector2;

    public CircleClick? GetTriggerActionCircleClickParameter(int id) => GetTriggerActionParameter(id)?.circleClick;
    public HandType GetHandType(int id) => (HandType)(GetTriggerActionCircleClickParameter(id)?.handtype ?? 0);
    public HandSide GetHandSide(int id) => (HandSide)(GetTriggerActionCircleClickParameter(id)?.handside ?? 0);
    public CircleType GetCircleType(int id) => (CircleType)(GetTriggerActionCircleClickParameter(id)?.circletype ?? 0);
    public string? GetCircleAssetPath(int id) => GetTriggerActionCircleClickParameter(id)?.assetPath;
    public string? GetCircleOtherAssetPath(int id) => GetTriggerActionCircleClickParameter(id)?.otherAssetPath;
    public List<float> GetCircleScale1(int id) => Scale(GetTriggerActionCircleClickParameter(id)?.scale1);
    public List<float> GetCircleScale2(int id) => Scale(GetTriggerActionCircleClickParameter(id)?.scale2);
    public Vector2 GetCircle1AreaOffset(int id) => Offset(id, circle => circle.offset1);
    public Vector2 GetCircle2AreaOffset(int id) => Offset(id, circle => circle.offset2);

    /// <summary>
    /// Several steps may share a trigger and parameter; the first in the index wins.
    /// </summary>
    public int GetIDFromTriggerParameter(TriggerType triggerType, int triggerParam) =>
        TutorialInfos.Values.FirstOrDefault(step => step.trigger == (int)triggerType && step.triggerParameter == triggerParam)?.id ?? -1;

    /// <summary>
    /// Gives −1 at the end of a chain, for an absent step and for a step of another kind.
    /// </summary>
    public int FindNextForceNode(int curID)
    {
        int next = GetNextID(curID);
        return KindOf(curID) == TutorialType.Force && next != 0 ? next : -1;
    }

    /// <summary>The first step of each forced chain, by its group.</summary>
    public OrderedDictionary<int, int> GetFirstForceTutorialIDs() => new(Steps(TutorialType.Force)
        .Where(step => step.groupId >= 1)
        .DistinctBy(step => step.groupId)
        .Select(step => KeyValuePair.Create(step.groupId, step.id)));

    /// <summary>
    /// Holds the later steps of each chain too, until RemoveOptionalTutorialNextIds takes them out.
    /// </summary>
    public List<int> GetOptionalTutorialIds() => [.. Steps(TutorialType.Optional).Select(step => step.id)];

    public List<int> GetActivateTutorialIds() => [.. Steps(TutorialType.Activate).Select(step => step.id)];

    /// <summary>
    /// Changes the caller's list in place and doesn't replace it. Steps newly marked as finished
    /// are added to the list that PlayerRuntimeData returned, or to a temporary one if it returned
    /// null.
    /// </summary>
    public void RemoveOptionalTutorialNextIds(ref List<int> optTutorialIDs) =>
        KeepFirstOpenSteps(optTutorialIDs, PlayerRuntimeData.GetFinishedOptionTutorialIDs() ?? []);

    public void RemoveActivateTutorialNextIds(ref List<int> actTutorialIDs) =>
        KeepFirstOpenSteps(actTutorialIDs, PlayerRuntimeData.GetFinishedActivateTutorialIDs() ?? []);

    /// <summary>Leaves of each chain its first unfinished step, and marks the steps before a finished one as finished too.</summary>
    internal void KeepFirstOpenSteps(List<int> ids, List<int> finished)
    {
        // Finished steps leave first, so that the loop looks only at open ones.
        finished.ForEach(id => ids.Remove(id));
        // Runs backwards, so that a finished mark can travel up the chain; this relies on a step
        // standing before its successor in ids. For 1→2→3 with 3 finished, 2 is marked, then 1,
        // and none is left. With none finished, 2 removes 3, then 1 removes 2, and 1 is left.
        for (var i = ids.Count - 1; i >= 0; i--)
        {
            var next = GetNextID(ids[i]);
            if (next <= 0)
                continue;
            if (finished.Contains(next))
            {
                // Added before the removal, after which ids[i] would no longer be this step. The
                // step before it then finds its own successor finished.
                finished.Add(ids[i]);
                ids.RemoveAt(i);
            }
            else
            {
                // The successor has to wait for this open step. Nothing happens if it isn't in the
                // list.
                ids.Remove(next);
            }
        }
    }

    /// <summary>
    /// Whole division drops the step's own number: 3012 gives kind 3.
    /// </summary>
    private static TutorialType KindOf(int id) => (TutorialType)(id / TutorialTypeMask);

    private static int Number(bool? flag) => flag is { } isSet ? Convert.ToInt32(isSet) : -1;

    /// <summary>
    /// A single number scales both axes: [15] gives 1.5 and 1.5, while [10, 20] gives 1 and 2. A
    /// missing or empty list leaves the size as it is.
    /// </summary>
    private static List<float> Scale(List<int>? tenths) => tenths switch
    {
        [var both] => [both / AreaMask, both / AreaMask],
        [var x, var y, ..] => [x / AreaMask, y / AreaMask],
        _ => [1, 1],
    };

    private Vector2 Offset(int id, Func<CircleClick, List<int>?> tenthsOf)
    {
        // A step with no circle gives the invalid vector, but a circle without a full offset gives
        // zero, so callers can tell the two apart.
        if (GetTriggerActionCircleClickParameter(id) is not { } circle)
            return Common.InvalidVector2;
        return tenthsOf(circle) is [var x, var y, ..] ? new Vector2(x, y) / AreaMask : Vector2.Zero;
    }

    private IEnumerable<TutorialInfo> Steps(TutorialType kind) => TutorialInfos.Values.Where(step => KindOf(step.id) == kind);
}
