using Harborbite.City;
using Harborbite.GameAds;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Retention.Daily;

/// <summary>The reward for coming back, one for each day.</summary>
public sealed class LoginCalendar : Feature<LoginCalendar>
{
    /// <summary>Until so many levels are won, the first lessons have the player for themselves.</summary>
    private const int LevelsBefore = 5;

    public static bool IsOffered => PlayerRuntimeData.CanSelectWorld() > 1 || PlayerRuntimeData.PlayerPassedMaxLevel() >= LevelsBefore;

    /// <summary>Proves that today's reward was had, also if the clock was turned meanwhile.</summary>
    internal static PaidMark TodaysMark => new("login", DateOnly.FromDateTime(Global.GetLocalTime()).DayNumber);

    /// <summary>Opens the login calendar if today's reward waits or, for developers, at a forced day.</summary>
    public static void LoginHandle(int? debugForceDay = null)
    {
        // Without the calendar the reward could never be claimed, and its reminder would come on every entry.
        if (!UIManager.Exists(Common.DailyRewardPanel))
            return;
        bool isReward = debugForceDay is null;
        if (isReward && (!IsOffered || IsClaimed()))
            return;
        UIManager.Open(new DailyRewardPanel.Args(debugForceDay));
        if (isReward)
            MapNotices.RemindOfSocialLogin();
        PlayerRuntimeData.ReSetClearWatchAdsFlag();
    }

    public override void MapAtRest() => LoginHandle();

    private static bool IsClaimed()
    {
        DateTime today = Global.GetLocalTime().Date;
        if (SaveDates.Parse(PlayerRuntimeData.PlayerLastLoginReward()) is not { } claimed)
            return false;
        PlayerRuntimeData.PlayerLastLoginReward(claimed = SaveDates.NotFarAhead(claimed, today));
        return today <= claimed || TodaysMark.IsPaid;
    }
}
