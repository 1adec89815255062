namespace Harborbite.Shop;

/// <summary>The campaigns' mystery merchant.</summary>
[NotYet]
public static class BeCtrlMysteryShopManager
{
    public static bool IsMysteryShopCome => false;
}
