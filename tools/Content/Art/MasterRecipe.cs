using System.Xml.Linq;

namespace Harborbite.Content.Art;

/// <summary>Derives every look and upgrade level from one drawing; content/art/README.md explains the marks.</summary>
internal static class MasterRecipe
{
    /// <param name="levelColours">For each role, its colour at level 1, 2, 3 and so on.</param>
    public static IEnumerable<Variant> Derive(Variant master, IReadOnlyList<string[]> levelColours)
    {
        foreach (string look in Words(master.Svg, "data-looks").DefaultIfEmpty(""))
        {
            foreach (string level in Words(master.Svg, "data-levels").DefaultIfEmpty(""))
            {
                var svg = new XElement(master.Svg);
                if (level != "")
                    PaintLevel(svg, int.Parse(level), levelColours);
                svg.Descendants().Where(part => part.Attribute("data-in") is not null && !IsIn(part, look, level)).Remove();
                foreach (var tint in svg.Descendants().Attributes("data-" + look))
                    Tint(svg, tint);
                yield return new Variant(string.Join('-', new[] { master.Name, look, level }.Where(word => word != "")), svg);
            }
        }
    }

    /// <summary>Leaves of a drawing only one of its looks, still with the parts of every level.</summary>
    public static void KeepLook(XElement svg, string look)
    {
        foreach (var mark in svg.Descendants().Attributes("data-in").ToList())
        {
            string[] words = mark.Value.Split(' ');
            string levels = string.Join(' ', words.Where(word => int.TryParse(word, out _)));
            if (words.Contains(look))
                mark.Remove();
            else if (levels == "")
                mark.Parent!.Remove();
            else
                mark.Value = levels;
        }
        foreach (var tint in svg.Descendants().Attributes("data-" + look))
            Tint(svg, tint);
    }

    /// <summary>
    /// Puts a base shape in the place of its mark. Its ids take the master's name, so that the master can use its gradients.
    /// </summary>
    public static void InsertBase(XElement mark, XElement shape, string masterName)
    {
        foreach (var attribute in shape.Descendants().Attributes().Where(attribute => attribute.Value.Contains("base-")))
            attribute.Value = attribute.Value.Replace("base-", masterName + "-");
        mark.ReplaceWith(shape.Elements());
    }

    public static string[] Words(XElement element, string mark) =>
        ((string?)element.Attribute(mark) ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);

    private static bool IsIn(XElement part, string look, string level) => Words(part, "data-in").Any(word => word == look || word == level);

    private static void PaintLevel(XElement svg, int level, IReadOnlyList<string[]> levelColours) =>
        HexColour.Replace(svg.Descendants(), colour => levelColours.FirstOrDefault(role => role[0] == colour)?[level - 1] ?? colour);

    /// <summary>Mixes the marked part, and the gradients that fill it, with the mark's colour.</summary>
    private static void Tint(XElement svg, XAttribute tint)
    {
        var parts = tint.Parent!.DescendantsAndSelf().ToList();
        var fills = parts.Select(part => (string?)part.Attribute("fill")).ToHashSet();
        parts.AddRange(svg.Descendants().Where(gradient => fills.Contains($"url(#{(string?)gradient.Attribute("id")})")).Descendants());
        string[] mix = tint.Value.Split(' ');
        HexColour.Replace(parts, colour => HexColour.Mix(colour, mix[0], double.Parse(mix[1])));
    }
}
