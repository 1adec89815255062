using Harborbite.Analytics;
using Harborbite.City;
using Harborbite.Engagement;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;

namespace Harborbite.Offers;

/// <summary>The mystery merchant. While his campaign runs, he stands on the map for a part of each interval.</summary>
public sealed class BeCtrlMysteryShopManager : Feature<BeCtrlMysteryShopManager>
{
    private const string Merchant = "MysteryMerchant";

    private TmSaveData.SalePackData pack;
    private DateTime start;

    public static bool IsMysteryShopCome => Instance.SecondsLeft > 0;

    /// <summary>Until he goes on his way again; 0 while he is away, and once his pack is bought.</summary>
    public int SecondsLeft
    {
        get
        {
            if (pack.RefreshInterval <= 0 || !pack.IsOnSale)
                return 0;
            double sinceStart = (Global.GetServerTimeUtc() - start).TotalSeconds;
            int left = pack.DuraSeconds - (int)(sinceStart % pack.RefreshInterval);
            return sinceStart < 0 ? 0 : Math.Clamp(left, 0, pack.SecondsLeft);
        }
    }

    /// <param name="refreshInterval">In seconds; −1 sends him away.</param>
    public static void SetDDNACtrlSalePackTempInfo(TmSaveData.SalePackData pack, string startDate, int refreshInterval)
    {
        Instance.start = CampaignJson.ToDate(startDate);
        Instance.pack = pack with { RefreshInterval = refreshInterval };
    }

    public static void OpenMysteryMerchPanel()
    {
        TmSaveData.SalePackData offered = Instance.pack;
        DataAnalysis.RecordSpecialOfferTriggered(DDNAManager.GetProductTier(offered.ProductnName), Merchant);
        UIManager.Open(new GiftShopCommonPanel2.Args(offered));
    }

    public override void MapEntered(int city)
    {
        if (MainSceneManager.instance!.MainBgObj.Find("../MysteryShopPos") is { } place)
            place.Add<MysteryShopManager>();
        else
            Log.Error($"City {city} has no MysteryShopPos.");
    }
}
