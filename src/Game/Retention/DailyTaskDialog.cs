using Harborbite.UI;

namespace Harborbite.Retention;

/// <summary>The day's tasks and their gifts.</summary>
[NotYet]
public sealed class DailyTaskDialog : WinBase
{
    public Node? GetFLyTargetPos() => null;
}
