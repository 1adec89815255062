using System.Runtime.InteropServices;

namespace Harborbite.Engine;

/// <summary>The game's randomness, seeded by the host so that a seed repeats a run.</summary>
public static class Rng
{
    private const int FloatSteps = 1 << 24;

    private static readonly PerStart<Random> gameplay = new(() => new Random(App.Current.Options.Seed));
    private static readonly PerStart<Random> cosmetic = new(() => new Random(~App.Current.Options.Seed));

    /// <summary>A source apart for sparks and blinks, so that a change of looks does not change how a seed plays.</summary>
    public static Random Cosmetic => cosmetic.Value;

    /// <summary>From 0 to 1, both included.</summary>
    public static float Value => gameplay.Value.Next(FloatSteps + 1) / (float)FloatSteps;

    /// <summary>
    /// From <paramref name="min"/> up to, but without, <paramref name="limit"/>; an empty range gives <paramref name="min"/>.
    /// </summary>
    public static int Range(int min, int limit) => limit <= min ? min : gameplay.Value.Next(min, limit);

    /// <summary>From <paramref name="min"/> to <paramref name="max"/>, both included.</summary>
    public static float Range(float min, float max) => min + (max - min) * Value;

    public static T Pick<T>(IReadOnlyList<T> items) => items[Range(0, items.Count)];

    public static void Shuffle<T>(List<T> items) => gameplay.Value.Shuffle(CollectionsMarshal.AsSpan(items));

    /// <summary>A number between the two, drawn from a source of one's own such as <see cref="Cosmetic"/>.</summary>
    public static float Between(this Random source, float min, float max) => min + (max - min) * source.NextSingle();
}
