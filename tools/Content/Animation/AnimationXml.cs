using System.Xml.Linq;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Animation;

/// <summary>
/// Reads the attributes of animation files strictly. An element knows its file, because a puppet inherits from other files.
/// </summary>
internal sealed class AnimationXml(ContentBuild build)
{
    public ContentBuild Build => build;

    public static SourcePlace PlaceOf(XObject thing) =>
        SourcePlace.Of((thing as XElement ?? thing.Parent!).AncestorsAndSelf().Last().Annotation<string>()!, thing);

    /// <summary>The root of a file; null after a fault.</summary>
    public XElement? Load(string file)
    {
        XElement? root = build.ReadXml(file);
        root?.AddAnnotation(file);
        return root;
    }

    public void Fault(XObject at, string message) => build.Fault(PlaceOf(at), message);

    /// <summary>Reports all attributes and children but those named; both lists are parted by spaces.</summary>
    public void Allow(XElement element, string attributes, string children = "")
    {
        foreach (XAttribute attribute in element.Attributes().Where(a => !attributes.Split(' ').Contains(a.Name.LocalName)))
            Fault(attribute, $"{element.Name} has no \"{attribute.Name}\"; expected one of: {attributes}");
        foreach (XElement child in element.Elements().Where(child => !children.Split(' ').Contains(child.Name.LocalName)))
            Fault(child, $"{element.Name} cannot hold a {child.Name}; expected {(children == "" ? "nothing" : "one of: " + children)}");
    }

    /// <summary>The element and all that it is "like", from the first model on. Its own statements come last and so hold.</summary>
    public List<XElement> Lineage(XElement element, IReadOnlyDictionary<string, XElement> all)
    {
        string kind = element.Name.LocalName.ToLowerInvariant();
        List<XElement> lineage = [element];
        while (lineage[0].Attribute("like") is { } like)
        {
            if (!all.TryGetValue(like.Value, out XElement? model) || lineage.Contains(model))
            {
                Fault(like, model is null ? $"there is no {kind} \"{like.Value}\"" : $"the {kind} is like itself");
                break;
            }
            lineage.Insert(0, model);
        }
        return lineage;
    }

    public T Get<T>(XElement element, string name, T otherwise) => Get(element.Attribute(name), otherwise);

    public T Get<T>(XAttribute? attribute, T otherwise)
    {
        try
        {
            return attribute is null ? otherwise : Values.Parse<T>(attribute.Value);
        }
        catch (FormatException mistake)
        {
            Fault(attribute!, $"{attribute!.Name}: {mistake.Message}");
            return otherwise;
        }
    }

    /// <summary>Reports an attribute that is no <typeparamref name="T"/>.</summary>
    public void Check<T>(XAttribute attribute)
        where T : struct => Get<T>(attribute, default);

    public T Need<T>(XElement element, string name, T afterFault)
    {
        if (element.Attribute(name) is null)
            Fault(element, $"{element.Name} needs \"{name}\"");
        return Get(element, name, afterFault);
    }
}
