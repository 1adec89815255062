using Harborbite.Engine.Audio;

namespace Harborbite.Content.Audio.Synthesis;

/// <summary>A sound effect.</summary>
/// <param name="Level">Decibels above or below the usual loudness.</param>
/// <param name="Reverb">How much of the room is heard.</param>
/// <param name="Loop">For a sound that runs on, the seconds after which it repeats.</param>
internal sealed record Recipe(IReadOnlyList<Layer> Layers, double Level, double Reverb, double? Loop)
{
    /// <summary>In LUFS, of the sound's loudest moment.</summary>
    public const double DefaultLevel = -15;

    /// <summary>A sharp sound stays quieter than asked rather than pass this peak, which leaves room for the music.</summary>
    public const double MaxPeak = 0.65;

    /// <summary>A small room, whose answer is gone before the next sound comes.</summary>
    private const double RoomSeconds = 0.5;

    // What lies above this is lifted, for a sound that is short and soft is only clear by its edge.
    private const double EdgeHertz = 4500;
    private const double EdgeLift = 1.6;

    private const double TailDecibels = -50;
    private const double FadeSeconds = 0.015;

    /// <summary>Semitones by which a sound without a key may differ each time, so that it never wears on the ear.</summary>
    private const float PitchVariation = 0.5f;

    // By how many semitones each layer of a further take lies elsewhere, and by what share it may be softer.
    private const double TakeSpread = 2;
    private const double TakeScatter = 0.6;

    /// <summary>Semitones above C of a chime's key.</summary>
    public int? Key { get; init; }

    /// <summary>How often a sound without a key is recorded, each time a little differently.</summary>
    public int Takes { get; init; } = 1;

    public SoundTraits Traits => new(Key is null && Loop is null ? PitchVariation : 0, Key, IsLoop: Loop is not null, Takes - 1);

    /// <summary>The one channel of the sound, with its takes one after the other.</summary>
    public float[] Render()
    {
        var random = new RepeatableRandom();
        var takes = new float[Traits.Takes][];
        for (int take = 0; take < takes.Length; take++)
            takes[take] = PerformTake(take, random);
        var longest = takes.Max(take => take.Length);
        return [.. takes.SelectMany(take => take.Concat(new float[longest - take.Length]))];
    }

    /// <summary>The takes of a chime are the same sound in other keys; those of any other sound vary the first.</summary>
    private float[] PerformTake(int take, Random random)
    {
        if (Key is not null)
            return Perform(Layers, SoundTraits.ShiftOf(take), new RepeatableRandom());
        IEnumerable<Layer> layers = take == 0 ? Layers : Layers.Select(layer => Vary(layer.InTake(take)));
        return Perform(layers, semitones: 0, random);
    }

    private static Layer Vary(Layer layer) => new Repeat([layer], Times: 1, Over: 0) { Spread = TakeSpread, Scatter = TakeScatter };

    private float[] Perform(IEnumerable<Layer> layers, int semitones, Random random)
    {
        var buffer = Layer.Mix(layers, Note.Plain with { Shift = Dsp.Shift(semitones) }, random);
        var samples = Loop is { } seconds ? buffer.Loop(seconds) : buffer.ToArray(Reverb > 0 ? RoomSeconds : FadeSeconds);
        if (Reverb > 0)
            new Room(RoomSeconds).AddReverb([samples], Reverb, Loop is not null);
        Sharpen(samples);
        Dsp.Scale(samples, Math.Min(Dsp.Gain(DefaultLevel + Level - Loudness.Highest(samples)), MaxPeak / Dsp.Peak(samples)));
        return Loop is null ? WithoutTail(samples) : samples;
    }

    /// <summary>The filter comes from the sound's end, where a loop goes on and any other sound is silent.</summary>
    private static void Sharpen(float[] samples)
    {
        var edge = new Filter(EdgeHertz);
        foreach (var sample in samples.AsSpan()[^Math.Min(samples.Length, Dsp.Samples(FadeSeconds))..])
            edge.Process(sample);
        for (var i = 0; i < samples.Length; i++)
            samples[i] += (float)(edge.Process(samples[i]).High * EdgeLift);
    }

    private static float[] WithoutTail(float[] samples)
    {
        var audible = Dsp.Peak(samples) * Dsp.Gain(TailDecibels);
        var fade = Dsp.Samples(FadeSeconds);
        var lastAudible = Array.FindLastIndex(samples, sample => Math.Abs(sample) > audible);
        var cut = samples[..Math.Min(samples.Length, lastAudible + fade)];
        for (var i = 0; i < Math.Min(fade, cut.Length); i++)
            cut[^(i + 1)] *= (float)i / fade;
        return cut;
    }
}
