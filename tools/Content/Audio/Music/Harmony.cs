namespace Harborbite.Content.Audio.Music;

/// <summary>The chords of a section, which turn a player's written line into keys.</summary>
internal sealed class Harmony
{
    private const double SoftStrength = 0.55;
    private const double AccentStrength = 1.6;
    private const char Accented = '!';
    private const double Tolerance = 1e-6;

    /// <summary>A drum's hit is struck on this key; its layers have frequencies of their own.</summary>
    private const int DrumKey = 69;

    private readonly int beatsInBar;
    private readonly List<(Chord Chord, double Beat, double End)> chords;

    public Harmony(string text, int beatsInBar)
    {
        var bars = Notation.Bars(text);
        this.beatsInBar = beatsInBar;
        BarCount = bars.Length;
        chords = [.. Notation.Read(bars, beatsInBar).Select(mark => (Chord.Parse(mark.Sign), mark.Beat, mark.Beat + mark.Beats))];
        if (chords.Count == 0 || chords[0].Beat > 0)
            throw new FormatException("a section begins with a chord");
    }

    public int BarCount { get; }

    public int Beats => BarCount * beatsInBar;

    /// <summary>The strokes of a line, which is repeated until it fills the section.</summary>
    public List<Stroke> Play(Player player, string line)
    {
        var marks = Notation.Read(Notation.RepeatBars(line, BarCount), beatsInBar);
        return [.. marks.SelectMany((mark, index) => Strike(player, mark, marks.ElementAtOrDefault(index + 1)))];
    }

    private IEnumerable<Stroke> Strike(Player player, Mark mark, Mark next)
    {
        if (mark.Sign is [.. var plain, Accented])
        {
            return Strike(player, mark with { Sign = plain }, next)
                .Select(stroke => stroke with { Strength = stroke.Strength * AccentStrength });
        }
        return IsNote(mark) ? [PlayNote(player, mark, next)] : Accompany(player, mark);
    }

    private static bool IsNote(Mark mark) => char.IsUpper(mark.Sign[0]);

    private Stroke PlayNote(Player player, Mark mark, Mark next)
    {
        var key = Pitch.Parse(mark.Sign);
        foreach (var (index, _, beats) in ChordsUnder(mark))
        {
            if (beats >= 1 - Tolerance && chords[index].Chord.Clashes(key) && !Resolves(mark, next))
                throw new FormatException($"{mark.Sign} in bar {(int)(mark.Beat / beatsInBar) + 1} grates on {chords[index].Chord.Name}");
        }
        return new Stroke(player, mark.Beat, mark.Beats, [key], 1) { StepsOn = Resolves(mark, next) };
    }

    // A suspension or a passing note rubs, and is forgiven as it steps on.
    private static bool Resolves(Mark mark, Mark next)
    {
        bool isFollowed = Math.Abs(mark.Beat + mark.Beats - next.Beat) < Tolerance;
        if (!isFollowed || !IsNote(next))
            return false;
        int semitones = Pitch.Parse(next.Sign.TrimEnd(Accented)) - Pitch.Parse(mark.Sign);
        return Math.Abs(semitones) is 1 or 2;
    }

    // What is held over a change of chord is struck again with the new one.
    private IEnumerable<Stroke> Accompany(Player player, Mark mark) => ChordsUnder(mark)
        .Select(span =>
            new Stroke(player, span.Beat, span.Beats, Keys(player, mark.Sign, span.Chord), mark.Sign == "o" ? SoftStrength : 1)
            {
                IsDrum = player.Floor is null,
            });

    private IEnumerable<(int Chord, double Beat, double Beats)> ChordsUnder(Mark mark)
    {
        foreach (var (index, chord) in chords.Index())
        {
            var start = Math.Max(chord.Beat, mark.Beat);
            var beats = Math.Min(chord.End, mark.Beat + mark.Beats) - start;
            if (beats > Tolerance)
                yield return (index, start, beats);
        }
    }

    private int[] Keys(Player player, string sign, int chordIndex)
    {
        if (player.Floor is not { } floor)
            return sign is "x" or "o" ? [DrumKey] : throw new FormatException($"\"{sign}\" needs a player with a \"from\" note");
        var chord = chords[chordIndex].Chord;
        int[] voicing = [.. chord.Voicing(floor)];
        return sign switch
        {
            "x" => voicing,
            "o" => [.. voicing.Reverse()],
            "1" or "3" or "5" or "7" or "8" => [chord.Degree(sign[0] - '0', floor)],
            "5," => [chord.Degree(5, floor) - Pitch.Octave],
            "a" or "b" or "c" => [voicing[sign[0] - 'a']],
            "d" => [voicing.Length > 3 ? voicing[3] : voicing[0] + Pitch.Octave],
            _ => throw new FormatException($"\"{sign}\" is no sign: expected a note such as C4, or one of x o 1 3 5 5, 7 8 a b c d - ."),
        };
    }
}
