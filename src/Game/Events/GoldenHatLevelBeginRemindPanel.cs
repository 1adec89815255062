using Harborbite.UI;

namespace Harborbite.Events;

/// <summary>Holds a level up at its start, to remind the player of the golden hats.</summary>
[NotYet]
public sealed class GoldenHatLevelBeginRemindPanel : WinBase
{
    public sealed record Args(Action Pause, Action Resume) : PanelArgs(Common.GoldenHatLevelBeginRemindPanel);
}
