/*
 * Measures how long a hurried player needs from the title to the next level's card, on a plain day
 * and on days when contest prizes wait. LookInAfter jumps some days ahead, clicks away what comes
 * up and returns the seconds with the names of the panels in the order seen. The one test calls it
 * three times on the same game, each time from where the last call stopped, and holds the two
 * prize days against the plain one.
 */
using Harborbite.City;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Events.Contests;
using Harborbite.Events.FruitRun;
using Harborbite.Events.GoldenHat;
using Harborbite.Events.Tournament;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using static Harborbite.Playtest.Maps.ContestWays;

namespace Harborbite.Tests.City;

/// <summary>Somebody who has three minutes, clicks on whatever comes up, and wants to play.</summary>
public sealed class LookInTests : IDisposable
{
    private const int Keys = 125;
    /// <summary>
    /// It has to fit Keys, since this is the button of the level that follows after so many keys.
    /// </summary>
    private const string NextLevel = "SelBtn-2-36";
    private const double MaxSecondsForPrizes = 15;

    /// <summary>How long he looks at a quiet map before he goes on.</summary>
    private const double GlanceSeconds = 0.5;

    /// <summary>
    /// The jumps of 1, 2 and 3 days add up from here to Wednesday, Friday and Monday, so another
    /// start date would miss the days on which the contests pay out.
    /// </summary>
    private static readonly DateTime tuesday = new(2027, 3, 2, 9, 0, 0, DateTimeKind.Utc);

    /// <summary>Where he clicks, the first that answers.</summary>
    private static readonly IReadOnlyList<string> buttons =
    [
        $"{Common.DailyRewardPanel}/BG/ClaimBtn", Common.RewardsPanel, "EventGetRewardPanel",
        $"{Common.FruitRunPanel}/BG/Result/ClaimButton", "BG/CloseBtn",
    ];

    private readonly GameDriver game = new(new DriverOptions { StartUtc = tuesday });

    private static TournamentActivity Tournament => TournamentActivity.Instance;

    private static FruitRunDataMgr Race => FruitRunDataMgr.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_prizes_of_the_week_s_contests_take_less_than_15_seconds_on_the_way_to_the_next_level()
    {
        game.EnterContest(Tournament, Keys);
        game.Join(Tournament);
        Announcing.Resume("fruitrun");
        game.WaitUntil(() => Race.GetActivityStatus() == EventActivityStatus.isWaitRegister);
        game.Join(Race);
        Race.CheckAndUpdateLocalInfo();
        Race.SetPlayerSelectIndex(3);
        ReportWin(Tournament.GetTopRankActivityLevelInfo()!);
        ReportWin(combos: 300);
        (double ordinary, List<string> seen) = LookInAfter(days: 1);
        Assert.Equal(Common.DailyRewardPanel, seen[0]);

        (double friday, seen) = LookInAfter(days: 2);
        Assert.Equal([Common.DailyRewardPanel, Common.StageClearEventDialog, Common.FruitRunPanel], seen.Take(3));
        // The plain day is taken off, so the limit holds for the prizes alone and not for the
        // daily reward and the walk to the level.
        Assert.InRange(friday - ordinary, 0, MaxSecondsForPrizes);

        game.Restart();
        game.EnterContest(GoldenHatActivity.Instance, Keys);
        game.Join(GoldenHatActivity.Instance);
        for (int win = 0; win < 20; win++)
            ReportWin(level: 30 + win);
        (double monday, seen) = LookInAfter(days: 3);
        Assert.Equal([Common.DailyRewardPanel, Common.ScoreRankDialog], seen.Take(2));
        Assert.InRange(monday - ordinary, 0, MaxSecondsForPrizes);
    }

    /// <summary>From the title to the next level's card: how long it takes, and what comes up on the way.</summary>
    private (double Seconds, List<string> Seen) LookInAfter(int days)
    {
        game.Seconds(1);
        game.Restart(TimeSpan.FromDays(days));
        game.WaitForTitle();
        // The last login reward is dated yesterday, so that today's is due on each of the three
        // visits and the times can be compared.
        PlayerRuntimeData.PlayerLastLoginReward(PlayerDay.Today.AddDays(-1));
        game.Tap(GameDriver.PlayButton);
        double start = game.SecondsPlayed;
        double busy = game.SecondsPlayed;
        List<string> seen = [];
        // Each look that finds the player not free moves busy up to now, so the loop ends only
        // after half a second without anything in the way.
        while (game.SecondsPlayed < busy + GlanceSeconds)
        {
            game.Frames(6);
            if (!Global.IsPlayerFree)
                busy = game.SecondsPlayed;
            // The plain rewards panel is clicked away but not listed, as it would push the panels
            // that the test expects out of their places.
            if (Aim.TopPanel is { } panel && panel.Node.Name != Common.RewardsPanel && !seen.Contains(panel.Node.Name))
                seen.Add(panel.Node.Name);
            // The order of the list decides: claim buttons stand before the general close button,
            // so a prize is claimed and not closed. One look makes one tap at most.
            if (buttons.FirstOrDefault(game.CanTap) is { } button)
                game.Tap(button);
        }
        game.Tap(NextLevel);
        game.WaitFor(Common.LevelSelectPanel);
        return (game.SecondsPlayed - start, seen);
    }
}
