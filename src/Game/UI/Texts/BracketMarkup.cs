using System.Text;
using System.Text.RegularExpressions;

namespace Harborbite.UI.Texts;

/// <summary>What a tag in square brackets stands for.</summary>
public enum MatchType
{
    None,
    Emoji,
    HyperLink,
    Texture,
    CustomFill,
}

/// <summary>A stretch of the built text that answers a tap.</summary>
public readonly record struct HrefInfo(int Start, int End, string Url);

/// <summary>The room kept at an index of the built text for an emoji, by its name, or for a picture or object, by its path.</summary>
public readonly record struct EmojiInfo(MatchType Type, int Index, string Link);

/// <summary>
/// Turns the markup of <see cref="GText"/> into a label's tags. A tag is <c>[title|height|width##colour#target=text]</c>, of which only
/// the title is required: 0x01 for a link, 0x02 for a picture, 0x03 for an object, or the name of an emoji.
/// </summary>
public sealed partial class BracketMarkup
{
    private const string LinkMarker = "0x01";
    private const string PictureMarker = "0x02";
    private const string ObjectMarker = "0x03";

    private readonly StringBuilder built = new();
    private readonly List<HrefInfo> hrefs = [];
    private readonly List<EmojiInfo> pictures = [];
    private readonly int fontSize;

    /// <param name="fontSize">The size of a picture whose tag gives none.</param>
    public BracketMarkup(string source, int fontSize, Func<string, bool> isEmoji)
    {
        this.fontSize = Math.Max(1, fontSize);
        source = UnderlineTag().Replace(source, tag =>
            tag.Result(tag.Groups["colour"].Success ? "<u=${colour}>${text}</u>" : "<u>${text}</u>"));
        int copied = 0;
        foreach (Match tag in BracketTag().Matches(source))
        {
            built.Append(source, copied, tag.Index - copied);
            copied = tag.Index + tag.Length;
            MatchType type = TypeOf(tag, isEmoji);
            if (type == MatchType.None)
                built.Append(tag.Value);
            else
                Append(type, tag);
        }
        Text = built.Append(source.AsSpan(copied)).ToString();
    }

    /// <summary>The text to lay out.</summary>
    public string Text { get; }

    public IReadOnlyList<HrefInfo> Hrefs => hrefs;

    public IReadOnlyList<EmojiInfo> Pictures => pictures;

    private static MatchType TypeOf(Match tag, Func<string, bool> isEmoji)
    {
        string title = tag.Groups["title"].Value;
        bool hasText = tag.Groups["text"].Success;
        return title switch
        {
            LinkMarker when hasText && tag.Groups["target"].Success => MatchType.HyperLink,
            PictureMarker when hasText => MatchType.Texture,
            ObjectMarker when hasText => MatchType.CustomFill,
            _ => isEmoji(title) ? MatchType.Emoji : MatchType.None,
        };
    }

    [GeneratedRegex(
        @"\[(?<title>[0-9A-Za-z]+)(\|(?<size>[0-9]+)){0,2}(#(?<colour>#[0-9a-f]{6}))?(#(?<target>[^=\]]+))?(=(?<text>[^\]]+))?\]")]
    private static partial Regex BracketTag();

    [GeneratedRegex("<material=u(?<colour>#[0-9a-f]{6})?>(?<text>.*?)</material>")]
    private static partial Regex UnderlineTag();

    private int SizeOf(Capture number) => int.TryParse(number.ValueSpan, out int size) && size > 0 ? size : fontSize;

    private void Append(MatchType type, Match tag)
    {
        int start = built.Length;
        if (type == MatchType.HyperLink)
        {
            built.Append(tag.Result(tag.Groups["colour"].Success ? "<color=${colour}><u>${text}</u></color>" : "<u>${text}</u>"));
        }
        else
        {
            int[] sizes = [.. tag.Groups["size"].Captures.Select(SizeOf)];
            int height = sizes.Length > 0 ? sizes[0] : fontSize;
            int width = sizes.Length > 0 ? sizes[^1] : fontSize;
            built.Append($"<quad size={height} width={(float)width / height:F2} />");
            string link = tag.Groups[type == MatchType.Emoji ? "title" : "text"].Value;
            pictures.Add(new EmojiInfo(type, start, link));
        }

        if (tag.Groups["target"] is { Success: true } target)
            hrefs.Add(new HrefInfo(start, built.Length, target.Value));
    }
}
