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
        List<LevelInfo> levels = Places.ReadList(() =>
            CDManager.Table<LevelInfoTable>().Rows.Where(level => wanted == 0 || wanted == level.region));
        if (levels is [])
            throw new UsageException($"There are no levels for restaurant {wanted}.");
        List<LevelInfo> timed = levels.FindAll(level => level.HasTime());
        var plays = from level in timed from loser in losers from number in Enumerable.Range(0, tries) select (level, loser, number);
        IReadOnlyList<Continuation?> continuations = SideBySide.Run(plays, play =>
            rehearsals.Play(play.level, play.loser, play.number, (game, lost) => Continue(game, lost, play.level.Goal)));
        List<Continuation> all = [.. continuations.OfType<Continuation>()];
        foreach (var goal in all.GroupBy(continuation => continuation.Goal))
            output.WriteLine($"{goal.Key,-16}{Describe([.. goal])}");
        return new Verdict(AreOffersRight(all), Describe(all));
    }

    internal static bool AreOffersRight(List<Continuation> all)
    {
        List<Continuation> offered = all.FindAll(continuation => continuation.IsOffered);
        List<Continuation> won = all.FindAll(continuation => continuation.IsWon);
        int offeredAndWon = offered.Count(continuation => continuation.IsWon);
        return offeredAndWon >= MinWonShare * offered.Count && won.Count - offeredAndWon <= MaxRefusedShare * won.Count;
    }

    private static string Describe(List<Continuation> continuations)
    {
        List<Continuation> offered = continuations.FindAll(continuation => continuation.IsOffered);
        List<Continuation> others = continuations.FindAll(continuation => !continuation.IsOffered);
        return $"{offered.Count,5} offers, of which {CountWins(offered)} win; "
            + $"{others.Count,5} losses without, of which {CountWins(others)} would have";

        static int CountWins(List<Continuation> some) => some.Count(continuation => continuation.IsWon);
    }

    /// <summary>What comes of more time, or null if it was not the time that ran out.</summary>
    private static Continuation? Continue(GameDriver game, Shift lost, GoalType goal)
    {
        if (lost.Result != ECheckResult.ECR_TimeOverFail)
            return null;
        game.Find(Common.GameFailReasonPanel).Destroy();
        int seconds = CDManager.Table<BoosterInfoTable>().GetEffect((int)EProp.EP_PropAddTime)!.addTime;
        bool isOffered = BestCase.CanWinWith(0, seconds);
        PropManager.UseProp((int)EProp.EP_PropAddTime, BoostUsedLocation.LEVEL_FAIL, Force: true);
        game.Level.UsePropReturnGame();
        Shift continued = new Cook(game, CookSkill.Good) { LongestFrame = Cook.CheapFrame }.Play();
        return new Continuation(goal, isOffered, continued.Won);
    }

    /// <summary>How a lost level went on with more time, and whether the game offers that time.</summary>
    internal sealed record Continuation(GoalType Goal, bool IsOffered, bool IsWon);
}
