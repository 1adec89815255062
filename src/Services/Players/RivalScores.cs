using Harborbite.Services.Calendar;

namespace Harborbite.Services.Players;

/// <summary>
/// What rivals score in a kind of contest. A score depends on nothing but run, rival and time, so it never falls and needs no record.
/// </summary>
/// <param name="Min">What the laziest reaches in a whole run.</param>
/// <param name="Max">What the keenest reaches.</param>
/// <param name="Step">The points by which scores rise in this contest.</param>
public sealed record RivalScores(int Min, int Max, int Step)
{
    /// <summary>How far a rival may leave his usual form in one run.</summary>
    private const double Luck = 0.15;

    /// <param name="joined">When the player came in. The rivals begin with him, and have as much less time.</param>
    public int Of(CastMember rival, Run run, DateTime joined, DateTime now)
    {
        Random random = Cast.RandomFor(run.Mark, rival.Id);
        double form = Math.Clamp(rival.Zeal + Luck * (2 * random.NextDouble() - 1), 0, 1);
        double pace = 0.7 + 0.6 * random.NextDouble();
        double time = (run.End - joined) / (run.End - run.Start);
        double passed = Math.Clamp((now - joined) / (run.End - joined), 0, 1);

        // Few are very keen: who plays a little every day ends in the middle, and who plays a lot still has somebody to beat.
        double scoreOfWholeRun = Min + (Max - Min) * form * form * form;
        double score = scoreOfWholeRun * Math.Clamp(time, 0, 1) * Math.Pow(passed, pace);
        return (int)(score / Step) * Step;
    }
}
