using Harborbite.Content.Tables.Levels;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Cooking;

namespace Harborbite.Playtest.Balance;

/// <summary>A row that has been tuned.</summary>
/// <param name="Trouble">Why no hardness brings it into its band; null if one does.</param>
public sealed record Finding(RowPlan Plan, TunedRow Tuned, WinCurve Curve, string? Trouble);

/// <summary>Finds the hardness at which each row of a restaurant is won as often as its plan says, in as few plays as will do.</summary>
/// <param name="play">Has a cook play a row at a hardness; the number tells its tries apart.</param>
public sealed class Tuner(RestaurantPlan restaurant, Func<RowPlan, CookTrial, float, int, Shift> play)
{
    /// <summary>
    /// A band is judged as a whole, so its rows share these plays: the errors of many rows even out, those of a few do not.
    /// </summary>
    private const int PlaysPerBand = 450;

    private const int OpeningPlays = 120;
    private const int MinPlays = 80;
    private const int PlaysPerBandBetween = 160;
    private const int MinPlaysBetween = 50;

    /// <summary>Of so many first plays, every second one probes the curve.</summary>
    private const int ScoutingPlays = 14;

    /// <summary>With so many plays, a row that ends outside its band is not just unlucky.</summary>
    private const int SurePlays = 100;

    /// <summary>A fair row has to be won often enough on whatever plays it is checked: here, a little more often.</summary>
    private const double FairMargin = 0.15;

    private const int FairnessPlays = 100;

    /// <summary>Enough plays for a row that is hardly ever lost.</summary>
    private const int FirstFairnessPlays = 10;

    private const int FewLosses = 1;

    private const float FairnessStep = 0.04f;
    private const float MinFairnessStep = 0.01f;

    private const float NearLimit = 0.05f;
    private const double DefaultSpread = 0.08;

    private readonly List<Finding> findings = [];

    /// <summary>The rows that nobody has set by hand, and that have not been tuned or are to be again.</summary>
    public List<RowPlan> Waiting =>
        [.. Plans.Where(plan => plan.Special?.Hardness is null && restaurant.Tuned[plan] is not { Plays: > 0 })];

    private IEnumerable<RowPlan> Plans => restaurant.Rows.Select(row => row.Plan);

    /// <summary>Has tuned rows wait again. They keep their hardness meanwhile, and their search starts from it.</summary>
    public void Reopen(IEnumerable<RowPlan> plans) =>
        restaurant.Tuned.Update([.. plans.Select(plan => restaurant.Tuned[plan]).OfType<TunedRow>().Select(row => row with { Plays = 0 })]);

    /// <summary>
    /// Tunes the waiting rows and writes each down as it is found. The last sub-levels go first: their plays tell the most.
    /// </summary>
    public IReadOnlyList<Finding> Run(Action<Finding> found)
    {
        foreach (var wave in Waiting.GroupBy(plan => plan.SubLevel).OrderByDescending(wave => wave.Key))
        {
            var searches = wave.OrderByDescending(PlaysFor).Select(plan => (Plan: plan, Curve: Expect(plan))).ToList();
            findings.AddRange(SideBySide.Run(searches, search =>
            {
                Finding finding = Search(search.Plan, search.Curve);
                lock (findings)
                {
                    restaurant.Tuned.Update(finding.Tuned);
                    found(finding);
                }
                return finding;
            }));
        }
        return findings;
    }

    private static string? TroubleWith(RowPlan plan, float hardness, double wins, List<Shift> shifts, bool isSpared)
    {
        if (wins > plan.Band.MaxWins && hardness >= RowPlan.MaxHardness - NearLimit)
            return $"won {wins:P0} of the time even at its hardest: it needs another goal, a prohibition or a steeper recipe";
        if (wins < plan.Band.MinWins && hardness <= RowPlan.MinHardness + NearLimit)
        {
            var reason = shifts.Where(shift => !shift.Won).CountBy(shift => shift.Result).MaxBy(count => count.Value).Key;
            return $"won only {wins:P0} of the time even at its easiest, and lost mostly by {reason}";
        }
        if (shifts.Count < SurePlays || plan.Band.Holds(wins))
            return null;
        if (!isSpared)
            return $"won {wins:P0} of the time: its rounded goal jumps over the band, which another number of customers may mend";

        // A hard key that is spared may be won as often as any other one: its band is judged as a whole.
        if (plan.Band.IsForKey && wins <= Band.Key.MaxWins)
            return null;
        return $"won {wins:P0} of the time, and any harder it is too much at the difficulty's ends: it needs another goal";
    }

    private Finding Search(RowPlan plan, WinCurve curve)
    {
        var search = new RowSearch(curve, plan.AimedWins);
        List<Shift> shifts = [];
        for (int number = 0; number < PlaysFor(plan); number++)
        {
            float tried = number < ScoutingPlays && number % 2 == 0 ? search.Probe : search.Best;
            shifts.Add(play(plan, CookTrial.Of(plan.Band), tried, number));
            search.Note(tried, shifts[^1].Won);
        }

        float aimed = search.Best;
        float hardness = FairHardness(plan, aimed);
        double expected = search.WinsAt(hardness);
        var tuned = new TunedRow
        {
            Level = plan.Level,
            SubLevel = plan.SubLevel,
            Hardness = hardness,
            Wins = (int)Math.Round(100 * expected),
            Plays = shifts.Count,
        };
        return new Finding(plan, tuned, curve, TroubleWith(plan, hardness, expected, shifts, isSpared: hardness < aimed));
    }

    /// <summary>
    /// Whoever wins all the time meets a row at the highest difficulty, and slow hands meet their keys where their losses have brought it.
    /// It gets no harder than the one and the other can bear, and no easier than they need.
    /// </summary>
    private float FairHardness(RowPlan plan, float aimed)
    {
        List<CookTrial> judges = [.. JudgesOf(plan)];
        float hardness = aimed;
        while (hardness > RowPlan.MinHardness && !IsFair(hardness))
            hardness = Math.Max(RowPlan.MinHardness, MathF.Round(hardness - FairnessStep, 2));

        float step = FairnessStep / 2;
        while (hardness < aimed && step >= MinFairnessStep)
        {
            float harder = MathF.Round(hardness + step, 2);
            if (harder < aimed && IsFair(harder))
                hardness = harder;
            step /= 2;
        }
        return hardness;

        bool IsFair(float tried)
        {
            CookTrial? loser = judges.Find(cook => !IsFairTo(cook, plan, tried));
            if (loser is null)
                return true;

            // He will probably find the next one too hard as well, and then the others need not play it.
            judges.Remove(loser);
            judges.Insert(0, loser);
            return false;
        }
    }

    private static IEnumerable<CookTrial> JudgesOf(RowPlan plan)
    {
        if (!plan.Band.IsForKey)
            return [CookTrial.Pressed];
        if (!plan.HasMuchEasierTries)
            return [CookTrial.Pressed, CookTrial.Eased, CookTrial.Stuck];
        return [CookTrial.Pressed, CookTrial.Eased, CookTrial.Stuck, CookTrial.Helped];
    }

    /// <summary>Whether the cook loses few of his first plays, or not too many of all. He plays only until that is certain.</summary>
    private bool IsFairTo(CookTrial cook, RowPlan plan, float hardness)
    {
        int maxLosses = (int)(FairnessPlays * (1 - cook.MinFairRate - FairMargin));
        int losses = 0;
        int played = 0;
        while (losses <= maxLosses)
        {
            if (StaysWithin(FewLosses, FirstFairnessPlays) || StaysWithin(maxLosses, FairnessPlays))
                return true;
            if (!play(plan, cook, hardness, played).Won)
                losses++;
            played++;
        }
        return false;

        // True if the cook could lose all that is left of these plays.
        bool StaysWithin(int max, int plays) => played <= plays && losses + plays - played <= max;
    }

    private int PlaysFor(RowPlan plan)
    {
        int rows = Plans.Count(other => other.Band == plan.Band);
        if (plan.Band.IsBetween)
            return Math.Max(MinPlaysBetween, PlaysPerBandBetween / rows);
        return Math.Max(MinPlays, (plan.Band == Band.Opening ? OpeningPlays : PlaysPerBand) / rows);
    }

    /// <summary>What is to be expected of a row: from its last tuning, or from the levels around it and the rows with its goal.</summary>
    private WinCurve Expect(RowPlan plan)
    {
        var peers = findings.FindAll(finding => CookTrial.Of(finding.Plan.Band) == CookTrial.Of(plan.Band));
        var kin = peers.FindAll(finding => finding.Plan.Goal == plan.Goal);
        List<WinCurve> curves = [.. kin.Select(finding => finding.Curve)];
        double beyondAim = DefaultSpread * Math.Log(plan.AimedWins / (1 - plan.AimedWins));
        if (restaurant.Tuned[plan] is { } before)
            return new WinCurve(before.Hardness + beyondAim, doubt: 0.15, curves);
        var near = peers.FindAll(finding => Math.Abs(finding.Plan.Level - plan.Level) <= 1);
        if (near is [])
            return new WinCurve(plan.GuessedHardness + beyondAim, doubt: 0.35, curves);
        return new WinCurve(MiddleOf(near) + (kin is [] ? 0 : MiddleOf(kin) - MiddleOf(peers)), doubt: 0.18, curves);

        static double MiddleOf(List<Finding> some) => some.Average(finding => finding.Curve.Middle);
    }
}
