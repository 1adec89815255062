using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Inputs;
using Harborbite.Offers;
using Harborbite.Playtest.Calendar.Features;
using Harborbite.Save;
using Harborbite.Services.Calendar;

namespace Harborbite.Playtest.Calendar;

// Those who look in once a day, each by the clock of his own place.
public sealed partial class LivePlayer
{
    private const int PaidDays = 10;
    private const int VideosADay = 3;
    private const int DaysWithVideos = 10;
    private const double LongFrame = 4;
    private const string FreeGoldButton = "AddGoldsBtn";

    private static readonly IReadOnlyList<string> gifts = [Common.DailyRewardPanel, Common.GrowthPackagePanel];

    /// <summary>The days on which he has come.</summary>
    private int visits;

    /// <summary>The festival that is on, and the days on which he has come to it.</summary>
    private int? festival;
    private int festivalDays;

    /// <summary>The first of his days. Whoever sits up after midnight has not begun the next.</summary>
    private DateTime FirstDate =>
        TimeZoneInfo.ConvertTimeFromUtc(game.Options.StartUtc, game.Options.Zone).AddHours(habits.Place is null ? 0 : -4).Date;

    private void PlayVisits(Place place, int day)
    {
        (DateTime Time, TimeZoneInfo Zone)[] looks = [.. place.VisitsOn(today, day).Where(look => look.Time > Time.UtcNow)];
        if (looks.Length > 0)
            visits++;
        foreach ((DateTime time, TimeZoneInfo zone) in looks)
        {
            if (zone.Id != Time.Zone.Id)
                game.Travel(zone);
            if (place.ClosesAtOnce && day % DaysOfWeek != LastOfWeek)
            {
                CloseWithinMinute(time);
                continue;
            }
            if (place.LeavesWindowOpen && visits > 1)
                WaitWithOpenWindow(time, isAsleep: day % 2 == 0);
            else
                Enter(time);
            if (place.LeavesAnywhere)
            {
                ContinueWhereLeft(day % DaysOfWeek);
                continue;
            }
            Settle();
            CountGifts();
            WatchVideos(isDayNew: time == looks[0].Time);
            SignInAtFestival(isDayNew: time == looks[0].Time);
        }
    }

    private void CountGifts()
    {
        string when = $"at {Time.LocalNow:HH:mm} in {Time.Zone.Id}";
        int had = PlayerRuntimeData.PlayerSeqLoginDays();
        if (had != visits)
            Fault($"has had {had} login rewards on {visits} days, {when}");
        int inWeek = PlayerRuntimeData.GetDailyRewardList().Count(package => package > 0);
        if (inWeek != (visits - 1) % DaysOfWeek + 1)
            Fault($"is at day {inWeek} of his login week after {visits} days, {when}");
        int paid = PlayerRuntimeData.GetDailyRewardIsReceived().Count(received => received != 0)
            - GrowthPackageDataMgr.Instance.Gifts.Waiting.Count();
        if (paid != Math.Min(visits, PaidDays))
            Fault($"has had {paid} days of his growth package on {visits} days, {when}");
        if (PlayerRuntimeData.GetIsReceivedFinalReward() != visits >= PaidDays)
            Fault($"the boosters of the growth package are {(visits < PaidDays ? "early" : "gone")}");
    }

    /// <summary>Each of his days has its videos for free gold, until the restaurant has no more.</summary>
    private void WatchVideos(bool isDayNew)
    {
        if (visits > DaysWithVideos)
            return;
        const string Watch = $"{Common.FreeCoinsDialog}/BG/WatchAdBtn";
        int watched = 0;
        while (game.CanTap(FreeGoldButton))
        {
            game.TapAndSettle(FreeGoldButton);
            if (!game.CanTap(Watch))
                break;
            game.Tap(Watch);
            game.WatchVideo();
            watched++;
            Settle();
        }
        Settle();
        int expected = isDayNew ? VideosADay : 0;
        if (watched != expected)
            Fault($"could watch {watched} videos for gold");
    }

    /// <summary>Each of his days at the festival counts as one, until the task of coming back is done.</summary>
    private void SignInAtFestival(bool isDayNew)
    {
        Run? run = RunDue("festival");
        if (run?.Id != festival)
        {
            festival = run?.Id;
            festivalDays = 0;
        }
        if (run is null || (festivalDays == 0 && (run.End - Time.UtcNow).TotalDays <= FestivalTasks.DaysToSignIn))
            return;
        if (!game.IsShown(FestivalTasks.Button))
            CookWin();
        if (!game.IsShown(FestivalTasks.Button))
            return;

        // He may meet it only on the second look of a day.
        bool isNewFestivalDay = isDayNew || festivalDays == 0;
        if (isNewFestivalDay)
            festivalDays++;
        FestivalTasks tasks = features.OfType<FestivalTasks>().Single();
        int before = tasks.SignIns;
        tasks.Visit(this);
        int signedIn = tasks.SignIns - before;
        int expected = isNewFestivalDay && festivalDays <= FestivalTasks.DaysToSignIn ? 1 : 0;
        if (signedIn != expected)
            Fault($"could sign in {signedIn} times on day {festivalDays} of his festival");
    }

    /// <summary>The game runs on overnight, or the computer sleeps.</summary>
    private void WaitWithOpenWindow(DateTime until, bool isAsleep)
    {
        game.App.SetFocused(false);
        game.Frames(2);
        if (isAsleep)
            Time.SleepComputer(until - Time.UtcNow);
        while (Time.UtcNow < until)
            game.App.Step(LongFrame);
        game.App.SetFocused(true);
        game.Nudge();
    }

    /// <summary>By its cross, the dark around it or the back key.</summary>
    private bool TryCloseUnseen(string panel)
    {
        if (habits.Place?.ClosesAll != true || !gifts.Contains(panel))
            return false;
        if (visits % 2 == 0 && game.CanTap($"{panel}/BG/CloseBtn"))
            game.Tap($"{panel}/BG/CloseBtn");
        else
            game.Press(Key.Back);
        return true;
    }
}
