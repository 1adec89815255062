using Harborbite.Engine.Controls;
using Harborbite.UI;

namespace Harborbite.City;

/// <summary>A level's goals, limits, boosters and play button, for the level panel and the fail panel.</summary>
[NotYet]
public sealed class LevelSelectFillInfo : Component
{
    public Button GetCloseBtn() => Node.Child<Button>("LevelSelectExitBtn");

    public bool NeedShowTip() => false;

    public void Init(bool isReplay, WinBase parent)
    {
    }

    public void ResponsePanelOpenAnimFinish()
    {
    }
}
