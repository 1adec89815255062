using System.Text.RegularExpressions;
using Harborbite.Content.Audio.Synthesis;

namespace Harborbite.Content.Audio.Music;

/// <summary>Note names. A key is counted in semitones, with middle C (C4) at 60.</summary>
internal static partial class Pitch
{
    public const int Octave = 12;

    private const string Letters = "C D EF G A B";
    private const int ConcertKey = 69;
    private const double ConcertHertz = 440;

    public static double Hertz(int key) => ConcertHertz * Dsp.Shift(key - ConcertKey);

    /// <summary>The key of a frequency, with the part of a semitone by which it lies above.</summary>
    public static double KeyAt(double hertz) => ConcertKey + (Octave * Math.Log2(hertz / ConcertHertz));

    /// <summary>The key of a name such as "F#4" or "Bb2".</summary>
    public static int Parse(string name) => NoteName().IsMatch(name)
        ? Step(name[..^1]) + (Octave * (name[^1] - '0' + 1))
        : throw new FormatException($"\"{name}\" is no note: expected a name such as C4, F#3 or Bb5");

    /// <summary>A name of the key, with a sharp if it needs one.</summary>
    public static string Name(int key)
    {
        int step = key % Octave;
        string letter = Letters[step] == ' ' ? $"{Letters[step - 1]}#" : $"{Letters[step]}";
        return $"{letter}{(key / Octave) - 1}";
    }

    /// <summary>Semitones above C of a name without an octave.</summary>
    public static int Step(string name) => Letters.IndexOf(name[0]) + name[1..] switch { "#" => 1, "b" => -1, _ => 0 };

    /// <summary>The lowest key from <paramref name="floor"/> on that has the same name as <paramref name="step"/>.</summary>
    public static int Above(int floor, int step) => floor + ((((step - floor) % Octave) + Octave) % Octave);

    [GeneratedRegex("^[A-G][#b]?[0-8]$")]
    private static partial Regex NoteName();
}
