using Harborbite.City;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.Features;
using Harborbite.Events.Contests;
using Harborbite.Events.Festival;
using Harborbite.Offers;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Playtest.Monkey;
using Harborbite.Save;
using Harborbite.Services.Calendar;
using Harborbite.Services.Engagement;
using Harborbite.Services.Store;
using Harborbite.Shop;

namespace Harborbite.Playtest.Calendar.Clocks;

/// <summary>
/// Takes part in an event, and in all that runs beside it, and then starts the game under a wrong clock. Once the clock is right again,
/// everything has to be as it was. The events are those of the calendar, so a new one is tried from its first day.
/// </summary>
public sealed class ClockTrial(string kind, params IReadOnlyList<TimeSpan> wrongBy)
{
    private const int Keys = 120;
    private const int WonLevel = 22;
    private const int DiamondsInLevel = 6;

    private static readonly DateTime firstDay = new(2027, 3, 1, 9, 0, 0, DateTimeKind.Utc);
    private static readonly TimeSpan pause = TimeSpan.FromMinutes(10);

    private static readonly IReadOnlyList<string> passing =
    [
        "save.SaveTimeStamp", "save.LocalSaveTimeStamp", "save.Cloud.", // each upload changes them
        "save.AdvertisingLocalData.lastUpdate", "save.Clock.", // each start changes them
        "save.LastResettingTime", // a day's free pulls that were had early do not come again
        "save.Aside.", // waits there for its own time
        "save.SpecialOfferEndTime", // goes on by seconds
        "save.DailyWinningStreaking", "FestivalActivityData.TaskDaysLeft", // mean nothing outside a festival
        "BattlePassActivity.HasPrize", // what a season owed is paid when it seems to be over
        "TournamentActivity.PaidPlace", "GoldenHatActivity.PaidPlace", "FruitRunDataMgr.PaidPlace", // the others do not fall back
    ];

    /// <summary>What the player has afterwards that is not as it was before.</summary>
    public IReadOnlyList<string> Run()
    {
        using var game = new GameDriver(new DriverOptions { StartUtc = firstDay });
        game.WaitForTitle();
        game.Restart(FindEventDay() - firstDay);
        game.WaitForLogin();
        game.EnterNewestCity(Keys);
        game.WaitForQuietMap();
        AnnounceEvents(game);
        TakePart(game);

        Start(game, pause);
        KeptState before = KeptState.TakeFeaturesAndSave();
        foreach (TimeSpan wrong in wrongBy)
            Start(game, pause + wrong);
        Start(game, pause - wrongBy.Aggregate(TimeSpan.Zero, (sum, wrong) => sum + wrong));
        return [.. before.FindLosses(KeptState.TakeFeaturesAndSave()).Where(loss => !passing.Any(loss.StartsWith))];
    }

    /// <summary>A morning in the middle of the event's next run.</summary>
    private DateTime FindEventDay()
    {
        DateTime day = firstDay;
        if (CDManager.Table<LiveRunInfoTable>().Get(kind) is null)
            return day;
        while (!IsInMiddleOfRun(day))
            day = day.AddDays(1);
        return day;

        bool IsInMiddleOfRun(DateTime time) => LocalCalendar.At(kind, time) is { } run && run.Start < time && run.End > time.AddDays(1);
    }

    private static void Start(GameDriver game, TimeSpan away)
    {
        game.Restart(away);
        game.WaitForLogin();
        game.TapWhenReady(GameDriver.PlayButton);
        game.WaitUntil(() => !Global.IsJumpingScene && MainSceneManager.instance is not null);
        game.DismissOffers();
        AnnounceEvents(game);
        game.DismissOffers();
    }

    private static void AnnounceEvents(GameDriver game)
    {
        foreach (string kind in Campaign.Kinds)
            Announcing.Resume(kind);
        game.Seconds(1);
    }

    private static void TakePart(GameDriver game)
    {
        foreach (EventActivityBaseManager contest in FeatureList.Of<EventActivityBaseManager>())
        {
            if (contest.GetActivityStatus() == EventActivityStatus.isWaitRegister)
                game.Join(contest);
        }
        foreach (ICampaignGoods seller in FeatureList.Of<ICampaignGoods>())
        {
            foreach (string product in LocalStore.Products.Where(seller.Sells).ToList())
                seller.GrantLate(product);
        }

        // Else its panel would pay a day under each clock.
        for (int day = 1; day <= PlayerRuntimeData.GetDailyRewardIsReceived().Count; day++)
            PlayerRuntimeData.SetReceivedDailyReward(day);
        if (FestivalActivityData.Instance.IsMapOpen)
            FestivalActivityData.Instance.OpenMap(FestivalWays.Map);
        foreach (LevelType type in new[] { LevelType.LT_Normal, LevelType.LT_Tournament })
            ReportWin(type);
        PlayerRuntimeData.Save();
        game.DismissOffers();
    }

    private static void ReportWin(LevelType type)
    {
        LevelInfo level = CDManager.Table<LevelInfoTable>().GetLevelInfo(1, WonLevel, 1)!;
        int typeBefore = level.levelType;
        level.levelType = (int)type;
        FeatureList.Tell(feature => feature.LevelBegan(level));
        FeatureList.Tell(feature => feature.LevelEnded(new LevelOutcome(level, LevelEnding.Won) { Diamonds = DiamondsInLevel }));
        level.levelType = typeBefore;
    }
}
