using Harborbite.UI;

namespace Harborbite.Home;

/// <summary>The status bar of the yacht.</summary>
[NotYet]
public sealed class HomePlayerInfo : WinBase
{
    public List<Node> GetTargetTransform() => [];

    /// <summary>The counter of the city's gold; rewards fly to its child "GoldsImg".</summary>
    public Node? GetHUDCityGlodTrans() => Node.Find("BGImg/CityGlodsBGImg");

    public void SetInfoBtnsActive(bool isenable)
    {
    }

    public void ChangeAddTimeBtnState(bool isImmediate)
    {
    }
}
