namespace Harborbite.Content.Audio.Synthesis;

/// <summary>Units and small operations on runs of samples.</summary>
internal static class Dsp
{
    /// <summary>
    /// Samples a second. Our soft instruments have nothing to say above 16 kHz, and a track that plays takes less memory for it.
    /// </summary>
    public const int Rate = 32_000;

    /// <summary>The highest frequency that is made; above it a tone would fold back.</summary>
    public const double Ceiling = Rate * 0.45;

    /// <summary>In perfect silence a filter dies away into numbers so small that the processor crawls; this keeps it above them.</summary>
    public const double Hiss = 1e-12;

    public static int Samples(double seconds) => (int)Math.Round(seconds * Rate);

    public static double Gain(double decibels) => Math.Pow(10, decibels / 20);

    public static double Shift(double semitones) => Math.Pow(2, semitones / 12);

    /// <summary>The factor per sample that takes a sound down by 60 dB in the given time.</summary>
    public static double DecayPerSample(double seconds) => Math.Pow(0.001, 1 / (seconds * Rate));

    /// <summary>A number from −1 to 1.</summary>
    public static double NextSigned(this Random random) => (random.NextDouble() * 2) - 1;

    public static float Peak(float[] samples) => samples.Length == 0 ? 0 : Math.Max(samples.Max(), -samples.Min());

    /// <summary>Adds a sound to what is there.</summary>
    public static void Add(ReadOnlySpan<float> sound, Span<float> onto, double gain)
    {
        onto = onto[..sound.Length];
        int rest = sound.Length % Vector<float>.Count;
        for (var i = 0; i < sound.Length - rest; i += Vector<float>.Count)
            (new Vector<float>(onto[i..]) + (new Vector<float>(sound[i..]) * (float)gain)).CopyTo(onto[i..]);
        for (var i = sound.Length - rest; i < sound.Length; i++)
            onto[i] += sound[i] * (float)gain;
    }

    /// <summary>Adds a sound to a loop: what rings on past its end sounds at its beginning, so there is no seam.</summary>
    public static void AddToLoop(ReadOnlySpan<float> sound, Span<float> loop, double seconds, double gain)
    {
        var start = Math.Max(0, Samples(seconds)) % loop.Length;
        while (sound.Length > 0)
        {
            var fitting = Math.Min(sound.Length, loop.Length - start);
            Add(sound[..fitting], loop[start..], gain);
            sound = sound[fitting..];
            start = 0;
        }
    }

    public static void Scale(float[] samples, double gain)
    {
        for (var i = 0; i < samples.Length; i++)
            samples[i] *= (float)gain;
    }
}
