namespace Harborbite.Shop;

/// <summary>The campaigns' gift shop.</summary>
[NotYet]
public sealed class BeCtrlGiftShopManager : Singleton<BeCtrlGiftShopManager>
{
    public void CheckIfNeedAutoShowGiftPanel()
    {
    }
}
