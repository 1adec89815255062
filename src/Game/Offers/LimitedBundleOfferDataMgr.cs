using Harborbite.Online.Outside;

namespace Harborbite.Offers;

/// <summary>The offer that is limited in time.</summary>
[NotYet]
public sealed class LimitedBundleOfferDataMgr : Singleton<LimitedBundleOfferDataMgr>
{
    public bool CheckIfDataValid() => false;

    /// <summary>Whether the offer is seen for the first time. Asking records it.</summary>
    public bool IfFirstRecivedData() => false;

    public bool CheckIfContainNeedData(ImageMessage imageMessage) => false;
}
