using Harborbite.Save.TolmiraFile;

namespace Harborbite.Offers;

/// <summary>The campaigns' gift shop.</summary>
[NotYet]
public sealed class BeCtrlGiftShopManager : Singleton<BeCtrlGiftShopManager>
{
    public void CheckIfNeedAutoShowGiftPanel()
    {
    }

    public void SetDDNACtrlSalePackTempInfo(TmSaveData.SalePackData pack)
    {
    }
}
