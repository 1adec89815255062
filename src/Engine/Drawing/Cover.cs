using SkiaSharp;

namespace Harborbite.Engine.Drawing;

/// <summary>
/// The largest rectangle of a picture that one graphic fills without a gap, such as an open panel. What lies behind it need not be drawn:
/// without a graphics card that is a third of the work.
/// </summary>
internal sealed class Cover
{
    /// <summary>What hides less than this share of the picture is not worth the trouble.</summary>
    private const float MinShare = 0.2f;

    /// <summary>Soft edges and outlines may reach this many pixels beyond a graphic's bounds.</summary>
    private const int Margin = 8;

    /// <summary>By how many pixels smoothing may carry a picture's transparent corners inwards.</summary>
    private const int SoftEdge = 2;

    private readonly SKRectI[] whole = new SKRectI[1];
    private readonly SKRectI[] around = new SKRectI[4];
    private SKRectI area;
    private int index;

    /// <summary>Looks for the cover of a new picture.</summary>
    public void Find(List<SeenItem> items, SKRectI picture)
    {
        area = default;
        index = -1;
        whole[0] = picture;
        float largest = MinShare * picture.Width * picture.Height;
        for (int i = 0; i < items.Count; i++)
        {
            (DrawItem item, Matrix3x2 toPixels, _) = items[i];
            Graphic graphic = item.Graphic;
            bool isUpright = toPixels.M12 == 0 && toPixels.M21 == 0;
            bool canHide = item.Clipping is null && item.Opacity * graphic.Alpha >= 1 && isUpright;
            if (!canHide || Size(items[i].Covered) < largest)
                continue;
            SKRectI hidden = SKRectI.Intersect(picture, PixelsWithin(graphic.Solid.Transform(toPixels)));
            float size = (float)hidden.Width * hidden.Height;
            if (hidden.Width <= 0 || hidden.Height <= 0 || size < largest)
                continue;
            largest = size;
            area = hidden;
            index = i;
        }

        around[0] = picture with { Bottom = area.Top };
        around[1] = picture with { Top = area.Bottom };
        around[2] = new SKRectI(picture.Left, area.Top, area.Left, area.Bottom);
        around[3] = new SKRectI(area.Right, area.Top, picture.Right, area.Bottom);
    }

    /// <summary>The parts of the picture in which the item of this index can be seen.</summary>
    public ReadOnlySpan<SKRectI> PartsOf(int itemIndex, in SeenItem item)
    {
        if (itemIndex >= index)
            return whole;
        Rect covered = item.Covered.Inset(new Insets(-Margin));
        Vector2 hidden =
            Vector2.Min(covered.Max, new Vector2(area.Right, area.Bottom)) - Vector2.Max(covered.Min, new Vector2(area.Left, area.Top));
        if (hidden == covered.Size)
            return [];
        bool isWorthIt = hidden is { X: > 0, Y: > 0 } && hidden.X * hidden.Y > MinShare * area.Width * area.Height;
        return isWorthIt ? around : whole;
    }

    private static SKRectI PixelsWithin(Rect solid) => new(
        (int)MathF.Ceiling(solid.Min.X) + SoftEdge, (int)MathF.Ceiling(solid.Min.Y) + SoftEdge,
        (int)MathF.Floor(solid.Max.X) - SoftEdge, (int)MathF.Floor(solid.Max.Y) - SoftEdge);

    private static float Size(Rect rect) => rect.Width * rect.Height;
}
