using Harborbite.Playtest.Commands;

namespace Harborbite.Playtest.Bench;

/// <summary>Takes every measurement, one after the other so that they do not disturb each other.</summary>
public sealed class BenchVerb : IVerb
{
    public string Name => "bench";

    public string Usage => "[--only NAME]";

    public string Summary => "Measures speed and memory; fails on a number that is missed.";

    public Verdict Run(Arguments arguments, TextWriter output)
    {
        var figures = new List<Figure>();
        IReadOnlyList<IMeasurement> chosen = arguments.Only(Discovery.All<IMeasurement>(), measurement => measurement.Name);
        foreach (IMeasurement measurement in chosen.OrderByDescending(measurement => measurement.NeedsColdProcess))
        {
            foreach (Figure figure in measurement.Measure())
            {
                output.WriteLine($"{(figure.Held ? "held  " : "MISSED")} {measurement.Name}: {figure} ({figure.Limit})");
                figures.Add(figure with { Name = $"{measurement.Name} {figure.Name}" });
            }
        }

        int missed = figures.Count(figure => !figure.Held);
        return new Verdict(figures.Count > 0 && missed == 0, $"{missed} of {figures.Count} missed; {string.Join("; ", figures)}");
    }
}
