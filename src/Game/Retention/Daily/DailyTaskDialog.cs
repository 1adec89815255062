using Harborbite.ConfigureTable;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items.Rewards;
using Harborbite.UI;

namespace Harborbite.Retention.Daily;

/// <summary>Lists the day's tasks under a bar with three gifts, and takes the points that finished tasks pay.</summary>
public sealed class DailyTaskDialog : StandardPanel, IRewardTarget
{
    private const string RowTemplate = Template.Folder + "Retention/DailyTaskItem";
    private const float BarSeconds = 1;

    [Child("BG/TaskList/Viewport/Content")] private readonly Node rows = null!;
    [Child("BG/Progress/LeftTimeText")] private readonly Label leftTimeText = null!;
    [Child("BG/Progress/FlyTarget")] private readonly Node flyTarget = null!;
    [Child("BG/Progress/FlyTarget/ProgressText")] private readonly Label progressText = null!;
    [Child("BG/Progress/ProgressSlider")] private readonly ProgressBar bar = null!;
    [Child("BG/Progress/Preview")] private readonly RewardPreview preview = null!;

    protected override EUIRootType Layer => EUIRootType.EURT_Medium;

    private static DailyTaskManager Tasks => DailyTaskManager.Instance;

    public Node? TargetOf(int item) => item == (int)EProp.EP_PropDailyTask && IsOpened ? flyTarget : null;

    /// <summary>Fills the panel anew, as it opens and when another day begins.</summary>
    public void RefreshPanle()
    {
        Tasks.Shortcut.GotoSucessed();
        rows.DestroyChildren();
        Template row = Assets.Load<Template>(RowTemplate)!;
        foreach (DailyTaskData task in Tasks.DailyTaskDatas.OrderBy(task => task.Status))
            row.Instantiate(rows).Require<DailyTaskItem>().Setup(task, ShowClaimed);
        ShowProgress(seconds: 0);
    }

    /// <summary>Opens a gift that is reached, or says what is in it.</summary>
    public void OnClickGiftBtn(int number)
    {
        if (Tasks.TargetDatas.ElementAtOrDefault(number - 1) is not { } gift)
            return;
        var show = new RewardsPanel.Show { Box = (CommonRewardPanelBoxColor)number };
        if (Tasks.Claim(gift, show) is null)
            preview.Show(gift.Rewards, Gift(number));
        ShowProgress(seconds: 0);
    }

    protected override void Fill()
    {
        RefreshPanle();
        EverySecond(() => leftTimeText.Text = $@"{Tasks.LeftTime:hh\:mm\:ss}");
    }

    private Node Gift(int number) => bar.Node.Child($"Gift{number}");

    /// <summary>The row shows by itself that it is done; the bar follows once its point has arrived.</summary>
    private void ShowClaimed() => After(BarSeconds, () => ShowProgress(BarSeconds));

    private void ShowProgress(float seconds)
    {
        progressText.Text = $"{Tasks.CompletedNum}/{Tasks.DailyTaskDatas.Count}";
        bar.MaxValue = Math.Max(1, Tasks.TargetDatas.LastOrDefault()?.Target ?? 1);
        if (seconds > 0)
            bar.ValueTo(Tasks.CompletedNum, seconds);
        else
            bar.Value = Tasks.CompletedNum;
        foreach ((int index, DailyTaskData gift) in Tasks.TargetDatas.Index())
            Gift(index + 1).Require<DailyGift>().Show(gift, place: gift.Target / bar.MaxValue);
    }
}
