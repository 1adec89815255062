using System.Xml.Linq;

namespace Harborbite.Content.Art;

/// <summary>Derives the locked look of a building.</summary>
internal static class LockedLook
{
    private const float BoardAboveFoot = 50;

    /// <summary>The building in muted colours, with the board standing before it.</summary>
    /// <param name="foot">The middle of the board's lower edge; if not given, it stands before the front corner.</param>
    public static Variant Of(Variant building, XElement board, Vector2? foot)
    {
        var svg = new XElement(building.Svg);
        HexColour.Replace(svg.Descendants(), HexColour.Mute);
        Vector2 size = SvgPicture.SizeOf(svg);
        Vector2 boardSize = SvgPicture.SizeOf(board);
        Vector2 stand = foot ?? new Vector2(size.X / 2, size.Y - BoardAboveFoot);
        var transform = new XAttribute("transform", $"translate({(int)(stand.X - boardSize.X / 2)} {stand.Y - boardSize.Y})");
        svg.Add(new XElement(svg.Name.Namespace + "g", transform, board.Elements()));
        return new Variant(building.Name + "-locked", svg);
    }
}
