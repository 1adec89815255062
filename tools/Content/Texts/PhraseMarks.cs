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
        int index = 0;
        while (index < text.Length)
        {
            int wordLength = WordLengthAt(text, index);
            bool endsPhrase = CanEndBefore(text, index)
                && (wordLength > 0 || EndsInHiragana(text, index) || particleEnds.Contains(index));
            if (endsPhrase || BeginsQuotation(text, index))
                marked.Append(Mark);
            int length = Math.Max(wordLength, 1);
            marked.Append(text, index, length);
            index += length;
        }
        return marked.ToString();
    }

    private static bool BeginsQuotation(string text, int end) => text[end] == '「' && end >= 2 && IsLetter(text[end - 1]);

    private static bool EndsInHiragana(string text, int end) =>
        text[end - 1] == 'を' || (IsHiragana(text[end - 1]) && !IsHiragana(text[end]));

    private static bool IsHiragana(char sign) => sign is >= '\u3041' and <= '\u309F';

    private static bool IsLetter(char sign) =>
        IsHiragana(sign) || (sign is (>= '\u30A1' and <= '\u30FA') or 'ー' or '々' or (>= '\u3400' and <= '\u9FFF'));

    /// <summary>The length of the longest listed word that begins here; 0 if none does.</summary>
    private int WordLengthAt(string text, int start)
    {
        int length = Math.Min(longest, text.Length - start);
        while (length > 0 && !words.Contains(text.Substring(start, length)))
            length--;
        return length;
    }

    /// <summary>No phrase is a single letter, and punctuation ends one without a mark. "このレベル" is one phrase.</summary>
    private bool CanEndBefore(string text, int end)
    {
        if (end < 2 || end + 1 >= text.Length || !text.AsSpan(end - 2, 4).ToArray().All(IsLetter))
            return false;
        bool isPronoun = text[end - 1] == 'の' && "こそあど".Contains(text[end - 2]);
        return !isPronoun && !keptWithNext.Contains(text[end - 1]);
    }

    /// <summary>
    /// A particle behind a word in another script, where hiragana go on. "できます" and "下がる" have none, but are verbs.
    /// </summary>
    [GeneratedRegex(
        "(?<=[ァ-ヺ一-鿿々ー])"
        + "(?>では|での|には|とは|への|からは|からの|から|まで|より|でも|にも|が(?![ら-ろっ])|は|に|と|も|の|へ|で(?![きすしあ]))"
        + "(?!です)(?=[ぁ-ゟ])")]
    private static partial Regex Particle();
}
