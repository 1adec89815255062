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
}
