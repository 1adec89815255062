using Harborbite.Notices;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.City;

/// <summary>The two things that the game asks of the player on a map: a rating, and the social sign-in.</summary>
internal static class MapNotices
{
    private const float PatienceSeconds = 0.1f;

    /// <summary>Asks for a rating, if it is time to.</summary>
    public static void OfferRating(bool afterWin)
    {
        if (Global.CheckIsCanAutoShowRateUs(afterWin) && UIManager.Exists(Common.RateDialog))
        {
            UIManager.OpenPanel(Common.RateDialog);
            UIManager.GetPanelByName<RateDialog>(Common.RateDialog)
                ?.SetRateFlag(afterWin ? Global.RateUsDeclinedAfterWin : Global.RateUsDeclinedAtBuilding);
        }
    }

    public static void RemindOfSocialLogin()
    {
        if (BeginnerGuideManager.IsTutorialOpening)
        {
            BeginnerGuideManager.AddToTutorialEndCb(RemindOfSocialLogin);
            return;
        }

        if (MainSceneManager.instance is { IsQuiet: false } map)
            map.After(PatienceSeconds, RemindOfSocialLogin);
        else if (Global.IsNeedRemindLogFb())
            UIManager.OpenIfBuilt(Common.RemindToLogFaceBookPanel);
    }
}
