/*
 * Checks the emoji table line by line, refers to the sprite of every path that an entry names, and
 * packs the table as a text asset.
 */
using System.Text;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.UI.Texts;

namespace Harborbite.Content.Texts;

/// <summary>Takes over the table of emojis, and asks for their pictures.</summary>
public sealed class EmojiStep : ContentStep
{
    public override void Run(ContentBuild build)
    {
        foreach (string file in build.Files("text", $"{EmojiTable.AssetPath}.txt"))
        {
            string[] lines = File.ReadAllLines(file);
            HashSet<string> names = [];
            // Starts at 1 because the first line holds no entry; it is still packed with the rest.
            for (int i = 1; i < lines.Length; i++)
            {
                if (lines[i] == "")
                    continue;
                var place = new SourcePlace(file, i + 1);
                // The name is added only if the line could be read, so an unreadable line does not
                // claim one.
                if (EmojiTable.ReadLine(lines[i]) is not { } entry || !names.Add(entry.Name))
                {
                    build.Fault(place, "expected a new name, a number of frames and an index, parted by tabs");
                    continue;
                }
                foreach (string path in entry.Emoji.Paths)
                    build.Refer(Sprite.Kind, path, place);
            }
            build.Add<TextAsset>(EmojiTable.AssetPath, Encoding.UTF8.GetBytes(string.Join('\n', lines)), new SourcePlace(file));
        }
    }
}
