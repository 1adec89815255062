/*
 * Checks the festival tasks that are switched on, one festival at a time. The sign-in task and the
 * final reward stand outside the days; the others are grouped by day, and each day must offer
 * enough of them. The least that each day can pay is then summed and compared with what the final
 * reward asks for.
 */
using Harborbite.ConfigureTable;
using Harborbite.Events.Festival;

namespace Harborbite.Content.Tables.Checks;

/// <summary>Each day of a festival offers enough tasks, and all of them together pay more points than the chest asks for.</summary>
public sealed class CheckFestivalTasks : TableCheck
{
    private const int DrawnPerDay = ActivityTaskManager.ActivityTaskCount;

    protected override void Check()
    {
        var tasks = Rows<ActivityTaskInfo>().Where(task => task.flag != 0);
        // The id holds two numbers: the quotient tells the festival, and the remainder the task's
        // number within it, which IsFinalReward reads.
        foreach (var festival in tasks.GroupBy(task => task.id / ActivityTaskInfoTable.ActivityTaskMask))
        {
            var first = festival.First();
            Require(festival.Count(IsSignIn) == 1 && festival.Any(IsFinalReward), first,
                "a festival has one sign-in task and a final reward");
            // Comparing the two truths checks both directions: a special task with a day fails,
            // and so does an ordinary one without.
            Require(festival.All(task => (task.days == 0) == (IsSignIn(task) || IsFinalReward(task))), first,
                "days count from 1; the sign-in task and the final reward belong to none");
            // Groups come in the order of their first row, so the days must also appear in turn in
            // the table: 1, 3, 2 is reported twice.
            var days = festival.Where(task => task.days > 0).GroupBy(task => task.days).ToList();
            foreach (var (number, day) in days.Index())
            {
                Require(day.Key == number + 1 && day.Count() >= DrawnPerDay, day.First(),
                    $"every day in turn offers at least {DrawnPerDay} tasks");
            }
            int points = days.Sum(MinPoints);
            // The points must exceed the demand: days that pay at least 20, 30 and 25 give 75,
            // enough for a chest at 74 but not at 75.
            Require(festival.Where(IsFinalReward).All(chest => chest.completeParam < points), first, $"the tasks pay only {points} points");
        }
    }

    /// <summary>What the day's tasks pay if the cheapest are drawn. The sign-in task takes one of the places.</summary>
    private int MinPoints(IEnumerable<ActivityTaskInfo> day) => day.Select(PointsOf).Order().Take(DrawnPerDay - 1).Sum();

    private static bool IsSignIn(ActivityTaskInfo task) => task.completeType == (int)EActivityTaskType.SignIn;

    private static bool IsFinalReward(ActivityTaskInfo task) =>
        task.id % ActivityTaskInfoTable.ActivityTaskMask == ActivityTaskInfoTable.FinalRewardNumber;

    /// <summary>
    /// Only festival points count; a reward with other items, or without a package, is worth 0.
    /// </summary>
    private int PointsOf(ActivityTaskInfo task)
    {
        IEnumerable<DailyBonusInfo> packages = Rows<DailyBonusInfo>().Where(package => package.id == task.rewardId);
        return packages.SelectMany(package => package.items)
            .Where(item => item.itemId == (int)EProp.EP_PropFestivalTaskScore)
            .Sum(item => item.param);
    }
}
