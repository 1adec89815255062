using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Save;

namespace Harborbite.LevelUI.Win;

// The rewards pop up one after another and count side by side. While the player skips, every step shows its end at once.
public sealed partial class GameWinPanel
{
    private const float ContinueDelay = 0.8f;

    private Routine? goldCount;
    private bool isRevealing;

    /// <summary>The open animation has brought in the frame; the stars go on landing.</summary>
    public void OpenAnimEnd()
    {
        (IsAnimationing, isRevealing) = (false, true);
        OpenAnimFinishCallback();
        Run(Reveal());
    }

    // Another panel that covers this one hides it, which ends the routines of the reveal.
    protected override void Activated()
    {
        if (!isRevealing || BeginCloseAnim)
            return;
        IsSkipAnim = true;
        Run(Reveal());
    }

    private IEnumerator<Wait> Reveal()
    {
        for (WinRewardType kind = WinRewardType.EWRT_Gold; kind <= WinRewardType.EWRT_Count; kind++)
        {
            Node slot = rewardArea.Child($"reward_{(int)kind}");
            if (!slot.Active)
                continue;
            yield return PopIn(slot);
            ShowGetRewardCallBack(kind);
        }
        Run(ShowToContinue());
    }

    /// <summary>A slot has popped up: it begins to count while the next one comes.</summary>
    private void ShowGetRewardCallBack(WinRewardType kind)
    {
        switch (kind)
        {
            case WinRewardType.EWRT_Gold:
                goldCount = Run(ShowGetGold());
                break;
            case WinRewardType.EWRT_Diamond:
                Run(ShowGetDiamond());
                break;
            case WinRewardType.EWRT_KeyTickt:
                (keys > 0 ? (Action<bool>)VoiceManager.PlayGetKeySound : VoiceManager.PlayGetTicketSound)(true);
                break;
            case WinRewardType.EWRT_Tokens:
                Run(Count(tokenSlot, tokensCount));
                break;
        }
    }

    private IEnumerator<Wait> ShowToContinue()
    {
        yield return Wait.For(Pause(ContinueDelay));
        yield return PopIn(ToCountinue);
        (OpenPanelOver, ToCountinue.TakesInput) = (true, null);
    }

    private IEnumerator<Wait> ShowGetGold()
    {
        ShowVideoBtn();
        if (!IsSkipping)
            VoiceManager.PlayGoldDiamonFlyMoreSound();
        if (isDoubleGolds && !IsComboGoal)
            yield return Wait.For(PlayDoubleGolds());
        yield return Wait.For(Count(goldSlot, golds));
        if (betterThan.Node.Active)
            Run(Pop(betterThan.Node));
        yield return Wait.For(ShowCombo());
        if (!IsComboGoal)
            yield return Wait.For(ShowTips());

        // The video may double the total while it is being counted.
        while (goldSlot.Shown != FinalGolds)
            yield return Wait.For(Count(goldSlot, FinalGolds));
        if (IsComboGoal)
            CheckChangeNormalGlodIcon();
    }

    /// <summary>Counts what the level would have paid without the booster, and shows the booster's badge.</summary>
    private IEnumerator<Wait> PlayDoubleGolds()
    {
        yield return Wait.For(Count(goldSlot, golds / 2));
        yield return PopIn(goldSlot.Node.Child("DB"));
    }

    private IEnumerator<Wait> ShowCombo()
    {
        yield return PopIn(comboLine.Node);
        yield return Wait.For(Count(comboLine, comboGolds));
        Run(Count(goldSlot, golds + comboGolds));
    }

    private IEnumerator<Wait> ShowTips()
    {
        yield return PopIn(tipsLine.Node);
        yield return Wait.For(Count(tipsLine, tips));
    }

    /// <summary>Turns the combo coins of the gold slot into the city's gold.</summary>
    private void CheckChangeNormalGlodIcon()
    {
        Image icon = goldSlot.Icon;
        new Chain(icon)
            .Then(icon.Node.ScaleTo(0.2f, 0.2f))
            .Call(() => icon.Sprite = Assets.Load<Sprite>(GoldIcons + PlayerRuntimeData.PlayerSelectedWorld))
            .Then(icon.Node.ScaleThrough([(2, 0.2f), (1, 0.2f)]));
    }

    private IEnumerator<Wait> ShowGetDiamond()
    {
        if (RunningLevel.Type == LevelType.LT_Tournament && diamonds == 1)
            ShowVideoBtn();
        int bonus = RunningLevel.Info.subLvl > 1 ? curLevelDiff : 0;
        yield return Wait.For(Count(diamondSlot, diamonds - bonus));
        TellWidgetsOfDiamonds();
        if (bonus > 0)
            yield return Wait.For(ShowDoubleDimandPs(bonus));
        diamondSlot.Bump(diamonds + videoDiamonds);
    }

    /// <summary>The badge with the extra diamonds of a hard level.</summary>
    private IEnumerator<Wait> ShowDoubleDimandPs(int bonus)
    {
        Node badge = diamondSlot.Node.Child("DB");
        badge.Child<Label>("AddTxt").Text = $"+{bonus}";
        yield return PopIn(badge);
        yield return Wait.For(Pause(0.4f));
    }

    private IEnumerator<Wait> Count(WinRewardSlot slot, int target)
    {
        slot.CountTo(target);
        while (slot.Target == target && slot.Shown != target && !IsSkipping)
            yield return Wait.Frame;
        if (slot.Target == target)
            slot.Show(target);
    }

    private Wait PopIn(Node node) => Wait.For(Pop(node));

    private IEnumerator<Wait> Pop(Node node)
    {
        if (BeginCloseAnim || node.Scale == Vector2.One)
            yield break;
        node.Find("ItemPs")?.Active = true;
        float speed = IsSkipping ? SkipSpeed : 1;
        Tween pop = node.ScaleThrough([(1.18f, 0.2f / speed), (1, 0.1f / speed)]);
        if (!IsSkipping)
            yield return Wait.For(pop);
    }

    private IEnumerator<Wait> Pause(float seconds)
    {
        for (double end = Time.Now + seconds; Time.Now < end && !IsSkipping;)
            yield return Wait.Frame;
    }
}
