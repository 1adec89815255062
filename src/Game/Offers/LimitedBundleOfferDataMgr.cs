/*
 * Holds the bundles of one limited offer, read from a campaign's image message. TryTake passes the
 * message on to ApplyBundles, which replaces the bundles and the start date; from these
 * GetShowIfDue decides whether the panel should open. Until a message has come there are no
 * bundles, and nothing is shown.
 */
using Harborbite.Engagement;
using Harborbite.Online.Outside;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;
using System.Text.Json;

namespace Harborbite.Offers;

/// <summary>Up to three bundles that are sold together for a few days.</summary>
public sealed class LimitedBundleOfferDataMgr : Offer<LimitedBundleOfferDataMgr>, IImageMessageListener
{
    public const string specialOffer1 = "specialOffer1";

    private const int MaxBundles = 3;

    /// <summary>
    /// Together with the offer's key it identifies the sighting, so a new start date makes for a
    /// new one.
    /// </summary>
    private string startDate = "";

    public IReadOnlyList<TmSaveData.SalePackData> Bundles { get; private set; } = [];

    /// <summary>
    /// ApplyBundles gives the bundles one common end, so the first speaks for all.
    /// </summary>
    public int SecondsLeft => Bundles is [var first, ..] ? first.SecondsLeft : 0;

    public bool TryTake(ImageMessage message) => CheckIfContainNeedData(message);

    /// <summary>Whether any of them can still be bought.</summary>
    public bool CheckIfDataValid()
    {
        // One bundle still on sale keeps the offer up, even when the others are not.
        foreach (TmSaveData.SalePackData bundle in Bundles)
        {
            if (bundle.IsOnSale)
                return true;
        }
        return false;
    }

    /// <summary>Takes the bundles from a message, or answers false if it is about something else.</summary>
    public bool CheckIfContainNeedData(ImageMessage imageMessage) =>
        new Announcement(imageMessage.Parameters, nameof(DDNAManager.DefaultImageMessageHandler)).Read(specialOffer1, ApplyBundles);

    protected override Action? GetShowIfDue()
    {
        var sighting = new OfferSighting(startDate, specialOffer1);
        if (!CheckIfDataValid() || !sighting.IsDue)
            return null;
        return () =>
        {
            // Marked only when the action runs, so merely asking whether the offer is due does not
            // use it up.
            sighting.MarkSeen();
            UIManager.OpenPanel(Common.LimitedTimeOfferPanel);
        };
    }

    private void ApplyBundles(string text)
    {
        var json = CampaignJson.Parse(text);
        double end = SaveDates.SecondsSinceYear1(json.Date("endDate"));
        // Products after the third are dropped: of five, the first three are sold.
        List<TmSaveData.SalePackData> bundles =
        [
            .. json.All("products").Take(MaxBundles).Select(product => new TmSaveData.SalePackData
            {
                ProductnName = product.Text("name"),
                Discount = product.Number("discount"),
                RewardsDic = product.Map("rewards"),
                EndTime = end,
            }),
        ];
        // Thrown before Bundles is assigned, so an empty message leaves the earlier offer in
        // place.
        if (bundles.Count == 0)
            throw new JsonException("The limited offer has no bundles.");
        Bundles = bundles;
        startDate = json.Text("startDate");
    }
}
