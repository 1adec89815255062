/*
 * Runs the chosen measurements in turn and fails if a judged figure misses its limit. One that
 * asks for cold processes goes through MeasureCold, which starts this verb again with the cold
 * option; that process prints its figures as one line of JSON, and MeasureInNewProcess reads them
 * back. Both ends of this exchange must change together.
 */
using System.Text.Json;
using Harborbite.Playtest.Commands;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Bench;

/// <summary>Takes every measurement, one after the other so that they do not disturb each other.</summary>
public sealed class BenchVerb : IVerb
{
    private const string ColdOption = "--cold";

    public string Name => "bench";

    public string Usage => $"[--only NAME] [--judge all|untimed] (or {ColdOption} NAME to be the newly started process)";

    public string Summary => "Measures speed and memory; fails on a number that is missed.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        IReadOnlyList<IMeasurement> all = Discovery.All<IMeasurement>();
        // The new process measures directly and returns here, before the loop that would start
        // further processes. It succeeds even if a limit is missed, since the judging is left to
        // its parent.
        if (arguments.Text(ColdOption) is { } name)
        {
            output.WriteLine(JsonSerializer.Serialize(all.Single(measurement => measurement.Name == name).Measure()));
            return new Verdict(true, "measured");
        }

        bool judgesTimes = arguments.Text("--judge") switch
        {
            null or "all" => true,
            "untimed" => false,
            _ => throw new UsageException("--judge is \"all\" or \"untimed\"."),
        };
        var judged = new List<Figure>();
        foreach (IMeasurement measurement in arguments.Only(all, measurement => measurement.Name))
        {
            foreach (Figure figure in measurement.ColdProcesses > 0 ? MeasureCold(measurement) : measurement.Measure())
            {
                string outcome = "noted ";
                // With "untimed", a timed figure is still judged if it is far off. Figures merely
                // noted never reach the verdict.
                if (figure.IsJudged && (judgesTimes || !figure.IsTimed || figure.IsFarOff))
                {
                    outcome = figure.Held ? "held  " : "MISSED";
                    judged.Add(figure with { Name = $"{measurement.Name} {figure.Name}" });
                }
                output.WriteLine($"{outcome} {measurement.Name}: {figure} ({figure.Limit})");
            }
        }

        int missed = judged.Count(figure => !figure.Held);
        return new Verdict(missed == 0, $"{missed} of {judged.Count} missed; {string.Join("; ", judged)}");
    }

    /// <summary>
    /// Stops as soon as all figures hold: of three allowed processes, the third is not started if
    /// the second settles it. Figures are paired by position, so a measurement must return them in
    /// the same order each time.
    /// </summary>
    private Figure[] MeasureCold(IMeasurement measurement)
    {
        Figure[] best = MeasureInNewProcess(measurement);
        int taken = 1;
        while (taken < measurement.ColdProcesses && best.Any(figure => !figure.Held))
        {
            best = [.. best.Zip(MeasureInNewProcess(measurement), BestOf)];
            taken++;
        }
        return best;

        static Figure BestOf(Figure one, Figure again) => one.Series is { } series ? series.BestWith(again.Series!).Worst() : again;
    }

    private Figure[] MeasureInNewProcess(IMeasurement measurement)
    {
        using var process = OwnProcess.Start(Name, ColdOption, measurement.Name);
        // Reading to the end comes before waiting for the exit, as a process blocked on a full
        // pipe would never exit.
        string answer = Watchdog.WaitForOthers(process.StandardOutput.ReadToEnd);
        process.WaitForExit();
        return process.ExitCode == 0
            ? JsonSerializer.Deserialize<Figure[]>(answer.Split('\n')[0])!
            : throw new InvalidOperationException($"The measurement \"{measurement.Name}\" failed:\n{answer}");
    }
}
