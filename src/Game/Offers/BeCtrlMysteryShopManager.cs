using Harborbite.City;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Offers;

/// <summary>The campaigns' mystery merchant.</summary>
[NotYet]
public sealed class BeCtrlMysteryShopManager : Feature<BeCtrlMysteryShopManager>
{
    public static bool IsMysteryShopCome => false;

    public static void SetDDNACtrlSalePackTempInfo(TmSaveData.SalePackData pack, string startDate, int refreshInterval)
    {
    }

    public override void MapEntered(int city)
    {
        if (!IsMysteryShopCome)
            return;
        if (MainSceneManager.instance!.MainBgObj.Find("../MysteryShopPos") is { } place)
            place.Add<MysteryShopManager>();
        else
            Log.Error($"City {city} has no MysteryShopPos.");
    }
}
