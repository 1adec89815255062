namespace Harborbite.Content.Audio.Music;

/// <summary>Finds two players who hold notes a semitone apart, with or without an octave between them.</summary>
internal static class Dissonance
{
    private const double MinBeats = 1;

    /// <returns>What grates on what, or null. A note that steps on is forgiven, as the ear takes it for the way to the next.</returns>
    public static string? Find(IEnumerable<Stroke> strokes, int beatsInBar)
    {
        var held = strokes.Where(stroke => !stroke.IsDrum && !stroke.StepsOn).OrderBy(stroke => stroke.Beat).ToList();
        foreach (var (index, first) in held.Index())
        {
            foreach (var second in held.Skip(index + 1).TakeWhile(second => second.Beat <= first.End - MinBeats))
            {
                double overlap = Math.Min(first.End, second.End) - second.Beat;
                if (second.Player == first.Player || overlap < MinBeats)
                    continue;
                if (FindSemitone(first.Keys, second.Keys) is { } pair)
                {
                    return $"bar {(int)(second.Beat / beatsInBar) + 1}: {Pitch.Name(pair.Other)} of \"{second.Player.Name}\" grates on "
                        + $"{Pitch.Name(pair.One)} of \"{first.Player.Name}\"";
                }
            }
        }
        return null;
    }

    private static (int One, int Other)? FindSemitone(int[] keys, int[] others)
    {
        foreach (var one in keys)
        {
            foreach (var other in others)
            {
                if (Math.Abs(one - other) is 1 or Pitch.Octave + 1)
                    return (one, other);
            }
        }
        return null;
    }
}
