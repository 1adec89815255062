using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;

namespace Harborbite.GameAds;

/// <summary>Brings each day's videos, and keeps the waits between them from lasting longer than they should.</summary>
public sealed class VideoWaits : Feature<VideoWaits>, IMendsSave
{
    public override void SaveLoaded() => AdvertisingData.AddNewRestaurants();

    public override void NewDay()
    {
        AdvertisingData.BeginDay();
        UIManager.UpdateOpendWindowInfo<WinBase>(UIManager.StatusBarPanel, bar => bar.CatchUp());
    }

    /// <summary>A video that was watched at a time that is yet to come counts as watched now, or its wait would last until then.</summary>
    public void ClockSetBack(TmSaveData.TableItem record, DateTime from, DateTime to)
    {
        double now = SaveDates.SecondsSinceYear1(to);
        var videos = record.AdvertisingLocalData;
        videos.lastUpdateDate = NoLater(videos.lastUpdateDate);
        videos.lastUpdateBubbleDate = NoLater(videos.lastUpdateBubbleDate);
        record.DoubEnergyBuyPlayAdsTickes = Math.Min(record.DoubEnergyBuyPlayAdsTickes, now);
        record.DoubWinPanelAdsTickes = Math.Min(record.DoubWinPanelAdsTickes, now);
        record.DoubCityMapFirstPopAdsTickes = Math.Min(record.DoubCityMapFirstPopAdsTickes, now);
        record.DoubCityMapSecondPopAdsTickes = Math.Min(record.DoubCityMapSecondPopAdsTickes, now);
    }

    private static string? NoLater(string? date) =>
        SaveDates.Parse(date) > Global.GetServerTimeUtc() ? SaveDates.ToText(Global.GetServerTimeUtc()) : date;
}
