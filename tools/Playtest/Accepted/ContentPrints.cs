using System.Security.Cryptography;
using System.Text;
using System.Xml.Linq;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Accepted;

/// <summary>
/// Tells all content, so that nothing whose name has stayed the same can change unseen: a print of each drawing, animation, sound and
/// text, and of all else its <see cref="ContentRows"/>. Content is taken as it is written, since pixels and samples differ a little
/// between computers.
/// </summary>
public static class ContentPrints
{
    public const string Name = "content";

    private const int PrintLength = 5;
    private const int BeginningLength = 24;

    /// <summary>Folders whose files mean little in words.</summary>
    private static readonly string[] printed = ["art", "animations", "audio"];

    /// <summary>An XML file with one of these roots is a list of things with names of their own.</summary>
    private static readonly string[] lists = ["Animations", "Instruments", "Sounds"];

    public static Description Take(string project)
    {
        SortedDictionary<string, Looks> parts = new(StringComparer.Ordinal) { ["Texts"] = Texts() };
        foreach (string path in Directory.GetDirectories(Path.Combine(project, "content")))
        {
            string folder = Path.GetFileName(path);
            if (folder != "text")
                parts[$"Content.{folder}"] = DescribeFolder(path, isPrinted: printed.Contains(folder));
        }
        return new Description(Name, Name, parts);
    }

    private static Looks DescribeFolder(string folder, bool isPrinted)
    {
        var looks = new Looks();
        foreach (string file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
        {
            string name = Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');
            foreach ((string path, string look) in isPrinted ? PrintsOf(file, name) : ContentRows.Of(file, name))
                looks[path] = look;
        }
        return looks;
    }

    private static IEnumerable<KeyValuePair<string, string>> PrintsOf(string file, string name)
    {
        switch (Path.GetExtension(file))
        {
            case ".csv":
                return [KeyValuePair.Create(name, PrintOf(File.ReadAllText(file).ReplaceLineEndings("\n")))];
            case ".svg" or ".xml":
                XElement root = XElement.Load(file);
                root.DescendantNodes().OfType<XComment>().Remove();
                return lists.Contains(root.Name.LocalName)
                    ? root.Elements().Select(each => KeyValuePair.Create($"{name}/{(string?)each.Attribute("name")}", PrintOf(each)))
                    : [KeyValuePair.Create(name, PrintOf(root))];
            default:
                return [];
        }
    }

    /// <summary>The texts of every language, as the game loads them.</summary>
    private static Looks Texts() => Places.Read(() =>
    {
        MultiLanguageInfoTable table = CDManager.Table<MultiLanguageInfoTable>();
        return new Looks(table.GetLanguageDic(LanguageType.English).Select(english =>
        {
            var prints = Languages.All.Select(
                language => $"{language.Tag()}:{PrintOf(Unmarked(table.GetLanguageDic(language)[english.Key]))}");
            return KeyValuePair.Create($"{english.Key} {BeginningOf(english.Value)}", string.Join(' ', prints));
        }));
    });

    /// <summary>Enough to find the text by, without the signs that part a path from its look.</summary>
    private static string BeginningOf(string text) =>
        string.Concat(text.Where(letter => char.IsLetterOrDigit(letter) || letter == ' ').Take(BeginningLength)).Trim();

    /// <summary>As a player reads it: a word added to the list of phrases would else change most texts.</summary>
    private static string Unmarked(string text) => text.Replace("\u200B", "");

    private static string PrintOf(XElement element) => PrintOf(element.ToString(SaveOptions.DisableFormatting));

    internal static string PrintOf(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..PrintLength];
}
