using Harborbite.Analytics;
using Harborbite.Offers;
using Harborbite.Online.Outside;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;

namespace Harborbite.Engagement;

// The image messages of campaigns: special offers, which are kept for their panels, and plain notices, which wait for the city.
public static partial class DDNAManager
{
    public const string specialOffer = "specialOffer";

    private const string RefreshMember = "npcRefreshInterva";
    private const int NoRefresh = -1;

    public static void DefaultImageMessageHandler(ImageMessage? imageMessage)
    {
        if (imageMessage is null)
        {
            Log.Info("Engage didn't return an image message.");
            return;
        }

        bool hasExpired = false;
        bool isOffer = imageMessage.Parameters.TryGetValue(specialOffer, out object? offer);
        if (isOffer)
            Read(specialOffer, offer, text => hasExpired = !TakeOffer(imageMessage, text), nameof(DefaultImageMessageHandler));
        if (!hasExpired && !LimitedBundleOfferDataMgr.Instance.CheckIfContainNeedData(imageMessage) && !isOffer)
            State.NoticeImgMsgList.Add(imageMessage);
    }

    /// <summary>The queue of notices itself: their panel removes what it has shown.</summary>
    public static List<ImageMessage> GetAllNoticeImgMsgList() => State.NoticeImgMsgList;

    public static void CheckAndOpenNoticeImgMsg()
    {
        if (State.NoticeImgMsgList.Count > 0)
            UIManager.OpenPanel(Common.NoticeImgMsgCtrlPanel);
    }

    /// <summary>Builds the picture of the special offer with this title; null if there is no such offer.</summary>
    public static Node? GetShowGameObject(int tittle, Node parent) =>
        State.IMGMessage.TryGetValue(tittle, out ImageMessage? message) ? GetShowGameObject(message, parent) : null;

    /// <summary>Builds a message's picture, which has a button "Close".</summary>
    public static Node GetShowGameObject(ImageMessage imageMessage, Node parent) => ImageMessageCard.Create(imageMessage, parent);

    /// <summary>Passes an offer on to its shop; false if it is over already.</summary>
    private static bool TakeOffer(ImageMessage message, string text)
    {
        var json = CampaignJson.Parse(text);
        CampaignJson product = json.First("products");
        string startDate = json.Text("startDate");
        DateTime end = json.Date("endDate");
        int refresh = json.Has(RefreshMember) ? json.Number(RefreshMember) : NoRefresh;
        var pack = new TmSaveData.SalePackData
        {
            Titlekey = json.Number("title"),
            ActivityName = json.Has("activityName") ? json.Text("activityName") : "",
            LevelUID = json.Number("missionUID"),
            DuraSeconds = json.Number("durationInSeconds"),
            ProductnName = product.Text("name"),
            Discount = product.Number("discount"),
            RewardsDic = product.Map("rewards"),
            EndTime = (end - DateTime.MinValue).TotalSeconds,
            RefreshInterval = refresh == NoRefresh ? 0 : refresh,
        };
        if (SaveDates.SecondsBetween(end, Global.GetServerTimeUtc()) > 0)
        {
            Log.Info($"endtime wrong   return  endDate{json.Text("endDate")}");
            return false;
        }

        if (refresh == NoRefresh)
            BeCtrlGiftShopManager.Instance.SetDDNACtrlSalePackTempInfo(pack);
        else
            BeCtrlMysteryShopManager.SetDDNACtrlSalePackTempInfo(pack, startDate, refresh);
        if (GetProductTier(pack.ProductnName) is > 0 and int tier)
            DataAnalysis.RecordSpecialOfferTriggered(tier, "");
        State.IMGMessage[pack.Titlekey] = message;
        return true;
    }
}
