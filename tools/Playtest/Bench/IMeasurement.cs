namespace Harborbite.Playtest.Bench;

/// <summary>Measures numbers that the game has to hold. Every class that implements this is found by itself.</summary>
public interface IMeasurement
{
    /// <summary>The name that "--only" takes.</summary>
    string Name { get; }

    /// <summary>
    /// In how many processes of its own, in which no code has run yet, it is taken at most; with none it is taken in this one. More
    /// than one are for a <see cref="Series"/>, until its best samples hold.
    /// </summary>
    int ColdProcesses => 0;

    IEnumerable<Figure> Measure();
}

/// <summary>A measured number beside its limit.</summary>
public sealed record Figure(string Name, double Value, string Unit, string Limit, bool Held)
{
    private const double FarOff = 10;

    /// <summary>False for a number that is printed beside its limit, but cannot fail the bench.</summary>
    public bool IsJudged { get; init; } = true;

    /// <summary>So far beyond its limit that no slow or busy machine explains it.</summary>
    public bool IsFarOff { get; init; }

    /// <summary>Whether it depends on the speed of the machine, and on what else runs there.</summary>
    public bool IsTimed => (Unit is "s" or "ms") || Unit.StartsWith("times ");

    /// <summary>What the figure sums up, if it can be measured again sample by sample.</summary>
    public Series? Series { get; init; }

    public static Figure AtMost(string name, double value, double limit, string unit) =>
        new(name, value, unit, $"at most {limit:0.##}", value <= limit) { IsFarOff = value > limit * FarOff };

    public static Figure AtLeast(string name, double value, double limit, string unit) =>
        new(name, value, unit, $"at least {limit:0.##}", value >= limit) { IsFarOff = value * FarOff < limit };

    public override string ToString() => $"{Name} {Value:0.##} {Unit}";
}
