using Harborbite.Online;
using Harborbite.Save;

namespace Harborbite.Notices;

/// <summary>When the game may ask something of the player by itself.</summary>
public static class Prompts
{
    private const int DaysBeforeRateUs = 7;
    private const int LevelsBeforeLoginReminder = 10;

    extension(Global)
    {
        /// <summary>
        /// Whether to ask for a rating: once at a new building, and once after a win when a week has passed. Never without a store.
        /// </summary>
        public static bool CheckIsCanAutoShowRateUs(bool isFromWinGame)
        {
            int declined = isFromWinGame ? Global.RateUsDeclinedAfterWin : Global.RateUsDeclinedAtBuilding;
            bool isAnswered = (PlayerRuntimeData.GetCanAutoRateUs() & (Global.RateUsDone | declined)) != 0;
            if (isAnswered || Common.StoreUrl == "")
                return false;
            if (!isFromWinGame)
                return true;
            TimeSpan? sinceFirstStart = Global.GetLocalTime() - SaveDates.Parse(PlayerRuntimeData.FirstEnterDate());
            return sinceFirstStart?.TotalDays > DaysBeforeRateUs;
        }

        /// <summary>Whether to remind a player who has come some way, and never has, to log in through the social network.</summary>
        public static bool IsNeedRemindLogFb() =>
            !Global.FBPFmanager.IsPFLogined(social: true)
            && string.IsNullOrEmpty(PlayerRuntimeData.GetLastFacebookLoginDate())
            && PlayerRuntimeData.PlayerPassedMaxLevel(1) > LevelsBeforeLoginReminder;
    }
}
