/*
 * Shows one festival task and handles its claim and go buttons. A sign-in task is completed on the
 * spot, while other types lead to the place where they are done. After a successful claim or
 * sign-in the row refreshes at once, but the panel's callback waits until the reward has landed.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Templates;
using Harborbite.Items.Rewards;
using Harborbite.Retention.Daily;

namespace Harborbite.Events.Festival;

/// <summary>The row of one festival task.</summary>
public sealed class FestivalActivityTaskItem : TaskRow
{
    [Child("GoBtn/Text")] private readonly UIText goText = null!;

    private Action? onChanged;

    public ActivityTaskData Data { get; private set; } = null!;

    protected override TaskProgress Progress => Data;

    private static ActivityTaskManager Tasks => ActivityTaskManager.Instance;

    /// <summary>
    /// Built anew at each use, so it carries the callback last given to SetData.
    /// </summary>
    private Flight Leaving => Flight.From(Icon.Node) with { Order = Flight.AbovePanel, Landed = onChanged };

    public void SetData(ActivityTaskData data, Action onChanged)
    {
        // Progress reads this, so it is set before Describe.
        Data = data;
        this.onChanged = onChanged;
        ActivityTaskInfoTable table = CDManager.Table<ActivityTaskInfoTable>();
        goText.ChangeKey(data.Type == EActivityTaskType.SignIn ? TextIds.CheckIn : TextIds.GoToTask);
        Describe(table.GetUseImgName(data.Id), table.GetDesTextID(data.Id), data.Rewards);
    }

    protected override void OnRewardClick()
    {
        if (Tasks.Claim(Data, Leaving) is not null)
            RefreshItem();
    }

    protected override void OnGotoClick()
    {
        if (Data.Type != EActivityTaskType.SignIn)
            FestivalTaskWays.GoToTaskTarget(Data.Type);
        else if (Tasks.SignIn(Data, Leaving) is not null)
            RefreshItem();
    }

    protected override void RefreshItem()
    {
        base.RefreshItem();
        // Can only hide the button, never bring back one that the base class has hidden.
        GoBtn.Node.Active &= Data.Type == EActivityTaskType.SignIn || FestivalTaskWays.CanGoToTask(Data.Type);
    }
}
