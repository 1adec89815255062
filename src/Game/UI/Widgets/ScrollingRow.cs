using Harborbite.Engine.Controls;

namespace Harborbite.UI.Widgets;

/// <summary>A row of equal slots that scrolls once there are more than fit.</summary>
public static class ScrollingRow
{
    /// <summary>
    /// Shows the row from its first slot. If not all fit, the last in view is cut in half, so that everybody sees that there are more.
    /// </summary>
    /// <param name="spacing">Between slots that all fit.</param>
    public static void Arrange(ScrollView view, RowLayout row, float spacing)
    {
        float visibleWidth = view.Viewport.Size.X;
        row.Spacing = spacing;
        row.Rebuild();
        if (row.PreferredSize.X > visibleWidth)
        {
            float slot = row.Node.Children[0].Size.X;
            visibleWidth -= row.Padding.Total.X / 2;
            float wholeSlots = MathF.Floor((visibleWidth - slot / 2) / (slot + spacing));
            row.Spacing = (visibleWidth - slot / 2) / wholeSlots - slot;
            row.Rebuild();
        }
        view.Progress = Vector2.Zero;
    }
}
