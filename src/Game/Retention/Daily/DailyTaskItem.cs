using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Items.Rewards;

namespace Harborbite.Retention.Daily;

/// <summary>The row of one daily task.</summary>
public sealed class DailyTaskItem : Component
{
    [Child("Icon")] private readonly Image iconImg = null!;
    [Child("DescriptionText")] private readonly Label descriptionTxt = null!;
    [Child("ProgressSlider")] private readonly ProgressBar progressSlider = null!;
    [Child("ProgressSlider/Text")] private readonly Label progressTxt = null!;
    [Child("Rewards")] private readonly Node rewards = null!;
    [Child("ClaimBtn")] private readonly Node claimBtn = null!;
    [Child("GoBtn")] private readonly Node goBtn = null!;
    [Child("CompleteImg")] private readonly Node completeImg = null!;

    private Action? claimed;

    public DailyTaskData Task { get; private set; } = null!;

    public void Setup(DailyTaskData task, Action whenClaimed)
    {
        (Task, claimed) = (task, whenClaimed);
        DailyTaskInfoTable table = CDManager.Table<DailyTaskInfoTable>();
        iconImg.Sprite = Assets.Load<Sprite>(table.GetUseImgName(task.Id));
        descriptionTxt.Text = LanguageManager.Instance.GetText(table.GetDesTextID(task.Id), task.Target);
        ItemList.Show(rewards, task.Rewards.Where(reward => reward.Item != (int)EProp.EP_PropDailyTask));
        RefreshItem();
    }

    public void OnRewardClick()
    {
        if (DailyTaskManager.Instance.Claim(Task, Flight.From(iconImg.Node) with { Order = Flight.AbovePanel }) is null)
            return;
        DataAnalysis.RecordDailyTaskGetReward(Task.Id);
        RefreshItem();
        claimed?.Invoke();
    }

    public void OnGotoClick()
    {
        DataAnalysis.RecordDailyTaskGoTapped(Task.Id);
        DailyTaskManager.Instance.Shortcut.GoToTaskTarget(Task.Type);
    }

    private void RefreshItem()
    {
        int shown = Task.Status == EDailyTaskStatus.EDTS_Running ? Task.Progress : Task.Target;
        (progressSlider.MaxValue, progressSlider.Value) = (Task.Target, shown);
        progressTxt.Text = $"{shown}/{Task.Target}";
        claimBtn.Active = Task.Status == EDailyTaskStatus.EDTS_WaitReward;
        goBtn.Active = Task.Status == EDailyTaskStatus.EDTS_Running;
        completeImg.Active = Task.Status == EDailyTaskStatus.EDTS_Completed;
        Node.Opacity = completeImg.Active ? 0.6f : 1;
    }
}
