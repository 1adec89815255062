using System.Xml.Linq;
using SkiaSharp;

namespace Harborbite.Content.Art;

/// <summary>Finds where a drawing goes on beyond its frame, which would cut it off in a straight line.</summary>
internal static class FrameCheck
{
    /// <summary>The mark that names the sides where a drawing is meant to go on.</summary>
    public const string OpenMark = "data-open";

    /// <summary>How many pixels beyond the frame we look: an outline may touch its frame.</summary>
    private const int Reach = 2;

    /// <summary>So many drawn pixels along a side count as a cut.</summary>
    private const int MinLength = 4;

    /// <summary>A drawing as wide as the screen ends where the screen does.</summary>
    private const int ScreenWidth = 1920;

    public static readonly string[] Sides = ["left", "top", "right", "bottom"];

    /// <summary>The sides at which the frame cuts the drawing off, but for those that are open.</summary>
    public static IEnumerable<string> FindCuts(XElement svg, DrawnParts parts, JobCache cache)
    {
        Vector2 size = SvgPicture.SizeOf(svg);
        bool isInside = parts.Ink.Min is { X: > 0, Y: > 0 } && parts.Ink.Max.X < size.X && parts.Ink.Max.Y < size.Y;
        if (isInside || size.X >= ScreenWidth)
            return [];
        string text = svg.ToString(SaveOptions.DisableFormatting);
        byte[] isCut = cache.GetOrMake($"cuts {text}", ["tools/Content/Art"], () => FindCutSides(svg))!;
        return Sides.Where((_, side) => isCut[side] != 0).Except(MasterRecipe.Words(svg, OpenMark));
    }

    /// <summary>For each side, whether it is cut.</summary>
    private static byte[] FindCutSides(XElement svg)
    {
        float[] box = SvgPicture.Numbers((string)svg.Attribute("viewBox")!)!;
        var wider = new XElement(svg);
        wider.SetAttributeValue("viewBox", $"{box[0] - Reach} {box[1] - Reach} {box[2] + 2 * Reach} {box[3] + 2 * Reach}");
        using SKBitmap pixels = DrawnParts.Draw(SvgPicture.Record(wider));
        int right = pixels.Width - 1;
        int bottom = pixels.Height - 1;
        return
        [
            IsCut(bottom, along => (0, along)), IsCut(right, along => (along, 0)),
            IsCut(bottom, along => (right, along)), IsCut(right, along => (along, bottom)),
        ];

        // What covers a side from end to end is a tile or a ground.
        byte IsCut(int end, Func<int, (int X, int Y)> at)
        {
            int inked = Enumerable.Range(Reach, end + 1 - 2 * Reach).Count(along => DrawnParts.IsInked(pixels, at(along)));
            return inked >= MinLength && inked < end + 1 - 2 * Reach ? (byte)1 : (byte)0;
        }
    }
}
