using Harborbite.Save.TolmiraFile;

namespace Harborbite.Offers;

/// <summary>The campaigns' mystery merchant.</summary>
[NotYet]
public static class BeCtrlMysteryShopManager
{
    public static bool IsMysteryShopCome => false;

    public static void SetDDNACtrlSalePackTempInfo(TmSaveData.SalePackData pack, string startDate, int refreshInterval)
    {
    }
}
