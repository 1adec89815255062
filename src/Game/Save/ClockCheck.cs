using Harborbite.Save.TolmiraFile;

namespace Harborbite.Save;

/// <summary>
/// Compares the clock with the latest save when that is loaded. If it is behind, one of the two times was wrong. The start before tells
/// which: two of three times that follow one another are right. Whatever lasts for a time keeps what it had left, and gains nothing.
/// </summary>
internal static class ClockCheck
{
    public static void Apply(TmSaveData.TableItem record)
    {
        DateTime today = Global.GetLocalTime();
        DateTime lastSave = SaveDates.Parse(record.LastSaveTime) ?? today;
        (double now, double last) = (SaveDates.SecondsSinceYear1(today), SaveDates.SecondsSinceYear1(lastSave));
        TmSaveData.ClockData clock = record.Clock;
        List<SavedEnd> ends = [.. TimedItems.EndsIn(record), .. FeatureList.Of<IMendsSave>().SelectMany(feature => feature.EndsIn(record))];
        if (now < last)
        {
            if (now < clock.Before || clock.Before == 0)
                clock.Latest = Math.Max(clock.Latest, last);
            foreach (SavedEnd end in ends)
                end.Set(LeftOf(end, clock, now, last) is > 0 and var left ? now + left : Math.Min(end.Get(), now));
            TakeBackWaits(record, now);
            foreach (IMendsSave feature in FeatureList.Of<IMendsSave>())
                Log.Guard(() => feature.ClockSetBack(record, lastSave, today), feature);
        }
        else if (clock.Latest > 0 && now >= clock.Latest)
        {
            foreach (SavedEnd end in ends.Where(end => end.Get() > last))
                end.Set(end.Get() - last + clock.Latest);
            clock.Latest = 0;
        }
        (clock.Before, clock.Begun) = (Math.Min(last, now), now);
        clock.Ends = ends.Where(end => end.Get() > clock.Before).ToDictionary(end => end.Name, end => end.Get());
    }

    /// <summary>
    /// The seconds that something has left now that the clock was set back. If only the last start was under a wrong clock, what ran out
    /// before it began did not really do so; but what it lasted in play is over.
    /// </summary>
    private static double LeftOf(SavedEnd end, TmSaveData.ClockData clock, double now, double last)
    {
        double known = now < clock.Before ? 0 : clock.Ends.GetValueOrDefault(end.Name);
        double inPlay = Math.Max(0, Math.Min(known, last) - clock.Begun);
        double before = Math.Max(0, Math.Min(known - now, known - clock.Before - inPlay));
        return before + Math.Max(0, end.Get() - Math.Max(last, known));
    }

    /// <summary>A video that was watched at a time that is yet to come counts as watched now, or its wait would last until then.</summary>
    private static void TakeBackWaits(TmSaveData.TableItem record, double now)
    {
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
