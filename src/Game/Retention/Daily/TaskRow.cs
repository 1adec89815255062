/*
 * Shows one task and keeps its bar, buttons and completed look in step with its TaskProgress. A
 * subclass supplies the progress and the click handlers, and calls Describe to fill the row;
 * Describe ends in RefreshItem, which can also run alone when only the progress has changed.
 */
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;

namespace Harborbite.Retention.Daily;

/// <summary>The row of a task in a panel: what it asks, how far it has come and what it pays.</summary>
public abstract class TaskRow : Component
{
    [Child("DescriptionText")] private readonly Label descriptionTxt = null!;
    [Child("ProgressSlider")] private readonly ProgressBar progressSlider = null!;
    [Child("ProgressSlider/Text")] private readonly Label progressTxt = null!;
    [Child("Rewards")] private readonly Node rewards = null!;
    [Child("ClaimBtn")] private readonly Button claimBtn = null!;
    [Child("CompleteImg")] private readonly Node completeImg = null!;

    [Child("Icon")] protected Image Icon { get; private set; } = null!;

    [Child("GoBtn")] protected Button GoBtn { get; private set; } = null!;

    protected abstract TaskProgress Progress { get; }

    protected override void Created()
    {
        claimBtn.Clicked.Add(OnRewardClick);
        GoBtn.Clicked.Add(OnGotoClick);
    }

    protected abstract void OnRewardClick();

    protected abstract void OnGotoClick();

    /// <summary>
    /// Progress has to be available before this call, since its target goes into the text and the
    /// bar.
    /// </summary>
    protected void Describe(string picture, int text, IEnumerable<Reward> pays)
    {
        Icon.Sprite = Assets.Load<Sprite>(picture);
        descriptionTxt.Text = LanguageManager.Instance.GetText(text, Progress.Target);
        ItemList.Show(rewards, pays);
        RefreshItem();
    }

    protected virtual void RefreshItem()
    {
        // The count decides here and not Status, which a subclass may override. A collected task
        // has a progress of -1 and shows a full bar: with a target of 5, a progress of 3 gives
        // 3/5, while 7 and -1 both give 5/5.
        bool isRunning = Progress.Progress >= 0 && Progress.Progress < Progress.Target;
        int shown = isRunning ? Progress.Progress : Progress.Target;
        progressSlider.MaxValue = Progress.Target;
        progressSlider.Value = shown;
        progressTxt.Text = $"{shown}/{Progress.Target}";
        // Status has one value at a time, so at most one of claim button, go button and completed
        // picture is visible.
        claimBtn.Node.Active = Progress.Status == EDailyTaskStatus.EDTS_WaitReward;
        GoBtn.Node.Active = Progress.Status == EDailyTaskStatus.EDTS_Running;
        bool isCompleted = Progress.Status == EDailyTaskStatus.EDTS_Completed;
        completeImg.Active = isCompleted;
        Node.Opacity = isCompleted ? 0.6f : 1;
    }
}
