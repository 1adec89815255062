using Harborbite.Save.TolmiraFile;

namespace Harborbite.Save;

/// <summary>
/// Compares the clock with the latest save when that is loaded. If it is behind, one of the two times was wrong. The start before tells
/// which: two of three times that follow one another are right. Whatever lasts for a time keeps what it had left, and gains nothing.
/// </summary>
internal static class ClockCheck
{
    /// <summary>The save's time goes on over this from one second to the next, and so nothing ends early or lasts longer.</summary>
    /// <returns>By how much the server's time moves.</returns>
    public static TimeSpan ApplyCalendarChange(TimeSpan by)
    {
        if (PlayerRuntimeData.SaveDataRef?.Clock is not { } clock)
            return by;
        double seconds = Math.Max(by.TotalSeconds, -clock.SetOn);
        clock.Latest = clock.Latest - Global.GetLocalSeconds() > seconds ? clock.Latest - seconds : 0;
        clock.AheadOfUtc = Global.GetTimeZoneOffset().TotalSeconds - seconds;
        clock.SetOn += seconds;
        return TimeSpan.FromSeconds(seconds);
    }

    public static void Apply(TmSaveData.TableItem record)
    {
        if (record.Clock.AheadOfUtc is null)
            ConvertLocalTimes(record);
        UndoCalendarChange(record);
        DateTime today = Global.GetLocalTime();
        DateTime lastSave = SaveDates.Parse(record.LastSaveTime) ?? today;
        double now = SaveDates.SecondsSinceYear1(today);
        double last = SaveDates.SecondsSinceYear1(lastSave);
        TmSaveData.ClockData clock = record.Clock;
        List<SavedEnd> ends = EndsIn(record);

        bool wasSetBack = now < last;
        bool hasCaughtUp = clock.Latest > 0 && now >= clock.Latest;
        if (wasSetBack)
        {
            KeepTimeLeft(ends, clock, now, last);
            foreach (IMendsSave feature in FeatureList.Of<IMendsSave>())
                Log.Guard(() => feature.ClockSetBack(record, lastSave, today), feature);
        }
        else if (hasCaughtUp)
        {
            foreach (SavedEnd end in ends.Where(end => end.Get() > last))
                end.Set(end.Get() - last + clock.Latest);
            clock.Latest = 0;
        }

        clock.Before = Math.Min(last, now);
        clock.Begun = now;
        clock.Ends = ends.Where(end => end.Get() > clock.Before).ToDictionary(end => end.Name, end => end.Get());
    }

    private static List<SavedEnd> EndsIn(TmSaveData.TableItem record)
    {
        List<SavedEnd> ends = [.. TimedItems.EndsIn(record)];
        foreach (IMendsSave feature in FeatureList.Of<IMendsSave>())
            ends.AddRange(feature.EndsIn(record));
        return ends;
    }

    /// <summary>Moves the ends back with the clock.</summary>
    private static void KeepTimeLeft(List<SavedEnd> ends, TmSaveData.ClockData clock, double now, double last)
    {
        if (now < clock.Before || clock.Before == 0)
            clock.Latest = Math.Max(clock.Latest, last);
        foreach (SavedEnd end in ends)
        {
            double left = SecondsLeft(end, clock, now, last);
            end.Set(left > 0 ? now + left : Math.Min(end.Get(), now));
        }
    }

    /// <summary>Older versions have written local times, and the days of tasks by UTC. These stay as far from today as they were.</summary>
    private static void ConvertLocalTimes(TmSaveData.TableItem record)
    {
        record.Clock.AheadOfUtc = Time.Zone.BaseUtcOffset.TotalSeconds;
        TimeSpan ahead = PlayerDay.Today - Global.GetServerTimeUtc().Date;
        record.LastDailyTaskTime = Moved(record.LastDailyTaskTime);
        record.LastActivityTaskTime = Moved(record.LastActivityTaskTime);
        record.ActivityTaskOpenTime = Moved(record.ActivityTaskOpenTime);

        string? Moved(string? day) => SaveDates.Parse(day) is { Year: > 1 } date ? SaveDates.ToText(date + ahead) : day;
    }

    /// <summary>A clock that was set on in play and is right again at the next start was wrong only in between.</summary>
    private static void UndoCalendarChange(TmSaveData.TableItem record)
    {
        TmSaveData.ClockData clock = record.Clock;
        DateTime now = Global.GetLocalTime();
        if (SaveDates.Parse(record.LastSaveTime) is { } last && now < last && now.AddSeconds(clock.SetOn) >= last)
            clock.AheadOfUtc += clock.SetOn;
        clock.SetOn = 0;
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
    private static double SecondsLeft(SavedEnd end, TmSaveData.ClockData clock, double now, double last)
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
