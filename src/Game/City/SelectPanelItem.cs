namespace Harborbite.City;

/// <summary>A booster that can be chosen before a level.</summary>
[NotYet]
public sealed class SelectPanelItem : Component
{
    public int itemID => 0;

    public void SelectPropQuickBuyRefresh()
    {
    }
}
