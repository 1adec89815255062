namespace Harborbite.Engine.Audio;

/// <summary>
/// Makes each playing of a sound a little different from the last, and tunes chimes to the music. It counts rather than throws dice, so
/// two playings in a row are never the same, and the game's own luck is left alone.
/// </summary>
internal sealed class Variety
{
    private const float LooseDecibels = 1;
    private const int Octave = 12;

    // Steps after which a count round the unit circle comes back to no place that it has been at.
    private const double PitchStep = 0.7549;
    private const double VolumeStep = 0.5698;

    private int musicKey;
    private int count;

    /// <summary>The factors on the sound's speed and on its volume.</summary>
    public (float Speed, float Volume) Next(SoundClip sound)
    {
        if (sound.IsMusic)
            musicKey = sound.Traits.Key ?? 0;
        if (sound.IsMusic || sound.Traits == default)
            return (1, 1);
        count++;
        float semitones = sound.Traits.Looseness * Swing(PitchStep) + (sound.Traits.Key is { } key ? Nearest(musicKey - key) : 0);
        float decibels = sound.Traits.Looseness > 0 ? LooseDecibels * Swing(VolumeStep) : 0;
        return (MathF.Pow(2, semitones / Octave), MathF.Pow(10, decibels / 20));
    }

    /// <summary>The shorter way round the octave.</summary>
    private static int Nearest(int semitones) => (semitones % Octave + Octave + Octave / 2 - 1) % Octave - Octave / 2 + 1;

    private float Swing(double step) => (float)(count * step % 1 * 2 - 1);
}
