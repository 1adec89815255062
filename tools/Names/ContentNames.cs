using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Harborbite.Names;

/// <summary>A text or a sound. It has a name, a number, or both.</summary>
public sealed record Numbered(string? Name, int Id, XElement Source);

/// <summary>Reads what the content calls its panels, texts and sounds.</summary>
public sealed partial class ContentNames
{
    /// <summary>Numbers that are made from names lie above all that are written by hand.</summary>
    private const int FirstMadeId = 1_000_000_000;

    private readonly string folder;
    private readonly Faults faults;

    public ContentNames(string folder, Faults faults)
    {
        this.folder = folder;
        this.faults = faults;
        Panels =
        [
            .. ReadRoots("templates/Main")
                .Select(root => (ConstantOf(root), Path.GetFileNameWithoutExtension(PlaceOf(root).File), root)),
        ];
        Texts = ReadNumbered(ReadRoots("text").Elements("Text"));

        // The voices lie in a folder of their own, and are numbered by their table.
        IEnumerable<XElement> sounds = ReadRoots("audio/sounds").Elements("Sound");
        Sounds = ReadNumbered(sounds.Where(sound => sound.Attribute("name")?.Value.Contains('/') == false));
        CheckNames(Panels.Select(panel => (panel.Constant, panel.Source)));
    }

    public IReadOnlyList<(string Constant, string Name, XElement Source)> Panels { get; }

    public IReadOnlyList<Numbered> Texts { get; }

    public IReadOnlyList<Numbered> Sounds { get; }

    private static string ConstantOf(XElement panel) =>
        (string?)panel.Attribute("constant") ?? Path.GetFileNameWithoutExtension(PlaceOf(panel).File).TrimEnd('_');

    /// <summary>The same for a name in every build (FNV-1a), so that people who add texts side by side need not agree on numbers.</summary>
    private static int IdFrom(string name) =>
        FirstMadeId + (int)(name.Aggregate(2166136261, (hash, letter) => unchecked((hash ^ letter) * 16777619)) % FirstMadeId);

    /// <summary>The written id or, without one, the id made from the name; 0 if there is neither.</summary>
    private static int IdOf(string? name, string? written)
    {
        if (written is not null)
            return int.TryParse(written, out int id) ? id : 0;
        return name is null ? 0 : IdFrom(name);
    }

    private static Place PlaceOf(XElement element) =>
        new(element.AncestorsAndSelf().Last().Annotation<string>()!, ((IXmlLineInfo)element).LineNumber);

    private List<Numbered> ReadNumbered(IEnumerable<XElement> elements)
    {
        Dictionary<int, Numbered> byId = [];
        foreach (XElement element in elements)
        {
            string? name = (string?)element.Attribute("name");
            string? written = (string?)element.Attribute("id");
            int id = IdOf(name, written);
            string? constant = name is [var first, .. var rest] ? char.ToUpper(first) + rest : name;
            if (id <= 0)
                faults.Add(PlaceOf(element), "expected a name, or an id that is a whole number above 0");
            else if (!byId.TryAdd(id, new Numbered(constant, id, element)))
                faults.Add(PlaceOf(element), $"{written ?? name} has the same number as the one at {PlaceOf(byId[id].Source)}");
        }
        CheckNames(byId.Values.Where(entry => entry.Name is not null).Select(entry => (entry.Name!, entry.Source)));
        return [.. byId.Values];
    }

    private void CheckNames(IEnumerable<(string Name, XElement Source)> names)
    {
        Dictionary<string, XElement> seen = new(StringComparer.OrdinalIgnoreCase);
        foreach ((string name, XElement source) in names)
        {
            if (!Identifier().IsMatch(name))
                faults.Add(PlaceOf(source), $"\"{name}\" is no name: it has to begin with a letter, and go on in letters and digits");
            else if (!seen.TryAdd(name, source))
                faults.Add(PlaceOf(source), $"the name {name} is already used at {PlaceOf(seen[name])}");
        }
    }

    private List<XElement> ReadRoots(string inContent)
    {
        List<XElement> roots = [];
        string[] files = Directory.GetFiles(Path.Combine(folder, inContent), "*.xml", SearchOption.AllDirectories);
        foreach (string file in files.Order(StringComparer.Ordinal))
        {
            try
            {
                roots.Add(XElement.Load(file, LoadOptions.SetLineInfo));
                roots[^1].AddAnnotation(file);
            }
            catch (XmlException mistake)
            {
                faults.Add(new Place(file, Math.Max(1, mistake.LineNumber)), mistake.Message);
            }
        }
        return roots;
    }

    [GeneratedRegex("^[A-Z][A-Za-z0-9_]*$")]
    private static partial Regex Identifier();
}
