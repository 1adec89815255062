namespace Harborbite.Content.Audio.Music;

/// <summary>The major key in whose scale most of a piece lies. A minor piece counts as its parallel major.</summary>
/// <param name="Tonic">Semitones above C, from −5 to 6: chimes in C are moved by as much to sound with the piece.</param>
/// <param name="Share">Of the notes' time, what lies in the scale.</param>
internal readonly record struct Tonality(int Tonic, double Share)
{
    private const int MinShift = -5;

    /// <summary>Between two keys that fit about as well, the chimes stay nearer to their own.</summary>
    private const double PreferenceForC = 0.005;

    private static readonly IReadOnlyList<int> scale = [0, 2, 4, 5, 7, 9, 11];

    /// <summary>Whether a key lies in the major scale on the tonic.</summary>
    public static bool Has(int tonic, int key) => scale.Contains(Pitch.Above(0, key - tonic));

    public static Tonality Of(IEnumerable<Stroke> strokes)
    {
        var weights = new double[Pitch.Octave];
        foreach (var stroke in strokes.Where(stroke => !stroke.IsDrum))
        {
            foreach (var key in stroke.Keys)
                weights[key % Pitch.Octave] += stroke.Beats;
        }
        return Enumerable.Range(MinShift, Pitch.Octave)
            .Select(tonic => new Tonality(tonic, scale.Sum(step => weights[Pitch.Above(0, tonic + step)]) / weights.Sum()))
            .MaxBy(tonality => tonality.Share - (PreferenceForC * Math.Abs(tonality.Tonic)));
    }
}
