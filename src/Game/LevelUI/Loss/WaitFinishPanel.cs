using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.GameAds;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Online;
using Harborbite.Save;
using Harborbite.Shop;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.LevelUI.Loss;

/// <summary>The last chance after a loss: go on with a booster that is owned, bought or earned by a video, or give up.</summary>
public sealed class WaitFinishPanel : StandardDialog
{
    private const int WatchAdsMaxNum = 1;
    private const float EnterSeconds = 0.7f;
    private const float LeaveSeconds = 0.4f;

    /// <summary>By then the panel has grown to nearly its size, and the heroine who explained the loss has faded.</summary>
    private const float AppearDelay = 0.15f;
    private const float AppearSeconds = 0.2f;
    private const AdPlacement Placement = AdPlacement.RewardedVideoGameWaitfinish;

    [Child("BG/TitleImg/TitleTxt")] private readonly Label MessageTxt_1 = null!;
    [Child("BG/MessageTxt_2")] private readonly Label MessageTxt_2 = null!;
    [Child("BG/Goal")] private readonly GoalSummary goal = null!;
    [Child("BG/ItemIconImg")] private readonly Image ItemIconImg = null!;
    [Child("BG/ItemIconImg/ItemCountImg/ItemCountTxt")] private readonly Label ItemCountTxt = null!;
    [Child("BG/RescuedBtns/BuyItemBtn/OKTxt")] private readonly Node useFace = null!;
    [Child("BG/RescuedBtns/BuyItemBtn/Buy")] private readonly Node buyFace = null!;
    [Child("BG/RescuedBtns/BuyItemBtn/Buy/Price/Text")] private readonly Label BuyTxt = null!;
    [Child("BG/RescuedBtns/WatchAdBtn")] private readonly Button WatchAdBtn = null!;
    [Child("BG/RescuedBtns/GiveUpBtn")] private readonly Node giveUpButton = null!;
    [Child("BG/RuzDb")] private readonly SlideIn mGirl = null!;
    [Child("RemindReset")] private readonly ResetReminder reminder = null!;

    private Rescue rescue = null!;
    private bool IsUsePropReturnGame;

    /// <summary>What the main button does.</summary>
    public enum BuyItemContentType { Use, Buy, GoShop }

    /// <summary>Whether the offer is open, which the shop asks after it has sold diamonds.</summary>
    public static bool IsWork => UIManager.CheckPanelOpeningByName(Common.WaitFinishPanel);

    /// <summary>How the level was lost.</summary>
    public ECheckResult GameResult { get; private set; }

    protected override EUIRootType Layer => EUIRootType.EURT_Medium;

    private bool IsOwned => Booster.CountInLevel(rescue.Booster) > 0;

    private BuyItemContentType Content
    {
        get
        {
            if (IsOwned)
                return BuyItemContentType.Use;
            return PlayerRuntimeData.PlayerDiamons() >= rescue.Price ? BuyItemContentType.Buy : BuyItemContentType.GoShop;
        }
    }

    public void FillInfo(ECheckResult result) => GameResult = result;

    /// <summary>Uses the booster that the shop has just bought for the player.</summary>
    public void WaitFinishPanelRefresh()
    {
        RefreshInfo();
        OnMainBtnClick();
    }

    public void RefreshInfo()
    {
        rescue = Rescue.For(GameResult);

        // First, since its step gives the booster.
        BeginnerGuideManager.CheckTutorial(TriggerType.GameFail, rescue.TutorialStep);
        ItemIconImg.Sprite = Booster.BigIcon(rescue.Booster);
        MessageTxt_1.Text = LanguageManager.Instance.GetText(rescue.Title);
        MessageTxt_2.Text = LanguageManager.Instance.GetText(IsOwned ? rescue.UseHint : rescue.BuyHint, rescue.Amount);
        ItemCountTxt.Text = $"x{Booster.CountInLevel(rescue.Booster)}";
        ItemCountTxt.Node.Parent!.Active = IsOwned;
        CheckBuyItemBtnContent(Content);
    }

    public void OnMainBtnClick()
    {
        if (!IsOpened)
            return;
        if (IsOwned)
            OnUseItemClick();
        else
            OnBuyItemBtnClick();
    }

    /// <summary>Gives up, unless progress in an event is at stake: then the player is reminded of that first.</summary>
    public void OnGiveUpClick()
    {
        if (!reminder.TryShow())
            Close();
    }

    /// <summary>The back key does what the cross does, and leads back from the reminder.</summary>
    public override bool TakeEscape() => reminder.TryShow() || reminder.TryHide();

    public void OnAdsBtnClick()
    {
        if (Common.OpenCommNetErrorDialog() || !AdsManager.IsRewardedAdReady(Placement))
            return;
        WatchAdBtn.Interactable = false;
        AdsManager.ShowRewardedAd(Placement, OnRewardedAdCompleted);
    }

    public void OnRewardedAdCompleted()
    {
        if (!IsOpened)
            return;
        PlayerRuntimeData.WaitFinishPanelAdWatchedNum++;
        PropManager.UseProp(rescue.Booster, BoostUsedLocation.LEVEL_FAIL, 1, true);
        ContinueLevel();
    }

    public override void OpenAnimFinishCallback()
    {
        base.OpenAnimFinishCallback();

        // The tutorial brings a heroine of its own.
        if (IsOpened && !mGirl.Node.Active && !BeginnerGuideManager.IsTutorialOpening)
            mGirl.Enter(EnterSeconds);
    }

    public override void ReviveAnimFinishCallback()
    {
        base.ReviveAnimFinishCallback();
        if (!IsUsePropReturnGame && !IsOpened)
            GameLogicManager.Current?.ComfirmGameFinish();
    }

    protected override void Fill()
    {
        IsUsePropReturnGame = false;
        mGirl.Hide();
        RunningLevel.ColourRibbon(mBaseBg!);
        goal.Show();
        OfferVideo();
        RefreshInfo();
        reminder.InitRemindResetInfos();

        // She has just spoken of the loss, so she does not go and come again.
        if (GameFailReasonPanel.Existing is { HasExplained: true } && !BeginnerGuideManager.IsTutorialOpening)
            mGirl.Appear(AppearSeconds, AppearDelay);
    }

    protected override void Activated() => Wallet.Changed.Add(ShowAffordable);

    protected override void Deactivated() => Wallet.Changed.Remove(ShowAffordable);

    protected override void AnimateClosing()
    {
        reminder.Hide();
        mGirl.Leave(LeaveSeconds, () =>
        {
            base.AnimateClosing();
            if (IsUsePropReturnGame)
                GameLogicManager.Current?.UsePropReturnGame();
        });
    }

    private void CheckBuyItemBtnContent(BuyItemContentType content)
    {
        useFace.Active = content == BuyItemContentType.Use;
        buyFace.Active = content != BuyItemContentType.Use;
        BuyTxt.Text = content == BuyItemContentType.GoShop ? $"<color=#fff000>{rescue.Price}</color>" : $"{rescue.Price}";
    }

    /// <summary>Diamonds may also come from a panel that the reminder leads to. Those that are spent leave the price as it is.</summary>
    private void ShowAffordable(int item)
    {
        if (IsOpened && Content == BuyItemContentType.Buy)
            CheckBuyItemBtnContent(BuyItemContentType.Buy);
    }

    private void OfferVideo()
    {
        WatchAdBtn.Interactable = true;
        bool isOffered =
            AdvertisingData.CheckNeedShowAdsNodeByRestaurantID(RunningLevel.Info.region, EAdsRewardType.EART_WaitFinish)
            && PlayerRuntimeData.WaitFinishPanelAdWatchedNum < WatchAdsMaxNum && AdsManager.IsRewardedAdReady(Placement);
        WatchAdBtn.Node.Active = isOffered;
        giveUpButton.Active = !isOffered;
        if (isOffered)
            DataAnalysis.RecordAdPlacementImpression(Placement, AdType.REWARDED_VIDEO);
    }

    private void OnBuyItemBtnClick()
    {
        if (PropManager.PlayerBuyItem(rescue.StoreRow, 1, rescue.Price, BoostBoughtLocation.LEVEL_FAIL))
        {
            OnUseItemClick();
            return;
        }
        Log.Info("buy game item fail, leave scene.");
        if (CDManager.Table<StoreInfoTable>().GetStoreInfo(rescue.StoreRow) is not { itemCount: > 0, price: > 0 }
            || Common.OpenCommNetErrorDialog())
            return;
        DataAnalysis.SetShopEnterSource(EShopEnterSource.LEVEL_FAIL_MENU_BOOST);
        DataAnalysis.RecordShopEntered();
        (UIManager.OpenPanel(Common.ShopPanel) as ShopPanel)?
            .SetWantBuyDiamonds(rescue.StoreRow, rescue.Booster, 1, rescue.Price, rescue.Price - PlayerRuntimeData.PlayerDiamons(), true);
    }

    private void OnUseItemClick()
    {
        PropManager.UseProp(rescue.Booster, BoostUsedLocation.LEVEL_FAIL, Force: Booster.TryUseLent(rescue.Booster));
        DataAnalysis.RecordMissionFailedContinue($"{GameResult}", BeginnerGuideManager.IsTutorialOpening);
        ContinueLevel();
    }

    private void ContinueLevel()
    {
        IsUsePropReturnGame = true;
        Close();
    }
}
