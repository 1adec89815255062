using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.UI.Texts;

namespace Harborbite.LevelUI.Hud;

/// <summary>One layout of the head-up display: it shows the goal, the limit and the prohibitions that it is given.</summary>
public sealed class GoalBar : Component
{
    private const string RuleIconPath = Template.Folder + "LimitIcon/LimitImg.prefab";
    private const float FillSeconds = 1.5f;
    private const int ChangedDigitSize = 42;

    private static readonly Color urgent = Color.Rgb(0xFF8A73);

    [Child("TargetBG/TargetImg")] private readonly LimitItem goalBadge = null!;
    [Child("TargetProgressBGImg")] private readonly ProgressBar progress = null!;
    [Child("TargetProgressBGImg/ReachedMark")] private readonly Node reachedMark = null!;
    [Child("RemainBG/RemainImg")] private readonly Image remainIcon = null!;
    [Child("RemainBG")] private readonly LimitItem remainBadge = null!;
    [Child("Limit/Icons")] private readonly Node rules = null!;

    private int MaxTarget;
    private int target;
    private int OldTarget = -1;
    private int shownRemain = -1;
    private bool IsPlayingTargetAnim;

    [Child("TargetBG/TargetImg/targetIcon")]
    public Image Icon { get; private set; } = null!;

    /// <summary>The goal's count. With a <see cref="JumpNumberText"/> beside it, it counts up.</summary>
    public Label TargetTxt { get; set; } = null!;

    /// <summary>The seconds or customers left; none in the layout for time goals.</summary>
    public Label? RemainTxt { get; set; }

    /// <summary>Whether the count that the player sees has come to the goal.</summary>
    public bool IsFull => MaxTarget > 0 && OldTarget >= MaxTarget;

    public bool IsMarkedAsReached => reachedMark.Active;

    public float ShareOf(int count) => MaxTarget > 0 ? (float)count / MaxTarget : 0;

    public void ShowProgress(int count)
    {
        target = count;
        if (TargetTxt.Node.Get<JumpNumberText>() is { } counter)
            counter.ChangeTargetWithAnim(count, SetTarget);
        else
            SetTarget(count);
        Tween.StopAll(progress);
        progress.ValueTo(Math.Min(1, ShareOf(count)), FillSeconds);
    }

    public void PopIcon()
    {
        if (IsPlayingTargetAnim)
            return;
        IsPlayingTargetAnim = true;
        Icon.Node.ScaleThrough([(1.2f, 0.15f), (1, 0.3f)]).OnComplete(() => IsPlayingTargetAnim = false);
    }

    /// <summary>Puts a tick on the bar, with a short bounce and a chime.</summary>
    public void MarkAsReached()
    {
        reachedMark.Active = true;
        reachedMark.Scale = Vector2.Zero;
        reachedMark.ScaleThrough([(1.5f, 0.2f), (0.9f, 0.15f), (1, 0.1f)]);
        PopIcon();
        VoiceManager.PlayGetStarSound();
    }

    public void ShowRemain(int left, bool isUrgent)
    {
        if (RemainTxt is null || left == shownRemain)
            return;
        shownRemain = left;
        RemainTxt.Text = $"{left}";
        RemainTxt.Color = isUrgent ? urgent : Color.White;
        if (isUrgent)
            RemainTxt.Node.ScaleThrough([(1.3f, 0.1f), (1, 0.25f)]);
    }

    internal void Fill(LevelGoal goal, bool countsSeconds)
    {
        SetTargetImg(goal);
        SetRemainImg(countsSeconds);
        SetLimitImg();
    }

    private void SetTargetImg(LevelGoal goal)
    {
        MaxTarget = goal.Amount;
        Icon.Sprite = goal.Icon;
        Icon.Enabled = goal.Icon is not null;
        goalBadge.Init(goal.Icon?.Name ?? "");
        goalBadge.SetLimitNum = MaxTarget;
        progress.Value = 0;
        SetTarget(0);
    }

    private void SetRemainImg(bool countsSeconds)
    {
        string limit = countsSeconds ? "remain_time" : "remain_customer";
        remainIcon.Sprite = Assets.Load<Sprite>($"UI/Icons/Remain/{limit}");
        remainBadge.Init(limit);
    }

    private void SetLimitImg()
    {
        foreach (Prohibition rule in Prohibition.InForce())
            AddRuleIcon(rule);
        rules.Parent!.Active = rules.Children.Count > 0;
    }

    private void AddRuleIcon(Prohibition rule)
    {
        Node? icon = Assets.Load<Template>(RuleIconPath)?.Instantiate(rules);
        icon?.Name = rule.IconName;
        icon?.Require<Image>().Sprite = rule.Icon;
        icon?.Require<LimitItem>().Init(rule.IconName);
    }

    // The count never goes down, but a value that was shown on the way is shown again, plainly, once it is the last.
    private void SetTarget(int count)
    {
        if (count < OldTarget || (count == OldTarget && count != target))
            return;
        string digits = count == target ? $"{count}" : JumpNumberText.GetPerCharJumpText(OldTarget, count, ChangedDigitSize);
        TargetTxt.Text = $"{digits}/{MaxTarget}";
        OldTarget = count;
    }
}
