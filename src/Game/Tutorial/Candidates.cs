using Harborbite.ConfigureTable;
using Harborbite.Save;

namespace Harborbite.Tutorial;

/// <summary>The optional steps, or the activity steps, that wait for their trigger: of each unfinished chain the next one.</summary>
internal sealed class Candidates(TutorialType kind)
{
    private readonly Dictionary<TriggerType, List<int>> byTrigger = [];

    public List<int> this[TriggerType trigger]
    {
        get
        {
            if (!byTrigger.TryGetValue(trigger, out List<int>? steps))
            {
                steps = [];
                byTrigger.Add(trigger, steps);
            }
            return steps;
        }
    }

    public void Load()
    {
        List<int> ids = kind == TutorialType.Optional
            ? GuideSteps.Table.GetOptionalTutorialIds()
            : GuideSteps.Table.GetActivateTutorialIds();
        if (kind == TutorialType.Optional)
            GuideSteps.Table.RemoveOptionalTutorialNextIds(ref ids);
        else
            GuideSteps.Table.RemoveActivateTutorialNextIds(ref ids);

        foreach (int id in ids)
        {
            // The step that it follows was finished in an earlier start, and will not be reported again.
            if (GuideSteps.TriggerOf(id) == TriggerType.FinishLastGuide)
                Record(id, saveToData: false);
            this[GuideSteps.TriggerOf(id)].Add(id);
        }
    }

    /// <summary>A chain that has begun goes before those that have not.</summary>
    public void Continue(int id) => this[GuideSteps.TriggerOf(id)].Insert(0, id);

    /// <param name="force">Records even a step that is meant to come again after a restart.</param>
    public void Finish(int id, bool saveToData, bool force)
    {
        if (GuideSteps.KindOf(id) != kind)
            return;
        if (!GuideSteps.Table.IsHaveID(id))
        {
            Log.Info($"Can't find current TriggerType! {id}");
            return;
        }
        Log.Info($"Remove finished {(kind == TutorialType.Optional ? "Opt" : "Act")}Tutor {id}");
        this[GuideSteps.TriggerOf(id)].Remove(id);
        if (force || GuideSteps.Table.GetRollBack(id) > 0)
            Record(id, saveToData);
    }

    public void FinishAll(TriggerType trigger, bool saveToData)
    {
        foreach (int id in this[trigger].ToList())
            Finish(id, saveToData, force: false);
    }

    private void Record(int id, bool saveToData)
    {
        if (kind == TutorialType.Optional)
            PlayerRuntimeData.SaveOptionalBeginnerGuide(id, 1, saveToData);
        else
            PlayerRuntimeData.SaveActivateBeginnerGuide(id, 1, saveToData);
    }
}
