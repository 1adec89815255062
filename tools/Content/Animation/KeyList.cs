using Harborbite.Engine.Animation;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.Content.Animation;

/// <summary>The keys of a track as they are written: "0: 1, 0.4: 2 OutBack", or values alone, which are spread evenly.</summary>
/// <param name="Span">The seconds that the keys cover.</param>
/// <param name="Closed">Whether the end leads back to the beginning.</param>
internal sealed record KeyList(float Span, bool Closed, Ease? Ease)
{
    private const float Tolerance = 1e-4f;

    /// <exception cref="FormatException">Its message says what was expected.</exception>
    public Keyframe[] Read(string text, Func<string, float> readValue)
    {
        string[] entries = Values.Parse<string[]>(text);
        float step = Span / Math.Max(1, Closed ? entries.Length : entries.Length - 1);
        List<Keyframe> keys = [.. entries.Select((entry, index) => ReadKey(entry, index * step, readValue))];
        bool rises = keys.Zip(keys.Skip(1)).All(two => two.First.Time < two.Second.Time);
        if (keys is [] || !rises || keys[0].Time < 0 || keys[^1].Time > Span + Tolerance)
            throw new FormatException($"expected keys at rising times from 0 to {Span:0.###}");

        if (Closed && keys.Count > 1 && keys[^1].Time < Span - Tolerance)
            keys.Add(keys[0] with { Time = Span });
        return [.. keys.Select((key, index) => key with { Slope = SlopeAt(keys, index) })];
    }

    private Keyframe ReadKey(string entry, float evenTime, Func<string, float> readValue)
    {
        (float time, string rest) = entry.Split(':', 2) is [var at, var after] ? (Values.Parse<float>(at), after) : (evenTime, entry);
        return rest.Split(' ', StringSplitOptions.RemoveEmptyEntries) switch
        {
            [var value] => new Keyframe(time, readValue(value), Ease),
            [var value, var ease] => new Keyframe(time, readValue(value), Values.Parse<Ease>(ease)),
            _ => throw new FormatException($"expected \"time: value ease\", not \"{entry}\""),
        };
    }

    /// <summary>Flat at a peak and else the harmonic mean of both sides, so that the curve never swings beyond its keys.</summary>
    private float SlopeAt(List<Keyframe> keys, int index)
    {
        int last = keys.Count - 1;
        bool wraps = Closed && last > 0 && keys[0].Time == 0 && keys[0].Value == keys[last].Value;
        bool isEnd = index == 0 || index == last;
        if (isEnd && !wraps)
            return 0;
        float before = Rise(index == 0 ? last - 1 : index - 1);
        float after = Rise(index == last ? 0 : index);
        return before * after > 0 ? 2 * before * after / (before + after) : 0;

        float Rise(int from) => (keys[from + 1].Value - keys[from].Value) / (keys[from + 1].Time - keys[from].Time);
    }
}
