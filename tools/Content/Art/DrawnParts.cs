using SkiaSharp;

namespace Harborbite.Content.Art;

/// <summary>What a drawing covers, from its lower left corner. See <see cref="Engine.Drawing.SpriteShape"/>.</summary>
public readonly record struct DrawnParts(Rect Ink, Rect Solid)
{
    /// <summary>From this opacity on a place counts as drawn on, which leaves out soft shadows and glows.</summary>
    private const byte Inked = 0x60;

    /// <param name="recorded">A serialised <see cref="SKPicture"/>.</param>
    public static DrawnParts Of(byte[] recorded)
    {
        using SKBitmap pixels = Draw(recorded);
        return new DrawnParts(FindInk(pixels), FindSolid(pixels));
    }

    /// <summary>How opaque the drawing is at each pixel.</summary>
    internal static SKBitmap Draw(byte[] recorded)
    {
        using SKPicture picture = SKPicture.Deserialize(recorded);
        var pixels = new SKBitmap(new SKImageInfo((int)picture.CullRect.Width, (int)picture.CullRect.Height, SKColorType.Alpha8));
        using var canvas = new SKCanvas(pixels);
        canvas.DrawPicture(picture);
        return pixels;
    }

    internal static bool IsInked(SKBitmap pixels, (int X, int Y) pixel) => Row(pixels, pixel.Y)[pixel.X] >= Inked;

    private static Rect FindInk(SKBitmap pixels)
    {
        int width = pixels.Width;
        int height = pixels.Height;
        var min = new Vector2(width, height);
        Vector2 max = Vector2.Zero;
        for (int y = 0; y < height; y++)
        {
            ReadOnlySpan<byte> row = Row(pixels, y);
            int first = row.IndexOfAnyInRange(Inked, byte.MaxValue);
            if (first < 0)
                continue;
            min = Vector2.Min(min, new Vector2(first, height - 1 - y));
            max = Vector2.Max(max, new Vector2(row.LastIndexOfAnyInRange(Inked, byte.MaxValue) + 1, height - y));
        }
        return max == Vector2.Zero ? default : new Rect(min, max);
    }

    /// <summary>Ends all around at the innermost pixel that is not opaque.</summary>
    private static Rect FindSolid(SKBitmap pixels)
    {
        int width = pixels.Width;
        int height = pixels.Height;
        int inset = 0;
        for (int y = 0; y < height; y++)
        {
            ReadOnlySpan<byte> row = Row(pixels, y);
            for (int x = 0; x < width; x++)
            {
                if (row[x] < byte.MaxValue)
                    inset = Math.Max(inset, 1 + Math.Min(Math.Min(x, width - 1 - x), Math.Min(y, height - 1 - y)));
            }
        }
        return inset * 2 < Math.Min(width, height) ? new Rect(new Vector2(inset), new Vector2(width - inset, height - inset)) : default;
    }

    private static ReadOnlySpan<byte> Row(SKBitmap pixels, int y) => pixels.GetPixelSpan().Slice(y * pixels.RowBytes, pixels.Width);
}
