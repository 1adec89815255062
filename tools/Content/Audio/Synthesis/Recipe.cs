using Harborbite.Engine.Audio;

namespace Harborbite.Content.Audio.Synthesis;

/// <summary>A sound effect.</summary>
/// <param name="Level">Decibels above or below the usual loudness.</param>
/// <param name="Reverb">How much of the room is heard.</param>
/// <param name="Loop">For a sound that runs on, the seconds after which it repeats.</param>
internal sealed record Recipe(IReadOnlyList<Layer> Layers, double Level, double Reverb, double? Loop)
{
    /// <summary>In LUFS, of the sound's loudest moment.</summary>
    public const double UsualLevel = -13;

    /// <summary>A sharp sound stays quieter than asked rather than pass this peak, which leaves room for the music.</summary>
    public const double HighestPeak = 0.65;

    /// <summary>A small room, whose answer is gone before the next sound comes.</summary>
    private const double RoomSeconds = 0.5;

    private const double TailDecibels = -50;
    private const double FadeSeconds = 0.015;

    /// <summary>Semitones by which a sound without a key may differ each time, so that it never wears on the ear.</summary>
    private const float Looseness = 0.5f;

    /// <summary>Semitones above C of a chime's key.</summary>
    public int? Key { get; init; }

    public SoundTraits Traits => Loop is null ? new SoundTraits(Key is null ? Looseness : 0, Key) : default;

    /// <summary>The one channel of the sound.</summary>
    public float[] Render()
    {
        var tape = Layer.Mix(Layers, Note.Plain, new Random(1));
        var samples = Loop is { } seconds ? tape.Loop(seconds) : tape.Cut(Reverb > 0 ? RoomSeconds : FadeSeconds);
        if (Reverb > 0)
            new Room(RoomSeconds).Fill([samples], Reverb, Loop is not null);
        Dsp.Scale(samples, Math.Min(Dsp.Gain(UsualLevel + Level - Loudness.Highest(samples)), HighestPeak / Dsp.Peak(samples)));
        return Loop is null ? WithoutTail(samples) : samples;
    }

    private static float[] WithoutTail(float[] samples)
    {
        var audible = Dsp.Peak(samples) * Dsp.Gain(TailDecibels);
        var fade = Dsp.Samples(FadeSeconds);
        var cut = samples[..Math.Min(samples.Length, Array.FindLastIndex(samples, sample => Math.Abs(sample) > audible) + fade)];
        for (var i = 0; i < Math.Min(fade, cut.Length); i++)
            cut[^(i + 1)] *= (float)i / fade;
        return cut;
    }
}
