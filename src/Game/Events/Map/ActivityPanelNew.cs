using Harborbite.ConfigureTable;

namespace Harborbite.Events.Map;

/// <summary>The events and offers at the two edges of a city's map. The running activities of the activity table join them.</summary>
public sealed class ActivityPanelNew : EventEdges
{
    private const int LeftEdge = 1;

    /// <summary>The activities that have had their entry made.</summary>
    private readonly HashSet<int> entered = [];

    public override void RefreshInfo()
    {
        ActivityInfoTable activities = CDManager.Table<ActivityInfoTable>();
        foreach (ActivityInfo activity in activities.Rows)
        {
            if (entered.Contains(activity.id) || !activities.isCurrentActivity(activity.id))
                continue;
            entered.Add(activity.id);
            LocalActivityItem.AddTo(activity.displayType == LeftEdge ? Left : Right, activity.id);
        }
        base.RefreshInfo();
    }
}
