using System.Collections.Frozen;
using System.Text;
using System.Text.RegularExpressions;

namespace Harborbite.Content.Texts;

/// <summary>
/// Marks with zero-width spaces where the lines of a language without spaces may end, so that none ends inside a word.
/// content/text/phrases.txt lists the words with which phrases begin; those of Japanese mostly show it by a change of script or a particle
/// before them.
/// </summary>
public sealed partial class PhraseMarks
{
    public const char Mark = '\u200B';

    private readonly FrozenSet<string> words;
    private readonly string keptWithNext;
    private readonly int longest;

    /// <param name="entries">The words, and after a "+" the signs with which no phrase ends.</param>
    public PhraseMarks(IReadOnlyList<string> entries)
    {
        words = entries.Where(entry => entry[0] != '+').ToFrozenSet();
        keptWithNext = string.Concat(entries.Where(entry => entry[0] == '+'));
        longest = words.Select(word => word.Length).Append(0).Max();
    }

    /// <summary>Reads the lists of all languages: "[jp]" begins one, "#" a comment.</summary>
    public static Dictionary<string, PhraseMarks> Read(IEnumerable<string> lines)
    {
        Dictionary<string, List<string>> lists = [];
        List<string> current = [];
        foreach (string line in lines.Where(line => !line.StartsWith('#')))
        {
            if (line.StartsWith('['))
            {
                current = [];
                lists[line.Trim('[', ']')] = current;
            }
            else
                current.AddRange(line.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        }
        return lists.ToDictionary(list => list.Key, list => new PhraseMarks(list.Value));
    }

    public string Add(string text)
    {
        HashSet<int> particleEnds = [.. Particle().Matches(text).Select(particle => particle.Index + particle.Length)];
        var marked = new StringBuilder();
        for (int i = 0; i < text.Length;)
        {
            int word = WordAt(text, i);
            if (BeginsQuotation(text, i)
                || (CanEndBefore(text, i) && (word > 0 || EndsInHiragana(text, i) || particleEnds.Contains(i))))
                marked.Append(Mark);
            marked.Append(text, i, Math.Max(word, 1));
            i += Math.Max(word, 1);
        }
        return marked.ToString();
    }

    private static bool BeginsQuotation(string text, int end) => text[end] == '「' && end >= 2 && IsLetter(text[end - 1]);

    private static bool EndsInHiragana(string text, int end) =>
        text[end - 1] == 'を' || (IsHiragana(text[end - 1]) && !IsHiragana(text[end]));

    private static bool IsHiragana(char sign) => sign is >= '\u3041' and <= '\u309F';

    private static bool IsLetter(char sign) =>
        IsHiragana(sign) || (sign is (>= '\u30A1' and <= '\u30FA') or 'ー' or '々' or (>= '\u3400' and <= '\u9FFF'));

    private int WordAt(string text, int start)
    {
        int length = Math.Min(longest, text.Length - start);
        while (length > 0 && !words.Contains(text.Substring(start, length)))
            length--;
        return length;
    }

    /// <summary>No phrase is a single letter, and punctuation ends one without a mark. "このレベル" is one phrase.</summary>
    private bool CanEndBefore(string text, int end) =>
        end >= 2 && end + 1 < text.Length && text.AsSpan(end - 2, 4).ToArray().All(IsLetter) && !keptWithNext.Contains(text[end - 1])
        && !(text[end - 1] == 'の' && "こそあど".Contains(text[end - 2]));

    /// <summary>
    /// A particle behind a word in another script, where hiragana go on. "できます" and "下がる" have none, but are verbs.
    /// </summary>
    [GeneratedRegex(
        "(?<=[ァ-ヺ一-鿿々ー])"
        + "(?>では|での|には|とは|への|からは|からの|から|まで|より|でも|にも|が(?![ら-ろっ])|は|に|と|も|の|へ|で(?![きすしあ]))"
        + "(?!です)(?=[ぁ-ゟ])")]
    private static partial Regex Particle();
}
