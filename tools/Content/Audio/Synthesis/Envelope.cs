namespace Harborbite.Content.Audio.Synthesis;

/// <summary>How a layer swells and dies away. All times are in seconds.</summary>
/// <param name="Attack">The time in which it rises.</param>
/// <param name="Decay">The time in which it falls by 60 dB; without one it holds its level.</param>
/// <param name="Length">When it is let go. Without one, a layer that has a release follows its note and any other rings out.</param>
/// <param name="Release">The time in which it falls silent once let go.</param>
/// <param name="Shape">A free course of the level on top of all that.</param>
/// <param name="Tremolo">A regular dip of the level.</param>
internal sealed record Envelope(double Attack, double? Decay, double? Length, double? Release, Curve? Shape, Modulation Tremolo)
{
    private const double MinReleaseSeconds = 0.01;

    /// <summary>The free course and the tremolo are looked at once in this many samples.</summary>
    private const int Step = 32;

    /// <summary>The seconds from letting go to silence.</summary>
    public double Tail => Release ?? MinReleaseSeconds;

    /// <summary>Whether it lasts as long as its note is held.</summary>
    public bool IsHeld => Length is null && (Release is not null || Decay is null);

    public int SampleCount(Note note)
    {
        var decay = Decay * note.Ringing;
        var held = IsHeld ? note.Seconds : Length ?? decay!.Value;
        return Dsp.Samples(Math.Min(held, decay ?? held) + Tail);
    }

    /// <summary>Shapes the samples. Two noises add up by their power, so their ramps are steeper to overlap without a dip.</summary>
    public void Apply(float[] samples, Note note, bool isNoise)
    {
        Fade(samples, note);
        var rising = Dsp.Samples(Attack);
        for (var i = 0; i < Math.Min(rising, samples.Length); i++)
            samples[i] *= Ramp((double)i / rising, isNoise);
        var falling = Math.Max(1, Dsp.Samples(Tail));
        for (var i = 1; i <= Math.Min(falling, samples.Length); i++)
            samples[^i] *= Ramp((double)i / falling, isNoise);
    }

    private void Fade(float[] samples, Note note)
    {
        var fall = Decay is { } seconds ? Dsp.DecayPerSample(seconds * note.Ringing) : 1;
        double LevelAt(int sample) => Math.Pow(fall, sample) * (Shape?.At((double)sample / samples.Length) ?? 1)
            * (1 - ((Tremolo.Depth + Tremolo.At(sample)) / 2));

        var level = LevelAt(0);
        for (var start = 0; start < samples.Length; start += Step)
        {
            var next = LevelAt(start + Step);
            var part = samples.AsSpan(start, Math.Min(Step, samples.Length - start));
            for (var i = 0; i < part.Length; i++)
                part[i] *= (float)(level + ((next - level) / Step * i));
            level = next;
        }
    }

    private static float Ramp(double progress, bool isNoise)
    {
        var sine = Math.Sin(progress * Math.PI / 2);
        return (float)(isNoise ? sine : sine * sine);
    }
}

/// <summary>A slow regular swing, for vibrato and tremolo.</summary>
internal readonly record struct Modulation(double Hertz, double Depth)
{
    public double At(int sample) => Depth == 0 ? 0 : Depth * Math.Sin(Math.Tau * Hertz * sample / Dsp.Rate);
}
