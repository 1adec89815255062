/*
 * Checks the home tasks as a graph linked in both directions, then their total cost against the
 * tickets that all cities give, and last the reward stages against the number of tasks.
 */
using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Checks;

/// <summary>The home tasks link up both ways, can be paid for, and reach every gift.</summary>
public sealed class CheckHomeTasks : TableCheck
{
    protected override void Check()
    {
        var tasks = Rows<TaskInfo>().ToList();
        var tickets = Rows<CityInfo>().Count() * LevelInfoTable.TicketsPerCity;
        foreach (var task in tasks)
        {
            // The pattern needs at least one step, so a task without targets is reported here too.
            Require(
                task.targets is [_, .. var later] && later.TrueForAll(step => step.stars == 0), task, "only its first step costs stars");
            // Looks at each pair of tasks, so a link that only one side knows is reported on the
            // task whose nextTaskIds disagree.
            Require(tasks.TrueForAll(other => Names(task.nextTaskIds, other) == Names(other.preTaskIds, task)), task,
                "its nextTaskIds are exactly the tasks that name it in their preTaskIds");
        }
        if (tasks is [.., var last])
            Require(tasks.Sum(task => task.targets.Sum(step => step.stars)) <= tickets, last, $"the game gives only {tickets} tickets");

        // Kept across phases, so a phase's first stage must rise above the last one of the phase
        // before.
        var previous = new stageItem();
        foreach (var phase in Rows<YachtRewardsPhaseInfo>())
        {
            Require(phase.Stage.Count > 0, phase, "a phase needs a stage");
            foreach (var stage in phase.Stage)
            {
                bool rises = stage.stageID > previous.stageID && stage.TasksCount > previous.TasksCount;
                Require(rises && stage.TasksCount <= tasks.Count, phase,
                    $"stageID and TasksCount rise over all phases, up to the {tasks.Count} home tasks");
                previous = stage;
            }
        }
    }

    private static bool Names(List<int>? ids, TaskInfo task) => ids?.Contains(task.id) ?? false;
}
