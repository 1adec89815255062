using Harborbite.Friends;
using Harborbite.GameAds;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.UI;

namespace Harborbite.Retention.Daily;

/// <summary>The reward for coming back, one for each day.</summary>
public sealed class LoginCalendar : Feature<LoginCalendar>, IMendsSave
{
    /// <summary>Until so many levels are won, the first lessons have the player for themselves.</summary>
    private const int LevelsBefore = 5;

    public static bool IsOffered => PlayerRuntimeData.CanSelectWorld() > 1 || PlayerRuntimeData.PlayerPassedMaxLevel() >= LevelsBefore;

    /// <summary>Proves that a day's reward was had, also if the clock was turned meanwhile.</summary>
    internal static PaidMark MarkOf(DateTime day) => new("login", DateOnly.FromDateTime(day).DayNumber);

    /// <summary>Opens the login calendar at today's reward or, for developers, at a forced day.</summary>
    public static void LoginHandle(int? debugForceDay = null)
    {
        UIManager.Open(new DailyRewardPanel.Args(debugForceDay));
        PlayerRuntimeData.ReSetClearWatchAdsFlag();
    }

    public override MapNews? GetNews() => IsOffered && !IsClaimed() ? new MapNews(NewsKind.Gift, ShowToday) : null;

    public void DateSkipped(TmSaveData.TableItem record, DateTime date) => LoginWeek.Skip(record, date);

    private static void ShowToday()
    {
        LoginHandle();
        SocialSignIn.Instance.RemindSoon();
    }

    private static bool IsClaimed()
    {
        DateTime today = PlayerDay.Today;
        LoginWeek.Settle(today);
        if (MarkOf(today).IsPaid)
            PlayerRuntimeData.PlayerLastLoginReward(today);
        return SaveDates.Parse(PlayerRuntimeData.PlayerLastLoginReward())?.Date == today;
    }
}
