using Harborbite.Engine.Templates;
using Harborbite.UI;

namespace Harborbite.Events.Map;

/// <summary>The entries at the two edges of a map, in the order of its template. Every second they show how they stand.</summary>
public abstract class EventEdges : WinBase
{
    private Routine? refreshing;

    [Child("LeftPanel")] protected EventColumn Left { get; private set; } = null!;

    [Child("RightPanel")] protected EventColumn Right { get; private set; } = null!;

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
    public virtual void RefreshInfo()
    {
        Left.Refresh();
        Right.Refresh();
    }

    protected override void Init()
    {
        base.Init();
        MoveToLayer(EUIRootType.EURT_Medium);
        Node.MoveToBack();
    }
}
