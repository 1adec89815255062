using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;

namespace Harborbite.Events.Map;

/// <summary>A column of entries at an edge of the map. It is only as high as they are, so that the map beside them stays free.</summary>
public sealed class EventColumn : Component
{
    [Child("Viewport/Content")] private readonly ColumnLayout layout = null!;

    /// <summary>More entries than this scroll.</summary>
    public float HighestView { get; set; }

    public Node Content => layout.Node;

    public void Refresh()
    {
        IReadOnlyList<Node> entries = Content.Children;
        for (int i = 0; i < entries.Count; i++)
            entries[i].Get<EventEntry>()?.Refresh();
        layout.Rebuild();
        Node.Size = Node.Size with { Y = Math.Min(layout.PreferredSize.Y, HighestView) };
    }
}
