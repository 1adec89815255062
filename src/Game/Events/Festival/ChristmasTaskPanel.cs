/*
 * Builds one row per task from ActivityTaskManager, then shows the score, the chest and a
 * countdown that is rewritten every second. Each row is handed a callback to ShowScore, which it
 * attaches to the flight of its reward, so the bar moves when that flight lands. Scores and chest
 * state are read afresh from the manager at each refresh, and the panel keeps no copy that could
 * go stale.
 */
using Harborbite.ConfigureTable;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items.Rewards;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.Events.Festival;

/// <summary>Lists the festival's tasks of the day, below the way to the chest. The list does not change while the panel is open.</summary>
public sealed class ChristmasTaskPanel : StandardPanel, IRewardTarget
{
    private const string RowTemplate = Template.Folder + "Events/FestivalTaskItem";
    private const float BarSeconds = 0.2f;

    [Child("BG/Tasks")] private readonly Node rows = null!;
    [Child("BG/HelpPanel")] private readonly Node help = null!;
    [Child("BG/Score/Points")] private readonly Node points = null!;
    [Child("BG/Score/ProgressSlider")] private readonly ProgressBar bar = null!;
    [Child("BG/Score/ProgressSlider/Text")] private readonly Label progressTxt = null!;
    [Child("BG/Score/Preview")] private readonly RewardPreview preview = null!;
    [Child("BG/Score/ChestBtn/ChestImg")] private readonly Image chest = null!;
    [Child("BG/Score/ChestBtn/ChestImg")] private readonly ClipPlayer chestMovement = null!;
    [Child("BG/Score/ChestBtn/ChestPS")] private readonly Node chestLight = null!;
    [Child("BG/CountDown/Text")] private readonly Label countDownTxt = null!;

    public Sprite? FullChest { get; set; }

    public Sprite? NoRewardSpr { get; set; }

    protected override EUIRootType Layer => EUIRootType.EURT_Medium;

    private static ActivityTaskManager Tasks => ActivityTaskManager.Instance;

    /// <summary>
    /// Only the score item has a landing place here, and only while the panel is open; otherwise
    /// the answer is null.
    /// </summary>
    public Node? TargetOf(int item) => item == (int)EProp.EP_PropFestivalTaskScore && IsOpened ? points : null;

    /// <summary>Opens the chest, or says what is in it.</summary>
    public void OnChestClick()
    {
        var show = new RewardsPanel.Show { Box = CommonRewardPanelBoxColor.Blue };
        // A null claim on a chest not yet received leads to the preview; once it has been
        // received, a click shows neither.
        if (Tasks.ClaimFinalReward(show) is null && !Tasks.IsFinalRewardReceived)
            preview.Show(Tasks.FinalReward, chest.Node);
        RefreshFinalRewardStatus();
    }

    public void ShowHelp() => ShowHelp(!help.Active);

    protected override void Fill()
    {
        help.Active = false;
        // Clears the rows of an earlier filling, which would otherwise be listed twice.
        rows.DestroyChildren();
        Template row = Assets.Load<Template>(RowTemplate)!;
        foreach (ActivityTaskData task in Tasks.ActivityTaskDatas)
            row.Instantiate(rows).Require<FestivalActivityTaskItem>().SetData(task, () => ShowScore(BarSeconds));
        ShowScore(seconds: 0);
        EverySecond(() => countDownTxt.Text = Common.GetActivityRemainTimeTxt(FestivalActivityData.Instance.TaskSecondsLeft));
    }

    private void ShowScore(float seconds)
    {
        // A reward may land after the panel is gone, and its callback must not touch destroyed
        // controls.
        if (!this.IsAlive())
            return;
        // Keeps the bar's range above zero when the highest score is 0. The text below caps the
        // score instead: 120 of 100 reads 100/100.
        bar.MaxValue = Math.Max(1, Tasks.MaxScore);
        if (seconds > 0)
            bar.ValueTo(Tasks.Score, seconds);
        else
            bar.Value = Tasks.Score;
        progressTxt.Text = $"{Math.Min(Tasks.MaxScore, Tasks.Score)}/{Tasks.MaxScore}";
        RefreshFinalRewardStatus();
    }

    /// <summary>
    /// Light and movement run only while the reward is due; the picture changes only once it is
    /// received.
    /// </summary>
    private void RefreshFinalRewardStatus()
    {
        chest.Sprite = Tasks.IsFinalRewardReceived ? NoRewardSpr : FullChest;
        chestLight.Active = Tasks.IsFinalRewardDue;
        chestMovement.Enabled = Tasks.IsFinalRewardDue;
    }

    private void ShowHelp(bool isShown) => help.ShowWithFade(isShown);
}
