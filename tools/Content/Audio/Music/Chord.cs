using System.Collections.Frozen;
using System.Text.RegularExpressions;

namespace Harborbite.Content.Audio.Music;

/// <summary>A chord symbol such as "Am7" or "G/B".</summary>
/// <param name="Root">Semitones above C.</param>
/// <param name="Bass">Semitones above C of the note in the bass.</param>
/// <param name="Intervals">Root, third, fifth and any further notes, in semitones above the root.</param>
internal sealed partial record Chord(string Name, int Root, int Bass, int[] Intervals)
{
    private static readonly FrozenDictionary<string, int[]> Kinds = new Dictionary<string, int[]>
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["sus"] = [0, 5, 7],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["7"] = [0, 4, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["m7"] = [0, 3, 7, 10],
        ["7sus"] = [0, 5, 7, 10],
        ["m7b5"] = [0, 3, 6, 10],
        ["dim"] = [0, 3, 6, 9],
        ["9"] = [0, 4, 7, 10, 14],
    }.ToFrozenDictionary();

    public static Chord Parse(string name)
    {
        var parts = Symbol().Match(name).Groups;
        if (!parts[0].Success || !Kinds.TryGetValue(parts["kind"].Value, out var intervals))
            throw new FormatException($"\"{name}\" is no chord: expected a letter and one of{string.Join(' ', Kinds.Keys.Order())}");
        var root = Pitch.Step(parts["root"].Value);
        return new Chord(name, root, parts["bass"].Success ? Pitch.Step(parts["bass"].Value) : root, intervals);
    }

    /// <summary>The chord in close position from a key upwards. Rich chords leave their root to the bass, which keeps them clear.</summary>
    public IEnumerable<int> Voicing(int floor) =>
        Intervals.Skip(Intervals.Length > 3 ? 1 : 0).Select(interval => Pitch.Above(floor, Root + interval)).Order();

    /// <summary>The chord's 1 (its bass note), 3, 5, 7 (or what it has there) or 8, with the root at or above a key.</summary>
    public int Degree(int degree, int floor) => degree switch
    {
        1 => Pitch.Above(floor, Bass),
        3 or 5 or 7 when degree / 2 < Intervals.Length => Pitch.Above(floor, Root) + Intervals[degree / 2],
        _ => Pitch.Above(floor, Root) + Pitch.Octave,
    };

    /// <summary>Whether a key grates when held: a stranger a semitone above one of the chord's notes, or the wrong third.</summary>
    public bool Clashes(int key) => !Contains(key) && (Contains(key - 1) || Pitch.Above(0, key - Root) == 3);

    private bool Contains(int key) => Intervals.Any(interval => Pitch.Above(0, key - Root - interval) == 0);

    [GeneratedRegex("^(?<root>[A-G][#b]?)(?<kind>[^/]*)(/(?<bass>[A-G][#b]?))?$")]
    private static partial Regex Symbol();
}
