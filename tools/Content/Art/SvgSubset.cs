using System.Collections.Frozen;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Harborbite.Engine.Templates;
using SkiaSharp;

namespace Harborbite.Content.Art;

/// <summary>Holds a drawing to the part of SVG that we use. An SVG reader skips what it does not understand; we want to be told.</summary>
public static partial class SvgSubset
{
    private static readonly XNamespace svgNames = "http://www.w3.org/2000/svg";

    private static readonly FrozenSet<string> elements =
    [
        "defs", "g", "path", "rect", "circle", "ellipse", "line", "polygon", "polyline", "linearGradient", "radialGradient", "stop",
        "clipPath",
    ];

    private static readonly FrozenSet<string> attributes =
    [
        "id", "d", "points", "x", "y", "width", "height", "cx", "cy", "r", "rx", "ry", "fx", "fy", "x1", "y1", "x2", "y2", "transform",
        "fill", "fill-rule", "fill-opacity", "opacity", "display", "paint-order", "clip-path", "clip-rule",
        "stroke", "stroke-width", "stroke-linecap", "stroke-linejoin", "stroke-miterlimit", "stroke-dasharray", "stroke-dashoffset",
        "stroke-opacity",
        "offset", "stop-color", "stop-opacity", "gradientUnits", "gradientTransform", "spreadMethod",
    ];

    /// <summary>All that is wrong with a drawing read with line numbers. Marks (<c>data-</c>) are left to whoever uses them.</summary>
    public static IEnumerable<ContentFault> Check(string file, XElement svg)
    {
        if (svg.Name != svgNames + "svg" || SvgPicture.Numbers((string?)svg.Attribute("viewBox") ?? "") is not [_, _, > 0, > 0])
            yield return new ContentFault(SourcePlace.Of(file, svg), $"expected <svg xmlns=\"{svgNames}\" viewBox=\"0 0 width height\">");

        foreach (XElement element in svg.Descendants())
        {
            if (!elements.Contains(element.Name.LocalName))
            {
                string expected = string.Join(", ", elements.Order());
                yield return new ContentFault(
                    SourcePlace.Of(file, element), $"<{element.Name.LocalName}> is not drawn; expected one of {expected}");
                continue;
            }
            foreach (XAttribute attribute in element.Attributes())
            {
                if (MistakeIn(attribute) is { } mistake)
                    yield return new ContentFault(SourcePlace.Of(file, attribute), mistake);
            }
        }
    }

    /// <summary>The uses of gradients and clip paths that are not there.</summary>
    public static IEnumerable<ContentFault> CheckReferences(string file, XElement svg)
    {
        var known = svg.Descendants().Attributes("id").Select(id => $"url(#{id.Value})").ToHashSet();
        return svg.Descendants().Attributes()
            .Where(use => use.Value.StartsWith("url(") && !known.Contains(use.Value))
            .Select(use => new ContentFault(SourcePlace.Of(file, use), $"nothing has the id that {use.Value} names"));
    }

    private static string? MistakeIn(XAttribute attribute) => attribute.Name.LocalName switch
    {
        var name when name.StartsWith("data-") => null,
        var name when !attributes.Contains(name) => $"the attribute \"{name}\" is not drawn",
        "fill" or "stroke" or "stop-color" when !Paint().IsMatch(attribute.Value) =>
            $"expected #RRGGBB, #RGB, none or url(#id), not \"{attribute.Value}\"",
        "d" when !IsPath(attribute.Value) => "the path cannot be read",
        _ => null,
    };

    private static bool IsPath(string data)
    {
        using SKPath? path = SKPath.ParseSvgPathData(data);
        return path is not null;
    }

    [GeneratedRegex(@"^(#([0-9A-Fa-f]{3}){1,2}|none|url\(#[^)]+\))$")]
    private static partial Regex Paint();
}
