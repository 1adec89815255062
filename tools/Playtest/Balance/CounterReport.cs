using Harborbite.Content.Tables.Levels;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Balance;

/// <summary>
/// Whether a restaurant's keys keep the hands full: how long its counter is empty, and how long two guests or more wait there.
/// </summary>
public sealed class CounterReport(IReadOnlyList<RowRecord> keys) : IKeysReport
{
    private const double MaxEmptyShare = 0.08;

    /// <summary>In the first restaurant the lessons take their time.</summary>
    private const double MaxEmptyAtFirst = 0.12;

    private const double MaxEmptyWhenUpgraded = 0.15;
    private const double MaxEmptyWhenLost = 0.05;
    private const double MinBusyShare = 0.6;
    private const double MaxIdleAtFirst = 0.3;
    private const double MaxIdleInKey = 0.4;

    /// <summary>In each play of a restaurant's first level: who leaves because a device is too slow for what is ordered.</summary>
    private const double MaxLostToDevices = 0.25;

    /// <summary>A key that seems to leave the hands idle, or customers to slow devices, is played so often.</summary>
    private const int TriesInDoubt = 40;

    /// <summary>So many seconds at the counter tell how it is there.</summary>
    private const double SureSeconds = 300;

    /// <summary>Nobody has less to wait for than who plays well and has bought everything.</summary>
    private static readonly CookTrial upgraded = new("upgraded good", CookSkill.Good, Upgrades.Full);

    /// <summary>By himself, so that one key's many plays do not count for all of them.</summary>
    private static readonly CookTrial doubted = CookTrial.Average with { Name = "average, in doubt" };

    private static readonly IReadOnlyList<CookTrial> trials = [CookTrial.Average, upgraded, CookTrial.Slow];

    public static string Heading { get; } =
        string.Join(" | ", trials.Select(trial => trial.Name).Append("average, lost").Select(who => $"{who}: no order, two or more, idle"))
        + " | average, first keys: idle | most idle key";

    public string Line => string.Join(" | ", trials.Select(TimeOf).Append(TimeOfLosses).Select(Describe))
        + $" | {IdleAtFirst:P0} | {MostIdleKey.Row.Name} {IdleShare(MostIdleKey):P0} | "
        + $"wins {keys.Average(key => key.Rate(CookTrial.Average)):P0}, {TimeOf(CookTrial.Average).Seconds / Plays:0} s and "
        + $"{keys.Average(key => key.Sample(CookTrial.Average).Average(shift => shift.Gold)):0} gold a level";

    private int Plays => keys.Sum(key => key.Sample(CookTrial.Average).Count);

    private bool IsFirstRestaurant => keys.All(key => key.Row.region == Band.FirstRestaurant);

    /// <summary>In restaurants' openings, whose few dishes and devices must not begin with waiting.</summary>
    private double IdleAtFirst => keys.GroupBy(key => key.Row.region)
        .SelectMany(restaurant => restaurant.OrderBy(key => key.Row.lvl).Take(Band.OpeningLevels)).Average(IdleShare);

    private RowRecord MostIdleKey => keys.MaxBy(IdleShare)!;

    private CounterTime TimeOfLosses => TimeOf(keys.SelectMany(key => key.Sample(CookTrial.Average)).Where(shift => !shift.Won));

    /// <summary>Has the cooks play a key so often, as far as they have not yet.</summary>
    public static void Play(RowRecord key, int tries)
    {
        foreach (CookTrial trial in trials)
            key.PlayUpTo(tries, trial);
        if (IsTooIdle(key) || (key.IsInNewRestaurant && LostToDevices(key) > 0))
            key.PlayUpTo(TriesInDoubt, doubted);
        if (IsTooIdle(key) || IsTooSlow(key))
            key.PlayUpTo(RowRecord.VerdictTries, doubted);
    }

    public IEnumerable<string> Misses()
    {
        double mostEmpty = IsFirstRestaurant ? MaxEmptyAtFirst : MaxEmptyShare;
        CounterTime usual = TimeOf(CookTrial.Average);
        if (usual.Share(usual.Empty) > mostEmpty)
            yield return $"the counter is empty for {usual.Share(usual.Empty):P0} of the keys' time, {mostEmpty:P0} allowed";
        if (usual.Share(usual.Busy) < MinBusyShare)
            yield return $"two guests wait for only {usual.Share(usual.Busy):P0} of the keys' time, {MinBusyShare:P0} wanted";
        if (IdleAtFirst > MaxIdleAtFirst)
            yield return $"the first keys leave nothing to do for {IdleAtFirst:P0} of the time, {MaxIdleAtFirst:P0} allowed";
        foreach (RowRecord key in keys.Where(IsTooIdle))
            yield return $"{key.Row.Name} leaves nothing to do for {IdleShare(key):P0} of the time, {MaxIdleInKey:P0} allowed";
        foreach (RowRecord key in keys.Where(IsTooSlow))
            yield return $"{key.Row.Name} loses {LostToDevices(key):0.0} guests a play to slow devices, {MaxLostToDevices:0.0#} allowed";
        CounterTime best = TimeOf(upgraded);
        if (best.Share(best.Empty) > MaxEmptyWhenUpgraded)
            yield return $"who plays well waits at an empty counter for {best.Share(best.Empty):P0}, {MaxEmptyWhenUpgraded:P0} allowed";
        CounterTime lost = TimeOfLosses;
        if (lost.Seconds > SureSeconds && lost.Share(lost.Empty) > MaxEmptyWhenLost)
            yield return $"keys are lost at a counter that is empty for {lost.Share(lost.Empty):P0}, {MaxEmptyWhenLost:P0} allowed";
    }

    private static string Describe(CounterTime time) =>
        $"{time.Share(time.Empty):P0}, {time.Share(time.Busy):P0}, {time.Share(time.Idle):P0}";

    /// <summary>The very first level does not count: it is a lesson with three guests, and reading it takes the time.</summary>
    private static double IdleShare(RowRecord key)
    {
        if (key.Row is { region: Band.FirstRestaurant, lvl: 1 })
            return 0;
        CounterTime time = TimeOf(Judged(key));
        return time.Share(time.Idle);
    }

    private static bool IsTooIdle(RowRecord key) => IdleShare(key) > MaxIdleInKey;

    private static bool IsTooSlow(RowRecord key) => key.IsInNewRestaurant && LostToDevices(key) > MaxLostToDevices;

    private static double LostToDevices(RowRecord key) => Judged(key).Average(shift => shift.LostToDevices);

    private static List<Shift> Judged(RowRecord key) => key.Sample(key.Tries(doubted) > 0 ? doubted : CookTrial.Average);

    private static CounterTime TimeOf(IEnumerable<Shift> shifts) => CounterTime.Of(shifts.Select(shift => shift.Counter));

    private CounterTime TimeOf(CookTrial trial) => TimeOf(keys.SelectMany(key => key.Sample(trial)));
}
