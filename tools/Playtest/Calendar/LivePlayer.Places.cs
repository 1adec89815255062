using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Inputs;
using Harborbite.Offers;
using Harborbite.Save;

namespace Harborbite.Playtest.Calendar;

// Those who look in once a day, each by the clock of his own place.
public sealed partial class LivePlayer
{
    private const int PaidDays = 10;
    private const double LongFrame = 4;

    private static readonly IReadOnlyList<string> gifts = [Common.DailyRewardPanel, Common.GrowthPackagePanel];

    /// <summary>The days on which he has come.</summary>
    private int visits;

    /// <summary>The first of his days. Whoever sits up after midnight has not begun the next.</summary>
    private DateTime FirstDate =>
        TimeZoneInfo.ConvertTimeFromUtc(game.Options.StartUtc, game.Options.Zone).AddHours(habits.Place is null ? 0 : -4).Date;

    private void LookInFrom(Place place, int day)
    {
        TimeZoneInfo zone = place.ZoneOn(day);
        DateTime time = place.VisitOn(today, day);
        if (time <= Time.UtcNow)
            return;
        if (zone.Id != Time.Zone.Id)
            game.Travel(zone);
        if (place.LeavesWindowOpen && visits > 0)
            WaitAtTheWindow(time, isAsleep: day % 2 == 0);
        else
            Enter(time);
        Settle();
        visits++;
        int had = PlayerRuntimeData.PlayerSeqLoginDays();
        if (had != visits)
            Fault($"has had {had} login rewards on {visits} days, at {TimeZoneInfo.ConvertTimeFromUtc(time, zone):HH:mm}");
        int paid = PlayerRuntimeData.GetDailyRewardIsReceived().Count(received => received != 0);
        if (paid != Math.Min(visits, PaidDays))
            Fault($"has had {paid} days of his growth package on {visits} days");
        if (PlayerRuntimeData.GetIsReceivedFinalReward() != visits >= PaidDays)
            Fault($"the boosters of the growth package are {(visits < PaidDays ? "early" : "gone")}");
    }

    /// <summary>The game runs on overnight, or the computer sleeps.</summary>
    private void WaitAtTheWindow(DateTime until, bool isAsleep)
    {
        if (isAsleep)
            Time.Doze(until - Time.UtcNow);
        while (Time.UtcNow < until)
            game.App.Step(LongFrame);
    }

    /// <summary>By its cross, the dark around it or the back key.</summary>
    private bool ClosesUnseen(string panel)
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
