using System.Xml.Linq;

namespace Harborbite.Content.Art;

/// <summary>Derives the locked look of a building, and the grounds of the further cities from the first one's.</summary>
internal static class MapRecipes
{
    private const float BoardAboveFoot = 50;

    /// <summary>The building in muted colours, with the board standing before its front corner.</summary>
    public static Variant Locked(Variant building, XElement board)
    {
        var svg = new XElement(building.Svg);
        HexColour.Replace(svg.Descendants(), HexColour.Mute);
        var room = SvgPicture.SizeOf(svg) - SvgPicture.SizeOf(board);
        var place = new XAttribute("transform", $"translate({(int)room.X / 2} {room.Y - BoardAboveFoot})");
        svg.Add(new XElement(svg.Name.Namespace + "g", place, board.Elements()));
        return new Variant(building.Name + "-locked", svg);
    }

    /// <summary>The drawing in the colours of each further palette; the number of the palette replaces the 1 in its name.</summary>
    public static IEnumerable<Variant> InPalettes(Variant first, IReadOnlyList<string[]> palettes)
    {
        for (int number = 2; number <= palettes.Count; number++)
        {
            var svg = new XElement(first.Svg);
            string[] palette = palettes[number - 1];
            HexColour.Replace(
                svg.Descendants(), colour => Array.IndexOf(palettes[0], colour) is >= 0 and var role ? palette[role] : colour);
            foreach (var part in svg.Descendants().Where(part => MasterRecipe.Words(part, "data-mirrored").Contains($"{number}")))
                part.SetAttributeValue(
                    "transform", $"translate({SvgPicture.SizeOf(svg).X} 0) scale(-1 1) {(string?)part.Attribute("transform")}");
            yield return new Variant(first.Name.Replace("1", $"{number}"), svg);
        }
    }
}
