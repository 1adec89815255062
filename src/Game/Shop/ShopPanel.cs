using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.UI;

namespace Harborbite.Shop;

/// <summary>The shop.</summary>
[NotYet]
public sealed class ShopPanel : WinBase
{
    public List<Node> GetTargetTransform() => [];

    public void SetAutoCloseShop(bool isAutoClose)
    {
    }

    public void SetWantBuyDiamonds(int storeID, int itemID, int count, int cost, int missingDiamonds, bool isAutoClose)
    {
    }

    /// <summary>Opens the shop and records from where; without a connection it tells the player so and answers null.</summary>
    public static ShopPanel? Enter(EShopEnterSource source)
    {
        if (!UIManager.Exists(Common.ShopPanel) || Common.OpenCommNetErrorDialog())
            return null;
        DataAnalysis.SetShopEnterSource(source);
        DataAnalysis.RecordShopEntered();
        return UIManager.OpenPanel(Common.ShopPanel) as ShopPanel;
    }

    public void ShowBundles()
    {
    }

    public void SetCloseCallback(Action? callback)
    {
    }

    public void SetCannotOpenAdsPanelAfterClose()
    {
    }
}
