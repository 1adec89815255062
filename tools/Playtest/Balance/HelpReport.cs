namespace Harborbite.Playtest.Balance;

/// <summary>
/// Whether help helps: how often each cook wins a restaurant's keys when he comes to them as usual, after a run of losses, and in a much
/// easier try.
/// </summary>
public sealed class HelpReport(IReadOnlyList<RowRecord> keys) : IKeysReport
{
    /// <summary>The share of the keys that the slow cook wins in their much easier tries.</summary>
    private const double MinHelpedRate = 0.85;

    /// <summary>Chance alone hardly ever lowers a rate by more than so many standard errors.</summary>
    private const double SureErrors = 3;

    private static readonly IReadOnlyList<(CookTrial Usual, CookTrial Stuck, CookTrial Helped)> cooks =
    [
        (CookTrial.Slow, CookTrial.Stuck, CookTrial.Helped),
        .. from cook in new[] { CookTrial.Average, CookTrial.Good }
           select (cook, cook.AfterLosses($"stuck {cook.Name}"), cook.InMuchEasierTry($"helped {cook.Name}")),
    ];

    public static string Heading { get; } = string.Join(" | ", cooks.Select(cook => $"{cook.Usual.Name}: usual | stuck | helped"));

    public string Line => string.Join(" | ", Trials.Select(trial => $"{Rate(trial):P0}"));

    private static IEnumerable<CookTrial> Trials => cooks.SelectMany(cook => new[] { cook.Usual, cook.Stuck, cook.Helped });

    /// <summary>Has all cooks play a key so often, as far as they have not yet.</summary>
    public static void Play(RowRecord key, int tries)
    {
        foreach (CookTrial trial in Trials)
            key.PlayUpTo(tries, trial);
    }

    public IEnumerable<string> Misses()
    {
        foreach (var (usual, stuck, helped) in cooks)
        {
            foreach (CookTrial eased in new[] { stuck, helped }.Where(eased => IsWorse(eased, usual)))
                yield return $"help does harm: the {eased.Name} cook wins {Rate(eased):P0} of the keys, and {Rate(usual):P0} without it";
        }

        // An event's levels have no much easier tries: there, only the falling difficulty helps.
        if (!keys.All(key => key.Row.IsCityLevel()))
            yield break;
        if (Rate(CookTrial.Helped) < MinHelpedRate)
            yield return $"a much easier try is not easy: slow hands win only {Rate(CookTrial.Helped):P0} of them";
        foreach (RowRecord key in keys.Where(key => key.Rate(CookTrial.Helped) <= CookTrial.Helped.MinFairRate))
            yield return $"{key.Row.Name} is a wall to slow hands: they win {key.Rate(CookTrial.Helped):P0} of their much easier tries";
    }

    private double? Rate(CookTrial trial) => keys.Average(key => key.Rate(trial));

    private bool IsWorse(CookTrial eased, CookTrial usual) =>
        Rate(usual) - Rate(eased) > SureErrors * Math.Sqrt(Variance(usual) + Variance(eased));

    private double Variance(CookTrial trial) => Rate(trial) is { } rate ? rate * (1 - rate) / keys.Sum(key => key.Sample(trial).Count) : 0;
}
