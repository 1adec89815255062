using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;

namespace Harborbite.LevelUI.Win;

/// <summary>A feature that shows something on the win panel.</summary>
public interface IWinPanelGuest
{
    /// <summary>Asked as the panel is built; null stays away from this win.</summary>
    WinWidget? WidgetFor(GameWinPanel panel);
}

/// <summary>A feature's part in one showing of the win panel.</summary>
public abstract class WinWidget
{
    /// <summary>The widget leads on from the panel, which then does not return to the map.</summary>
    public virtual bool FollowsPanel => false;

    public virtual void PanelOpened(int diamonds)
    {
    }

    /// <summary>The won diamonds stand in their slot. It comes once, and only if there are any.</summary>
    public virtual void DiamondsShown(Node slot, int diamonds)
    {
    }

    public virtual void PanelLeaving()
    {
    }

    public virtual void PanelGone()
    {
    }

    protected static Node? Create(string template, Node? parent) =>
        Assets.Load<Template>($"{Template.Folder}Activity/{template}.prefab")?.Instantiate(parent);
}
