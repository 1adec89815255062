using Harborbite.Engagement;
using Harborbite.Online.Outside;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Offers;

/// <summary>The campaigns' gift shop.</summary>
[NotYet]
public sealed class BeCtrlGiftShopManager : Offer<BeCtrlGiftShopManager>, IImageMessageListener
{
    public bool Takes(ImageMessage message) => SpecialOffer.Read(message);

    public void CheckIfNeedAutoShowGiftPanel()
    {
    }

    public void SetDDNACtrlSalePackTempInfo(TmSaveData.SalePackData pack)
    {
    }

    protected override void OpenIfDue() => CheckIfNeedAutoShowGiftPanel();
}
