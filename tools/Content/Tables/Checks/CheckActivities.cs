using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Checks;

/// <summary>An activity's dates can be read, and every festival has its sign-in task and its final reward.</summary>
public sealed class CheckActivities : TableCheck
{
    private const string DateFormat = "MM/dd/yyyy HH:mm:ss";

    protected override void Check()
    {
        foreach (var row in Rows<ActivityInfo>())
        {
            Require((EActivityOpenType)row.dateType switch
            {
                EActivityOpenType.EAOT_Date => Date(row.startDate) < Date(row.endDate),
                EActivityOpenType.EAOT_Week => Number(row.startDate) is >= 1 and <= 7 && Number(row.endDate) is >= 1 and <= 7,
                EActivityOpenType.EAOT_GameCall => Number(row.endDate) > 0,
                _ => false,
            }, row, $"dateType 1 takes two dates ({DateFormat}), 2 two weekdays (1 to 7), 3 a number of days in endDate");
        }

        var tasks = Rows<ActivityTaskInfo>().Where(task => task.flag != 0);
        foreach (var festival in tasks.GroupBy(task => task.id / ActivityTaskInfoTable.ActivityTaskMask))
        {
            Require(festival.Count(task => task.completeType == (int)EActivityTaskType.SignIn) == 1 && festival.Any(IsFinalReward),
                festival.First(), "a festival has one sign-in task and a final reward");
            foreach (var task in festival)
                Require(task.days >= 1 || IsFinalReward(task), task, "days count from 1");
        }
    }

    private static bool IsFinalReward(ActivityTaskInfo task) =>
        task.id % ActivityTaskInfoTable.ActivityTaskMask == ActivityTaskInfoTable.FinalRewardNumber;

    private static DateTime? Date(string text) => DateTime.TryParseExact(text, DateFormat, null, default, out var date) ? date : null;

    private static int? Number(string text) => int.TryParse(text, out var number) ? number : null;
}
