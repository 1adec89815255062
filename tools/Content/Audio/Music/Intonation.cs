using Harborbite.Content.Audio.Synthesis;

namespace Harborbite.Content.Audio.Music;

/// <summary>
/// Finds what rings beside the key of its chime: a note, or a thing with a frequency of its own, such as a coin. Glides and clouds of
/// repeats that differ in pitch belong to no key.
/// </summary>
internal static class Intonation
{
    /// <summary>A softer tone only colours what it belongs to, as in a cymbal.</summary>
    private const double MinGain = 0.2;

    /// <summary>Semitones by which a tone may miss its note.</summary>
    private const double Tolerance = 0.3;

    private const double WholeTone = 2;

    /// <summary>Seconds by which two notes that follow each other may lie apart.</summary>
    private const double Instant = 0.001;

    /// <param name="tonic">Semitones above C.</param>
    /// <returns>The first tone that is in no place of the major scale, or null.</returns>
    public static string? FindOffKey(int tonic, Layer layer)
    {
        foreach (var hertz in RingingIn(layer, Note.Plain))
        {
            var exactKey = Pitch.KeyAt(hertz);
            var key = (int)Math.Round(exactKey);
            if (Math.Abs(exactKey - key) > Tolerance || !Tonality.Has(tonic, key))
                return $"{hertz:0} Hz, about {Pitch.Name(key)}, rings beside the sound's key";
        }
        return null;
    }

    private static IEnumerable<double> RingingIn(Layer layer, Note note) => layer switch
    {
        Tone { Gain: >= MinGain, Pitch: { Course.IsSteady: true } pitch } => [pitch.At(0, note)],
        Pluck { Gain: >= MinGain, Pitch: { Course.IsSteady: true } pitch } => [pitch.At(0, note)],
        Repeat { Spread: 0, Rise: 0 } repeat => repeat.Layers.SelectMany(inner => RingingIn(inner, note)),
        Phrase phrase => RingingIn(phrase, note.Shift),
        _ => [],
    };

    private static IEnumerable<double> RingingIn(Phrase phrase, double shift)
    {
        foreach ((double start, Note note) in phrase.Notes)
        {
            if (StepsOn(phrase, start, note))
                continue;
            Note shifted = note with { Shift = note.Shift * shift };
            foreach (double hertz in phrase.Instrument.Layers.SelectMany(layer => RingingIn(layer, shifted)))
                yield return hertz;
        }
    }

    /// <summary>A passing note is forgiven.</summary>
    private static bool StepsOn(Phrase phrase, double start, Note note) => phrase.Notes.Any(next =>
        Math.Abs(next.Start - start - note.Seconds) < Instant
        && Math.Abs(Pitch.KeyAt(next.Note.Hertz) - Pitch.KeyAt(note.Hertz)) is > Tolerance and < WholeTone + Tolerance);
}
