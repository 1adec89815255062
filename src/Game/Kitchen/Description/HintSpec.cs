namespace Harborbite.Kitchen.Description;

/// <summary>A lesson for taps that came to nothing, although a place is free: something else has to lie there first.</summary>
public sealed class HintSpec
{
    /// <summary>The number under which the tutorials know it.</summary>
    public int Number { get; set; }

    /// <summary>The fixtures whose food then finds nothing to go onto.</summary>
    public List<string> Taps { get; set; } = [];

    /// <summary>The row whose done food comes first. The lesson is only for those who have some waiting there.</summary>
    public string? First { get; set; }

    /// <summary>Whoever has already used this fixture needs no lesson.</summary>
    public string? KnownBy { get; set; }
}
