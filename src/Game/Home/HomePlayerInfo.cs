using Harborbite.UI;

namespace Harborbite.Home;

/// <summary>The status bar of the yacht.</summary>
[NotYet]
public sealed class HomePlayerInfo : WinBase
{
    public List<Node> GetTargetTransform() => [];

    public void SetInfoBtnsActive(bool isenable)
    {
    }

    public void ChangeAddTimeBtnState(bool isImmediate)
    {
    }
}
