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
    /// <remarks>
    /// A booster lasts until 12:00, and the game is saved at 11:00. The next start believes that it is the year 2040, so the booster has
    /// run out. The player gets half an hour of it anew and plays on for five minutes. At 11:20 the clock is right again. Of the old
    /// booster 40 minutes are left until 12:00 (60 were at the save, and none was spent in play), and of the new one 25: he has 65.
    /// </remarks>
    private static double LeftOf(SavedEnd end, TmSaveData.ClockData clock, double now, double last)
    {
        bool wasRightBefore = now >= clock.Before;
        double oldEnd = wasRightBefore ? clock.Ends.GetValueOrDefault(end.Name) : 0;
        double spentInPlay = Math.Max(0, Math.Min(oldEnd, last) - clock.Begun);
        double leftAfterPlay = oldEnd - clock.Before - spentInPlay;
        double leftUntilOldEnd = oldEnd - now;
        double addedInPlay = end.Get() - Math.Max(last, oldEnd);
        return Math.Max(0, Math.Min(leftUntilOldEnd, leftAfterPlay)) + Math.Max(0, addedInPlay);
    }
}
