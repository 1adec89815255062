using Harborbite.City.Ship;
using Harborbite.Save;
using Harborbite.Tutorial;
using Harborbite.UI;
using Harborbite.UI.Notices;

namespace Harborbite.City;

/// <summary>The dialogs that bring news on a map. One whose moment does not suit is skipped, and tried again on the next entry.</summary>
public sealed class MapNotices(MainSceneManager map)
{
    private const float AchievementWait = 1;

    private double? achievementCheckAt;

    public void ShowNoticeDialog()
    {
        if (!map.isShowCityBox && !map.IsTakenUp)
            FeatureList.Tell(feature => feature.MapNewsDue());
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
}
