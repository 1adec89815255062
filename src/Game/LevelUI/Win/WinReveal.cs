using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Items;

namespace Harborbite.LevelUI.Win;

/// <summary>
/// The win panel's rewards pop up one after another and count side by side. While the player skips, every step shows its end at once.
/// </summary>
public sealed class WinReveal : Component
{
    public const float SkipSpeed = 3;

    private const float ContinueDelay = 0.8f;

    [Child("GameWin/bg")] private readonly WinBoard board = null!;
    [Child("GameWin/bg/Buttons/tocontinue")] private readonly Node toContinue = null!;
    [Child("GameWin/bg/Buttons/Video")] private readonly WinVideoOffer video = null!;
    [Child("GirlAnim/MoreThan")] private readonly BetterThanBubble betterThan = null!;

    private Winnings? won;
    private Routine? goldCount;
    private bool isLeaving;

    public bool IsSkipping { get; set; }

    /// <summary>The diamonds' slot has counted up to the level's own pay.</summary>
    public Signal DiamondsCounted { get; } = new();

    /// <summary>The button to continue is there.</summary>
    public Signal Finished { get; } = new();

    private Winnings Won => won!;

    public void Begin(Winnings winnings)
    {
        won = winnings;
        video.Paid.Set(ShowDoubled);
        Run(Reveal());
    }

    /// <summary>Ends the counting, and takes away all but the slots.</summary>
    public void Leave()
    {
        IsSkipping = true;
        isLeaving = true;
        video.Withdraw();
        board.Gold.Show(Won.FinalGolds);
        board.ShrinkLines(toContinue, video.Node, betterThan.Node);
    }

    // Another panel that covers this one hides it, which ends the routines.
    protected override void Activated()
    {
        if (won is null || isLeaving)
            return;
        IsSkipping = true;
        Run(Reveal());
    }

    private IEnumerator<Wait> Reveal()
    {
        foreach (WinRewardSlot slot in board.ShownSlots)
        {
            yield return PopIn(slot.Node);
            BeginCounting(slot);
        }
        Run(ShowToContinue());
    }

    /// <summary>A slot has popped up: it counts while the next one comes.</summary>
    private void BeginCounting(WinRewardSlot slot)
    {
        if (slot == board.Gold)
            goldCount = Run(ShowGetGold());
        else if (slot == board.Diamonds)
            Run(ShowGetDiamond());
        else if (slot == board.Tokens)
            Run(Count(slot, Won.Tokens.Count));
        else if (Won.Keys > 0)
            VoiceManager.PlayGetKeySound();
        else
            VoiceManager.PlayGetTicketSound();
    }

    private IEnumerator<Wait> ShowToContinue()
    {
        yield return Wait.For(Pause(ContinueDelay));
        yield return PopIn(toContinue);
        toContinue.TakesInput = null;
        Finished.Raise();
    }

    private void OfferVideo()
    {
        if (video.TryOffer())
            Run(Pop(video.Node));
    }

    private void ShowDoubled(int item)
    {
        if (item == Reward.Diamonds)
            board.Diamonds.Bump(Won.FinalDiamonds);
        else if (goldCount is not { IsDone: false })
            board.Gold.CountTo(Won.FinalGolds);
    }

    private IEnumerator<Wait> ShowGetGold()
    {
        OfferVideo();
        if (!IsSkipping)
            VoiceManager.PlayGoldDiamonFlyMoreSound();
        if (Won.IsDoubleGolds && !WinBoard.IsComboGoal)
            yield return Wait.For(PlayDoubleGolds());
        Run(ShowLine(board.Dishes, Won.Golds));
        yield return Wait.For(Count(board.Gold, Won.Golds));
        if (betterThan.Node.Active)
            Run(Pop(betterThan.Node));
        yield return Wait.For(ShowLine(board.Combos, Won.ComboGolds));
        Run(Count(board.Gold, Won.Golds + Won.ComboGolds));
        yield return Wait.For(ShowLine(board.Tips, Won.Tips));

        // The video may double the total while it is being counted.
        while (board.Gold.Shown != Won.FinalGolds)
            yield return Wait.For(Count(board.Gold, Won.FinalGolds));
        if (WinBoard.IsComboGoal)
            CheckChangeNormalGlodIcon();
    }

    /// <summary>Counts what the level would have paid without the booster, and shows the booster's badge.</summary>
    private IEnumerator<Wait> PlayDoubleGolds()
    {
        yield return Wait.For(Count(board.Gold, Won.Golds / 2));
        yield return PopIn(board.Gold.Node.Child("DB"));
    }

    private IEnumerator<Wait> ShowLine(WinRewardSlot line, int gold)
    {
        if (!line.Node.Active)
            yield break;
        yield return PopIn(line.Node);
        yield return Wait.For(Count(line, gold));
    }

    /// <summary>Turns the combo coins of the gold slot into the city's gold.</summary>
    private void CheckChangeNormalGlodIcon()
    {
        Image icon = board.Gold.Icon;
        new Chain(icon)
            .Then(icon.Node.ScaleTo(0.2f, 0.2f))
            .Call(() => icon.Sprite = ItemIcons.Gold())
            .Then(icon.Node.ScaleThrough([(2, 0.2f), (1, 0.2f)]));
    }

    private IEnumerator<Wait> ShowGetDiamond()
    {
        if (RunningLevel.Type == LevelType.LT_Tournament && Won.Diamonds == 1)
            OfferVideo();
        int bonus = RunningLevel.Info.subLvl > 1 ? Won.HardBonus : 0;
        yield return Wait.For(Count(board.Diamonds, Won.Diamonds - bonus));
        DiamondsCounted.Raise();
        if (bonus > 0)
            yield return Wait.For(ShowDoubleDimandPs(bonus));
        board.Diamonds.Bump(Won.FinalDiamonds);
    }

    /// <summary>The badge with the extra diamonds of a hard level.</summary>
    private IEnumerator<Wait> ShowDoubleDimandPs(int bonus)
    {
        Node badge = board.Diamonds.Node.Child("DB");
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
        if (isLeaving || node.Scale == Vector2.One)
            yield break;
        node.Find("ItemPs")?.Active = true;
        float speed = IsSkipping ? SkipSpeed : 1;
        Tween pop = node.ScaleThrough([(1.18f, 0.2f / speed), (1, 0.1f / speed)]);
        if (!IsSkipping)
            yield return Wait.For(pop);
    }

    private IEnumerator<Wait> Pause(float seconds)
    {
        double end = Time.Now + seconds;
        while (Time.Now < end && !IsSkipping)
            yield return Wait.Frame;
    }
}
