/*
 * Checks when activities run and how festival tasks are looked up, using small tables put into
 * CDManager. Each case compares the seconds an activity has left, counted from the fixed start
 * time of the tests, and then whether it is listed as usable. The value -1 stands for not running,
 * whether the cause is the date, an unreadable date or the kind of activity.
 */
using Harborbite.ConfigureTable;
using Harborbite.Events;

namespace Harborbite.Tests.Config;

public sealed class ActivityTableTests : EngineTest
{
    private const int Day = 86400;
    /// <summary>
    /// From ten in the morning, 18 hours lead to four the next morning, when the last day of a
    /// weekday or yearly activity ends. One that ends today therefore has 64800 seconds left.
    /// Activities with full dates end at the exact time given, and that moment itself no longer
    /// counts.
    /// </summary>
    private const int UntilItTurns = 18 * 3600;

    /// <summary>The tests begin on Monday, 1 March 2027, at ten.</summary>
    [Theory]
    [InlineData(EActivityOpenType.EAOT_Week, "1", "4", 3 * Day + UntilItTurns)]
    [InlineData(EActivityOpenType.EAOT_Week, "6", "2", Day + UntilItTurns)]
    [InlineData(EActivityOpenType.EAOT_Week, "1", "1", UntilItTurns)]
    [InlineData(EActivityOpenType.EAOT_Week, "2", "7", -1)]
    [InlineData(EActivityOpenType.EAOT_Date, "03/01/2027 10:00:00", "03/02/2027 10:00:00", Day)]
    [InlineData(EActivityOpenType.EAOT_Date, "02/01/2027 00:00:00", "03/01/2027 10:00:00", -1)]
    [InlineData(EActivityOpenType.EAOT_Date, "soon", "later", -1)]
    [InlineData(EActivityOpenType.EAOT_GameCall, "", "3", -1)]
    [InlineData(EActivityOpenType.EAOT_Year, "0228", "0302", Day + UntilItTurns)]
    [InlineData(EActivityOpenType.EAOT_Year, "1024", "1031", -1)]
    public void An_activity_runs_between_its_dates_or_weekdays(EActivityOpenType kind, string start, string end, int secondsLeft)
    {
        var activities = CDManager.Put(new ActivityInfoTable
        {
            Rows = [new() { id = 100001, flag = 1, dateType = (int)kind, startDate = start, endDate = end }],
        });

        Assert.Equal(secondsLeft, activities.getRemainTime(100001));
        Assert.Equal(secondsLeft > 0, activities.getCurrentUsableActivity().Contains(100001));
    }

    [Fact]
    public void Festival_tasks_are_found_by_festival_and_by_day()
    {
        var tasks = CDManager.Put(new ActivityTaskInfoTable
        {
            Rows =
            [
                new() { id = 10001, flag = 1, days = 1 },
                new() { id = 10002, flag = 1, days = 2 },
                new() { id = 10003, flag = 0, days = 3 },
                new() { id = 19999, flag = 1, rewardId = 7 },
                new() { id = 20001, flag = 1, days = 1 },
            ],
        });

        // The leading digit of an id is the festival. Day 3 does not count because its row has
        // flag 0, and the reward comes from row 19999, which festival 2 lacks, hence -1.
        Assert.Equal((2, 7, -1), (tasks.GetMaxDayByActIdx(1), tasks.GetFinalRewardsID(1), tasks.GetFinalRewardsID(2)));
        // The lookup by day is not limited to one festival, so both first days are found.
        Assert.Equal([10001, 20001], tasks.GetActvityTasksByDays(1)!.Select(task => task.id));
    }
}
