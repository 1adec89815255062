using Harborbite.UI;

namespace Harborbite.Events;

/// <summary>The columns of event buttons on a city's map.</summary>
[NotYet]
public sealed class ActivityPanelNew : WinBase
{
    public override void CatchUp() => RefreshInfo();

    public void RefreshInfo()
    {
    }

    public void ShowLocalActivityBtn(int id, bool show)
    {
    }

    /// <summary>Shows the ranking button of the server event, if exactly one is known.</summary>
    public void ShowTopRankBtnOfOnlyEvent()
    {
    }

    public void CheckRewardBtn()
    {
    }

    public void CheckLastCityGoldExchangeBtn(bool forceClose)
    {
    }
}
