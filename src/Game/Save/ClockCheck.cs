using Harborbite.Save.TolmiraFile;

namespace Harborbite.Save;

/// <summary>
/// Compares the clock with the latest save when that is loaded. A clock behind it is wrong now, or was wrong then. Nobody can tell which, so
/// whatever lasts for a time keeps what it had left, and also when the clock is turned on again.
/// </summary>
internal static class ClockCheck
{
    /// <summary>A clock that is set right jumps by as much as it was set back, but for the time that the player has played on it.</summary>
    private static readonly TimeSpan longestPlay = TimeSpan.FromDays(1);

    public static void Apply(TmSaveData.TableItem record)
    {
        DateTime now = Global.GetLocalTime();
        DateTime lastSave = SaveDates.Parse(record.LastSaveTime) ?? now;
        TmSaveData.ClockData clock = record.Clock;
        if (lastSave > now)
        {
            clock.Latest = Math.Max(clock.Latest, SaveDates.SecondsSinceYear1(lastSave));
            clock.Behind += (lastSave - now).TotalSeconds;
            TakeBackWaits(record, now);
            Turn(record, new ClockTurn(lastSave, now));
            TimedItems.BringBack(record, now);
        }
        else if (clock.Latest > 0 && SaveDates.SecondsSinceYear1(now) >= clock.Latest)
        {
            if (now - lastSave + longestPlay >= TimeSpan.FromSeconds(clock.Behind))
                Turn(record, new ClockTurn(lastSave, lastSave.AddSeconds(clock.Behind)));
            (clock.Latest, clock.Behind) = (0, 0);
        }
        else
        {
            TimedItems.NoteRunOut(record, lastSave, now);
        }
    }

    private static void Turn(TmSaveData.TableItem record, ClockTurn turn)
    {
        TimedItems.Move(record, turn);
        foreach (IKeepsDates feature in FeatureList.Of<IKeepsDates>())
            Log.Guard(() => feature.ClockTurned(record, turn), feature);
    }

    /// <summary>What was done at a time that is yet to come counts as done now, or its wait would last until that time.</summary>
    private static void TakeBackWaits(TmSaveData.TableItem record, DateTime now)
    {
        record.FirstEnterDate = NoLater(record.FirstEnterDate, now.Date);
        var videos = record.AdvertisingLocalData;
        videos.lastUpdateDate = NoLater(videos.lastUpdateDate, Global.GetServerTimeUtc());
        videos.lastUpdateBubbleDate = NoLater(videos.lastUpdateBubbleDate, Global.GetServerTimeUtc());

        double seconds = SaveDates.SecondsSinceYear1(now);
        record.DoubEnergyBuyPlayAdsTickes = Math.Min(record.DoubEnergyBuyPlayAdsTickes, seconds);
        record.DoubWinPanelAdsTickes = Math.Min(record.DoubWinPanelAdsTickes, seconds);
        record.DoubCityMapFirstPopAdsTickes = Math.Min(record.DoubCityMapFirstPopAdsTickes, seconds);
        record.DoubCityMapSecondPopAdsTickes = Math.Min(record.DoubCityMapSecondPopAdsTickes, seconds);
    }

    private static string? NoLater(string? date, DateTime limit) =>
        SaveDates.Parse(date) is { } parsed && parsed > limit ? SaveDates.ToText(limit) : date;
}
