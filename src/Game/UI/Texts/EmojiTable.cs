using Harborbite.Engine.Loading;

namespace Harborbite.UI.Texts;

/// <summary>An emoji's pictures: so many frames from an index on.</summary>
public readonly record struct SpriteInfo(int Index, int Frame)
{
    public IEnumerable<string> Paths => Enumerable.Range(Index, Frame).Select(index => $"Emoji/{index}");
}

/// <summary>
/// The emojis by name, out of the text "emoji": a header, then lines of name, frame count and first index, parted by tabs.
/// </summary>
public sealed class EmojiTable
{
    public const string AssetPath = "emoji";

    public IReadOnlyDictionary<string, SpriteInfo> Emojis { get; } = Read(Assets.Load<TextAsset>(AssetPath)?.Text ?? "");

    /// <summary>The emoji of a line; null if the line describes none.</summary>
    public static (string Name, SpriteInfo Emoji)? ReadLine(string line)
    {
        if (line.Split('\t') is not [var name, var count, var first, ..])
            return null;
        if (!int.TryParse(count, out int frames) || frames <= 0 || !int.TryParse(first, out int index))
            return null;
        return (name, new SpriteInfo(index, frames));
    }

    private static Dictionary<string, SpriteInfo> Read(string text)
    {
        IEnumerable<string> lines = text.Split('\n').Skip(1);
        return lines.Select(ReadLine).OfType<(string, SpriteInfo)>().ToDictionary();
    }
}
