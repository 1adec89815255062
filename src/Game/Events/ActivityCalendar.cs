/*
 * Decides from the rows of the activity table, the clock and the player's save which activities
 * run. Each row's dateType selects how its startDate and endDate are read: as dates, weekdays,
 * days of the year, or an offer whose end stands in the save. isCurrentActivity answers for the
 * calendar alone, IsUsable adds the player's progress, and getRemainTime builds on the first.
 * Nothing is cached, so each call judges anew.
 */
using Harborbite.ConfigureTable;
using Harborbite.GameAds;
using Harborbite.Offers;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Events;

/// <summary>Which local activities run now, and for how long. One whose dates cannot be read never runs.</summary>
public static class ActivityCalendar
{
    private const int WatchAdsID = 100009;
    private const int NoticeGiftID = 100011;
    private const int ExquisiteGiftID = 100012;
    private const int LegendaryGiftID = 100013;
    private const int GiftOfferGroup = 1;
    private const int DaysPerWeek = 7;
    private const int SecondsPerDay = 86400;

    /// <summary>
    /// Weekday and year rules count in the player's day, taken from the event time, whereas plain
    /// dates are compared with Time.LocalNow.
    /// </summary>
    private static DateTime Today => PlayerDay.Of(Global.GetEventTimeUtc());

    /// <summary>Monday is 1, Sunday 7.</summary>
    private static int Weekday => Today.DayOfWeek == DayOfWeek.Sunday ? DaysPerWeek : (int)Today.DayOfWeek;

    extension(ActivityInfoTable table)
    {
        public List<int> getCurrentUsableActivity() =>
            [.. table.Rows.Select(row => row.id).Where(id => table.IsUsable(id))];

        /// <summary>The first activity of a type that runs for this player; 0 if none does.</summary>
        public int getCurrentUsableActivity(int actType) => table.Rows.Find(row => row.type == actType && table.IsUsable(row.id))?.id ?? 0;

        /// <summary>Whether it runs and this player has come far enough for it.</summary>
        public bool IsUsable(int id) => table.isCurrentActivity(id)
            && table.GetActivity(id)!.keys <= Math.Max(0, PlayerRuntimeData.PlayerAllKeys())
            && (id != WatchAdsID || MayWatchAds());

        public bool isCurrentActivity(int id)
        {
            // An unknown id, a row with flag 0 and a withdrawn offer are turned away before any
            // date is read.
            if (table.GetActivity(id) is not { flag: not 0 } row || IsWithdrawnOffer(row))
                return false;
            return (EActivityOpenType)row.dateType switch
            {
                EActivityOpenType.EAOT_Date => IsWithinDates(row),
                EActivityOpenType.EAOT_Week => IsWithinWeekdays(row),
                EActivityOpenType.EAOT_GameCall => Global.GetLocalSeconds() < OfferEnd(KindOfOffer(id)),
                EActivityOpenType.EAOT_Year => IsWithinYear(row),
                _ => false,
            };
        }

        /// <summary>The whole seconds that a running activity has left; −1 when it does not run.</summary>
        public int getRemainTime(int id)
        {
            // This check also protects the parsing below: a row that runs has had the same endDate
            // parsed already, so int.Parse and DateTime.Parse meet readable text.
            if (!table.isCurrentActivity(id) || table.GetActivity(id) is not { } row)
                return -1;
            double seconds = (EActivityOpenType)row.dateType switch
            {
                EActivityOpenType.EAOT_Week => SecondsUntilWeekday(int.Parse(row.endDate)),
                EActivityOpenType.EAOT_GameCall => SecondsOfOffer(row),
                EActivityOpenType.EAOT_Year => SecondsUntilDayOfYear(int.Parse(row.endDate)),
                _ => (DateTime.Parse(row.endDate) - Time.LocalNow).TotalSeconds,
            };
            // The fraction is cut off, so an activity in its last second yields 0 while it still
            // runs.
            return (int)seconds;
        }
    }

    /// <summary>
    /// The level condition binds only in world 1; in any other world CheckIfCanWatchActAds alone
    /// decides.
    /// </summary>
    private static bool MayWatchAds() =>
        (PlayerRuntimeData.PlayerSelectedWorld != 1 || PlayerRuntimeData.GetCityLevelStatus(Common.contAdsUnlockLevel) > 1)
        && PlayerRuntimeData.CheckIfCanWatchActAds();

    /// <summary>
    /// Concerns rows of group 1 only. The notice gift goes once it has been bought, the exquisite
    /// and legendary gifts are withdrawn unconditionally.
    /// </summary>
    private static bool IsWithdrawnOffer(ActivityInfo row) => row.groupId == GiftOfferGroup && row.id switch
    {
        NoticeGiftID => PlayerRuntimeData.IsRechargedGift(EBoughtGiftType.EBGT_Notice),
        ExquisiteGiftID or LegendaryGiftID => true,
        _ => false,
    };

    /// <summary>
    /// The start belongs to the span, the end does not.
    /// </summary>
    private static bool IsWithinDates(ActivityInfo row) =>
        DateTime.TryParse(row.startDate, out var start) && DateTime.TryParse(row.endDate, out var end)
        && start <= Time.LocalNow && Time.LocalNow < end;

    /// <summary>
    /// Both distances are counted forward from the first day, so a span may cross Sunday. From 6 to
    /// 2, Monday is 2 days in and the end 3, so it runs; Wednesday is 4 days in, so it does not.
    /// </summary>
    private static bool IsWithinWeekdays(ActivityInfo row) =>
        int.TryParse(row.startDate, out var first) && int.TryParse(row.endDate, out var last)
        && DaysBetween(first, Weekday) <= DaysBetween(first, last);

    /// <summary>
    /// Adding a week before the remainder keeps the result between 0 and 6: from 6 to 1 gives (1 −
    /// 6 + 7) % 7 = 2.
    /// </summary>
    private static int DaysBetween(int weekday, int laterWeekday) => (laterWeekday - weekday + DaysPerWeek) % DaysPerWeek;

    /// <summary>Until the end of that day.</summary>
    private static double SecondsUntilWeekday(int lastWeekday) =>
        PlayerDay.TimeUntil(Today.AddDays(DaysBetween(Weekday, lastWeekday) + 1)).TotalSeconds;

    /// <summary>A day of each year is written as month and day: 1031 is the last of October.</summary>
    private static bool IsWithinYear(ActivityInfo row)
    {
        // Month times 100 plus day keeps calendar order within one year, so first must not be
        // greater than last for any day to match.
        int today = Today.Month * 100 + Today.Day;
        return int.TryParse(row.startDate, out int first) && int.TryParse(row.endDate, out int last) && first <= today && today <= last;
    }

    /// <summary>
    /// 1031 splits into month 10 and day 31. The added day moves the end to the start of 1
    /// November, so the last day counts in full.
    /// </summary>
    private static double SecondsUntilDayOfYear(int lastDay) =>
        PlayerDay.TimeUntil(new DateTime(Today.Year, lastDay / 100, lastDay % 100).AddDays(1)).TotalSeconds;

    private static double SecondsOfOffer(ActivityInfo row)
    {
        // The end is looked up by the row's type here, but by its id in isCurrentActivity, so a
        // row's type must agree with KindOfOffer.
        double end = OfferEnd((ELocalActType)row.type);
        if (end != 0)
            return end - Global.GetLocalSeconds();

        // With an end of 0, endDate is read as a number of days: 3 gives 259199 seconds, and
        // unreadable text gives −1.
        int days = int.TryParse(row.endDate, out int written) ? written : 0;
        return days * SecondsPerDay - 1;
    }

    private static ELocalActType KindOfOffer(int id) => id switch
    {
        NoticeGiftID => ELocalActType.ELAT_NoticeGiftDialog,
        ExquisiteGiftID => ELocalActType.ELAT_NoticeExDialog,
        LegendaryGiftID => ELocalActType.ELAT_NoticeLeDialog,
        _ => ELocalActType.ELAT_None,
    };

    /// <summary>
    /// The 0 for other kinds lies before any present time, so a GameCall row with an id unknown to
    /// KindOfOffer does not run.
    /// </summary>
    private static double OfferEnd(ELocalActType kind) => kind switch
    {
        ELocalActType.ELAT_NoticeGiftDialog => PlayerRuntimeData.GetNoticeGiftEndTime(),
        ELocalActType.ELAT_NoticeExDialog => PlayerRuntimeData.GetExGiftEndTime(),
        ELocalActType.ELAT_NoticeLeDialog => PlayerRuntimeData.GetLeGiftEndTime(),
        _ => 0,
    };
}
