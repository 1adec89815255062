/*
 * Shows one stage of an achievement group and lets the player collect it. Setup stores the stage
 * and the dialog's callback, and Refresh redraws everything from the save and the table. A claim
 * runs in a fixed order: the reward is paid, the dialog is told, and only when the reward panel
 * closes does ShowNextStage swap mAchiID and animate the row. The dialog may call Refresh at other
 * times too, when another row was collected.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Save;

namespace Harborbite.Retention.Achievements;

/// <summary>The row of a group of achievements. Once a stage is collected, it slides out and comes back with the next.</summary>
public sealed class AchievementItem : Component
{
    private const float OutSeconds = 0.5f;
    private const float BackSeconds = 0.4f;

    [Child("Body")] private readonly Node body = null!;
    [Child("Body/TypeIcon")] private readonly Image typeIconImg = null!;
    [Child("Body/Title")] private readonly Label titleTxt = null!;
    [Child("Body/ExplainTxt")] private readonly Label explainTxt = null!;
    [Child("Body/Progress")] private readonly ProgressBar progress = null!;
    [Child("Body/Progress/Text")] private readonly Label progressTxt = null!;
    [Child("Body/Rewards")] private readonly Node rewards = null!;
    [Child("Body/ClaimBtn")] private readonly Button claimBtn = null!;
    [Child("Body/CompleteImg")] private readonly Node completeImg = null!;

    private Action<AchievementItem>? onClaimed;

    /// <summary>The stage that the row shows.</summary>
    public int mAchiID { get; private set; }

    private static AchievementInfoTable Table => CDManager.Table<AchievementInfoTable>();

    public void Setup(int achievement, Action<AchievementItem> onClaimed)
    {
        mAchiID = achievement;
        this.onClaimed = onClaimed;
        Refresh();
    }

    public void OnRewardClick()
    {
        claimBtn.Interactable = false;
        // The row may be gone when the reward panel closes, since changing tabs destroys the rows;
        // Alive then skips the slide.
        var show = new RewardsPanel.Show { Box = CommonRewardPanelBoxColor.Yellow, Closed = () => this.Alive()?.ShowNextStage() };
        // Success moves the id from the waiting to the completed ones, so the callback below
        // already counts it.
        if (!PlayerRuntimeData.GetAhievementReward(mAchiID, show))
            return;
        PlayerRuntimeData.SetScore(1, isInc: true);
        onClaimed?.Invoke(this);
    }

    public void Refresh()
    {
        EAchievementRuntimeStatus status = AchievementDialog.StatusOf(mAchiID);
        int goal = Table.GetCondiMaxNum(mAchiID, 0);
        int done = DoneOf(status, goal);
        titleTxt.Text = LanguageManager.Instance.GetText(Table.GetNameID(mAchiID));
        explainTxt.Text = LanguageManager.Instance.GetText(Table.GetDescribeID(mAchiID), Table.GetCompleteCondiNum(mAchiID, 0));
        progress.MaxValue = goal;
        progress.Value = done;
        progressTxt.Text = $"{LocalNumbers.Whole(done)}/{LocalNumbers.Whole(goal)}";
        ItemList.Show(rewards, Reward.Package(Table.GetTreasureBoxId(mAchiID)));

        bool isCompleted = status == EAchievementRuntimeStatus.EARS_Completed;
        typeIconImg.Grey = status == EAchievementRuntimeStatus.EARS_Running ? 1 : 0;
        claimBtn.Interactable = status == EAchievementRuntimeStatus.EARS_WaitNotification;
        claimBtn.Node.Active = !isCompleted;
        completeImg.Active = isCompleted;
        progress.Node.Active = !isCompleted;
    }

    private void ShowNextStage()
    {
        // The reward may have completed other achievements, and the list is still open, so the
        // banner has to be allowed over a panel.
        AchievementNotices.NoticeAchievementCompleted(isOverPanel: true);
        // After the last stage this gives the same id again, and the row comes back marked as
        // complete.
        mAchiID = AchievementDialog.StageToShow(Table.GetGroupNumber(mAchiID)).id;
        Vector2 away = Vector2.UnitX * Node.Size.X;
        body.MoveAnchoredTo(-away, OutSeconds).Eased(Ease.InBack).OnComplete(() =>
        {
            Refresh();
            // The body left to the left and is put one row width to the right while out of sight:
            // at a width of 600 it goes from 0 to -600, jumps to 600 and slides back to 0.
            body.AnchoredPosition = away;
            body.MoveAnchoredTo(Vector2.Zero, BackSeconds).Eased(Ease.OutBack);
        });
    }

    private int DoneOf(EAchievementRuntimeStatus status, int goal)
    {
        if (status != EAchievementRuntimeStatus.EARS_Running)
            return goal;
        // Only the first condition is read. A missing entry, an empty list or a status other than
        // 0 fills the bar.
        if (PlayerRuntimeData.Runnings.GetValueOrDefault(mAchiID)?.Data.FirstOrDefault() is not { Status: 0 } condition)
            return goal;
        // A goal of 1 stays at 0 until it is met; a larger one is capped, so 7 of 5 shows as 5.
        return goal == 1 ? 0 : Math.Min(condition.Counts, goal);
    }
}
