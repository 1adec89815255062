/*
 * Sorts the enabled festival tasks into three directories: by id, by festival and by day.
 * MakeDirectory has to run before the getters, since they read these directories and not the rows.
 * Lookups of a single task go through Find, and most answer -1 for an unknown id.
 */
namespace Harborbite.ConfigureTable;

/// <summary>The tasks of the festivals, by festival and by day.</summary>
public sealed class ActivityTaskInfoTable : ConfigTable<ActivityTaskInfo>
{
    /// <summary>
    /// Splits an id into festival and number: 30005 / 10000 is festival 3, with task number 5.
    /// </summary>
    public const int ActivityTaskMask = 10000;
    public const int FinalRewardNumber = 9999;

    public OrderedDictionary<int, ActivityTaskInfo> ActivityTaskInfos { get; } = [];
    public Dictionary<int, List<ActivityTaskInfo>> FestivalIdxActivityTaskInfoDic { get; } = [];

    /// <summary>The tasks by day, over all festivals.</summary>
    public Dictionary<int, List<ActivityTaskInfo>> DateTaskInfoDic { get; } = [];

    public override void MakeDirectory()
    {
        // Emptied first, so that a second call does not add the tasks to the groups again.
        ActivityTaskInfos.Clear();
        FestivalIdxActivityTaskInfoDic.Clear();
        DateTaskInfoDic.Clear();
        foreach (var row in Rows.Where(row => row.flag != 0))
        {
            FestivalIdxActivityTaskInfoDic.Group(row.id / ActivityTaskMask).Add(row);
            // The day list takes a row only if its id was accepted as new.
            if (AddUnique(ActivityTaskInfos, row.id, row))
                DateTaskInfoDic.Group(row.days).Add(row);
        }
    }

    public int GetAllActivityTaskCount() => ActivityTaskInfos.Count;
    public int GetNameID(int id) => Find(id)?.taskNameId ?? -1;
    public int GetDesTextID(int id) => Find(id)?.desTextId ?? -1;
    public int GetCompleteType(int id) => Find(id)?.completeType ?? 0;
    public int GetCompleteParam(int id) => Find(id)?.completeParam ?? -1;
    public int GetRewardID(int id) => Find(id)?.rewardId ?? -1;
    public int GetUpperLimit(int id) => Find(id)?.upperLimit ?? -1;
    public int GetDays(int id) => Find(id)?.days ?? -1;
    public string GetUseImgName(int id) => Find(id)?.useImg ?? "";
    public List<ActivityTaskInfo>? GetActvityTasksByDays(int day) => DateTaskInfoDic.GetValueOrDefault(day);
    /// <summary>
    /// The final reward is a task row like the others, and its completeParam is the score needed.
    /// </summary>
    public int GetFinalRewardNeedScore(int activityIdx) => GetCompleteParam(FinalRewardTask(activityIdx));
    public int GetFinalRewardsID(int activityIdx) => GetRewardID(FinalRewardTask(activityIdx));

    /// <summary>
    /// Searches the tasks of all festivals and takes the first sign-in in table order.
    /// </summary>
    public int GetSignInID() => ActivityTaskInfos.Values.FirstOrDefault(row => row.completeType == (int)EActivityTaskType.SignIn)?.id ?? -1;

    /// <summary>
    /// Takes the last row with a day above 0, so the rows of a festival must be sorted by day for
    /// this to be the highest. Gives -1 if there is none.
    /// </summary>
    public int GetMaxDayByActIdx(int activityIdx) =>
        FestivalIdxActivityTaskInfoDic.GetValueOrDefault(activityIdx)?.FindLast(row => row.days > 0)?.days ?? -1;

    /// <summary>
    /// Festival 3 gives 3 * 10000 + 9999 = 39999.
    /// </summary>
    private static int FinalRewardTask(int activityIdx) => activityIdx * ActivityTaskMask + FinalRewardNumber;

    private ActivityTaskInfo? Find(int id) => ActivityTaskInfos.GetValueOrDefault(id);
}
