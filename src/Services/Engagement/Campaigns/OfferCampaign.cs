/*
 * Chooses one of three offers from the run's id alone, so a run that is announced again brings the
 * same kind, stored under the same mark.
 */
using Harborbite.Offers;
using Harborbite.Services.Calendar;

namespace Harborbite.Services.Engagement.Campaigns;

/// <summary>The weekend's offer: a sale pack, the merchant and the limited bundles take turns.</summary>
internal sealed class OfferCampaign() : Campaign("offer")
{
    private const int MerchantStays = 1200;
    private const int MerchantComes = 3600;

    /// <summary>
    /// Id 30 gives a sale pack, 31 the merchant, 32 the limited bundles and 33 a sale pack again.
    /// </summary>
    public override void Announce(Run run, CampaignMail mail) => mail.Messages[run.Mark] = (run.Id % 3) switch
    {
        0 => PackMail.SaleMessage(run, "sale"),
        1 => PackMail.SaleMessage(run, "merchant", duration: MerchantStays, refresh: MerchantComes),
        _ => PackMail.Message(LimitedBundleOfferDataMgr.specialOffer1, new
        {
            startDate = CampaignMail.Date(run.Start),
            endDate = CampaignMail.Date(run.End),
            products = PackMail.Of("limited").Select(PackMail.Product),
        }),
    };
}
