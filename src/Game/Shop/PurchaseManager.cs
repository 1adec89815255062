namespace Harborbite.Shop;

/// <summary>Purchases from the store.</summary>
[NotYet]
public static class PurchaseManager
{
    public static bool IsInitialized => false;
}
