namespace Harborbite.UI;

/// <summary>
/// Keeps a scene behind its panels as dark as the darkest of them wants it, however many lie over each other. While one panel follows
/// another it stays so: the bright scene does not flash up in between.
/// </summary>
internal sealed class SceneDimmer : Component
{
    private readonly List<WinBase> panels = [];
    private float darkness;

    public void Add(WinBase panel)
    {
        if (!panels.Contains(panel))
            panels.Add(panel);
    }

    // After all tweens of the frame.
    protected override void AfterUpdate()
    {
        panels.RemoveAll(static panel => panel.IsDestroyed || (panel.Shade == 0 && !panel.Node.IsActiveInTree));
        if (panels is [])
        {
            darkness = 0;
            return;
        }
        List<WinBase> shown = panels.FindAll(static panel => panel.Node.IsActiveInTree);
        shown.Sort(static (one, other) => PlaceOf(other).CompareTo(PlaceOf(one)));

        // From the front, each adds only what is still lacking.
        float light = 1;
        foreach (WinBase panel in shown)
        {
            bool isRearmost = panel == shown[^1];
            float wantedDarkness = isRearmost ? Math.Max(panel.Shade, DarknessToKeep(shown)) : panel.Shade;
            float wantedLight = 1 - wantedDarkness;
            float alpha = light > wantedLight ? 1 - wantedLight / light : 0;
            panel.ShowShade(alpha);
            light *= 1 - alpha;
        }
        darkness = 1 - light;
    }

    private static (int Layer, int Panel) PlaceOf(WinBase panel) => (panel.Node.Parent!.SiblingIndex, panel.Node.SiblingIndex);

    /// <summary>How dark it stays for the panel that comes, whatever those that leave want.</summary>
    private float DarknessToKeep(List<WinBase> shown) =>
        MultiPanelCtrl.Instance?.IsNextDue == true ? darkness : Math.Min(darkness, shown.Max(static panel => panel.ShadeWhenOpened));
}
