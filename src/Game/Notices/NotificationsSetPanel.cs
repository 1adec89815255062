using Harborbite.Analytics;
using Harborbite.UI;

namespace Harborbite.Notices;

/// <summary>Asks whether the player wants a kind of notification.</summary>
[NotYet]
public sealed class NotificationsSetPanel : WinBase
{
    public sealed record Args(GameNotificationType Kind) : PanelArgs(Common.NotificationsSetPanel);
}
