using System.Xml.Linq;

namespace Harborbite.Playtest.Accepted;

/// <summary>
/// Tells each row and object of a content file by its settings, as they are written. So a price or a size that has changed is told as
/// such, though no picture may show it.
/// </summary>
internal static class ContentRows
{
    /// <summary>Of a longer value, such as a path over a map, a print is enough.</summary>
    private const int MaxValueLength = 32;

    /// <summary>The look of what has no settings.</summary>
    private const string Plain = "plain";

    public static IEnumerable<KeyValuePair<string, string>> Of(string file, string name) =>
        Path.GetExtension(file) == ".csv" ? OfTable(File.ReadLines(file), name) : OfTree(XElement.Load(file), name, isNamed: false);

    private static IEnumerable<KeyValuePair<string, string>> OfTable(IEnumerable<string> lines, string name)
    {
        List<string[]> rows = [.. lines.Where(line => line != "" && !line.StartsWith('#')).Select(line => line.Split(','))];
        foreach ((string[] row, string key) in NameRows(rows.Skip(1), row => Shorten(row[0])))
            yield return KeyValuePair.Create($"{name}/{key}", Describe(rows[0].Zip(row).Skip(1).Where(setting => setting.Second != "")));
    }

    /// <param name="isNamed">Whether the path ends in the first setting already.</param>
    private static IEnumerable<KeyValuePair<string, string>> OfTree(XElement element, string path, bool isNamed)
    {
        List<(string, string)> settings = [.. element.Attributes().Skip(isNamed ? 1 : 0).Select(one => (one.Name.LocalName, one.Value))];
        if (settings.Count > 0 || !element.HasElements)
            yield return KeyValuePair.Create(path, Describe(settings));
        foreach ((XElement child, string name) in NameRows(element.Elements(), NameOf))
        {
            foreach (KeyValuePair<string, string> row in OfTree(child, $"{path}/{name}", HasName(child)))
                yield return row;
        }
    }

    /// <summary>What says more than one thing is known by the first: its name, its number or its picture.</summary>
    private static bool HasName(XElement element) => element.HasAttributes && (element.HasElements || element.Attributes().Skip(1).Any());

    private static string NameOf(XElement element) =>
        HasName(element) ? $"{element.Name.LocalName} {Shorten(element.FirstAttribute!.Value)}" : element.Name.LocalName;

    /// <summary>Numbers namesakes, and takes out the signs that part a path and its look.</summary>
    private static IEnumerable<(T Row, string Name)> NameRows<T>(IEnumerable<T> rows, Func<T, string> nameOf)
    {
        Dictionary<string, int> counts = [];
        foreach (T row in rows)
        {
            string name = nameOf(row).Replace('/', '-').Replace(":", "");
            int count = counts.GetValueOrDefault(name) + 1;
            counts[name] = count;
            yield return (row, count == 1 ? name : $"{name}#{count}");
        }
    }

    private static string Describe(IEnumerable<(string Name, string Value)> settings)
    {
        string look = string.Join(' ', settings.Select(setting => $"{setting.Name}={Shorten(setting.Value).Replace(' ', ',')}"));
        return look == "" ? Plain : look;
    }

    private static string Shorten(string value) => value.Length <= MaxValueLength ? value : ContentPrints.PrintOf(value);
}
