using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.ConfigureTable;

/// <summary>The calendar of local activities: which run now, and for how long. One whose dates cannot be read never runs.</summary>
public sealed class ActivityInfoTable : ConfigTable<ActivityInfo>
{
    public const int contRankID = 100006;
    public const int contBeginnerID = 100008;

    private const int WatchAdsID = 100009;
    private const int NoticeGiftID = 100011;
    private const int ExquisiteGiftID = 100012;
    private const int LegendaryGiftID = 100013;
    private const int GiftOfferGroup = 1;
    private const int DaysPerWeek = 7;
    private const int SecondsPerDay = 86400;

    private static double LocalSeconds => (double)Global.GetLocalTime().Ticks / TimeSpan.TicksPerSecond;

    /// <summary>Monday is 1, Sunday 7.</summary>
    private static int Weekday => Global.GetLocalTime().DayOfWeek is var day and not DayOfWeek.Sunday ? (int)day : DaysPerWeek;

    /// <summary>Whether activities of this kind keep progress in the save.</summary>
    public static bool isNeedLocalStore(int type) =>
        (ELocalActType)type is ELocalActType.ELAT_DayAct or ELocalActType.ELAT_WatchAds or ELocalActType.ELAT_Uninterrupt;

    public ActivityInfo? GetActivity(int id) => Rows.Find(row => row.id == id);
    public int getGroupID(int id) => GetActivity(id)?.groupId ?? 0;
    public int getIncentiveGroup(int id) => GetActivity(id)?.rewardGroup ?? 0;
    public int getDiscountOff(int id) => GetActivity(id)?.discountOff ?? 0;
    public int getPriority(int id) => GetActivity(id)?.priority ?? 0;
    public int getActivityName(int id) => GetActivity(id)?.textId ?? 0;
    public int getActivityType(int id) => GetActivity(id)?.type ?? 0;
    public int GetActivityDisplayType(int id) => GetActivity(id)?.displayType ?? 0;
    public int getFestivalEvent(int id) => GetActivity(id)?.isFestival ?? 0;
    public int getOpenType(int id) => GetActivity(id)?.dateType ?? 0;
    public int getPointingAddress(int id) => GetActivity(id)?.pointingAddress ?? 0;
    public string getIconAddress(int id) => GetActivity(id)?.icon ?? "";
    public string getStartTime(int id) => GetActivity(id)?.startTime ?? "";
    public string getEndTime(int id) => GetActivity(id)?.endTime ?? "";
    public string getStartDay(int id) => GetActivity(id)?.startDate ?? "0";
    public string getEndDate(int id) => GetActivity(id)?.endDate ?? "0";
    public List<int>? getRewardPackage(int id) => GetActivity(id)?.rewards;
    public int getRewardPackageFromLevel(int id, int level) => getRewardPackage(id)?.ElementAtOrDefault(level - 1) ?? 0;

    public List<ActivityInfo> GetAllActivity() => Rows.FindAll(row => row.flag == 1);

    public int getIDFromType(int actType) => Rows.Find(row => row.flag == 1 && row.type == actType)?.id ?? 0;

    public List<int> getCurrentUsableActivity() =>
        [.. Rows.Select(row => row.id).Where(id => isCurrentActivity(id) && (id != WatchAdsID || MayWatchAds()))];

    public int getCurrentUsableActivity(int actType) => Rows.Find(row => row.type == actType && isCurrentActivity(row.id))?.id ?? 0;

    public bool isCurrentActivity(int id)
    {
        if (GetActivity(id) is not { flag: not 0 } row || IsWithdrawnOffer(row))
            return false;
        return (EActivityOpenType)row.dateType switch
        {
            EActivityOpenType.EAOT_Date => IsWithinDates(row),
            EActivityOpenType.EAOT_Week => IsWithinWeekdays(row),
            EActivityOpenType.EAOT_GameCall => LocalSeconds < OfferEnd(KindOfOffer(id)),
            _ => false,
        };
    }

    /// <summary>The whole seconds that a running activity has left; −1 when it does not run.</summary>
    public int getRemainTime(int id)
    {
        if (!isCurrentActivity(id) || GetActivity(id) is not { } row)
            return -1;
        return (int)((EActivityOpenType)row.dateType switch
        {
            EActivityOpenType.EAOT_Week => SecondsUntilWeekday(int.Parse(row.endDate)),
            EActivityOpenType.EAOT_GameCall => SecondsOfOffer(row),
            _ => (DateTime.Parse(row.endDate) - Global.GetLocalTime()).TotalSeconds,
        });
    }

    private static bool MayWatchAds() =>
        (PlayerRuntimeData.PlayerSelectedWorld != 1 || PlayerRuntimeData.GetCityLevelStatus(Common.contAdsUnlockLevel) > 1)
        && PlayerRuntimeData.CheckIfCanWatchActAds();

    private static bool IsWithdrawnOffer(ActivityInfo row) => row.groupId == GiftOfferGroup && row.id switch
    {
        NoticeGiftID => PlayerRuntimeData.IsRechargedGift(EBoughtGiftType.EBGT_Notice),
        ExquisiteGiftID or LegendaryGiftID => true,
        _ => false,
    };

    private static bool IsWithinDates(ActivityInfo row) =>
        DateTime.TryParse(row.startDate, out var start) && DateTime.TryParse(row.endDate, out var end)
        && start <= Time.LocalNow && Time.LocalNow < end;

    private static bool IsWithinWeekdays(ActivityInfo row) =>
        int.TryParse(row.startDate, out var first) && int.TryParse(row.endDate, out var last)
        && DaysBetween(first, Weekday) <= DaysBetween(first, last);

    private static int DaysBetween(int weekday, int laterWeekday) => (laterWeekday - weekday + DaysPerWeek) % DaysPerWeek;

    private static double SecondsUntilWeekday(int lastWeekday) => DaysBetween(Weekday, lastWeekday) is var days and >= 2
        ? days * SecondsPerDay - 1
        : SecondsPerDay - 1 - Global.GetLocalTime().TimeOfDay.TotalSeconds;

    private static double SecondsOfOffer(ActivityInfo row)
    {
        if (OfferEnd((ELocalActType)row.type) is var end and not 0)
            return end - LocalSeconds;
        return (int.TryParse(row.endDate, out var days) ? days : 0) * SecondsPerDay - 1;
    }

    private static ELocalActType KindOfOffer(int id) => id switch
    {
        NoticeGiftID => ELocalActType.ELAT_NoticeGiftDialog,
        ExquisiteGiftID => ELocalActType.ELAT_NoticeExDialog,
        LegendaryGiftID => ELocalActType.ELAT_NoticeLeDialog,
        _ => ELocalActType.ELAT_None,
    };

    private static double OfferEnd(ELocalActType kind) => kind switch
    {
        ELocalActType.ELAT_NoticeGiftDialog => PlayerRuntimeData.GetNoticeGiftEndTime(),
        ELocalActType.ELAT_NoticeExDialog => PlayerRuntimeData.GetExGiftEndTime(),
        ELocalActType.ELAT_NoticeLeDialog => PlayerRuntimeData.GetLeGiftEndTime(),
        _ => 0,
    };
}
