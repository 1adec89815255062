using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Drawing.Effects;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Level;
using Harborbite.LevelUI.Boosters;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.LevelUI.Win;

/// <summary>
/// Celebrates a won level and counts up its rewards. They were granted and saved before it opens, so quitting here loses nothing.
/// </summary>
public sealed partial class GameWinPanel : WinBase
{
    private const float MusicFadeSeconds = 1.5f;
    private const float SkipSpeed = 3;

    /// <summary>For so long, a click beside the button is taken for one that was still meant for the kitchen.</summary>
    private const float StrayClickSeconds = 2;

    private const float SlotGap = 16;
    private const float SmallSlotWidth = 224;
    private const float EventSlotWidth = 360;
    private const string GoldIcons = "UI/Icons/Gold/";

    [Child] private readonly ClipPlayer winAnimator = null!;
    [Child("GameWin/bg")] private readonly Node GameWinBg = null!;
    [Child("GameWin/bg/MainTagDBANim")] private readonly Node titles = null!;
    [Child("GameWin/bg/RewardArea")] private readonly Node rewardArea = null!;
    [Child("GameWin/bg/RewardArea/reward_1")] private readonly WinRewardSlot goldSlot = null!;
    [Child("GameWin/bg/RewardArea/reward_2")] private readonly WinRewardSlot diamondSlot = null!;
    [Child("GameWin/bg/RewardArea/reward_3")] private readonly WinRewardSlot keySlot = null!;
    [Child("GameWin/bg/RewardArea/reward_4")] private readonly WinRewardSlot tokenSlot = null!;
    [Child("GameWin/bg/NoReward")] private readonly Node noReward = null!;
    [Child("GameWin/bg/combotip")] private readonly Node ComboTip = null!;
    [Child("GameWin/bg/combotip/settletxt")] private readonly WinRewardSlot comboLine = null!;
    [Child("GameWin/bg/combotip/tip")] private readonly WinRewardSlot tipsLine = null!;
    [Child("GameWin/bg/Buttons/tocontinue")] private readonly Node ToCountinue = null!;
    [Child("GameWin/BeltsPS")] private readonly Node confetti = null!;
    [Child("GirlAnim")] private readonly SlideIn mGirl = null!;
    [Child("GirlAnim/MoreThan")] private readonly BetterThanBubble betterThan = null!;

    private int golds;
    private int tips;
    private int comboGolds;
    private int diamonds;
    private int curLevelDiff;
    private int tickets;
    private int keys;
    private int tokensID;
    private int tokensCount;
    private double openedAt;
    private bool isDoubleGolds;
    private bool IsSkipAnim;
    private bool BeginCloseAnim;

    /// <summary>The slots, in the order in which they are revealed.</summary>
    public enum WinRewardType { EWRT_Gold = 1, EWRT_Diamond, EWRT_KeyTickt, EWRT_Tokens, EWRT_Count = EWRT_Tokens }

    /// <summary>All gold of this win, twice that after the video.</summary>
    public int FinalGolds { get; private set; }

    protected override float Dim => 0.94f;

    private static bool IsComboGoal => GameModeBase.LevelGoal == GoalType.ForComboGolds;

    private bool IsSkipping => IsSkipAnim || BeginCloseAnim;

    private IEnumerable<WinRewardSlot> ShownSlots =>
        rewardArea.Children.Where(slot => slot.Active).Select(slot => slot.Require<WinRewardSlot>());

    /// <summary>Whether the level lies on the festival map, where neither the piggy bank nor the wheel takes part.</summary>
    public static bool CheckIsAddAdditionalScore() => RunningLevel.Type == LevelType.LT_ActivityMap;

    /// <param name="Diamonds">With the bonus <paramref name="lvDiff"/> for a hard level.</param>
    /// <param name="Star">Star tickets.</param>
    /// <param name="IsDoubleGolds">The booster has doubled <paramref name="Golds"/>.</param>
    public void FillInfo(
        int Golds = 0, int Tips = 0, int Diamonds = 0, int ComboGolds = 0, int Star = 0, int Key = 0, bool IsDoubleGolds = false,
        int lvDiff = 0,
        int tokensID = 0, int tokensCount = 0)
    {
        (golds, tips, comboGolds, isDoubleGolds) = (Golds, Tips, ComboGolds, IsDoubleGolds);
        (diamonds, curLevelDiff, tickets, keys) = (Diamonds, lvDiff, Star, Key);
        (this.tokensID, this.tokensCount) = (tokensID, tokensCount);
        FinalGolds = Golds + Tips + ComboGolds;
    }

    public override void Open()
    {
        if (!IsFirstOpen)
            return;
        base.Open();
        openedAt = Time.Now;
        Global.CheckLimitItemExist();
        FillSlots();
        betterThan.CheckMoreThanPlayer();
        VoiceManager.PlayGameSceneBgGradualoff(MusicFadeSeconds);
        PlayOpenAnimation();
    }

    public override void PlayOpenAnimation()
    {
        (Node.Active, IsAnimationing) = (true, true);
        mPanelImg!.Alpha = 0;
        mPanelImg.FadeTo(Dim, 0.5f);
        mGirl.Enter(1);
        VoiceManager.PlayGameWin();
        winAnimator.Play("open");
        ShowEventWidgets();
    }

    /// <summary>A tap anywhere hurries the counting, and once the panel may close, closes it.</summary>
    public void OnBGClick()
    {
        if (OpenPanelOver && Time.Now >= openedAt + StrayClickSeconds)
        {
            Close();
        }
        else if (!IsSkipAnim)
        {
            Log.Info("OnBGClick opening panel");
            (IsSkipAnim, winAnimator.Speed) = (true, SkipSpeed);
        }
    }

    public void StartBeltsPS()
    {
        VoiceManager.WinRibbonVoice();
        confetti.Active = true;
    }

    /// <summary>The open animation has brought in this star, counted from 1.</summary>
    public void StarLanded(int star)
    {
        if (titles.Child($"StarX/Star{star}/Won").IsActiveInTree)
        {
            titles.Child<Particles>($"StarX/Star{star}/Sparks").Play();
            VoiceManager.PlayComboSound(star + 1);
        }
    }

    protected override void Init()
    {
        base.Init();
        MoveToLayer(EUIRootType.EURT_Medium);
        ChooseMainTagAnim();
        CreateEventWidgets();
    }

    private void ChooseMainTagAnim()
    {
        LevelInfo level = RunningLevel.Info;
        titles.Child("StarX").Active = RunningLevel.Type == LevelType.LT_Normal;
        titles.Child("TopRank").Active = RunningLevel.Type == LevelType.LT_Tournament;
        titles.Child("Activity").Active = RunningLevel.Type == LevelType.LT_ActivityMap;
        for (int star = 1; star <= Common.PerLevelMaxStatus; star++)
            titles.Child($"StarX/Star{star}/Won").Active = star <= level.subLvl;
        titles.Child("TopRank/Clock").Active = level.goals.time > 0;
        titles.Child("Activity/Second").Active = RunningLevel.Type == LevelType.LT_ActivityMap
            && CDManager.Table<LevelInfoTable>().CheckLevelIsRewardPoint(PlayerRuntimeData.PlayerSelectedWorld, level.lvl);
    }

    private void FillSlots()
    {
        goldSlot.Node.Active = ComboTip.Active = (IsComboGoal ? comboGolds : golds) != 0;
        diamondSlot.Node.Active = diamonds != 0;
        keySlot.Node.Active = tickets > 0 || keys > 0;
        tokenSlot.Node.Active = tokensCount > 0;
        tipsLine.Node.Active = !IsComboGoal;
        noReward.Active = !ShownSlots.Any();
        if (goldSlot.Node.Active)
            goldSlot.Icon.Sprite =
                Assets.Load<Sprite>(IsComboGoal ? "UI/Icons/Target/target_combocoin2" : GoldIcons + RunningLevel.Info.cityId);
        keySlot.Icon.Sprite = Assets.Load<Sprite>(tickets > 0 ? "UI/Icons/Common/ticket1" : "UI/Icons/Common/key1");
        (keySlot.Node.Child("Ticket").Active, keySlot.Node.Child("Key").Active) = (tickets > 0, tickets <= 0);
        keySlot.Show(keys > 0 ? keys : tickets);
        if (tokensCount > 0)
            tokenSlot.Icon.Sprite = Booster.Icon(tokensID);
        FitSlots();
    }

    /// <summary>Gold takes all of the row that the other slots leave, and the frame is as high as its lines need.</summary>
    private void FitSlots()
    {
        List<WinRewardSlot> slots = [.. ShownSlots];
        float goldWidth = rewardArea.Size.X - (SmallSlotWidth + SlotGap) * (slots.Count - 1);
        foreach (WinRewardSlot slot in slots)
        {
            float width = slot == goldSlot ? goldWidth : goldSlot.Node.Active ? SmallSlotWidth : EventSlotWidth;
            slot.Node.Size = slot.Node.Size with { X = width };
        }
        float unused = !ComboTip.Active ? ComboTip.Size.Y : IsComboGoal ? ComboTip.Size.Y / 2 : 0;
        GameWinBg.Size -= new Vector2(0, unused);
        GameWinBg.LocalPosition -= new Vector2(0, unused / 2);
    }
}
