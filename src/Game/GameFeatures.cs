using Harborbite.City.Menu;
using Harborbite.Events;
using Harborbite.Events.Contests;
using Harborbite.Events.Festival;
using Harborbite.Events.FruitRun;
using Harborbite.Events.GoldenHat;
using Harborbite.Events.Map;
using Harborbite.Events.PiggyBank;
using Harborbite.Events.ScoreRank;
using Harborbite.Events.Tournament;
using Harborbite.Friends;
using Harborbite.GameAds;
using Harborbite.GoldExchange;
using Harborbite.Home;
using Harborbite.Notices;
using Harborbite.Offers;
using Harborbite.Retention.Achievements;
using Harborbite.Retention.Daily;
using Harborbite.Retention.Jackpot;
using Harborbite.Retention.Season;
using Harborbite.Retention.Slots;

namespace Harborbite;

/// <summary>The one place that names every feature.</summary>
internal static class GameFeatures
{
    /// <summary>In the order in which they hear of a moment, which also decides between news of the same kind.</summary>
    public static Feature[] All =>
    [
        Yacht.Instance,
        SlotMachine.Instance,
        UnOpenFuncManager.Instance,
        AchievementNotices.Instance,
        LoginCalendar.Instance,
        DailyTaskManager.Instance,
        ActivityTaskManager.Instance,
        WinningStreak.Instance,
        ExchangeLastCityGoldManager.Instance,
        LocalActivityManager.Instance,
        OctoberSpider.Instance,
        TopActivityManager.Instance,
        Notifications.Instance,
        EventButtons.Instance,
        TournamentActivity.Instance,
        GoldenHatActivity.Instance,
        PackSeller.Instance,
        WelcomeOffer.Instance,
        BeCtrlGiftShopManager.Instance,
        BeCtrlMysteryShopManager.Instance,
        CampaignNotices.Instance,
        GrowthPackageDataMgr.Instance,
        LimitedBundleOfferDataMgr.Instance,
        SocialSignIn.Instance,
        JackpotLuckyWheelManager.Instance,
        ActivityForPiggyBankManager.Instance,
        FruitRunDataMgr.Instance,
        EventStateManager.Instance,
        BattlePassActivity.Instance,
        FestivalActivityData.Instance,
        Rating.Instance,
        VideoWaits.Instance,
    ];
}
