using System.Xml.Linq;
using Harborbite.Content.Tables;
using Harborbite.Engine.Templates;
using Harborbite.Kitchen.Description;

namespace Harborbite.Content.Kitchens;

/// <summary>The components that a description writes into its fixtures and parts. They go to the scene, and are checked there.</summary>
internal sealed class HandleXml
{
    private readonly Dictionary<SourcePlace, List<XElement>> byOwner = [];
    private readonly RowReader reader;

    /// <summary>Takes the components out of the description, before the reader gets it.</summary>
    public HandleXml(XElement kitchen, string file, RowReader reader)
    {
        this.reader = reader;
        var owners = kitchen.Descendants().Where(element => element.Name.LocalName is "Machine" or "Row" or "Station" or "Tower" or "Part");
        foreach (var owner in owners.ToList())
        {
            List<XElement> handles = [.. owner.Elements().Where(child => child.Name.LocalName is not ("Part" or "Chore" or "Gauge"))];
            byOwner.TryAdd(SourcePlace.Of(file, owner), []);
            byOwner[SourcePlace.Of(file, owner)].AddRange(handles);
            handles.Remove();
        }
    }

    /// <summary>Copies of the components of a fixture or a part. A picture by level has become the list of its paths.</summary>
    public IEnumerable<XElement> Of(object record, KitchenDescription kitchen) =>
        (byOwner.GetValueOrDefault(reader.PlaceOf(record)) ?? []).Select(handle => Copy(handle, kitchen));

    /// <summary>Whether a setting of the fixture's components is this path.</summary>
    public bool Names(FixtureSpec fixture, string path) =>
        byOwner[reader.PlaceOf(fixture)].Attributes().Any(setting => setting.Value == path);

    private static XElement Copy(XElement handle, KitchenDescription kitchen)
    {
        var copy = new XElement(handle.Name);
        CopyLine(handle, copy);
        foreach (XAttribute setting in handle.Attributes())
        {
            var attribute = new XAttribute(setting.Name, ValueOf(setting.Value, kitchen));
            CopyLine(setting, attribute);
            copy.Add(attribute);
        }
        return copy;
    }

    private static string ValueOf(string text, KitchenDescription kitchen) =>
        text.Contains('*') ? string.Join(", ", kitchen.PathsByLevel(text)) : text;

    /// <summary>A copy forgets its line, which a fault must name.</summary>
    private static void CopyLine(XObject original, XObject copy)
    {
        foreach (object note in original.Annotations<object>())
            copy.AddAnnotation(note);
    }
}
