using Harborbite.ConfigureTable;
using Harborbite.Save;

namespace Harborbite.Tutorial;

/// <summary>Where the forced chains stand. They run one group after another; only the first voyage may go before its turn.</summary>
internal sealed class ForcedChains
{
    /// <summary>Where each unfinished group goes on.</summary>
    private readonly List<int> forceTutorialStartIDs = [];

    public int CurrentForceID { get; private set; } = GuideSteps.None;

    /// <summary>The pending step of the first voyage.</summary>
    public int PriorityForceID { get; private set; } = GuideSteps.None;

    private TriggerType CurForceTrigType => GuideSteps.TriggerOf(CurrentForceID);

    private TriggerType PriorityForceTrigType => GuideSteps.TriggerOf(PriorityForceID);

    public void Load()
    {
        forceTutorialStartIDs.Clear();
        PriorityForceID = GuideSteps.None;
        foreach ((int group, int head) in GuideSteps.Table.GetFirstForceTutorialIDs())
        {
            var saved = PlayerRuntimeData.GetForceTutorials().Find(chain => chain.GroupId == group);
            if (saved is { Status: not 0 })
                continue;
            int step = saved?.ID ?? head;
            forceTutorialStartIDs.Add(step);
            if (group == Common.PriorityGroup)
                PriorityForceID = step == GuideSteps.VoyageLeavesHome ? GuideSteps.VoyageShipButton : step;
        }

        if (PriorityForceID == GuideSteps.VoyageShipButton)
        {
            CurrentForceID = PriorityForceID;
            return;
        }
        int first = forceTutorialStartIDs.FirstOrDefault(GuideSteps.None);
        bool isSkipped = PlayerRuntimeData.ForceTutorialStatus(first) == 0 && GuideSteps.Table.GetRollBack(first) == (int)RollBack.Jump;
        CurrentForceID = isSkipped ? GuideSteps.Table.FindNextForceNode(first) : first;
    }

    /// <summary>The one step that waits for this trigger, if any.</summary>
    public List<int> WaitingFor(TriggerType trigger)
    {
        if (PriorityForceTrigType == trigger)
            return [PriorityForceID];
        return CurForceTrigType == trigger ? [CurrentForceID] : [];
    }

    /// <summary>
    /// Records a completed step and moves on. False when its chain has ended, and the next group waits for its own trigger.
    /// </summary>
    public bool Advance(int completed)
    {
        if (GuideSteps.Table.GetRollBack(completed) > 0)
        {
            PlayerRuntimeData.SetForceTutorialID(completed);
            if (completed == GuideSteps.VoyageLastSaved)
                PlayerRuntimeData.SetBeginnerGuideStatus(completed, 1);
        }

        int next = GuideSteps.Table.GetNextID(completed);
        if (next == GuideSteps.VoyageShipButton && Scenes.Kind.IsHome)
            next = GuideSteps.VoyageBackHome;
        if (next > 0)
            CurrentForceID = next;
        else
            FinishGroup(completed);
        return next > 0;
    }

    /// <summary>Takes a chain up at a later step, because the player is that far already.</summary>
    public void SkipTo(int step)
    {
        CurrentForceID = step;
        PriorityForceID = GuideSteps.None;
    }

    public void FinishGroup(int step)
    {
        int group = GuideSteps.Table.GetGroupID(step);
        PlayerRuntimeData.SetBeginnerGuideStatus(step, 1);
        forceTutorialStartIDs.RemoveAll(start => GuideSteps.Table.GetGroupID(start) == group);
        if (group == Common.PriorityGroup)
            PriorityForceID = GuideSteps.None;
        CurrentForceID = forceTutorialStartIDs.FirstOrDefault(GuideSteps.None);
    }
}
