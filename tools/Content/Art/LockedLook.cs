using System.Xml.Linq;

namespace Harborbite.Content.Art;

/// <summary>Derives the locked look of a building.</summary>
internal static class LockedLook
{
    private const float BoardAboveFoot = 50;

    /// <summary>The building in muted colours, with the board standing before its front corner.</summary>
    public static Variant Of(Variant building, XElement board)
    {
        var svg = new XElement(building.Svg);
        HexColour.Replace(svg.Descendants(), HexColour.Mute);
        var room = SvgPicture.SizeOf(svg) - SvgPicture.SizeOf(board);
        var place = new XAttribute("transform", $"translate({(int)room.X / 2} {room.Y - BoardAboveFoot})");
        svg.Add(new XElement(svg.Name.Namespace + "g", place, board.Elements()));
        return new Variant(building.Name + "-locked", svg);
    }
}
