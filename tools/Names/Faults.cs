namespace Harborbite.Names;

/// <summary>A line of a file.</summary>
public readonly record struct Place(string File, int Line)
{
    public override string ToString() => $"{File}({Line})";
}

/// <summary>The mistakes of a run, each in the form of a compiler's error.</summary>
public sealed class Faults : List<string>
{
    public void Add(Place place, string message) => Add($"{place}: error CONTENT: {message}");
}
