using System.Text.RegularExpressions;

namespace Harborbite.Content.Audio.Music;

/// <summary>A written sign with its place and length in beats.</summary>
internal readonly record struct Mark(string Sign, double Beat, double Beats);

/// <summary>
/// Reads written rhythm: the signs between two bar lines share the bar evenly, those in brackets share one sign's place,
/// "-" holds the sign before and "." rests. It also writes lines anew that vary others.
/// </summary>
internal static partial class Notation
{
    private const string Rest = ".";

    public static string[] Bars(string text) => text.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    public static string[] Words(string text) => text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    /// <summary>A line's bars, repeated until there are so many. Those of an empty line rest.</summary>
    public static string[] RepeatBars(string line, int barCount)
    {
        var bars = Bars(line);
        if (bars is [])
            bars = [Rest];
        if (barCount % bars.Length != 0)
            throw new FormatException($"the line has {bars.Length} bars, which do not fill {barCount}");
        return [.. Enumerable.Range(0, barCount).Select(bar => bars[bar % bars.Length])];
    }

    /// <summary>The line with other bars in some places, such as "4 8 13-16".</summary>
    public static string ReplaceBars(string line, int barCount, string places, string others)
    {
        var bars = RepeatBars(line, barCount);
        int[] changed = [.. Words(places).SelectMany(range => ParseBars(range, barCount))];
        foreach (var (bar, signs) in changed.Zip(RepeatBars(others, changed.Length)))
            bars[bar - 1] = signs;
        return string.Join(" | ", bars);
    }

    /// <summary>The line with its notes so many semitones higher. Whatever else it holds follows its chords.</summary>
    public static string Transpose(string line, int semitones) =>
        NoteName().Replace(line, name => Pitch.Name(Pitch.Parse(name.Value) + semitones));

    /// <summary>Chord symbols in a key so many semitones higher.</summary>
    public static string TransposeChords(string chords, int semitones) => semitones == 0
        ? chords
        : RootName().Replace(chords, name => Pitch.Name(Pitch.Parse(name.Value + "4") + semitones)[..^1]);

    public static List<Mark> Read(IEnumerable<string> bars, int beatsInBar)
    {
        var marks = new List<Mark>();
        foreach (var (bar, signs) in bars.Select(Signs).Index())
        {
            if (signs.Length % beatsInBar != 0 && beatsInBar % signs.Length != 0)
                throw new FormatException($"bar {bar + 1} has {signs.Length} signs, which do not fit its {beatsInBar} beats");
            AddMarks(marks, signs, bar * beatsInBar, beatsInBar);
        }
        marks.RemoveAll(mark => mark.Sign == Rest);
        return marks;
    }

    private static IEnumerable<int> ParseBars(string range, int barCount)
    {
        string[] ends = range.Split('-');
        if (ends.Length > 2 || !int.TryParse(ends[0], out int first) || !int.TryParse(ends[^1], out int last)
            || first < 1 || last < first || last > barCount)
            throw new FormatException($"\"{range}\" is no place: expected a bar from 1 to {barCount}, or several such as 1-{barCount}");
        return Enumerable.Range(first, last - first + 1);
    }

    /// <summary>Adds the signs, which share the time evenly.</summary>
    private static void AddMarks(List<Mark> marks, string[] signs, double start, double beats)
    {
        var step = beats / signs.Length;
        foreach (var (index, sign) in signs.Index())
        {
            if (sign is ['(', .. var shared, ')'])
                AddMarks(marks, Signs(shared), start + (index * step), step);
            else if (sign == "-" && marks.Count > 0)
                marks[^1] = marks[^1] with { Beats = marks[^1].Beats + step };
            else
                marks.Add(new Mark(sign, start + (index * step), step));
        }
    }

    private static string[] Signs(string text) => [.. Group().Matches(text).Select(match => match.Value)];

    [GeneratedRegex(@"\([^()]+\)|\S+")]
    private static partial Regex Group();

    [GeneratedRegex("[A-G][#b]?[0-8]")]
    private static partial Regex NoteName();

    [GeneratedRegex("[A-G][#b]?")]
    private static partial Regex RootName();
}
