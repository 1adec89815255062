using System.Text.Json;
using Harborbite.ConfigureTable;
using Harborbite.Offers;
using Harborbite.Online.Outside;
using Harborbite.Services.Calendar;

namespace Harborbite.Services.Engagement;

/// <summary>Writes the packs of an offer as their campaigns announce them. What they hold is content.</summary>
public static class PackMail
{
    private const int NoRefresh = -1;

    public static List<SalePackInfo> Of(string offer) => CDManager.Table<SalePackInfoTable>().Of(offer);

    public static object Product(SalePackInfo pack) => new { name = pack.product, pack.discount, rewards = pack.Rewards() };

    /// <summary>A sale pack; with a refresh interval it is the merchant's, who stays for the duration.</summary>
    public static ImageMessage SaleMessage(Run run, string offer, string activity = "", int duration = 0, int refresh = NoRefresh) =>
        Message(SpecialOffer.specialOffer, new
        {
            title = Of(offer)[0].textId,
            activityName = activity,
            missionUID = run.Id,
            durationInSeconds = duration,
            startDate = CampaignMail.Date(run.Start),
            endDate = CampaignMail.Date(run.End),
            products = Of(offer).Select(Product),
            npcRefreshInterva = refresh,
        });

    public static ImageMessage Message(string parameter, object value) =>
        new("", "", "", new Dictionary<string, object?> { [parameter] = JsonSerializer.Serialize(value) });
}
