namespace Harborbite.Engine.Audio;

/// <summary>How one playing differs from what is written in the sound's file.</summary>
/// <param name="Take">Which of the sound's takes it is.</param>
/// <param name="Speed">A factor, which also moves the pitch.</param>
/// <param name="Volume">A factor.</param>
/// <param name="Treble">A factor on what lies high.</param>
/// <param name="FadePerSecond">The share that is left of it after each second, beside its own dying away.</param>
/// <param name="Walls">How strongly the walls at both sides answer, which gives one channel some width.</param>
internal readonly record struct Variation(int Take, float Speed, float Volume, float Treble, float FadePerSecond, float Walls)
{
    public static Variation Plain => new(Take: 0, Speed: 1, Volume: 1, Treble: 1, FadePerSecond: 1, Walls: 0);
}

/// <summary>
/// Makes each playing of a sound a little different from the last, and tunes chimes to the music. It counts rather than throws dice, so
/// two playings in a row are never the same, and the game's own luck is left alone.
/// </summary>
internal sealed class Variety
{
    // In decibels: what is struck more softly is quieter, duller, and dies away sooner, by so much at its end.
    private const float LooseVolume = 1.1f;
    private const float LooseTreble = 4;
    private const float LooseEnding = 14;

    private const float Walls = 0.28f;
    private const float Octave = 12;

    // Steps after which a count round the unit circle comes back to no place that it has been at.
    private const double PitchStep = 0.7549;
    private const double ForceStep = 0.5698;
    private const double ColourStep = 0.3247;

    /// <summary>By sound, how often it was played, if it has takes that take turns.</summary>
    private readonly Dictionary<string, int> turns = [];
    private int musicKey;
    private int count;

    public Variation Next(SoundClip sound)
    {
        if (sound.IsMusic)
            musicKey = sound.Traits.Key ?? 0;
        if (sound.IsMusic || sound.Traits == default)
            return Variation.Plain;
        (int take, int semitones) = sound.Traits.TakeFor(musicKey);
        Variation inTune = Variation.Plain with { Take = take, Speed = MathF.Pow(2, semitones / Octave), Walls = Walls };
        if (sound.Traits.IsLoop)
            return inTune;

        if (sound.Traits.OtherTakes > 0)
            take = CountTurn(sound) % sound.Traits.Takes;
        count++;
        float force = Swing(ForceStep);
        return inTune with
        {
            Take = take,
            Speed = inTune.Speed * MathF.Pow(2, sound.Traits.Looseness * Swing(PitchStep) / Octave),
            Volume = Gain(LooseVolume * force),
            Treble = Gain(LooseTreble * (force + Swing(ColourStep)) / 2),
            FadePerSecond = Gain(LooseEnding * (force - 1) / 2 / (float)sound.Seconds),
        };
    }

    private static float Gain(float decibels) => MathF.Pow(10, decibels / 20);

    private int CountTurn(SoundClip sound)
    {
        int turn = turns.GetValueOrDefault(sound.Name) + 1;
        turns[sound.Name] = turn;
        return turn;
    }

    /// <summary>From −1 to 1.</summary>
    private float Swing(double step) => (float)(count * step % 1 * 2 - 1);
}
