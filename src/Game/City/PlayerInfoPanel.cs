using Harborbite.UI;

namespace Harborbite.City;

/// <summary>The status bar of maps and restaurants.</summary>
[NotYet]
public sealed class PlayerInfoPanel : WinBase
{
    public List<Node> GetTargetTransform() => [];

    public void SetInfoBtnsActive(bool isenable)
    {
    }
}
