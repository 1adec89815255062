using Harborbite.UI;

namespace Harborbite.Events;

/// <summary>The festival's tasks and their gifts.</summary>
[NotYet]
public sealed class ChristmasTaskPanel : WinBase
{
    public Node? GetFLyTargetPos() => null;
}
