using Harborbite.Save.TolmiraFile;

namespace Harborbite.Shop;

/// <summary>The campaigns' mystery merchant.</summary>
[NotYet]
public static class BeCtrlMysteryShopManager
{
    public static bool IsMysteryShopCome => false;

    public static void SetDDNACtrlSalePackTempInfo(TmSaveData.SalePackData pack, string startDate, int refreshInterval)
    {
    }
}
