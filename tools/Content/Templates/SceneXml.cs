using System.Xml.Linq;

namespace Harborbite.Content.Templates;

/// <summary>Writes the XML of a scene from anonymous objects: each property that is not null becomes an attribute.</summary>
internal static class SceneXml
{
    public static XElement Element(string name, object? attributes, params object?[] children) =>
        new XElement(name).With(attributes, children);

    /// <summary>A plain object that holds others.</summary>
    public static XElement Group(string name, params object?[] children) => Element("Node", new { name }, children);

    public static XElement With(this XElement element, object? attributes, params object?[] children)
    {
        foreach (var property in attributes?.GetType().GetProperties() ?? [])
        {
            if (property.GetValue(attributes) is { } value)
                element.SetAttributeValue(property.Name, value is Vector2 pair ? Text(pair) : value);
        }
        element.Add(children);
        return element;
    }

    public static string Text(Vector2 pair) => FormattableString.Invariant($"{pair.X} {pair.Y}");

    /// <summary>A place of a drawing in the units of the object that shows it: from the middle, y up.</summary>
    public static Vector2 FromMiddle(Vector2 place, Vector2 size) => new(place.X - size.X / 2, size.Y / 2 - place.Y);

    /// <summary>A list setting; null if it is empty.</summary>
    public static string? List(IEnumerable<string> entries) => string.Join(", ", entries) is { Length: > 0 } list ? list : null;
}
