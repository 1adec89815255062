using System.Xml.Linq;

namespace Harborbite.Content.Templates;

/// <summary>Writes the XML of a scene from anonymous objects: each property that is not null becomes an attribute.</summary>
internal static class SceneXml
{
    public static XElement Element(string name, object? attributes, params object?[] children) =>
        new XElement(name).With(attributes, children);

    public static XElement With(this XElement element, object? attributes, params object?[] children)
    {
        foreach (var property in attributes?.GetType().GetProperties() ?? [])
        {
            if (property.GetValue(attributes) is { } value)
                element.SetAttributeValue(property.Name, value is Vector2 pair ? FormattableString.Invariant($"{pair.X} {pair.Y}") : value);
        }
        element.Add(children);
        return element;
    }

    /// <summary>A list setting; null if it is empty.</summary>
    public static string? List(IEnumerable<string> entries) => string.Join(", ", entries) is { Length: > 0 } list ? list : null;
}
