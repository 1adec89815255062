using Harborbite.Notices;
using Harborbite.UI;

namespace Harborbite.City;

/// <summary>The two things that the game asks of the player on a map: a rating, and the social sign-in.</summary>
internal static class MapNotices
{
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

    /// <summary>Reminds of the social sign-in, at once or as soon as nothing on the map holds the player's attention.</summary>
    public static void RemindOfSocialLogin() => MainSceneManager.instance?.Run(Remind());

    private static IEnumerator<Wait> Remind()
    {
        while (MainSceneManager.instance is { IsQuiet: false })
            yield return Wait.Frame;
        if (Global.IsNeedRemindLogFb())
            UIManager.OpenIfBuilt(Common.RemindToLogFaceBookPanel);
    }
}
