/*
 * Runs three groups of seeded trials one after another: kills, damaged files and whole lives. Each
 * group is split into lanes that run side by side, and its results are gathered before the next
 * begins. Called with the victim option, the same verb is instead the child process that a kill
 * trial starts and that dies while playing. Faults and crashes become results, so one bad seed
 * does not stop the rest.
 */
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Saves.Owed;

namespace Harborbite.Playtest.Saves;

/// <summary>Tries to make the game lose progress: kills it while it saves, and starts it on files that are damaged or held.</summary>
public sealed class SavesVerb : IVerb
{
    private const int FaultsShown = 10;

    /// <summary>One kill of so many comes while something is owed to the player.</summary>
    private const int KillsForOneOwed = 4;

    public string Name => "saves";

    public string Usage => $"--kills N --damaged N --lives N [--seed S] "
        + $"(or {KillTrial.VictimOption} FOLDER [{KillTrial.HeldOption}] [{OwedTrial.OwedOption} NAME {OwedTrial.WritesOption} N] "
        + "to be the process that is killed)";

    public string Summary => "Kills a process while it saves, or while something is owed to the player, and starts on damaged files, and "
        + "beside another program that holds them; fails on any loss, crash or overwritten file, and on what comes twice.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        // This comes before anything is printed or counted, because OwedTrial takes whatever its
        // child writes to standard output as a complaint.
        if (arguments.Text(KillTrial.VictimOption) is { } folder)
        {
            if (arguments.Text(OwedTrial.OwedOption) is { } owed)
                OwedTrial.PlayVictim(folder, owed, arguments.Number<int>(OwedTrial.WritesOption));
            else
                KillTrial.PlayVictim(folder, arguments.Has(KillTrial.HeldOption), output);
            return new Verdict(false, "nobody killed this process");
        }

        var firstSeed = arguments.Number<int>("--seed", 1);
        var validSave = FinishedPlayer.SaveFile();
        var kills = RunTrials(arguments.Number<int>("--kills"), firstSeed, (seed, saves) => Kill(seed, validSave, saves));
        var damaged = RunTrials(
            arguments.Number<int>("--damaged"), firstSeed, (seed, saves) => DamageTrial.Run(validSave, saves, new Random(seed)));
        using var warm = new WarmContents();
        var lives = RunTrials(
            arguments.Number<int>("--lives"), firstSeed, (seed, _) => warm.Lend(content => LifeTrial.Run(seed, content)));
        // Only the first few faults are printed, but the verdict counts them all.
        var faults = kills.Concat(damaged).Concat(lives).Where(result => result.IsFault).ToList();
        foreach (var fault in faults.Take(FaultsShown))
            output.WriteLine(fault.Outcome);
        return new Verdict(
            faults.Count == 0, $"{faults.Count} faults; {kills.Count} kills ({CountOutcomes(kills)}); "
            + $"{damaged.Count} damaged ({CountOutcomes(damaged)}); {lives.Count} lives ({CountOutcomes(lives)})");
    }

    /// <summary>
    /// Seeds divisible by four go to OwedTrial, divided by four so that its numbers stay
    /// consecutive: seeds 4, 8 and 12 become 1, 2 and 3, which lets it go through its cases in
    /// turn. It makes a folder of its own and leaves the lane's alone.
    /// </summary>
    private static TrialResult Kill(int seed, byte[] validSave, SaveFolder folder) =>
        seed % KillsForOneOwed == 0 ? OwedTrial.Run(seed / KillsForOneOwed) : KillTrial.Run(validSave, folder, new Random(seed));

    /// <summary>Runs a trial for each seed. A core keeps its folder from trial to trial.</summary>
    private static List<TrialResult> RunTrials(int count, int firstSeed, Func<int, SaveFolder, TrialResult> trial)
    {
        // Adding one keeps the chunk size above zero, which Chunk demands, and the lanes no more
        // than the cores: 10 seeds on 4 cores give chunks of 3, 3, 3 and 1.
        var lanes = Enumerable.Range(firstSeed, count).Chunk(count / Environment.ProcessorCount + 1);
        return [.. SideBySide.Run(lanes, RunLane).SelectMany(results => results)];

        List<TrialResult> RunLane(IEnumerable<int> seeds)
        {
            using var folder = new SaveFolder();
            return [.. seeds.Select(seed => RunTrial(seed, () => trial(seed, folder)))];
        }
    }

    private static TrialResult RunTrial(int seed, Func<TrialResult> trial)
    {
        try
        {
            var result = trial();
            // With the seed in the message, a fault can be tried again alone, by giving that seed
            // and a count of 1.
            return result.IsFault ? TrialResult.Fault($"seed {seed}: {result.Outcome}") : result;
        }
        catch (Exception crash)
        {
            return TrialResult.Fault($"seed {seed}: {crash}");
        }
    }

    /// <summary>
    /// Sound results are grouped by their outcome text and sorted by it, as in "3 with a spun
    /// wheel, 2 with an ordered pack" put in alphabetical order.
    /// </summary>
    private static string CountOutcomes(List<TrialResult> results) => string.Join(
        ", ",
        results.Where(result => !result.IsFault).CountBy(result => result.Outcome)
            .OrderBy(kind => kind.Key).Select(kind => $"{kind.Value} {kind.Key}"));
}

/// <summary>What became of one trial: the kind of its good end, or what went wrong.</summary>
public sealed record TrialResult(string Outcome, bool IsFault = false)
{
    public static TrialResult Fault(string what) => new(what, true);
}
