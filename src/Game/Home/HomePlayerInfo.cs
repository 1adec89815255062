using Harborbite.UI;

namespace Harborbite.Home;

/// <summary>The status bar of the yacht.</summary>
[NotYet]
public sealed class HomePlayerInfo : WinBase, IStatusBar
{
    public void SetInfoBtnsActive(bool isenable)
    {
    }
}
