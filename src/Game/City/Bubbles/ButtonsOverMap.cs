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

    private readonly List<Rect> areas = [];
    private double staleAt;

    /// <summary>Whether a button covers a part of a round thing. Its place and radius are the screen's.</summary>
    public bool Hide(Vector2 middle, float radius) => Hide(new Rect(middle, middle), radius);

    /// <summary>Whether a button covers a part of this area of the screen, or comes as near to it as the rim is wide.</summary>
    public bool Hide(Rect thing, float rim = 0)
    {
        // Asked in every frame, so nothing here makes objects.
        if (Time.Now >= staleAt)
            Refresh();
        foreach (Rect area in areas)
        {
            Vector2 gap = Vector2.Max(area.Min - thing.Max, thing.Min - area.Max);
            if (Vector2.Max(gap, Vector2.Zero).Length() <= rim)
                return true;
        }
        return false;
    }

    private void Refresh()
    {
        staleAt = Time.Now + FreshSeconds;
        areas.Clear();
        foreach (string panel in panels)
        {
            if (UIManager.GetExistencePanelByName<WinBase>(panel) is { Node: { IsActiveInTree: true } node })
                AddButtons(node);
        }
    }

    /// <summary>A folded menu has no size, and the sheet behind an open one is not seen.</summary>
    private void AddButtons(Node node)
    {
        if (node.Get<Button>() is not null && node.Get<Image>() is not { Color.A: 0 } && ScreenArea.Of(node) is { Width: > 1 } area)
            areas.Add(area);
        for (int i = 0; i < node.Children.Count; i++)
        {
            if (node.Children[i].Active)
                AddButtons(node.Children[i]);
        }
    }
}
