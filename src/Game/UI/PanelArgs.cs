namespace Harborbite.UI;

/// <summary>What an opener hands to a panel for one opening. A panel that takes any declares its own record, named Args.</summary>
/// <param name="Panel">The panel that they open.</param>
public abstract record PanelArgs(string Panel)
{
    /// <summary>The bag that carries them to the panel, also through the queue.</summary>
    public UIParam ToParam() => new() { [nameof(PanelArgs)] = this };

    internal static PanelArgs? In(UIParam? param) => param?.Get<PanelArgs>(nameof(PanelArgs));
}
