/*
 * Fills the block that describes a level and leads from it to the upgrades, the purchase of hearts
 * or the level itself. Init must come first: it takes the level from PlayerRuntimeData and fills
 * the title, goals and boosters, then lets the guests and the tutorial act on the finished block.
 * OnClickPlay goes through the obstacles one by one and calls BeginLevel only when the change of
 * scene has been accepted. While another panel is in front the host steps aside, and ComeBack
 * restores it and checks the upgrade tip again.
 */
using Harborbite.Analytics;
using Harborbite.City.Levels;
using Harborbite.City.Upgrades;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Resources;
using Harborbite.Save;
using Harborbite.Shop;
using Harborbite.Tutorial;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.City.LevelSelect;

/// <summary>Describes the player's current level and starts it. The level panel, the fail panel and the tournament each host one.</summary>
public sealed class LevelSelectFillInfo : Component
{
    public const int LevelTxtID = TextIds.LevelNumber;
    private const int PlayTxtID = TextIds.PlayLevel;
    private const int ReplayTxtID = TextIds.Retry;
    private const int FastPassSeconds = 13;

    [Child("LevelTextBg")] private readonly Node ribbon = null!;
    [Child("LevelTextBg/LevelTxt")] private readonly Label LevelTxt = null!;
    [Child("LevelTextBg/HardLvlTxt")] private readonly UIText hardLvlTxt = null!;
    [Child("LevelSelectExitBtn")] private readonly Button exitBtn = null!;
    [Child("GoalsBg")] private readonly LevelGoalsRow goals = null!;
    [Child("LevelType/Normal")] private readonly SubLevelLights lights = null!;
    [Child("LevelType/TopRank")] private readonly Node tournamentBanner = null!;
    [Child("LevelType/Activity")] private readonly Node festivalBanner = null!;
    [Child("LevelItemSlectScrollView")] private readonly BoosterList boosters = null!;
    [Child("Btns/Normal")] private readonly Node cityButtons = null!;
    [Child("Btns/Activity")] private readonly Node eventButtons = null!;
    [Child("Btns/Normal/UpgradeBtn/Hint")] private readonly Node upgradeHint = null!;
    [Child("RuzAndTip/Normal")] private readonly Node RuzAndUpTipTrans = null!;
    [Child("RecommendedTip/GirlAnim")] private readonly Node girlAnim = null!;
    [Child("RewardBubble")] private readonly Node levelSelectRewardBubbleObj = null!;
    [Child("RewardBubble/BubbleImg/MultipleText")] private readonly Label diamondMultipleText = null!;
    private WinBase ParentPanelWinbase = null!;
    /// <summary>
    /// The price label of whichever play button is in use. It is null until the buttons have been
    /// set up, and Update then skips it.
    /// </summary>
    private Label? heartPrice;
    /// <summary>
    /// Whether a lesson was open at the end of Init. It is not cleared when the lesson ends, so the
    /// upgrade tip stays away until the next Init.
    /// </summary>
    private bool hasLesson;

    public LevelInfo CurLevelInfo { get; private set; } = null!;

    public bool IsReplayGame { get; private set; }

    public LevelType Kind => (LevelType)CurLevelInfo.levelType;

    /// <param name="isReplay">The level has just been lost.</param>
    /// <param name="parent">The host, which is hidden while upgrades or hearts are bought.</param>
    public void Init(bool isReplay, WinBase parent)
    {
        IsReplayGame = isReplay;
        ParentPanelWinbase = parent;
        CurLevelInfo = PlayerRuntimeData.LevelInfo ?? throw new InvalidOperationException("No level has been chosen.");
        PropManager.LevelInfo = CurLevelInfo;
        PlayerRuntimeData.MakeShopInfoIfNull(CurLevelInfo.region);

        ShowTitleAndButtons();
        RefreshBgImg();
        goals.Show(CurLevelInfo);

        // A lesson may speak of it at once.
        if (Kind == LevelType.LT_Normal)
            BoosterGift.Give(CurLevelInfo.cityId, CurLevelInfo.lvl);
        // Comes after the gift, because each slot reads the player's stock when it is set up.
        boosters.InitLevelItemList(CurLevelInfo);
        foreach (ILevelPanelGuest feature in FeatureList.Of<ILevelPanelGuest>())
            feature.Fill(this);
        BeginnerGuideManager.CheckTutorial(TriggerType.SelectLevelPanle, CurLevelInfo.id);
        // Read right after the check, which may have opened a lesson, and before the tip is
        // decided, which depends on it.
        hasLesson = BeginnerGuideManager.IsTutorialOpening;
        CheckUpgradRuzAndTip();
    }

    public void ShowNumber(string number) => LevelTxt.Text = LanguageManager.Instance.GetText(LevelTxtID, number);

    public Button GetCloseBtn() => exitBtn;

    /// <summary>
    /// Filling the row has locked it to keep the recommended booster in view; from here on the
    /// player may drag it.
    /// </summary>
    public void ResponsePanelOpenAnimFinish() => boosters.AllowScrolling(true);

    public void ResetPropContentPosition(int itemIndex) => boosters.ScrollTo(itemIndex);

    /// <summary>Brings a booster into view, if it is in the row.</summary>
    public void ShowBooster(int booster)
    {
        // A place of -1 must not reach ScrollTo, which would send the row back to its start and
        // lock it.
        int slot = boosters.SlotOf(booster);
        if (slot >= 0)
            ResetPropContentPosition(slot);
    }

    public void ClearPropItems() => boosters.Clear();

    public void CloseLimitItem() => Global.CheckLimitItemExist();

    /// <summary>Whether the player can pay for an upgrade that helps in this level.</summary>
    public bool NeedShowTip() => UpgradeAdvice.For(CurLevelInfo) is not null;

    public void OnUpgradeClick()
    {
        StepAside();
        var args = new DeviceUpgradePanel.Args(CurLevelInfo.region, CurLevelInfo.upgradeRecom, UpgradeAdvice.For(CurLevelInfo));
        var upgrades = UIManager.Open(args) as DeviceUpgradePanel;
        upgrades?.SetCloseCallback(ComeBack);
    }

    /// <summary>
    /// Starts the level. Nothing is spent or recorded unless the change of scene is accepted; the level itself takes the heart.
    /// Once the event of its map is over, there is nothing to win, and the map says so behind the closed panel.
    /// </summary>
    public void OnClickPlay()
    {
        CloseLimitItem();
        int restaurant = CurLevelInfo.region;
        // The order matters. An event that is over comes first, so that nobody is asked to buy
        // hearts for it; then hearts, unless they are endless; then the restaurant's resources,
        // which hold the player back only if they are absent while an update runs. JumpSceneAsync
        // stands last because it starts the change as well as answering; if it declines, nothing
        // more happens.
        if (Kind == LevelType.LT_ActivityMap && !PlayerRuntimeData.EventMap.IsMapOpen)
            ParentPanelWinbase.Close();
        else if (!PropManager.HasSuperHeart && PlayerRuntimeData.PlayerEnergy() == 0)
            ClickPlayButNoHeart();
        else if (!AssetsManager.IsExistGameSceneRes(restaurant) && ResourceManager.IsUpdating())
            UIManager.OpenPanel(Common.BackstageUpdateDialog);
        else if (Global.JumpSceneAsync(Common.GameScenePreName + restaurant))
            BeginLevel();
    }

    // Endless hearts may begin or end while the level is described.
    protected override void Update(float seconds) => heartPrice?.Text = PropManager.HasSuperHeart ? "0" : "1";

    /// <summary>With the developer's switch on, makes the level one that is won at once.</summary>
    public void SetFastPassLv()
    {
        if (!Global.IsSetFastPassLv)
            return;
        // The changes go into a copy, since PropManager and PlayerRuntimeData hold the same
        // LevelInfo and would otherwise see them too.
        LevelInfo level = LevelInfo.DeepClone(CurLevelInfo);
        CurLevelInfo = level;
        level.limits.timer = FastPassSeconds;
        level.orders.minCombo = 0;
        level.orders.maxCombo = 0;
        // Only the goal that decides the level is lowered to 1. A level of another kind keeps its
        // goals and gets just the short timer and no combo orders.
        level.goals = level.Goal switch
        {
            GoalType.ForGolds => level.goals with { gold = 1 },
            GoalType.ForLikes => level.goals with { likes = 1 },
            GoalType.ForDishes => level.goals with { dishes = 1 },
            _ => level.goals,
        };
    }

    private void BeginLevel()
    {
        // Only city levels are remembered as the last one entered; tournament and festival levels
        // count towards a daily task instead.
        if (Kind == LevelType.LT_Normal)
            PlayerRuntimeData.LastEnterMaxLevel(CurLevelInfo.lvl);
        else
            TaskEvents.Report(EDailyTaskType.EDTT_PlayStageClearEvent);
        // This may replace CurLevelInfo with a changed copy, so it has to run before the level is
        // stored for the game scene.
        SetFastPassLv();
        PlayerRuntimeData.LevelInfo = CurLevelInfo;
        boosters.UseChosen();
    }

    private void ClickPlayButNoHeart()
    {
        StepAside();
        DataAnalysis.SetShopEnterSource(EShopEnterSource.LEVEL_PLAY_REFILL_HEARTS);
        var hearts = UIManager.OpenPanel(Common.EnergyBuyPanel) as EnergyBuyPanel;
        // The host must be back before its ranking is filled. Only the level panel has that
        // ranking, so for other hosts the cast gives null and the call is skipped.
        hearts?.SetCloseCallback(() =>
        {
            ComeBack();
            (ParentPanelWinbase.Alive() as LevelSelectPanel)?.CheckInitFriend();
        });
    }

    private void StepAside()
    {
        CloseLimitItem();
        ParentPanelWinbase.StepAside();
    }

    private void ComeBack()
    {
        // The host may have been closed or destroyed while the other panel was in front, and must
        // not be brought back then.
        if (ParentPanelWinbase.Alive() is not { IsOpened: true } host)
            return;
        host.ComeBack();
        // Upgrades may have been bought or diamonds spent in the meantime, so the earlier advice
        // may no longer hold.
        CheckUpgradRuzAndTip();
    }

    private void ShowTitleAndButtons()
    {
        bool isCityLevel = Kind == LevelType.LT_Normal;
        // Level 7 with sub-level 2 reads "7-2" in a city; elsewhere it is just "7".
        ShowNumber(isCityLevel ? $"{CurLevelInfo.lvl}-{CurLevelInfo.subLvl}" : $"{CurLevelInfo.lvl}");
        tournamentBanner.Active = Kind == LevelType.LT_Tournament;
        festivalBanner.Active = Kind == LevelType.LT_ActivityMap;
        lights.Node.Active = isCityLevel;
        if (isCityLevel)
            lights.Show(CurLevelInfo);

        // A tournament level uses the event buttons at first and the city buttons once it has been
        // lost. Festival levels keep the event buttons in both cases.
        bool usesCityButtons = isCityLevel || (Kind == LevelType.LT_Tournament && IsReplayGame);
        cityButtons.Active = usesCityButtons;
        eventButtons.Active = !usesCityButtons;
        Node play = (usesCityButtons ? cityButtons : eventButtons).Child("PlayBtn");
        play.Child<UIText>("Text").ChangeKey(IsReplayGame ? ReplayTxtID : PlayTxtID);
        heartPrice = play.Child<Label>("Price/Text");
    }

    private void RefreshBgImg()
    {
        // Difficulty counts for city levels alone; others are dressed as 0. The value 0 hides the
        // label, 1 reads as hard and 2 or more as very hard.
        int difficulty = Kind == LevelType.LT_Normal ? CurLevelInfo.diff : 0;
        ChangePanelBg.Instance.ChangeBg($"{difficulty}", EChangeBg.ECB_LevelSelectInfo, Node, ribbon);
        LevelTxt.Node.Require<BtnTxtAddShadowOutline>().SetNewBtnColor(
            difficulty > 0 ? BtnColorType.DifficultLevel : BtnColorType.PanelTitle);
        hardLvlTxt.Node.Active = difficulty > 0;
        hardLvlTxt.ChangeKey(difficulty > 1 ? TextIds.VeryHard : TextIds.Hard);
        // The first sub-level shows no bubble even when it is hard. From the second on, a
        // difficulty of 2 is shown as "+2".
        levelSelectRewardBubbleObj.Active = difficulty > 0 && CurLevelInfo.subLvl > 1;
        diamondMultipleText.Text = $"+{difficulty}";
    }

    private void CheckUpgradRuzAndTip()
    {
        // A lesson brings a heroine of its own, and after one about upgrades she has said enough.
        bool isRecommended = Kind == LevelType.LT_Normal && !IsReplayGame && CurLevelInfo.upgradeRecom > 0;
        // NeedShowTip is asked last, so the advice is worked out only when the tip could be shown.
        // The tip, the girl and the arrow all follow this one result.
        bool isDue = isRecommended && !hasLesson && NeedShowTip();
        RuzAndUpTipTrans.Active = isDue;
        girlAnim.Active = isDue;
        UpdateBtnDuangAni(isDue);
    }

    /// <summary>Lets the arrow on the upgrade button bob, or takes it away.</summary>
    private void UpdateBtnDuangAni(bool play) => upgradeHint.Active = play;
}
