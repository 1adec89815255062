/*
 * Gathers the texts of all languages from the XML files of the text folder into one table and
 * packs it. ReadTexts gives each element a key through KeyOf and lets ReadRow fill a row with one
 * property per language, adding line-break marks where phrases.txt has a list for that language.
 * Faulty translations are reported but stay in the row; an element without a valid key, or with
 * one already taken, is left out.
 */
using System.Collections.Immutable;
using System.Reflection;
using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Texts;

/// <summary>
/// Makes the table of texts out of content/text. Every text has a key of its own and the same placeholders in all languages.
/// </summary>
public sealed partial class TextStep : ContentStep
{
    private const string KeyAttribute = nameof(MultiLanguageInfo.id);
    private const string NameAttribute = "name";

    /// <summary>
    /// Every property of the row except its key counts as a language, so adding one to
    /// MultiLanguageInfo makes it required in each text.
    /// </summary>
    private static readonly ImmutableArray<PropertyInfo> languages =
        [.. typeof(MultiLanguageInfo).GetProperties().Where(property => property.Name != KeyAttribute)];

    public override void Run(ContentBuild build)
    {
        // The rows go into a table made here, not into TableSources. TableStep passes over a table
        // that has no rows there and whose asset is already packed.
        var table = new MultiLanguageInfoTable { Rows = ReadTexts(build) };
        byte[] data = Encoding.UTF8.GetBytes(TableFormat.Encode(table));
        build.Add<TextAsset>(TableFormat.AssetPath(table.Name), data, new SourcePlace(build.PathOf("text")));
    }

    /// <summary>The texts of all files, in the order of their keys.</summary>
    private static List<MultiLanguageInfo> ReadTexts(ContentBuild build)
    {
        Dictionary<string, PhraseMarks> marks = PhraseMarks.Read(build.Files("text", "phrases.txt").SelectMany(File.ReadLines));
        // Sorted by key, so the order of the files does not affect the packed table. It does
        // decide which of two texts with the same key is kept: the first one read.
        SortedDictionary<int, (MultiLanguageInfo Row, SourcePlace Place)> texts = [];
        foreach (string file in build.Files("text", "*.xml"))
        {
            foreach (XElement element in build.ReadXml(file)?.Elements() ?? [])
            {
                var place = SourcePlace.Of(file, element);
                int key = KeyOf(element);
                if (element.Name != "Text" || key <= 0)
                {
                    build.Fault(place, "expected a Text with a name that begins with a capital, or with an id above 0");
                    continue;
                }

                MultiLanguageInfo row = ReadRow(build, file, element, key, marks);
                if (texts.TryAdd(key, (row, place)))
                {
                    build.Declare(Referent.Text, $"{key}");
                }
                else
                {
                    string name = element.Attribute(NameAttribute)?.Value ?? $"the key {key}";
                    build.Fault(place, $"{name} is already used at {texts[key].Place}");
                }
            }
        }
        return [.. texts.Values.Select(text => text.Row)];
    }

    /// <summary>The key that is written or that belongs to the name; 0 if there is none.</summary>
    private static int KeyOf(XElement text)
    {
        // A written id goes before the name. One that is no number or too large for an int gives
        // 0, which the caller rejects along with negative ones.
        if ((string?)text.Attribute(KeyAttribute) is { } id)
            return int.TryParse(id, out int key) ? key : 0;
        return RefersToTextAttribute.KeyOf((string?)text.Attribute(NameAttribute) ?? "") ?? 0;
    }

    private static MultiLanguageInfo ReadRow(
        ContentBuild build, string file, XElement element, int key, Dictionary<string, PhraseMarks> marks)
    {
        var row = new MultiLanguageInfo { id = key };
        string name = (string?)element.Attribute(NameAttribute) ?? $"{key}";
        // English sets the measure. If it is missing, none are expected, and a placeholder in any
        // other language is a fault too.
        string expected = PlaceholdersOf((string?)element.Attribute(nameof(row.en)) ?? "");
        foreach (XAttribute attribute in element.Attributes().Where(each => $"{each.Name}" is not (KeyAttribute or NameAttribute)))
        {
            var place = SourcePlace.Of(file, attribute);
            if (languages.FirstOrDefault(language => language.Name == attribute.Name) is not { } language)
            {
                build.Fault(place, $"there is no language \"{attribute.Name}\"; expected one of {NamesOf(languages)}");
                continue;
            }

            // XML turns a real line break within an attribute into a space, so the texts write one
            // as a backslash and an n.
            string text = attribute.Value.Replace(@"\n", "\n");
            // Only a space that is already there is replaced; none is put in. In "Prêt ?" the one
            // before the question mark becomes unbreakable.
            if (language.Name == nameof(row.fr))
                text = FrenchSpace().Replace(text, "\u00A0");
            language.SetValue(row, marks.GetValueOrDefault(language.Name)?.Add(text) ?? text);

            // Taken from the text as written, like the English ones, and not from the changed text
            // in the row.
            string found = PlaceholdersOf(attribute.Value);
            if (found != expected)
                build.Fault(place, $"text {name} has the placeholders [{found}] in {language.Name}, but [{expected}] in English");
            else if (Placeholder().Replace(attribute.Value, "").AsSpan().ContainsAny('{', '}'))
                build.Fault(place, $"text {name} has a brace in {language.Name} that belongs to no placeholder such as {{0}}");
        }

        // Looks at the row and not at the attributes, so an absent language and one with only
        // blanks are both missing.
        List<PropertyInfo> missing = [.. languages.Where(language => string.IsNullOrWhiteSpace((string?)language.GetValue(row)))];
        if (missing.Count > 0)
            build.Fault(SourcePlace.Of(file, element), $"text {name} is missing in {NamesOf(missing)}");
        return row;
    }

    private static string NamesOf(IEnumerable<PropertyInfo> some) => string.Join(", ", some.Select(language => language.Name));

    /// <summary>
    /// Repeats, order and formats are dropped, so a translation may arrange them freely: "{1:0} of
    /// {0}, {1}" gives "{0} {1}", the same as "{0} {1}".
    /// </summary>
    private static string PlaceholdersOf(string text) =>
        string.Join(' ', Placeholder().Matches(text).Select(match => $"{{{match.Groups[1]}}}").Distinct().Order(StringComparer.Ordinal));

    /// <summary>French sets a space beside these marks, at which no line may break.</summary>
    [GeneratedRegex(" (?=[!?:;%»])|(?<=«) ")]
    private static partial Regex FrenchSpace();

    /// <summary>
    /// Takes digits and an optional format, as in {0} or {0:N0}. A name such as {x} does not match,
    /// so its braces remain and ReadRow reports them.
    /// </summary>
    [GeneratedRegex(@"\{([0-9]+)(?::[^{}]+)?\}")]
    private static partial Regex Placeholder();
}
