using Harborbite.City;
using Harborbite.Engagement;
using Harborbite.Online.Outside;
using Harborbite.UI;

namespace Harborbite.Offers;

/// <summary>The offer that is limited in time.</summary>
[NotYet]
public sealed class LimitedBundleOfferDataMgr : Offer<LimitedBundleOfferDataMgr>, IImageMessageListener
{
    public bool Takes(ImageMessage message) => CheckIfContainNeedData(message);

    public bool CheckIfDataValid() => false;

    /// <summary>Whether the offer is seen for the first time. Asking records it.</summary>
    public bool IfFirstRecivedData() => false;

    public bool CheckIfContainNeedData(ImageMessage imageMessage) => false;

    protected override void OpenIfDue()
    {
        if (MainSceneManager.instance!.IsQuiet && CheckIfDataValid() && IfFirstRecivedData())
            UIManager.OpenIfBuilt(Common.LimitedTimeOfferPanel);
    }
}
