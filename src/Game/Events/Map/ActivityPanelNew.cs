using Harborbite.ConfigureTable;
using Harborbite.Engine.Templates;
using Harborbite.UI;

namespace Harborbite.Events.Map;

/// <summary>
/// The events and offers at the two edges of a city's map. Its template lists the entries in their order; the running activities of the
/// activity table join them.
/// </summary>
public sealed class ActivityPanelNew : WinBase
{
    private const int LeftEdge = 1;

    [Child("LeftPanel")] private readonly EventColumn left = null!;
    [Child("RightPanel")] private readonly EventColumn right = null!;

    /// <summary>The activities that have had their entry made.</summary>
    private readonly HashSet<int> entered = [];

    private Routine? refreshing;

    public override void Open()
    {
        base.Open();
        Node.Active = true;
        refreshing?.Stop();
        refreshing = Every(0, 1, RefreshInfo);
    }

    public override void Close()
    {
        base.Close();
        Node.Active = false;
    }

    public override void CatchUp() => RefreshInfo();

    /// <summary>Brings all entries up to date at once, rather than within the next second.</summary>
    public void RefreshInfo()
    {
        ActivityInfoTable activities = CDManager.Table<ActivityInfoTable>();
        foreach (ActivityInfo activity in activities.Rows)
        {
            if (!entered.Contains(activity.id) && activities.isCurrentActivity(activity.id) && entered.Add(activity.id))
                LocalActivityItem.AddTo(activity.displayType == LeftEdge ? left : right, activity.id);
        }
        left.Refresh();
        right.Refresh();
    }

    protected override void Init()
    {
        base.Init();
        MoveToLayer(EUIRootType.EURT_Medium);
        Node.MoveToBack();
    }
}
