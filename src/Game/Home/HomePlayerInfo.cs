using Harborbite.UI;

namespace Harborbite.Home;

/// <summary>The status bar of the yacht.</summary>
[NotYet]
public sealed class HomePlayerInfo : WinBase
{
    public void SetInfoBtnsActive(bool isenable)
    {
    }
}
