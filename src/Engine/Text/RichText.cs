using System.Text;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Harborbite.Engine.Text;

/// <summary>What the tags around a character say; a size of 0 and a missing colour are the label's own.</summary>
internal readonly record struct Markup(float Size, SKColor? Color, bool Bold, bool Underlined, SKColor? UnderlineColor);

/// <summary>One shown character, or the room kept free for a picture, with its index in the source text.</summary>
internal readonly record struct Letter(int Character, int Index, Markup Markup, Vector2 Room = default)
{
    public bool IsRoom => Room != default;
}

/// <summary>
/// Reads the tags <c>size=40</c>, <c>color=#E8483B</c>, <c>b</c>, <c>u</c> (also <c>u=#E8483B</c>) and <c>quad size=40 width=1.5 /</c>,
/// which keeps room for a picture. Anything else in angle brackets is shown as written.
/// </summary>
public static partial class RichText
{
    private const int PictureMark = 0xFFFC;

    internal static void Read(string text, bool withTags, List<Letter> letters)
    {
        letters.Clear();
        var markup = default(Markup);
        var index = 0;
        if (withTags && text.Contains('<'))
        {
            var outer = new Stack<Markup>();
            foreach (Match tag in Tag().Matches(text))
            {
                AddLetters(text, index, tag.Index, markup, letters);
                index = tag.Index + tag.Length;
                if (tag.Groups["height"].Success)
                {
                    letters.Add(new Letter(PictureMark, tag.Index, markup, RoomOf(tag)));
                }
                else if (tag.Groups["name"].Success)
                {
                    outer.Push(markup);
                    markup = Apply(markup, tag.Groups["name"].Value, tag.Groups["value"].Value);
                }
                else if (outer.Count > 0)
                {
                    markup = outer.Pop();
                }
            }
        }

        AddLetters(text, index, text.Length, markup, letters);
    }

    private static void AddLetters(string text, int index, int end, Markup markup, List<Letter> letters)
    {
        while (index < end)
        {
            Rune.DecodeFromUtf16(text.AsSpan(index, end - index), out var character, out var length);
            letters.Add(new Letter(character.Value, index, markup));
            index += length;
        }
    }

    private static Markup Apply(Markup markup, string name, string value) => name switch
    {
        "size" => markup with { Size = float.Parse(value) },
        "color" => markup with { Color = ColorOf(value) },
        "b" => markup with { Bold = true },
        _ => markup with { Underlined = true, UnderlineColor = value == "" ? null : ColorOf(value) },
    };

    private static Vector2 RoomOf(Match tag)
    {
        var height = float.Parse(tag.Groups["height"].ValueSpan);
        return new Vector2(height * float.Parse(tag.Groups["ratio"].ValueSpan), height);
    }

    // Skia reads eight digits with the alpha first; ours comes last.
    private static SKColor ColorOf(string digits) => SKColor.Parse(digits.Length == 8 ? digits[6..] + digits[..6] : digits);

    [GeneratedRegex("""
        <(?: (?<name>size)=(?<value>[0-9]{1,3})
           | (?<name>color|u)=\#(?<value>[0-9A-Fa-f]{6}(?:[0-9A-Fa-f]{2})?)
           | (?<name>b|u)
           | /(?:size|color|b|u)
           | quad\ size=(?<height>[0-9]{1,4})\ width=(?<ratio>[0-9]{1,4}(?:\.[0-9]+)?)\ ?/
        )>
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Tag();
}
