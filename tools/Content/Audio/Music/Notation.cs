using System.Text.RegularExpressions;

namespace Harborbite.Content.Audio.Music;

/// <summary>A written sign with its place and length in beats.</summary>
internal readonly record struct Mark(string Sign, double Beat, double Beats);

/// <summary>
/// Reads written rhythm: the signs between two bar lines share the bar evenly, those in brackets share one sign's place,
/// "-" holds the sign before and "." rests.
/// </summary>
internal static partial class Notation
{
    public static string[] Bars(string text) => text.Split('|', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    public static string[] Words(string text) => text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    public static List<Mark> Read(IEnumerable<string> bars, int beatsInBar)
    {
        var marks = new List<Mark>();
        foreach (var (bar, signs) in bars.Select(Signs).Index())
        {
            if (signs.Length % beatsInBar != 0 && beatsInBar % signs.Length != 0)
                throw new FormatException($"bar {bar + 1} has {signs.Length} signs, which do not fit its {beatsInBar} beats");
            Share(marks, signs, bar * beatsInBar, beatsInBar);
        }
        marks.RemoveAll(mark => mark.Sign == ".");
        return marks;
    }

    private static void Share(List<Mark> marks, string[] signs, double start, double beats)
    {
        var step = beats / signs.Length;
        foreach (var (place, sign) in signs.Index())
        {
            if (sign is ['(', .. var shared, ')'])
                Share(marks, Signs(shared), start + (place * step), step);
            else if (sign == "-" && marks.Count > 0)
                marks[^1] = marks[^1] with { Beats = marks[^1].Beats + step };
            else
                marks.Add(new Mark(sign, start + (place * step), step));
        }
    }

    private static string[] Signs(string text) => [.. Group().Matches(text).Select(match => match.Value)];

    [GeneratedRegex(@"\([^()]+\)|\S+")]
    private static partial Regex Group();
}
