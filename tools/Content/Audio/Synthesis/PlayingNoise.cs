namespace Harborbite.Content.Audio.Synthesis;

/// <summary>What is heard of a player beside his notes: breath, bow and fingers. It fills the room between their partials.</summary>
internal static class PlayingNoise
{
    /// <summary>Against the notes' upper part, which says how brightly he plays.</summary>
    private const double Share = 0.06;
    private const double UpperHertz = 500;

    // Where the noise lies, give or take some semitones from one player to the next.
    private const double Hertz = 5200;
    private const double Spread = 4;
    private const double Sharpness = 0.35;

    /// <summary>The time in which it falls by 60 dB after a note.</summary>
    private const double FadeSeconds = 0.6;

    /// <summary>Adds it to a player's part, which loops.</summary>
    public static void AddTo(float[] part, Random random)
    {
        var upper = new Filter(UpperHertz);
        var noise = new Filter(Hertz * Dsp.Shift(Spread * random.NextSigned()), Sharpness);
        var fall = Dsp.DecayPerSample(FadeSeconds);
        var strength = 0.0;
        for (var i = -Math.Min(part.Length, Dsp.Samples(FadeSeconds)); i < part.Length; i++)
        {
            var breath = random.NextSigned();
            var note = part[i < 0 ? part.Length + i : i] + (breath * Dsp.Hiss);
            strength = Math.Max(Math.Abs(upper.Process(note).High), strength * fall);
            var touch = noise.Process(breath).Band * strength * Share;
            if (i >= 0)
                part[i] += (float)touch;
        }
    }
}
