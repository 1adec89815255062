using System.Xml.Linq;

namespace Harborbite.Content.Animation;

/// <summary>Shapes that follow each other in a drawing and always move and show together, as an SVG of their own.</summary>
internal sealed record Piece(XElement Group, int Picture, XElement Svg);

/// <summary>Cuts a drawing wherever the part changes to which its shapes belong.</summary>
/// <param name="parts">The groups that move, among them the root.</param>
internal sealed class PieceCutter(XElement svg, IReadOnlySet<XElement> parts)
{
    public List<Piece> Cut()
    {
        List<Piece> pieces = [];
        Dictionary<XElement, XElement> copies = [];
        foreach (XElement shape in Shapes(svg))
        {
            XElement part = shape.Ancestors().First(parts.Contains);
            int picture = LayeredDrawing.PictureOf(shape);
            Piece? last = pieces.LastOrDefault();
            if (last?.Group != part || last.Picture != picture)
            {
                pieces.Add(new Piece(part, picture, new XElement(svg.Name, svg.Attributes().Where(IsPaint))));
                copies = new() { [svg] = pieces[^1].Svg };
            }
            EnsureCopy(shape.Parent!, part, copies).Add(new XElement(shape));
        }
        foreach (Piece piece in pieces)
            piece.Svg.AddFirst(new XElement(svg.Name.Namespace + "defs", DefinitionsUsedBy(piece.Svg)));
        return pieces;
    }

    private static bool IsPaint(XAttribute attribute) => attribute.Name.LocalName.Split('-')[0] is "fill" or "stroke";

    private static IEnumerable<XElement> Shapes(XElement group) => group.Elements().SelectMany(child => child.Name.LocalName switch
    {
        "g" => Shapes(child),
        "defs" or "clipPath" or "linearGradient" or "radialGradient" => [],
        _ => [child],
    });

    /// <summary>The groups around a shape hand down their paint. The place of the part and of those above it is left to the pose.</summary>
    private static XElement EnsureCopy(XElement group, XElement part, Dictionary<XElement, XElement> copies)
    {
        if (copies.TryGetValue(group, out XElement? copy))
            return copy;
        copy = new XElement(group.Name, group.Attributes().Where(attribute => attribute.Name != "id"));
        copies[group] = copy;
        if (part.AncestorsAndSelf().Contains(group))
            copy.Attributes().Where(attribute => attribute.Name.LocalName is "transform" or "display").Remove();
        EnsureCopy(group.Parent!, part, copies).Add(copy);
        return copy;
    }

    private List<XElement> DefinitionsUsedBy(XElement piece)
    {
        HashSet<string> uses = [.. piece.Descendants().Attributes().Select(attribute => attribute.Value)];
        return [.. svg.Descendants().Attributes("id").Where(id => uses.Contains($"url(#{id.Value})")).Select(id => id.Parent!)];
    }
}
