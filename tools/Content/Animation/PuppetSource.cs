/*
 * Merges a Puppet element with those it is like into one list that ends with the puppet's own
 * element. The readers keep that order, so where the last attribute is taken, the puppet's own
 * value beats an inherited one.
 */
using System.Xml.Linq;

namespace Harborbite.Content.Animation;

/// <summary>A Puppet element together with all that it is like.</summary>
internal sealed class PuppetSource
{
    private readonly List<XElement> lineage;

    public PuppetSource(AnimationXml xml, string name, IReadOnlyDictionary<string, XElement> all)
    {
        Xml = xml;
        Name = name;
        // The name must be a key of the dictionary, or the lookup throws.
        lineage = xml.Lineage(all[name], all);
        foreach (XElement element in lineage)
            xml.Allow(
                element, "name like abstract art variant origin scale fade without portrait", "Add Pictures Face Palette Skin Part Clip");
    }

    public AnimationXml Xml { get; }

    public string Name { get; }

    public XElement Own => lineage[^1];

    /// <summary>
    /// With scale 2 on an inherited element and 3 on the puppet's own, this gives 3.
    /// </summary>
    public T Get<T>(string attribute, T otherwise) => Xml.Get(lineage.Attributes(attribute).LastOrDefault(), otherwise);

    public IEnumerable<XElement> Elements(string name) => lineage.Elements(name);

    /// <summary>The last value that a Part element gives to this part.</summary>
    public XAttribute? OfPart(string part, string attribute) =>
        Elements("Part").Where(element => NamesIn(element).Contains(part)).Attributes(attribute).LastOrDefault();

    public string[] NamesIn(XElement part) => Xml.Need<string[]>(part, "name", []);
}
