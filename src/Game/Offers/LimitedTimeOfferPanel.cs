using Harborbite.Save.TolmiraFile;

namespace Harborbite.Offers;

/// <summary>The limited bundles, side by side.</summary>
public sealed class LimitedTimeOfferPanel : SalePackPanel
{
    protected override IReadOnlyList<TmSaveData.SalePackData> Packs => LimitedBundleOfferDataMgr.Instance.Bundles;
}
