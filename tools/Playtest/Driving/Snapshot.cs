/*
 * Draws the game into a new bitmap of the chosen width; saving by width takes such a bitmap,
 * writes it as PNG and disposes of it.
 */
using System.Runtime.InteropServices;
using Harborbite.Engine.Drawing;
using SkiaSharp;

namespace Harborbite.Playtest.Driving;

/// <summary>Pictures of this thread's game as it stands.</summary>
public static class Snapshot
{
    public const int FullWidth = 1920;

    /// <summary>
    /// The caller owns the bitmap and has to dispose of it.
    /// </summary>
    public static SKBitmap Take(int width = FullWidth)
    {
        // Keeps the screen's proportions, cutting off any fraction: width 1280 for a 1920 by 1080
        // screen gives 720.
        int height = (int)(width * View.ScreenSize.Y / View.ScreenSize.X);
        var bitmap = new SKBitmap(width, height);
        using var canvas = new SKCanvas(bitmap);
        Renderer.Draw(canvas, width, height);
        return bitmap;
    }

    /// <summary>Row after row, from the top.</summary>
    public static ReadOnlySpan<uint> PixelsOf(SKBitmap bitmap) => MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());

    public static void Save(string file, int width = FullWidth)
    {
        using SKBitmap bitmap = Take(width);
        Save(bitmap, file);
    }

    public static void Save(SKBitmap bitmap, string file)
    {
        // A bare file name has no folder part, so the full path is taken first to give
        // CreateDirectory one.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        using SKPixmap pixels = bitmap.PeekPixels();
        using SKData png = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, zLibLevel: 2))!;
        File.WriteAllBytes(file, png.ToArray());
    }
}
