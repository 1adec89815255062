namespace Harborbite.Playtest.Bench;

/// <summary>Samples that each have to stay below a limit, such as the milliseconds of every frame of a game.</summary>
public sealed record Series(string Name, double[] Samples, double Limit)
{
    /// <summary>Each sample at its best: what a frame does comes again in every run, what other programs do to it does not.</summary>
    public Series BestWith(Series again) => Samples.Length == again.Samples.Length
        ? this with { Samples = [.. Samples.Zip(again.Samples, Math.Min)] }
        : throw new InvalidOperationException($"Two runs of \"{Name}\" differ: {Samples.Length} and {again.Samples.Length} samples.");

    public Figure Worst()
    {
        int late = Samples.Count(sample => sample > Limit);
        string name = $"worst of {Samples.Length} {Name}, {late} of them too slow,";
        return Figure.AtMost(name, Samples.Max(), Limit, "ms") with { Series = this };
    }
}
