using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Tutorial.Overlay;
using Harborbite.UI;

namespace Harborbite.City.Bubbles;

/// <summary>Knows where the interface's buttons lie over the map.</summary>
public sealed class ButtonsOverMap
{
    private const double FreshSeconds = 0.3;

    private readonly string[] panels = [Common.PlayerInfoPanel, Common.MenuPanel, Common.ActivityPanelNew];

    private readonly List<Rect> buttons = [];
    private double staleAt;

    /// <summary>Whether a button covers a part of a circle, given in pixels of the screen.</summary>
    public bool Covers(Vector2 middle, float radius) => Covers(new Rect(middle, middle), radius);

    /// <summary>Whether a button covers a part of this area of the screen, or is nearer to it than the margin.</summary>
    public bool Covers(Rect area, float margin = 0)
    {
        // Asked in every frame, so nothing here makes objects.
        if (Time.Now >= staleAt)
            Refresh();
        foreach (Rect button in buttons)
        {
            Vector2 gap = Vector2.Max(button.Min - area.Max, area.Min - button.Max);
            if (Vector2.Max(gap, Vector2.Zero).Length() <= margin)
                return true;
        }
        return false;
    }

    private void Refresh()
    {
        staleAt = Time.Now + FreshSeconds;
        buttons.Clear();
        foreach (string panel in panels)
        {
            if (UIManager.GetExistencePanelByName<WinBase>(panel) is { Node: { IsActiveInTree: true } node })
                AddButtons(node);
        }
    }

    /// <summary>A folded menu has no size, and the sheet behind an open one is not seen.</summary>
    private void AddButtons(Node node)
    {
        bool isButton = node.Get<Button>() is not null && node.Get<Image>() is not { Color.A: 0 };
        if (isButton && ScreenArea.Of(node) is { Width: > 1 } area)
            buttons.Add(area);
        for (int i = 0; i < node.Children.Count; i++)
        {
            if (node.Children[i].Active)
                AddButtons(node.Children[i]);
        }
    }
}
