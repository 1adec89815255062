/*
 * Builds the growth package's announcement from the first sale pack of its kind, which gives the
 * product, discount and final rewards, while the diamonds come from the constants here.
 */
using Harborbite.ConfigureTable;
using Harborbite.Items;
using Harborbite.Offers;
using Harborbite.Services.Calendar;

namespace Harborbite.Services.Engagement.Campaigns;

/// <summary>The growth package.</summary>
internal sealed class GrowthCampaign() : Campaign("growth")
{
    private const int Days = 10;
    /// <summary>
    /// Ten days of 10 make 100 diamonds, beside the 60 of the basic reward.
    /// </summary>
    private const int DiamondsADay = 10;
    private const int DiamondsAtOnce = 60;

    public override void Announce(Run run, CampaignMail mail)
    {
        SalePackInfo pack = PackMail.Of(Kind)[0];
        // Both final lists are drawn from this one, so an item and its count share an index.
        List<Reward> boosters = [.. Reward.Package(pack.package)];
        mail.Add(GrowthPackageDataMgr.dailyLoginSale, new GrowthPackageBasicData
        {
            title = run.Mark,
            missionUID = run.Id,
            startDate = CampaignMail.Date(run.Start),
            endDateForPurchase = CampaignMail.Date(run.End),
            productId = pack.product,
            basicRewardId = Reward.Diamonds,
            basicRewardCount = DiamondsAtOnce,
            discount = pack.discount,
            dailyRewardAmountList = [.. Enumerable.Repeat(DiamondsADay, Days)],
            finalRewardIdsList = boosters.ConvertAll(reward => reward.Item),
            finalRewardAmountList = boosters.ConvertAll(reward => reward.Count),
        });
    }
}
