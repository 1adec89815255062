using Harborbite.Engine.Controls;

namespace Harborbite.UI.Widgets;

/// <summary>A scroll view with one replaceable action for each step of a drag, as the booster lists use to put their tips away.</summary>
public sealed class ScrollEvent : ScrollView
{
    public Action? actOnBeginDrag { get; set; }

    public Action? actOnDrag { get; set; }

    public Action? actOnEndDrag { get; set; }

    protected override void Created()
    {
        base.Created();
        DragBegan.Add(() => actOnBeginDrag?.Invoke());
        Dragged.Add(() => actOnDrag?.Invoke());
        DragEnded.Add(() => actOnEndDrag?.Invoke());
    }
}
