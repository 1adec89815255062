namespace Harborbite.Playtest.Bench.Measurements;

/// <summary>What the game's content takes of a player's disk, and of a download.</summary>
public sealed class ContentMeasurement : IMeasurement
{
    private const double Megabyte = 1e6;

    public string Name => "content";

    public IEnumerable<Figure> Measure()
    {
        long bytes = new DirectoryInfo(new AppOptions().ContentFolder).EnumerateFiles().Sum(file => file.Length);
        return [Figure.AtMost("size", bytes / Megabyte, 120, "MB")];
    }
}
