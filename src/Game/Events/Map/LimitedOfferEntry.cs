/*
 * Lets the base class's Refresh read validity and seconds left from the single bundle data
 * instance, and opens the offer panel on a click.
 */
using Harborbite.Offers;
using Harborbite.UI;

namespace Harborbite.Events.Map;

/// <summary>The limited bundles on the map.</summary>
public sealed class LimitedOfferEntry : EventEntry
{
    public override bool IsOffered => Offer.CheckIfDataValid();

    protected override int? SecondsLeft => Offer.SecondsLeft;

    private static LimitedBundleOfferDataMgr Offer => LimitedBundleOfferDataMgr.Instance;

    public override void Enter() => UIManager.OpenPanel(Common.LimitedTimeOfferPanel);
}
