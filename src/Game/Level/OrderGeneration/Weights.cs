namespace Harborbite.Level.OrderGeneration;

/// <summary>Things to draw from, in a fixed order, with shares that sum to 1. If nothing weighs anything, all weigh the same.</summary>
public sealed class Weights<T>
{
    public Weights(IEnumerable<T> items, Func<T, float> weightOf)
    {
        Items = [.. items];
        List<float> weights = [.. Items.Select(item => Math.Max(0, weightOf(item)))];
        var sum = weights.Sum();
        Entries = [.. Items.Zip(weights, (item, weight) => (item, sum > 0 ? weight / sum : 1f / weights.Count))];
    }

    public IReadOnlyList<T> Items { get; }
    public IReadOnlyList<(T Item, float Share)> Entries { get; }

    public T RandomWithWeights() => At(Rng.Value);

    /// <summary>The item whose share covers a point from 0 to 1; the last one with a share also covers what rounding leaves over.</summary>
    public T At(float point)
    {
        foreach (var (item, share) in Entries)
        {
            point -= share;
            if (point < 0)
                return item;
        }
        return Entries.Last(entry => entry.Share > 0).Item;
    }
}
