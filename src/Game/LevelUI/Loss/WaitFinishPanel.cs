using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.GameAds;
using Harborbite.Level;
using Harborbite.LevelUI.Boosters;
using Harborbite.Save;
using Harborbite.Shop;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.LevelUI.Loss;

/// <summary>The last chance after a loss: go on with a booster that is owned, bought or earned by a video, or give up.</summary>
public sealed class WaitFinishPanel : StandardDialog
{
    private const int WatchAdsMaxNum = 1;
    private const AdPlacement Placement = AdPlacement.RewardedVideoGameWaitfinish;

    [Child("BG/TitleImg/TitleTxt")] private readonly Label title = null!;
    [Child("BG/MessageTxt_2")] private readonly Label hint = null!;
    [Child("BG/Goal")] private readonly GoalSummary goal = null!;
    [Child("BG/ItemIconImg")] private readonly Image icon = null!;
    [Child("BG/ItemIconImg/ItemCountImg/ItemCountTxt")] private readonly Label countText = null!;
    [Child("BG/RescuedBtns/BuyItemBtn/OKTxt")] private readonly Node useFace = null!;
    [Child("BG/RescuedBtns/BuyItemBtn/Buy")] private readonly Node buyFace = null!;
    [Child("BG/RescuedBtns/BuyItemBtn/Buy/Price/Text")] private readonly Label priceText = null!;
    [Child("BG/RescuedBtns/WatchAdBtn")] private readonly Button videoButton = null!;
    [Child("BG/RescuedBtns/GiveUpBtn")] private readonly Node giveUpButton = null!;
    [Child("BG/RuzDb")] private readonly SlideIn heroine = null!;
    [Child("RemindReset")] private readonly ResetReminder reminder = null!;

    private Rescue rescue = null!;
    private bool isFree;
    private bool goesOn;

    /// <summary>Whether the offer is open, which the shop asks after it has sold diamonds.</summary>
    public static bool IsWork => UIManager.CheckPanelOpeningByName(Common.WaitFinishPanel);

    /// <summary>How the level was lost.</summary>
    public ECheckResult GameResult { get; private set; }

    protected override EUIRootType Layer => EUIRootType.EURT_Medium;

    private bool IsOwned => isFree || PropManager.HaveProp(rescue.Booster);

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
        isFree = PlayerRuntimeData.sLocalActMag.IsHaveItemInLevelTmpPackage(rescue.Booster);
        icon.Sprite = Booster.BigIcon(rescue.Booster);
        title.Text = LanguageManager.Instance.GetText(rescue.Title);
        hint.Text = LanguageManager.Instance.GetText(IsOwned ? rescue.UseHint : rescue.BuyHint, rescue.Amount);
        countText.Text = $"×{(isFree ? 1 : PropManager.GetPropCount(rescue.Booster))}";
        (countText.Node.Parent!.Active, useFace.Active, buyFace.Active) = (IsOwned, IsOwned, !IsOwned);

        bool canAfford = PlayerRuntimeData.PlayerDiamons() >= rescue.Price;
        priceText.Text = canAfford ? $"{rescue.Price}" : $"<color=#fff000>{rescue.Price}</color>";
    }

    public void OnMainBtnClick()
    {
        if (!IsOpened)
            return;
        if (IsOwned)
            UseBooster();
        else
            OnBuyItemBtnClick();
    }

    /// <summary>Gives up, unless progress in an event is at stake: then the player is reminded of that first.</summary>
    public void OnGiveUpClick()
    {
        if (!reminder.TryShow())
            Close();
    }

    public void OnAdsBtnClick()
    {
        if (Common.OpenCommNetErrorDialog() || !AdsManager.IsRewardedAdReady(Placement))
            return;
        videoButton.Interactable = false;
        AdsManager.SetRewardAdsHandlers(OnRewardedAdCompleted, null);
        AdsManager.ShowRewardedAd(Placement);
    }

    public void OnRewardedAdCompleted()
    {
        if (!IsOpened)
            return;
        PlayerRuntimeData.WaitFinishPanelAdWatchedNum++;
        PropManager.UseProp(rescue.Booster, BoostUsedLocation.LEVEL_FAIL, 1, true);
        GoOn();
    }

    public override void OpenAnimFinishCallback()
    {
        base.OpenAnimFinishCallback();
        if (IsOpened)
            heroine.Enter(1);
    }

    public override void ReviveAnimFinishCallback()
    {
        base.ReviveAnimFinishCallback();
        if (!goesOn && !IsOpened)
            RunningLevel.Tell("ComfirmGameFinish");
    }

    protected override void Fill()
    {
        goesOn = false;
        heroine.Hide();
        RunningLevel.DressRibbon(mBaseBg!);
        goal.Show();
        OfferVideo();
        RefreshInfo();
        reminder.Prepare();
    }

    protected override void AnimateClosing()
    {
        reminder.Hide();
        heroine.Leave(0.4f, () =>
        {
            base.AnimateClosing();
            if (goesOn)
                RunningLevel.Tell("UsePropReturnGame");
        });
    }

    private void OfferVideo()
    {
        videoButton.Interactable = true;
        videoButton.Node.Active = AdvertisingData.CheckNeedShowAdsNodeByRestaurantID(RunningLevel.Info.region, EAdsRewardType.EART_WaitFinish)
            && PlayerRuntimeData.WaitFinishPanelAdWatchedNum < WatchAdsMaxNum && AdsManager.IsRewardedAdReady(Placement);
        giveUpButton.Active = !videoButton.Node.Active;
        if (videoButton.Node.Active)
            DataAnalysis.RecordAdPlacementImpression(Placement, AdType.REWARDED_VIDEO);
    }

    private void OnBuyItemBtnClick()
    {
        if (PropManager.PlayerBuyItem(rescue.StoreRow, 1, rescue.Price, BoostBoughtLocation.LEVEL_FAIL))
        {
            UseBooster();
            return;
        }
        Log.Info("buy game item fail, leave scene.");
        if (CDManager.Table<StoreInfoTable>().GetStoreInfo(rescue.StoreRow) is not { itemCount: > 0, price: > 0 } || Common.OpenCommNetErrorDialog())
            return;
        DataAnalysis.SetShopEnterSource(EShopEnterSource.LEVEL_FAIL_MENU_BOOST);
        DataAnalysis.RecordShopEntered();
        (UIManager.OpenPanel(Common.ShopPanel) as ShopPanel)?
            .SetWantBuyDiamonds(rescue.StoreRow, rescue.Booster, 1, rescue.Price, rescue.Price - PlayerRuntimeData.PlayerDiamons(), true);
    }

    private void UseBooster()
    {
        PropManager.UseProp(rescue.Booster, BoostUsedLocation.LEVEL_FAIL, 1, isFree);
        PlayerRuntimeData.sLocalActMag.UseItemAtTmpPackage(rescue.Booster);
        DataAnalysis.RecordMissionFailedContinue($"{GameResult}", BeginnerGuideManager.IsTutorialOpening);
        GoOn();
    }

    private void GoOn()
    {
        goesOn = true;
        Close();
    }
}
