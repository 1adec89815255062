namespace Harborbite.Content.Audio.Synthesis;

/// <summary>How a layer swells and dies away. All times are in seconds.</summary>
/// <param name="Attack">The time in which it rises.</param>
/// <param name="Decay">The time in which it falls by 60 dB; without one it holds its level.</param>
/// <param name="Length">When it is let go. Without one, a layer that has a release follows its note and any other rings out.</param>
/// <param name="Release">The time in which it falls silent once let go.</param>
/// <param name="Shape">A free course of the level on top of all that.</param>
/// <param name="Tremolo">A regular dip of the level.</param>
internal sealed record Envelope(double Attack, double? Decay, double? Length, double? Release, Curve? Shape, Wobble Tremolo)
{
    private const double ShortestRelease = 0.01;

    /// <summary>The seconds from letting go to silence.</summary>
    public double Tail => Release ?? ShortestRelease;

    public int SampleCount(Note note)
    {
        var held = Length ?? (Release is null ? Decay : null) ?? note.Seconds;
        return Dsp.Samples(Math.Min(held, Decay ?? held) + Tail);
    }

    /// <summary>Shapes the samples. Two noises add up by their power, so their ramps are steeper to overlap without a dip.</summary>
    public void Apply(float[] samples, bool isNoise)
    {
        var fall = Decay is { } seconds ? Dsp.DecayPerSample(seconds) : 1;
        double rising = Math.Max(1, Dsp.Samples(Attack));
        double falling = Math.Max(1, Dsp.Samples(Tail));
        var level = 1.0;
        for (var i = 0; i < samples.Length; i++)
        {
            var ramp = Ramp(i / rising) * Ramp((samples.Length - i) / falling);
            var shape = Shape?.At((double)i / samples.Length) ?? 1;
            var dip = (Tremolo.Depth + Tremolo.At(i)) / 2;
            samples[i] *= (float)(level * (isNoise ? ramp : ramp * ramp) * shape * (1 - dip));
            level *= fall;
        }
    }

    private static double Ramp(double progress) => progress >= 1 ? 1 : Math.Sin(progress * Math.PI / 2);
}

/// <summary>A slow regular swing, for vibrato and tremolo.</summary>
internal readonly record struct Wobble(double Hertz, double Depth)
{
    public double At(int sample) => Depth == 0 ? 0 : Depth * Math.Sin(Math.Tau * Hertz * sample / Dsp.Rate);
}
