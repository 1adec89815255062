/*
 * Answers questions about local activities by searching the rows directly, without an index of its
 * own. The getters by id go through GetActivity and turn an unknown id into a neutral value, so
 * callers need no null check except for the reward list. Those getters also find disabled rows;
 * GetAllActivity and getIDFromType accept only rows whose flag is 1.
 */
namespace Harborbite.ConfigureTable;

/// <summary>The local activities, with their dates and rewards.</summary>
public sealed class ActivityInfoTable : ConfigTable<ActivityInfo>
{
    public const int contRankID = 100006;
    public const int contBeginnerID = 100008;

    /// <summary>Whether activities of this kind keep progress in the save.</summary>
    public static bool isNeedLocalStore(int type) =>
        (ELocalActType)type is ELocalActType.ELAT_DayAct or ELocalActType.ELAT_WatchAds or ELocalActType.ELAT_Uninterrupt;

    /// <summary>The map asks this every second, so it must leave nothing for the garbage collector.</summary>
    public ActivityInfo? GetActivity(int id)
    {
        // A plain loop, because a lambda that captures id would allocate on each call. If an id
        // occurs twice, the first row wins.
        foreach (ActivityInfo row in Rows)
        {
            if (row.id == id)
                return row;
        }
        return null;
    }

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
    /// <summary>
    /// An unknown id gives "0" here and for the end date, not the empty text that the times give.
    /// </summary>
    public string getStartDay(int id) => GetActivity(id)?.startDate ?? "0";
    public string getEndDate(int id) => GetActivity(id)?.endDate ?? "0";
    public List<int>? getRewardPackage(int id) => GetActivity(id)?.rewards;
    /// <summary>
    /// Levels count from 1, so level 1 reads the first package. Level 0, a level past the end or a
    /// missing list gives 0.
    /// </summary>
    public int getRewardPackageFromLevel(int id, int level) => getRewardPackage(id)?.ElementAtOrDefault(level - 1) ?? 0;

    public List<ActivityInfo> GetAllActivity() => Rows.FindAll(row => row.flag == 1);

    /// <summary>
    /// The first enabled row in table order decides if several share the type; 0 means there is
    /// none.
    /// </summary>
    public int getIDFromType(int actType) => Rows.Find(row => row.flag == 1 && row.type == actType)?.id ?? 0;
}
