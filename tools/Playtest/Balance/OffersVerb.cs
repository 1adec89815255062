using Harborbite.Analytics;
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;
using Harborbite.Items;
using Harborbite.Level;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Balance;

/// <summary>
/// Lets the time run out for slow hands, and for who has bought no upgrades. A good cook then goes on with the seconds that the game sells,
/// whether it offers them there or not.
/// </summary>
public sealed class OffersVerb : IVerb
{
    private const int DefaultTries = 1;

    /// <summary>Of the offers, a good cook wins at least this share.</summary>
    private const double MinWonShare = 0.7;

    /// <summary>Of the levels that he would have won, at most this share gets no offer.</summary>
    private const double MaxRefusedShare = 0.05;

    private static readonly IReadOnlyList<CookTrial> losers = [CookTrial.Slow, CookTrial.Bare, CookTrial.Average];

    public string Name => "offers";

    public string Usage => "[--restaurant N] [--tries T] [--seed S]";

    public string Summary => "Whether more time is offered after a loss where a good cook can still win with it, and only there.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        int tries = arguments.Number<int>("--tries", DefaultTries);
        int wanted = arguments.Number<int>("--restaurant", 0);
        using var rehearsals = new Rehearsals(series: $"{Name} {arguments.Number<int>("--seed", 1)}");
        List<LevelInfo> levels = Places.Ask(() =>
            CDManager.Table<LevelInfoTable>().Rows.Where(level => level.HasTime() && (wanted == 0 || wanted == level.region)));
        var plays = from level in levels from loser in losers from number in Enumerable.Range(0, tries) select (level, loser, number);
        List<(GoalType Goal, Second Second)> losses = [.. SideBySide
            .Run(plays, play => (play.level.Goal, Second: rehearsals.Play(play.level, play.loser, play.number, GoOn)))
            .Where(play => play.Second is not null).Select(play => (play.Goal, play.Second!))];
        foreach (var goal in losses.GroupBy(loss => loss.Goal, loss => loss.Second))
            output.WriteLine($"{goal.Key,-16}{Tell([.. goal])}");

        List<Second> all = [.. losses.Select(loss => loss.Second)];
        double won = Share(all.FindAll(second => second.IsOffered), second => second.IsWon);
        double denied = Share(all.FindAll(second => second.IsWon), second => !second.IsOffered);
        return new Verdict(won >= MinWonShare && denied <= MaxRefusedShare, Tell(all));
    }

    private static string Tell(List<Second> tries)
    {
        List<Second> offers = tries.FindAll(second => second.IsOffered), others = tries.FindAll(second => !second.IsOffered);
        return $"{offers.Count,5} offers, of which {Wins(offers)} win; {others.Count,5} losses without, of which {Wins(others)} would have";

        static int Wins(List<Second> of) => of.Count(second => second.IsWon);
    }

    private static double Share(List<Second> of, Func<Second, bool> counts) => of is [] ? 0 : of.Average(second => counts(second) ? 1 : 0);

    /// <summary>What comes of more time, or null if it was not the time that ran out.</summary>
    private static Second? GoOn(GameDriver game, Shift lost)
    {
        if (lost.Result != ECheckResult.ECR_TimeOverFail)
            return null;
        game.Find(Common.GameFailReasonPanel).Destroy();
        int seconds = CDManager.Table<BoosterInfoTable>().GetEffect((int)EProp.EP_PropAddTime)!.addTime;
        bool isOffered = BestCase.CanWinWith(0, seconds);
        PropManager.UseProp((int)EProp.EP_PropAddTime, BoostUsedLocation.LEVEL_FAIL, Force: true);
        game.Level.UsePropReturnGame();
        return new Second(isOffered, new Cook(game, CookSkill.Good) { LongestFrame = Cook.CheapFrame }.Play().Won);
    }

    private sealed record Second(bool IsOffered, bool IsWon);
}
