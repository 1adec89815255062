using System.Buffers;

namespace Harborbite.Engine.Text;

/// <summary>
/// Where a line may end: after spaces and hyphens, and between Chinese or Japanese characters. Korean keeps its words whole.
/// </summary>
internal static class LineBreaks
{
    private const char ZeroWidthSpace = '\u200B';
    private const char WideSpace = '\u3000';

    private static readonly SearchValues<char> neverFirst = SearchValues.Create(
        "!%),.:;?]}»’”–—…‥、。，．：；？！％）］｝〕〉》」』】〗〙・ー～〜々〻ゝゞヽヾぁぃぅぇぉっゃゅょゎゕゖァィゥェォッャュョヮヵヶ");

    private static readonly SearchValues<char> neverLast = SearchValues.Create("([{«‘¿¡（［｛〔〈《「『【〖〘＄￥");

    private static readonly SearchValues<char> phraseEnds = SearchValues.Create("-–—、。，！？…：；」』）”");

    public static bool IsSpace(int character) => character is ' ' or '\t' or WideSpace or ZeroWidthSpace;

    /// <summary>
    /// Whether a line may end between the two; <paramref name="lastInk"/> is the last character before them that is no space.
    /// </summary>
    public static bool Allowed(int lastInk, int before, int after)
    {
        if (IsSpace(after) || IsIn(neverFirst, after) || IsIn(neverLast, lastInk))
            return false;
        if (IsSpace(before))
            return true;

        // The same sign opens a quotation in Chinese and closes one in German, where a space follows.
        if (before == '“')
            return false;

        // A Japanese quotation keeps its particle.
        if ((before is '」' or '』') && after is >= 'ぁ' and <= 'ゟ')
            return false;

        var afterHyphen = (before is '-' or '–' or '—') && after <= char.MaxValue && char.IsLetter((char)after);
        return afterHyphen || IsWrittenWithoutSpaces(before) || IsWrittenWithoutSpaces(after);
    }

    /// <summary>
    /// Whether a line ends well behind this character, where it may end. Languages without spaces have zero-width ones between phrases.
    /// </summary>
    public static bool EndsPhrase(int before) => IsSpace(before) || IsIn(phraseEnds, before);

    /// <summary>Whether it belongs to the script of Chinese, Japanese or Korean.</summary>
    public static bool IsEastAsian(int character) => IsKorean(character) || IsWrittenWithoutSpaces(character);

    private static bool IsKorean(int character) => character is >= 0xAC00 and <= 0xD7AF;

    private static bool IsIn(SearchValues<char> set, int character) => character <= char.MaxValue && set.Contains((char)character);

    private static bool IsWrittenWithoutSpaces(int character) => character
        is (>= 0x2E80 and <= 0x312F) // radicals, punctuation, kana, bopomofo
        or (>= 0x31F0 and <= 0x9FFF) // ideographs
        or (>= 0xF900 and <= 0xFAFF) // compatibility ideographs
        or (>= 0xFF00 and <= 0xFF9F) // full-width and half-width forms
        or (>= 0x20000 and <= 0x3FFFF); // rare ideographs
}
