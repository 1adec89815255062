using System.Text.RegularExpressions;

namespace Harborbite.Names;

/// <summary>Where C# writes the number of a text or a sound in place of its name, the compiler cannot check it. This does.</summary>
public static partial class BareNumbers
{
    public static void Check(string sourceFolder, ContentNames names, Faults faults)
    {
        HashSet<int> texts = [.. names.Texts.Select(text => text.Id)];
        HashSet<int> sounds = [.. names.Sounds.Select(sound => sound.Id)];
        foreach (string file in Directory.GetFiles(sourceFolder, "*.cs", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            string code = File.ReadAllText(file);
            foreach (Match found in Number().Matches(code))
            {
                if (found.Groups["text"] is { Success: true, Value: var key } && !texts.Contains(int.Parse(key)))
                    faults.Add(PlaceOf(found), $"there is no text {key}; a number that means none is written {key.Insert(3, "_")}");
                else if (found.Groups["sound"] is { Success: true, Value: var id } && !sounds.Contains(int.Parse(id)))
                    faults.Add(PlaceOf(found), $"there is no sound {id}");
            }

            Place PlaceOf(Match found) => new(file, code.AsSpan(0, found.Index).Count('\n') + 1);
        }
    }

    /// <summary>Skips comments. Six digits from 200000 to 599999 are a text; four that a "Sound" is given or set to are a sound.</summary>
    [GeneratedRegex(@"//.*|(?<![\w.#""])(?<text>[2-5]\d{5})(?![\w.])|(?:Sound|Audio)\w*(?:\(| = )(?<sound>\d{4})\b")]
    private static partial Regex Number();
}
