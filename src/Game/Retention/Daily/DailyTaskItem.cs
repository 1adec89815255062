/*
 * One row of the task dialog: Setup fills it from a task, and its two buttons claim the reward or
 * lead to where the task is done.
 */
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Items.Rewards;

namespace Harborbite.Retention.Daily;

/// <summary>The row of one daily task.</summary>
public sealed class DailyTaskItem : TaskRow
{
    private Action? onClaimed;

    public DailyTaskData Task { get; private set; } = null!;

    protected override TaskProgress Progress => Task;

    public void Setup(DailyTaskData task, Action onClaimed)
    {
        Task = task;
        this.onClaimed = onClaimed;
        DailyTaskInfoTable table = CDManager.Table<DailyTaskInfoTable>();
        // The daily task points are left out of the rewards on view, though Claim still pays them.
        Describe(table.GetUseImgName(task.Id), table.GetDesTextID(task.Id),
            task.Rewards.Where(reward => reward.Item != (int)EProp.EP_PropDailyTask));
    }

    protected override void OnRewardClick()
    {
        // Null means that nothing was paid, so neither the analytics nor the dialog's bar hears of
        // it.
        if (DailyTaskManager.Instance.Claim(Task, Flight.From(Icon.Node) with { Order = Flight.AbovePanel }) is null)
            return;
        DataAnalysis.RecordDailyTaskGetReward(Task.Id);
        RefreshItem();
        onClaimed?.Invoke();
    }

    protected override void OnGotoClick()
    {
        DataAnalysis.RecordDailyTaskGoTapped(Task.Id);
        DailyTaskManager.Instance.Shortcut.GoToTaskTarget(Task.Type);
    }
}
