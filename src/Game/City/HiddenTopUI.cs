namespace Harborbite.City;

/// <summary>Chooses which counters a status bar shows.</summary>
[NotYet]
public sealed class HiddenTopUI : Component
{
    /// <summary>Shows the counters that a panel needs or, given a kind of scene, the whole bar.</summary>
    public void PanelNameToHidde2(string name)
    {
    }
}
