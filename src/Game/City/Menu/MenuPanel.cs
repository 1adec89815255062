/*
 * Slides two columns of buttons in when the map's menu opens and out when it closes, and sends
 * each click to its panel or scene. Init decides once which feature buttons are shown or locked,
 * while Open brings the ship button and the notice dots up to date. The lock is remembered only in
 * whether a button's "lockImg" node is active: InitButton sets it, and the click handlers read it
 * through TryExplainLock before they go on. Destroyed gives the registered buttons back to
 * UnOpenFuncManager.
 */
using Harborbite.Analytics;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Items.Rewards;
using Harborbite.Online;
using Harborbite.Online.Account;
using Harborbite.Save;
using Harborbite.Shop;
using Harborbite.StatusBar;
using Harborbite.UI;

namespace Harborbite.City.Menu;

/// <summary>The buttons at the sides of a map, which lead to all that is not a level.</summary>
public sealed class MenuPanel : WinBase, IBagMenu, IMapMenu
{
    private const string RedNotice = "redNotice";
    /// <summary>
    /// These ids look up the features' rows in UnOpenFuncInfoTable and are the keys under which the
    /// buttons are registered, so they must differ from one another and agree with the table.
    /// </summary>
    private const int TrophyID = 1, WorldID = 3, BackpackID = 4, SettingID = 5, contDailyTaskID = 10;
    private const float LeftAwayX = -800;
    private const float RightAwayX = 300;
    private const float SlideSeconds = 0.5f;
    private const float SparkleDelay = 3;

    [Child] private readonly FoldingMenu group = null!;
    [Child("LeftPanel")] private readonly Node LeftPanel = null!;
    [Child("LeftPanel/DailyTaskBtn")] private readonly Node mDailyTaskBtn = null!;
    [Child("LeftPanel/DailyTaskBtn/NoticeTip1")] private readonly Node mDailyTaskNotice = null!;
    [Child("LeftPanel/ShipBtn")] private readonly Node ShipBtn = null!;
    [Child("LeftPanel/ShipBtn/NewTaskNotice")] private readonly Node shipNotice = null!;
    [Child("LeftPanel/FriendBtn")] private readonly Node FriendBtn = null!;
    [Child("LeftPanel/LeaderboardBtn")] private readonly Node LeaderboardBtn = null!;
    [Child("RightPanel")] private readonly Node RightPanel = null!;
    [Child("RightPanel/ShopBtn/Ps")] private readonly Node ShopBtnPSGO = null!;
    [Child("RightPanel/FlexibleBtn/NewTaskNotice")] private readonly Node mNoticeObj = null!;
    [Child("RightPanel/Flexible/WorldBtn_3")] private readonly Node WorldBtn = null!;
    [Child("RightPanel/Flexible/BackpackBtn_4")] private readonly Node BackpackBtn = null!;
    [Child("RightPanel/Flexible/TrophyBtn_1")] private readonly Node mTrophyBtn = null!;
    [Child("RightPanel/Flexible/SettingBtn_5")] private readonly Node SettingBtn = null!;

    /// <summary>The button behind which the backpack lies.</summary>
    [Child("RightPanel/FlexibleBtn")] public Node FlexibleBtn { get; private set; } = null!;

    private static bool IsFestival => Common.CheckIsActivityWorld(PlayerRuntimeData.PlayerSelectedWorld);

    public override void Open()
    {
        base.Open();
        ShipBtn.Active = !IsFestival && PlayerRuntimeData.ShipShopType() != 0;
        ShowNotice();
        ShowNoticeShip();
        DailyTaskBtnInit();
        PlayOpenAnimation();
    }

    public override void Close()
    {
        base.Close();
        PlayReviveAnimation();
    }

    public override void PlayOpenAnimation()
    {
        Node.Active = true;
        // Lifts the input block that PlayReviveAnimation sets; without this the menu would come
        // back deaf to clicks.
        Node.TakesInput = null;
        Slide(LeftPanel, 0);
        // The sparkle starts 3 seconds after the half-second slide has ended, so about 3.5 seconds
        // after opening.
        Slide(RightPanel, 0).OnComplete(() => Tween.After(SparkleDelay, () => ShopBtnPSGO.Active = true, RightPanel));
    }

    public override void PlayReviveAnimation()
    {
        Node.TakesInput = false;
        Slide(LeftPanel, LeftAwayX);
        Slide(RightPanel, RightAwayX);
        ShopBtnPSGO.Active = false;
        AutoCloseFlexible();
    }

    public override void CatchUp() => DailyTaskBtnInit();

    public void AutoCloseFlexible() => group.TryClose();

    public override bool TakeEscape() => group.TryClose();

    /// <summary>
    /// A hidden button settles the answer at once, and the features are then not asked for news.
    /// </summary>
    public void DailyTaskBtnInit() =>
        mDailyTaskNotice.Active = mDailyTaskBtn.Active && FeatureList.Of<IMenuNews>().Any(news => news.HasNewsIn(Common.DailyTaskDialog));

    /// <summary>
    /// The flag must be cleared before ShowNotice reads it again. The dot on the folding button
    /// goes out too, unless the world map still has news.
    /// </summary>
    public void ClearTrophyBtnNotice()
    {
        PlayerRuntimeData.SetShowFlag(EGameNoticeType.EGNT_Achi, 0);
        ShowNotice();
    }

    public void OnShopBtnClick()
    {
        // The bundles are chosen before the shop is entered; if the panel cannot be had, this step
        // is skipped and the shop is entered all the same.
        UIManager.GetPanelByName<ShopPanel>(Common.ShopPanel)?.ShowBundles();
        ShopPanel.Enter(EShopEnterSource.BUTTON_STORE);
    }

    public void OnWorldBtnClick()
    {
        if (TryExplainLock(WorldBtn))
            return;
        // The map's notice is cleared only once the jump is accepted, so a refused jump leaves the
        // dot in place.
        if (Global.JumpSceneAsync(Common.GameWorldMapName))
            PlayerRuntimeData.SetShowFlag(EGameNoticeType.EGNT_Map, 0);
    }

    public void OnShipBtnClick() => MainSceneManager.instance?.Guide.GoAboard();

    public void OnSettingBtnClick()
    {
        if (!TryExplainLock(SettingBtn))
            UIManager.OpenPanel(Common.SettingPanel);
    }

    public void OnBackpackBtnClick()
    {
        if (TryExplainLock(BackpackBtn))
            return;
        PlayerRuntimeData.SetShowFlag(EGameNoticeType.EGNT_Boost, 0);
        UIManager.OpenPanel(Common.BackpackPanel);
    }

    public void OnTrophyBtnClick()
    {
        ClearTrophyBtnNotice();
        if (!TryExplainLock(mTrophyBtn))
            UIManager.OpenPanel(Common.AchievementDialog);
    }

    public void OnDailyTaskBtnClick()
    {
        if (TryExplainLock(mDailyTaskBtn))
            return;
        DataAnalysis.RecordDailyTaskEntered();
        UIManager.OpenPanel(Common.DailyTaskDialog);
    }

    /// <summary>
    /// The checks run from what blocks the page to what is most pressing on it: connection,
    /// sign-in, hearts received, hearts asked for. With no hearts received and two friends asking,
    /// the send tab opens; with neither, the ranking does.
    /// </summary>
    public void OnFriendBtnClick()
    {
        if (Common.OpenCommNetErrorDialog())
            return;
        TmFacebookPlayFabManager account = Global.FBPFmanager;
        if (!account.IsPFLogined(social: true))
            UIManager.OpenPanel(Common.RemindToLogFaceBookPanel);
        else if (account.GetSendMeHeartFriendIdList().Count > 0)
            FriendsPage.Open(FriendsPage.ReceiveTab);
        else
            FriendsPage.Open(account.GetAskMeForHeartFriendList().Count > 0 ? FriendsPage.SendTab : FriendsPage.RankTab);
    }

    public void OnLeaderboardBtnClick()
    {
        if (!Common.OpenCommNetErrorDialog())
            UIManager.OpenPanel(Common.LeaderBoardDialog);
    }

    /// <summary>
    /// Folds the group when the app goes to the background, so the player does not return to an
    /// open one.
    /// </summary>
    protected override void AppPaused(bool paused)
    {
        if (paused && IsOpened)
            AutoCloseFlexible();
    }

    protected override void Init()
    {
        base.Init();
        MoveToLayer(EUIRootType.EURT_Medium);
        Node.MoveToBack();
        // Both columns start at their away positions, so that the first opening has a way to slide
        // in.
        LeftPanel.AnchoredPosition = Vector2.UnitX * LeftAwayX;
        RightPanel.AnchoredPosition = Vector2.UnitX * RightAwayX;
        RefreshBtnState();
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        // AddFunc refuses an id that is already registered, so without this the next menu's
        // buttons would be logged as errors and the destroyed nodes kept in their place.
        UnOpenFuncManager.Instance.ClearFunc(EPanelType.MenuPanel);
    }

    /// <summary>Shows the buttons whose features the player has reached.</summary>
    private void RefreshBtnState()
    {
        InitButton(WorldBtn, WorldID, Scenes.Exists(Common.GameWorldMapName));
        InitButton(SettingBtn, SettingID, UIManager.Exists(Common.SettingPanel));
        InitButton(BackpackBtn, BackpackID, UIManager.Exists(Common.BackpackPanel));
        InitButton(mTrophyBtn, TrophyID, UIManager.Exists(Common.AchievementDialog));
        InitButton(mDailyTaskBtn, contDailyTaskID, !IsFestival && UIManager.Exists(Common.DailyTaskDialog));
        // Must follow the four calls above, whose results it reads. A locked button counts as
        // well, so the group can be reached even if it only announces features.
        FlexibleBtn.Active = WorldBtn.Active || SettingBtn.Active || BackpackBtn.Active || mTrophyBtn.Active;
        FriendBtn.Active = UIManager.Exists(Common.FacebookFriendDialog);
        LeaderboardBtn.Active = UIManager.Exists(Common.LeaderBoardDialog);
    }

    /// <summary>
    /// A feature that is only announced is shown grey with its lock, even without a target; one
    /// that is reached also needs its panel or scene; the other states hide the button. For a row
    /// with mapID 2 and levels 5, a player in city 2 who has passed level 4 sees no button, but
    /// does after level 5 or in city 3.
    /// </summary>
    private static void InitButton(Node button, int id, bool hasTarget)
    {
        EUnOpenState state = UnOpenFuncManager.Instance.RegisterButton(EPanelType.MenuPanel, button, id);
        bool isAnnounced = state == EUnOpenState.FuncLock;
        button.Active = isAnnounced || (state == EUnOpenState.Normal && hasTarget);
        button.Child("lockImg").Active = isAnnounced;
        button.Child<Image>("Img").Grey = isAnnounced ? 1 : 0;
        button.Child<UIText>("Tip/Text").ChangeKey(TextIds.FeatureComingSoon);
    }

    /// <summary>Shows or hides the tip of a feature that is only announced; false for one that the player can use.</summary>
    private static bool TryExplainLock(Node button)
    {
        bool isLocked = button.Child("lockImg").Active;
        Node tip = button.Child("Tip");
        // Clicking a locked button again hides its tip. For a usable button the tip is forced off,
        // and the false result lets the caller carry on.
        tip.Active = isLocked && !tip.Active;
        return isLocked;
    }

    private static Tween Slide(Node column, float x)
    {
        // A slide may be asked for while the opposite one still runs; stopping that first keeps
        // the two from pulling the column both ways.
        Tween.StopAll(column);
        return column.MoveAnchoredTo(Vector2.UnitX * x, SlideSeconds).Eased(Ease.InOutBack);
    }

    private void ShowNoticeShip() => shipNotice.Active = PlayerRuntimeData.IsShowNotice(EGameNoticeType.EGNT_MiniGameSlotMachine);

    /// <summary>Shows the dots of the folding group, and one on its button while there is any.</summary>
    private void ShowNotice()
    {
        // A flag counts only while its button is shown, so the dot on the folding button does not
        // point to something the player cannot find inside.
        bool hasTrophy = mTrophyBtn.Active && PlayerRuntimeData.IsShowNotice(EGameNoticeType.EGNT_Achi);
        bool hasCity = WorldBtn.Active && PlayerRuntimeData.IsShowNotice(EGameNoticeType.EGNT_Map);
        mTrophyBtn.Child(RedNotice).Active = hasTrophy;
        WorldBtn.Child(RedNotice).Active = hasCity;
        mNoticeObj.Active = hasTrophy || hasCity;
    }
}
