/*
 * Opens panels over the city map that the player did not ask for: the login calendar, shop offers,
 * event introductions, achievements, the rating request and the exchange of old gold.
 * ShowNoticeDialog runs the shop offers first, then the account gift, the fruit run and the
 * activity panels. IsQuiet ignores open panels, so one pass can ask for several. The gold exchange
 * waits for its moment in a routine, and the social reminder in a tutorial callback; the other
 * checks act at once or not at all.
 */
using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Core.TmNetwork;
using Harborbite.Engine.Inputs;
using Harborbite.Events;
using Harborbite.Home;
using Harborbite.Retention;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Shop;
using Harborbite.Tutorial;
using Harborbite.UI;
using Harborbite.UI.Notices;

namespace Harborbite.City;

// The dialogs that bring news on entry. One whose moment does not suit is skipped, and tried again on the next entry.
public sealed partial class MainSceneManager
{
    /// <summary>
    /// Any other value, 0 included, makes LoginHandle show that day instead of offering a reward.
    /// </summary>
    private const int NoForcedDay = -1;
    private const int BeginnerGiftActivity = 100011;

    /// <summary>
    /// Not reset when the routine ends, so a second call to OpenLastGoldsExchangeActivity starts no
    /// second wait.
    /// </summary>
    private Routine? goldExchangeOffer;

    /// <summary>Nothing plays that the player has to watch, and no panel is open.</summary>
    private bool IsPlayerFree => IsQuiet && !Input.IsLocked && !TouchEventsManager.MoveableDict.Holds(TouchEventsType.Map)
        && MultiPanelCtrl.Instance?.PanelShowListCount() == 0;

    /// <summary>Opens the login calendar if today's reward waits or, for developers, at a forced day.</summary>
    public void LoginHandle(int debugForceDay = NoForcedDay)
    {
        // Without the calendar the reward could never be claimed, and its reminder would come on every entry.
        if (!UIManager.Exists(Common.DailyRewardPanel))
            return;
        bool isReward = debugForceDay == NoForcedDay;
        // Today counts from midnight: after a claim dated the 5th at 0:00, the 5th is turned away
        // and the 6th passes. A null from Parse counts as unclaimed, and a forced day skips the
        // test.
        if (isReward && SaveDates.Parse(PlayerRuntimeData.PlayerLastLoginReward()) is { } claimed && Global.GetLocalTime().Date < claimed.AddDays(1))
            return;
        UIManager.OpenPanel(Common.DailyRewardPanel, new UIParam { ["IsReward"] = isReward, ["ForceDay"] = debugForceDay });
        if (isReward)
            RemindOfSocialLogin();
        // Reached only once the calendar has been asked for, forced or not; the returns above
        // leave the flag as it is.
        PlayerRuntimeData.ReSetClearWatchAdsFlag();
    }

    public void ShowNoticeDialog()
    {
        // A moving camera does not stop the pass here, only the checks below that test IsQuiet.
        if (isShowCityBox || IsTakenUp)
            return;
        if (PurchaseManager.IsInitialized && CheckNetwork.Check())
            ShowOffers();
        if (Global.FBPFmanager.GetIsNewLinkFBAccount())
            OpenIfBuilt(Common.ConnectToFaceBookPanel, new UIParam { ["ConnectGift"] = "true" });
        CheckAutoOpenActivityOfFruitRun();
        AutoShowActPanel();
    }

    public void CheckAutoOpenGrowthPackage()
    {
        if (IsQuiet && GrowthPackageDataMgr.Instance.CheckGrowthPackageState() && GrowthPackageDataMgr.Instance.IsNewData)
            OpenIfBuilt(Common.GrowthPackagePanel);
    }

    public void CheckAutoOpenLimitedBundleOffer()
    {
        // The first-reception question comes last, so it is not asked while the map is busy or the
        // data is invalid.
        if (IsQuiet && LimitedBundleOfferDataMgr.Instance.CheckIfDataValid() && LimitedBundleOfferDataMgr.Instance.IfFirstRecivedData())
            OpenIfBuilt(Common.LimitedTimeOfferPanel);
    }

    public void CheckAutoOpenActivityOfFruitRun()
    {
        if (IsQuiet && FruitRunDataMgr.Instance.CheckIfCanShowEnterBtn() && !FruitRunDataMgr.Instance.IfHasShowIntroductionPanel())
            OpenIfBuilt(Common.FruitRunIntroductionPanel);
    }

    /// <summary>
    /// Tests neither ship nor tutorial itself; ShowNoticeDialog has done so before it calls.
    /// </summary>
    public void AutoShowActPanel()
    {
        EventStateManager.Instance.AutoShowActivityPanel();
        if (BattlePassActivity.Instance.CheckNeedShowNotice())
            OpenIfBuilt(Common.BattlePassNoticeDialog);
    }

    /// <summary>Offers to exchange the gold of the city before this one, as soon as the player is free to look at it.</summary>
    public void OpenLastGoldsExchangeActivity()
    {
        if (ExchangeLastCityGoldManager.Instance.CanAutoOpenPanel(CurrentCityID))
            goldExchangeOffer ??= Run(OfferGoldExchange());
    }

    public void AutoShowDialog() => NoticeAchievementCompleted();

    public void NoticeAchievementCompleted()
    {
        if (Global.IsHaveRewardPanel || ship.IsStart || congratulateRestaurantFlag || PlayerRuntimeData.sIsNoticeAchi
            || !PlayerRuntimeData.IsHaveWaitNoticeAchi())
            return;
        // Raised before opening and tested above, so repeated calls ask for the dialog only once
        // while the flag stays up.
        PlayerRuntimeData.sIsNoticeAchi = true;
        OpenIfBuilt(Common.AchievementShowDialog);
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

    private static void RemindOfSocialLogin()
    {
        if (BeginnerGuideManager.IsTutorialOpening)
        {
            // Comes back here when the tutorial ends, and queues itself again if another one is
            // open by then.
            BeginnerGuideManager.AddToTutorialEndCb(RemindOfSocialLogin);
            return;
        }

        if (Global.IsNeedRemindLogFb())
            OpenIfBuilt(Common.RemindToLogFaceBookPanel);
    }

    private IEnumerator<Wait> OfferGoldExchange()
    {
        // The exchange's clock runs from its beginning, so that waits too.
        yield return Wait.Until(() => IsPlayerFree);
        ExchangeLastCityGoldManager.Instance.BeginActiveByCityID(CurrentCityID);
        mActivityDialog?.CheckLastCityGoldExchangeBtn(forceClose: false);
        BeginnerGuideManager.CheckTutorial(TriggerType.FirstExchangePanel);
        // Passes at once if the check above opened no tutorial; otherwise the panel holds back
        // until the tutorial is over.
        yield return Wait.Until(() => !BeginnerGuideManager.IsTutorialOpening);
        OpenIfBuilt(Common.LastCityGoldExchangePanel);
    }

    private void ShowOffers()
    {
        const int Notice = (int)EBoughtGiftType.EBGT_Notice;
        // The gift must be allowed, its activity current and its dialog not already open. Whatever
        // the outcome, the offers below are still tried.
        if (Global.GetCanAutoShowNoticeDialog(Notice) && CDManager.Table<ActivityInfoTable>().isCurrentActivity(BeginnerGiftActivity)
            && !UIManager.CheckPanelOpeningByName(Common.NoticeGiftDialog))
        {
            OpenIfBuilt(Common.NoticeGiftDialog, new UIParam { ["type"] = 0 });
            DataAnalysis.RecordShopEntered(EShopEnterSource.AUTO_OPEN, nameof(EShopName.BEGINNER_OFFER));
            Global.SetCanAutoShowNoticeDialog(Notice);
        }

        BeCtrlGiftShopManager.Instance.CheckIfNeedAutoShowGiftPanel();
        DDNAManager.CheckAndOpenNoticeImgMsg();
        CheckAutoOpenGrowthPackage();
        CheckAutoOpenLimitedBundleOffer();
    }
}
