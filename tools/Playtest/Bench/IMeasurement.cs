namespace Harborbite.Playtest.Bench;

/// <summary>Measures numbers that the game has to hold. Every class that implements this is found by itself.</summary>
public interface IMeasurement
{
    /// <summary>The name that "--only" takes.</summary>
    string Name { get; }

    /// <summary>Set by the one measurement that has to run before any other has warmed the process up.</summary>
    bool NeedsColdProcess => false;

    IEnumerable<Figure> Measure();
}

/// <summary>A measured number beside its limit.</summary>
public sealed record Figure(string Name, double Value, string Unit, string Limit, bool Held)
{
    public static Figure AtMost(string name, double value, double limit, string unit) =>
        new(name, value, unit, $"at most {limit:0.##}", value <= limit);

    public static Figure AtLeast(string name, double value, double limit, string unit) =>
        new(name, value, unit, $"at least {limit:0.##}", value >= limit);

    public override string ToString() => $"{Name} {Value:0.##} {Unit}";
}
