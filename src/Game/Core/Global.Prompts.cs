using Harborbite.Save;

namespace Harborbite.Core;

// When the game may ask something of the player by itself.
public sealed partial class Global
{
    /// <summary>
    /// The marks in the save: the player has gone to the store's page, has declined after a win, has declined at a building.
    /// </summary>
    public const byte RateUsDone = 0x80, RateUsDeclinedAfterWin = 0x10, RateUsDeclinedAtBuilding = 0x20;

    private const int DaysBeforeRateUs = 7;
    private const int LevelsBeforeLoginReminder = 10;

    /// <summary>
    /// Whether to ask for a rating: once at a new building, and once after a win when a week has passed. Never without a store.
    /// </summary>
    public static bool CheckIsCanAutoShowRateUs(bool isFromWinGame)
    {
        int marks = PlayerRuntimeData.GetCanAutoRateUs();
        if (Common.StoreUrl == "" || (marks & (RateUsDone | (isFromWinGame ? RateUsDeclinedAfterWin : RateUsDeclinedAtBuilding))) != 0)
            return false;
        return !isFromWinGame || (GetLocalTime() - SaveDates.Parse(PlayerRuntimeData.FirstEnterDate()))?.TotalDays > DaysBeforeRateUs;
    }

    /// <summary>Whether to remind a player who has come some way, and never has, to log in through the social network.</summary>
    public static bool IsNeedRemindLogFb() =>
        !FBPFmanager.IsPFLogined(social: true)
        && string.IsNullOrEmpty(PlayerRuntimeData.GetLastFacebookLoginDate())
        && PlayerRuntimeData.PlayerPassedMaxLevel(1) > LevelsBeforeLoginReminder;
}
