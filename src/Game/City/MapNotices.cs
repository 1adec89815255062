using Harborbite.Analytics;
using Harborbite.City.Ship;
using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Core.TmNetwork;
using Harborbite.Engagement;
using Harborbite.Engine.Inputs;
using Harborbite.Events;
using Harborbite.Offers;
using Harborbite.Online.Panels;
using Harborbite.Retention;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Shop;
using Harborbite.Tutorial;
using Harborbite.UI;
using Harborbite.UI.Notices;
using Harborbite.World.Exchange;

namespace Harborbite.City;

/// <summary>The dialogs that bring news on a map. One whose moment does not suit is skipped, and tried again on the next entry.</summary>
public sealed class MapNotices(MainSceneManager map)
{
    private const int NoForcedDay = -1;
    private const int BeginnerGiftActivity = 100011;
    private const float AchievementWait = 1;

    private Routine? goldExchangeOffer;
    private double? achievementCheckAt;

    /// <summary>Nothing plays that the player has to watch, and no panel is open.</summary>
    private bool IsPlayerFree => map.IsQuiet && !Input.IsLocked && !TouchEventsManager.MoveableDict.Holds(TouchEventsType.Map)
        && MultiPanelCtrl.Instance?.PanelShowListCount() == 0;

    /// <summary>Opens the login calendar if today's reward waits or, for developers, at a forced day.</summary>
    public void LoginHandle(int debugForceDay = NoForcedDay)
    {
        // Without the calendar the reward could never be claimed, and its reminder would come on every entry.
        if (!UIManager.Exists(Common.DailyRewardPanel))
            return;
        bool isReward = debugForceDay == NoForcedDay;
        if (isReward && SaveDates.Parse(PlayerRuntimeData.PlayerLastLoginReward()) is { } claimed
            && Global.GetLocalTime().Date < claimed.AddDays(1))
            return;
        UIManager.Open(new DailyRewardPanel.Args(isReward, debugForceDay));
        if (isReward)
            RemindOfSocialLogin();
        PlayerRuntimeData.ReSetClearWatchAdsFlag();
    }

    public void ShowNoticeDialog()
    {
        if (map.isShowCityBox || map.IsTakenUp)
            return;
        if (PurchaseManager.IsInitialized && CheckNetwork.Check())
            ShowOffers();
        if (Global.FBPFmanager.GetIsNewLinkFBAccount())
            UIManager.Open(new ConnectToFaceBookPanel.Args(WithGift: true));
        CheckAutoOpenActivityOfFruitRun();
        AutoShowActPanel();
    }

    public void CheckAutoOpenGrowthPackage()
    {
        if (map.IsQuiet && GrowthPackageDataMgr.Instance.CheckGrowthPackageState() && GrowthPackageDataMgr.Instance.IsNewData)
            UIManager.OpenIfBuilt(Common.GrowthPackagePanel);
    }

    public void CheckAutoOpenLimitedBundleOffer()
    {
        if (map.IsQuiet && LimitedBundleOfferDataMgr.Instance.CheckIfDataValid() && LimitedBundleOfferDataMgr.Instance.IfFirstRecivedData())
            UIManager.OpenIfBuilt(Common.LimitedTimeOfferPanel);
    }

    public void CheckAutoOpenActivityOfFruitRun()
    {
        if (map.IsQuiet && FruitRunDataMgr.Instance.CheckIfCanShowEnterBtn() && !FruitRunDataMgr.Instance.IfHasShowIntroductionPanel())
            UIManager.OpenIfBuilt(Common.FruitRunIntroductionPanel);
    }

    public void AutoShowActPanel()
    {
        EventStateManager.Instance.AutoShowActivityPanel();
        if (BattlePassActivity.Instance.CheckNeedShowNotice())
            UIManager.OpenIfBuilt(Common.BattlePassNoticeDialog);
    }

    /// <summary>Offers to exchange the gold of the city before this one, as soon as the player is free to look at it.</summary>
    public void OpenLastGoldsExchangeActivity()
    {
        if (ExchangeLastCityGoldManager.Instance.CanAutoOpenPanel(map.CurrentCityID))
            goldExchangeOffer ??= map.Run(OfferGoldExchange());
    }

    public void AutoShowDialog() => NoticeAchievementCompleted();

    public void NoticeAchievementCompleted()
    {
        if (Global.IsHaveRewardPanel || ShipMoveManager.Instance!.IsStart || map.congratulateRestaurantFlag
            || PlayerRuntimeData.sIsNoticeAchi || !PlayerRuntimeData.IsHaveWaitNoticeAchi())
            return;
        PlayerRuntimeData.sIsNoticeAchi = true;
        UIManager.OpenIfBuilt(Common.AchievementShowDialog);
    }

    /// <summary>Called in every idle frame; looks for news once a second.</summary>
    internal void WatchForAchievements()
    {
        if (achievementCheckAt is null && !map.IsTakenUp)
            achievementCheckAt = Time.Now + AchievementWait;
        if (achievementCheckAt is null || Time.Now < achievementCheckAt)
            return;
        achievementCheckAt = null;
        if (MultiPanelCtrl.Instance?.PanelShowListCount() == 0)
            NoticeAchievementCompleted();
    }

    /// <summary>Asks for a rating, if it is time to.</summary>
    internal static void OfferRating(bool afterWin)
    {
        if (Global.CheckIsCanAutoShowRateUs(afterWin) && UIManager.Exists(Common.RateDialog))
        {
            UIManager.OpenPanel(Common.RateDialog);
            UIManager.GetPanelByName<RateDialog>(Common.RateDialog)
                ?.SetRateFlag(afterWin ? Global.RateUsDeclinedAfterWin : Global.RateUsDeclinedAtBuilding);
        }
    }

    internal static void RemindOfSocialLogin()
    {
        if (BeginnerGuideManager.IsTutorialOpening)
        {
            BeginnerGuideManager.AddToTutorialEndCb(RemindOfSocialLogin);
            return;
        }

        if (Global.IsNeedRemindLogFb())
            UIManager.OpenIfBuilt(Common.RemindToLogFaceBookPanel);
    }

    private IEnumerator<Wait> OfferGoldExchange()
    {
        // The exchange's clock runs from its beginning, so that waits too. But once the ribbon is cut, no later map would begin it.
        yield return Wait.Until(() => IsPlayerFree || PlayerRuntimeData.IsFirstRestaurantOpened(map.CurrentCityID));
        ExchangeLastCityGoldManager.Instance.BeginActiveByCityID(map.CurrentCityID);
        map.mActivityDialog?.CheckLastCityGoldExchangeBtn(forceClose: false);
        yield return Wait.Until(() => IsPlayerFree);
        BeginnerGuideManager.CheckTutorial(TriggerType.FirstExchangePanel);
        yield return Wait.Until(() => !BeginnerGuideManager.IsTutorialOpening);
        UIManager.OpenIfBuilt(Common.LastCityGoldExchangePanel);
    }

    private void ShowOffers()
    {
        const int Notice = (int)EBoughtGiftType.EBGT_Notice;
        if (Global.GetCanAutoShowNoticeDialog(Notice) && CDManager.Table<ActivityInfoTable>().isCurrentActivity(BeginnerGiftActivity)
            && !UIManager.CheckPanelOpeningByName(Common.NoticeGiftDialog))
        {
            UIManager.OpenIfBuilt(new NoticeGiftDialog.Args(Type: 0));
            DataAnalysis.RecordShopEntered(EShopEnterSource.AUTO_OPEN, nameof(EShopName.BEGINNER_OFFER));
            Global.SetCanAutoShowNoticeDialog(Notice);
        }

        BeCtrlGiftShopManager.Instance.CheckIfNeedAutoShowGiftPanel();
        DDNAManager.CheckAndOpenNoticeImgMsg();
        CheckAutoOpenGrowthPackage();
        CheckAutoOpenLimitedBundleOffer();
    }
}
