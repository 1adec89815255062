namespace Harborbite.Kitchen.Description;

/// <summary>A lesson for taps that came to nothing, since something else has to come first.</summary>
public sealed class HintSpec
{
    /// <summary>The number under which the tutorials know it.</summary>
    public int Number { get; set; }

    /// <summary>The fixtures that are tapped. Their food finds nothing to go onto, although a place is free.</summary>
    public List<string> Taps { get; set; } = [];

    /// <summary>In place of that: what the tapped slot's own food still lacks.</summary>
    public List<int> Lacks { get; set; } = [];

    /// <summary>What it holds already.</summary>
    public List<int> Holds { get; set; } = [];

    /// <summary>The row whose done food comes first. The lesson is only for those who have some waiting there.</summary>
    public string? First { get; set; }

    /// <summary>Whoever has already used this fixture needs no lesson.</summary>
    public string? KnownBy { get; set; }
}
