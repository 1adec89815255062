/*
 * Turns the text of a special offer into a SalePackData and routes it to one of two shops. Read
 * lets Announcement look for the offer's key and hand its text to ApplyOffer. That drops an
 * expired offer before anything is passed on, then chooses the shop by the refresh interval,
 * reports the product's tier and keeps the message's picture.
 */
using Harborbite.Analytics;
using Harborbite.Engagement;
using Harborbite.Online.Outside;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Offers;

/// <summary>Reads the message of a special offer: a sale pack or, if it says how often he comes, the merchant's.</summary>
public static class SpecialOffer
{
    public const string specialOffer = "specialOffer";

    private const string RefreshMember = "npcRefreshInterva";
    private const int NoRefresh = -1;

    /// <summary>Answers whether the message is a special offer, good or not.</summary>
    public static bool Read(ImageMessage message) =>
        new Announcement(message.Parameters, nameof(DDNAManager.DefaultImageMessageHandler))
            .Read(specialOffer, text => ApplyOffer(message, text));

    /// <summary>Passes an offer on to its shop, unless it is over already.</summary>
    private static void ApplyOffer(ImageMessage message, string text)
    {
        var json = CampaignJson.Parse(text);
        CampaignJson product = json.First("products");
        string startDate = json.Text("startDate");
        DateTime end = json.Date("endDate");
        int refresh = json.Has(RefreshMember) ? json.Number(RefreshMember) : NoRefresh;
        // EndTime and ProductnName together form the pack's paid mark, so the same product with
        // another end date counts as not yet bought.
        var pack = new TmSaveData.SalePackData
        {
            Titlekey = json.Number("title"),
            ActivityName = json.Has("activityName") ? json.Text("activityName") : "",
            LevelUID = json.Number("missionUID"),
            DuraSeconds = json.Number("durationInSeconds"),
            ProductnName = product.Text("name"),
            Discount = product.Number("discount"),
            RewardsDic = product.Map("rewards"),
            EndTime = SaveDates.SecondsSinceYear1(end),
            RefreshInterval = refresh == NoRefresh ? 0 : refresh,
        };
        // Counts from the end to the server's time: 30 seconds past the end gives 30 and is
        // refused, while exactly at the end gives 0 and passes.
        if (SaveDates.SecondsBetween(end, Global.GetServerTimeUtc()) > 0)
        {
            Log.Info($"endtime wrong   return  endDate{json.Text("endDate")}");
            return;
        }

        // An interval of 0 still goes to the merchant, although the pack then holds the same 0 as
        // one without an interval.
        if (refresh == NoRefresh)
            BeCtrlGiftShopManager.Instance.SetDDNACtrlSalePackTempInfo(pack);
        else
            BeCtrlMysteryShopManager.SetDDNACtrlSalePackTempInfo(pack, startDate, refresh);
        int tier = DDNAManager.GetProductTier(pack.ProductnName);
        if (tier > 0)
            DataAnalysis.RecordSpecialOfferTriggered(tier, "");
        DDNAManager.KeepPicture(pack.Titlekey, message);
    }
}
