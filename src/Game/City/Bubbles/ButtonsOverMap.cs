using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Tutorial.Overlay;
using Harborbite.UI;

namespace Harborbite.City.Bubbles;

/// <summary>Knows where the interface's buttons lie over the map.</summary>
public sealed class ButtonsOverMap
{
    private const double FreshSeconds = 0.3;

    private static readonly IReadOnlyList<string> panels = [Common.PlayerInfoPanel, Common.MenuPanel, Common.ActivityPanelNew];

    private List<Rect> areas = [];
    private double staleAt;

    private List<Rect> Areas
    {
        get
        {
            if (Time.Now >= staleAt)
                (areas, staleAt) = (Find(), Time.Now + FreshSeconds);
            return areas;
        }
    }

    /// <summary>Whether a button covers a part of a round thing. Its place and radius are the screen's.</summary>
    public bool Hide(Vector2 middle, float radius)
    {
        // Asked in every frame, so it makes no objects.
        foreach (Rect area in Areas)
        {
            if (Vector2.Distance(middle, Vector2.Clamp(middle, area.Min, area.Max)) < radius)
                return true;
        }
        return false;
    }

    /// <summary>A folded menu has no size, and the sheet behind an open one is not seen.</summary>
    private static List<Rect> Find() =>
    [
        .. panels.SelectMany(panel => UIManager.GetExistencePanelByName<WinBase>(panel)?.Node.AllBelow<Button>() ?? [])
            .Where(button => button.Node.IsActiveInTree && button.Node.Get<Image>() is not { Color.A: 0 })
            .Select(button => ScreenArea.Of(button.Node)).Where(area => area.Width > 1),
    ];
}
