/*
 * Pictures the festival's task panel with some tasks done, with the tasks of later days, and with
 * the chest from full to empty. Progress and score are changed directly through the managers and
 * not by playing. The panel is therefore closed and opened again after each such change, which is
 * what Reopen does, and it must be open when Reopen is called.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Features;
using Harborbite.Events.Festival;
using Harborbite.Items;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The festival's tasks as the day begins and once some are done, and the chest before and after it is opened.</summary>
public sealed class FestivalTasksStop : IGalleryStop
{
    private const string Panel = Common.ChristmasTaskPanel;

    public string Name => "festival-tasks";

    public void Visit(GameDriver game, Album album)
    {
        game.EnterFestival();
        game.Seconds(2);
        // The first task gets no report. Of the others, those with an even Id reach their target
        // and the odd ones stop one short: with a target of 5, task 4 reports 5 and task 3 reports
        // 4.
        foreach (ActivityTaskData task in ActivityTaskManager.Instance.ActivityTaskDatas.Skip(1))
        {
            bool isDone = task.Id % 2 == 0;
            TaskEvents.Report(task.Type, isDone ? task.Target : task.Target - 1);
        }
        game.TapAndSettle("ChristmasTaskBtn");
        album.TakeAfter(1, "tasks");
        game.Tap($"{Panel}/BG/Score/ChestBtn");
        album.TakeAfter(0.6, "chest-content");
        game.Tap($"{Panel}/BG/HelpBtn");
        album.TakeAfter(0.6, "help");
        // The same button puts the help away again.
        game.Tap($"{Panel}/BG/HelpBtn");

        foreach (int day in (int[])[2, 3, 5])
            TakeTasksOfDay(game, album, day);

        // Adding the whole maximum fills the chest, however much score there was before.
        PropManager.AddProp(EProp.EP_PropFestivalTaskScore, ActivityTaskManager.Instance.MaxScore);
        Reopen(game);
        album.TakeAfter(1, "chest-ready");
        game.Tap($"{Panel}/BG/Score/ChestBtn");
        game.WaitFor(Common.RewardsPanel);
        album.TakeAfter(2, "chest-reward");
        // The rewards take two taps, with time between them for what the first one sets off.
        for (int i = 0; i < 2; i++)
        {
            game.TapWhenReady(Common.RewardsPanel);
            game.Seconds(2);
        }
        game.WaitUntilGone(Common.RewardsPanel);
        album.TakeAfter(1, "chest-empty");
    }

    /// <summary>
    /// Stands in for the change of day: the manager's own list is emptied and refilled with the
    /// first three tasks offered on that day, or fewer if the table has fewer. The table must know
    /// the day.
    /// </summary>
    private static void TakeTasksOfDay(GameDriver game, Album album, int day)
    {
        List<ActivityTaskInfo> offered = CDManager.Table<ActivityTaskInfoTable>().GetActvityTasksByDays(day)!;
        ActivityTaskManager.Instance.ActivityTaskDatas.Clear();
        ActivityTaskManager.Instance.ActivityTaskDatas.AddRange(offered.Take(3).Select(row => new ActivityTaskData(row.id)));
        Reopen(game);
        album.TakeAfter(0.5, $"day-{day}");
    }

    private static void Reopen(GameDriver game)
    {
        game.Tap($"{Panel}/BG/CloseBtn");
        // The button on the map is tapped next, so the panel must be out of its way.
        game.WaitUntilGone(Panel);
        game.TapAndSettle("ChristmasTaskBtn");
    }
}
