/*
 * Shows the season's ladder as a scrolling list, with a progress bar, the time left, the next
 * treasure and the ticket button. Fill builds the list, then either plays the bar from the last
 * seen score to the present one or starts the tutorial. A clock ticks each second and also notices
 * a newly bought ticket, which sets off the unlocking run. Clicks on slots end in SlotClicked,
 * which claims through the shared BattlePassActivity or explains in a tip why nothing was given.
 * Scrolling relies on the list's children standing in stage order.
 */
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Online;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.Retention.Season;

/// <summary>
/// The season: how far the player has come, and all that its stages give. Both kinds of season have it, each in its own dress.
/// </summary>
public sealed class BattlePassDialog : StandardPanel
{
    private const string RowTemplate = Template.Folder + "Season/Stage";
    private const string ChestTemplate = Template.Folder + "Season/Chest";
    private const int TutorialID = 2350;
    private const float TipSeconds = 4;
    private const float FillSeconds = 1;
    private const float TreasureSeconds = 0.3f;
    private const float UnlockSeconds = 0.1f;

    [Child("BG/Level/Text")] private readonly Label nextLevel = null!;
    [Child("BG/Progress")] private readonly ProgressBar curExpLoadBar = null!;
    [Child("BG/Progress/Text")] private readonly Label curExp = null!;
    [Child("BG/TimeImg/Text")] private readonly Label leftTime = null!;
    [Child("BG/TicketBtn")] private readonly Node activeteBtn = null!;
    [Child("BG/TicketHeld")] private readonly Node getItObj = null!;
    [Child("BG/List")] private readonly ScrollView scrollComp = null!;
    [Child("BG/List/Viewport/Content")] private readonly RowLayout Content = null!;
    [Child("BG/Tip")] private readonly Node tip = null!;
    [Child("BG/Tip/Text")] private readonly Label tipText = null!;
    [Child("BG/Tip/Items")] private readonly Node tipItems = null!;
    [Child("BG/Treasure/Pieces")] private readonly Node treasures = null!;
    [Child("BG/Treasure/Stage")] private readonly Label treasureStage = null!;
    [Child("Points")] private readonly Node integralViewObj = null!;
    [Child("TutorialPanel")] private readonly Node tutorial = null!;
    [Child("TutorialPanel/Bubble/Text")] private readonly Label tutorialText = null!;

    private Routine? tipRoutine;
    /// <summary>
    /// Counts the finished bubbles: 0 while the welcome shows, 1 for the treasure, 2 for claiming;
    /// the next step closes the tutorial.
    /// </summary>
    private int tutorialStep;
    /// <summary>
    /// True if the ticket was held when the panel was filled, or once OpenLocks has run to its end.
    /// A held ticket while this is false means that the locks still have to spring open.
    /// </summary>
    private bool areLocksOpen;
    private Routine? opening;

    protected override EUIRootType Layer => EUIRootType.EURT_Medium;

    private static BattlePassActivity Season => BattlePassActivity.Instance;

    /// <summary>
    /// Requires a loaded season; Deactivated reads Season.Ladder itself because it may run without
    /// one.
    /// </summary>
    private static SeasonLadder Ladder => Season.Ladder!;

    /// <summary>
    /// Searched anew at each read, so it follows the rows that BuildList replaces, and includes
    /// slots that are hidden.
    /// </summary>
    private IReadOnlyList<SeasonSlot> Slots => Content.Node.AllBelow<SeasonSlot>(includeHidden: true);

    public void ShowActivetView()
    {
        if (!Common.OpenCommNetErrorDialog())
            UIManager.OpenPanel(Season.GetPurchaseDialogName());
    }

    public void ShowIntegralView() => integralViewObj.ShowWithFade(true);

    public void HideIntegralView() => integralViewObj.ShowWithFade(false);

    /// <summary>Goes to the next treasure, and says what it takes.</summary>
    public void TreasureOnClick()
    {
        // The tip copies the slot's position once, so it waits as long as the scroll takes. A
        // treasure that can be claimed gets no tip, only the scroll.
        if (GoToTreasure() is { } stage && !Season.CanClaim(stage, isTicket: true))
            After(TreasureSeconds, () => ShowTip(Slots.First(slot => slot.IsTicket && slot.Stage == stage)));
    }

    public void SlotClicked(SeasonSlot slot)
    {
        IReadOnlyList<Reward> rewards = slot.Rewards;
        int? treasure = Ladder.TreasureOf(Math.Min(slot.Stage, Ladder.Last));
        // One ordinary item flies straight from the slot's picture. Several items, or the treasure
        // alone, go through the rewards panel, and only several come in a box.
        bool isPlain = rewards.Count == 1 && rewards[0].Item != treasure;
        CommonRewardPanelBoxColor? box = rewards.Count > 1 ? CommonRewardPanelBoxColor.Yellow : null;
        IRewardShow show = isPlain
            ? Flight.From(slot.Picture) with { Order = Flight.AbovePanel }
            : new RewardsPanel.Show { Box = box, BoxKind = GiftBox.Chest };
        // A null answer means that nothing was claimed, and the tip then tells why.
        if (Season.Claim(slot.Stage, slot.IsTicket, show) is null)
            ShowTip(slot);
        foreach (SeasonSlot other in Slots)
            other.Refresh();
    }

    public void NextTutorialStep()
    {
        tutorialStep++;
        switch (tutorialStep)
        {
            case 1:
                tutorialText.Text = LanguageManager.Instance.GetText(TextIds.SeasonLessonTreasure);
                GoToTreasure();
                break;
            case 2:
                tutorialText.Text = LanguageManager.Instance.GetText(TextIds.SeasonLessonClaim);
                ScrollTo(0, 0.3f);
                break;
            default:
                tutorial.ShowWithFade(false);
                BeginnerGuideManager.SetTutorialOpening(this, false);
                // The lesson ends by claiming the free reward of stage 0 for the player, unless it
                // is claimed already. The points view follows after a pause, so that the reward is
                // seen first.
                if (Slots.FirstOrDefault(slot => slot is { Stage: 0, IsTicket: false, IsClaimed: false }) is { } first)
                    SlotClicked(first);
                After(1.5f, ShowIntegralView);
                break;
        }
    }

    protected override void Fill()
    {
        tip.Active = false;
        integralViewObj.Active = false;
        tutorial.Active = false;
        // OpenLocks turns scrolling off, and a run that was cut short would leave it so.
        scrollComp.Enabled = true;

        // Must precede the clock below: with a ticket already held, ShowTicket would otherwise
        // play the unlocking at every opening.
        areLocksOpen = Season.GetBattlePassDataTicksState();
        BuildList();
        ShowNextTreasure();
        EverySecond(() =>
        {
            leftTime.Text = Common.GetActivityRemainTimeTxt(Season.SecondsLeft);
            ShowTicket();
        });

        // Both states are taken before UpdateLastSumScore, which moves the remembered score on;
        // read afterwards, the bar would have no gain to show.
        BattlePassPlayBaseInfo before = Ladder.ProgressAt(Season.lastSumScore);
        BattlePassPlayBaseInfo now = Ladder.ProgressAt(Season.Score);
        Season.UpdateLastSumScore();
        if (PlayerRuntimeData.IsOptionalBegginerGuideFinished(TutorialID))
            Run(ShowProgress(before, now));
        else
            BeginTutorial(now);
    }

    /// <summary>Another panel may cover this one while the bar fills, which does not go on in hiding.</summary>
    protected override void Deactivated()
    {
        if (!IsOpened || IsDestroyed || Season.Ladder is not { } ladder)
            return;
        // Without the stop, a tween still under way could overwrite the final values written next.
        Tween.StopAll(curExpLoadBar);
        WriteProgress(ladder.ProgressAt(Season.Score));
    }

    private int? GoToTreasure()
    {
        // Null only for a season without treasures, and then the list stays where it is.
        int? next = Ladder.GetCurTreasureIndex(Season.GetBattlePassCurLevel());
        if (next is { } stage)
            ScrollTo(stage, TreasureSeconds);
        return next;
    }

    private void BuildList()
    {
        Content.Node.DestroyChildren();
        int reached = Season.GetBattlePassCurLevel();
        Template row = Assets.Load<Template>(RowTemplate)!;
        // Rows go in from stage 0 to Last and the chest follows, so a child's index is its stage.
        // With Last at 29, the chest is child 30, which is also Ladder.Chest. ScrollTo depends on
        // this order.
        for (int stage = 0; stage <= Ladder.Last; stage++)
        {
            Node node = row.Instantiate(Content.Node);
            node.Name = $"Stage{stage}";
            node.Require<BattlePassRewardItem>().Init(stage, reached, this);
        }
        Node chest = Assets.Load<Template>(ChestTemplate)!.Instantiate(Content.Node);
        chest.Name = "Chest";
        chest.Child<SeasonSlot>("Slot").Setup(Ladder.Chest, this);
        Content.Rebuild();
    }

    /// <summary>The locks open once the player is back from buying the ticket, and anew if another panel covers that.</summary>
    private void ShowTicket()
    {
        bool hasTicket = Season.GetBattlePassDataTicksState();
        getItObj.Active = hasTicket;
        activeteBtn.Active = Season.IsTicketOnSale;
        bool isOpening = opening is { IsDone: false };
        // The clock calls this each second, so a run in progress must not be started twice. While
        // the panel is hidden the run waits, for the player would miss it.
        if (hasTicket && !areLocksOpen && !isOpening && Node.IsActiveInTree)
            opening = Run(OpenLocks());
    }

    private void ShowNextTreasure()
    {
        int? next = Ladder.GetCurTreasureIndex(Season.GetBattlePassCurLevel());
        treasureStage.Text = $"{next}";
        // Pieces and treasure stages are paired by their order, the first piece with the first
        // treasure. Only the piece of the next treasure stays visible among the pairs.
        foreach ((Node piece, int stage) in treasures.Children.Zip(Ladder.Treasures))
            piece.Active = stage == next;
    }

    private void BeginTutorial(BattlePassPlayBaseInfo now)
    {
        // Saved at the start, so a tutorial left halfway does not come back at the next opening.
        PlayerRuntimeData.SaveOptionalBeginnerGuide(TutorialID, 1);
        BeginnerGuideManager.SetTutorialOpening(this, true);
        WriteProgress(now);
        ScrollTo(0, 0);
        tutorialStep = 0;
        tutorial.ShowWithFade(true);
        tutorialText.Text = LanguageManager.Instance.GetText(TextIds.SeasonLessonWelcome);
    }

    /// <summary>Fills the bar from where the player saw it last, and brings the reached stage into view.</summary>
    private IEnumerator<Wait> ShowProgress(BattlePassPlayBaseInfo before, BattlePassPlayBaseInfo now)
    {
        WriteProgress(before);
        ScrollTo(before.Reached, 0);
        // Equal records mean that no points came in, as the score is one of the compared values.
        if (before == now)
            yield break;
        yield return Wait.Seconds(0.6f);
        ScrollTo(now.Reached, FillSeconds);
        // Crossing a stage takes two fills. With stages at 0, 10 and 25 points, going from 6 to 14
        // fills 6/10 up to 10/10, restarts at 0/15 and ends at 4/15. Several stages gained at once
        // still show a single full bar.
        if (before.nextLevel < now.nextLevel)
        {
            curExpLoadBar.ValueTo(curExpLoadBar.MaxValue, FillSeconds);
            yield return Wait.Seconds(FillSeconds);
            WriteProgress(now with { curExp = 0 });
            nextLevel.Node.ScaleThrough([(1.4f, 0.15f), (1, 0.15f)]);
        }
        curExpLoadBar.ValueTo(now.curExp, 0.6f);
        yield return Wait.Seconds(0.6f);
        // ValueTo moves only the bar, so the text beside it is brought up to date here.
        WriteProgress(now);
    }

    /// <summary>The list runs past, and each lock springs open on the way.</summary>
    private IEnumerator<Wait> OpenLocks()
    {
        scrollComp.Enabled = false;
        ScrollTo(0, 0.3f);
        yield return Wait.Seconds(0.4f);
        // The scroll lasts one UnlockSeconds for each stage including the chest, the pace at which
        // the loop opens gold slots. With the chest at 30, that is 31 steps of 0.1 seconds, or 3.1
        // seconds.
        ScrollTo(Ladder.Chest, UnlockSeconds * (Ladder.Chest + 1), Ease.InOutSine);
        foreach (SeasonSlot slot in Slots.Where(slot => slot.IsTicket))
        {
            slot.Unlock();
            yield return Wait.Seconds(UnlockSeconds);
        }
        yield return Wait.Seconds(0.6f);
        ScrollTo(Season.GetBattlePassCurLevel(), 0.4f);
        // Set only at the end, so a run that was interrupted is started again by ShowTicket.
        areLocksOpen = true;
        scrollComp.Enabled = true;
    }

    private void WriteProgress(BattlePassPlayBaseInfo progress)
    {
        nextLevel.Text = $"{progress.nextLevel}";
        // Two stages may ask for the same score, which makes the span 0; the bar still gets a
        // range of at least 1.
        curExpLoadBar.MaxValue = Math.Max(1, progress.curMaxExp);
        curExpLoadBar.Value = progress.curExp;
        // At the top of the ladder points go on coming.
        curExp.Text = $"{Math.Min(progress.curExp, progress.curMaxExp)}/{progress.curMaxExp}";
    }

    /// <summary>Brings a stage to the middle of the list.</summary>
    private void ScrollTo(int stage, float seconds, Ease ease = Ease.OutCubic) =>
        scrollComp.CentreOn(Content.Node.Children[stage], seconds, ease);

    private void ShowTip(SeasonSlot slot)
    {
        bool isLocked = slot.IsTicket && !Season.GetBattlePassDataTicksState();
        if (isLocked)
            slot.ShakeLock();
        int reason = isLocked ? TextIds.SeasonNeedsTicket : TextIds.SeasonNotReached;
        // Claimed outranks the other reasons; a missing ticket outranks a stage that is not
        // reached.
        tipText.Text = LanguageManager.Instance.GetText(slot.IsClaimed ? TextIds.SeasonClaimed : reason);
        ItemList.Show(tipItems, slot.Rewards, city: PlayerRuntimeData.CanSelectWorld());
        tip.Active = true;
        tip.Position = slot.Node.Position;
        Tween.StopAll(tip);
        tip.Scale = Vector2.Zero;
        tip.ScaleTo(1, 0.25f).Eased(Ease.OutBack);
        // The timer of an earlier tip would hide this one too soon.
        tipRoutine?.Stop();
        tipRoutine = After(TipSeconds, () => tip.Active = false);
    }
}
