using Harborbite.UI;

namespace Harborbite.Retention;

/// <summary>The calendar of login rewards.</summary>
[NotYet]
public sealed class DailyRewardPanel : WinBase
{
    /// <param name="ForceDay">A day that the developer's panel shows in place of the player's.</param>
    public sealed record Args(bool IsReward, int ForceDay) : PanelArgs(Common.DailyRewardPanel);
}
