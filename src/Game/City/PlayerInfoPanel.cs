using Harborbite.UI;

namespace Harborbite.City;

/// <summary>The status bar of maps and restaurants.</summary>
[NotYet]
public sealed class PlayerInfoPanel : WinBase
{
    public void SetInfoBtnsActive(bool isenable)
    {
    }
}
