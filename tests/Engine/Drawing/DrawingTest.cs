/*
 * Gives drawing tests a canvas, sprites made from SVG text and ways to read back what was drawn.
 * The constructor puts up the Sheet, Show hangs images on it, and Shot renders the current scenes
 * into a bitmap. Seen builds on Shot and turns chosen pixels into letters, so a test can state a
 * picture as a short string.
 */
using System.Xml.Linq;
using Harborbite.Content.Art;
using Harborbite.Engine.Drawing;
using SkiaSharp;

namespace Harborbite.Tests.Engine.Drawing;

/// <summary>Base of the tests that look at drawn pixels.</summary>
public abstract class DrawingTest : EngineTest
{
    protected DrawingTest() => Sheet = new Node("Sheet").Add<Canvas>().Node;

    protected Node Sheet { get; }

    protected static Sprite SpriteOf(int width, int height, string shapes, Insets slice = default)
    {
        var svg = XElement.Parse($"<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 {width} {height}'>{shapes}</svg>");
        byte[] picture = SvgPicture.Record(svg);
        // The solid part is worked out from the recorded picture itself, and the sprite then
        // passes through Encode and Decode, so drawing tests exercise that format too.
        var shape = new SpriteShape(new Vector2(width, height), slice, new Vector2(0.5f)) { Solid = DrawnParts.Of(picture).Solid };
        return Sprite.Decode("test", Sprite.Encode(shape, picture));
    }

    protected static Sprite Plain(int width, int height, string color = "#FFF") =>
        SpriteOf(width, height, $"<rect width='{width}' height='{height}' fill='{color}'/>");

    /// <summary>
    /// The caller owns the bitmap and has to dispose it.
    /// </summary>
    protected static SKBitmap Shot(int width = 1920, int height = 1080)
    {
        var bitmap = new SKBitmap(width, height);
        using var canvas = new SKCanvas(bitmap);
        Renderer.Draw(canvas, width, height);
        return bitmap;
    }

    /// <summary>The colours at these points of the sheet, as letters: white, black (a dot), red, green, blue or something else.</summary>
    protected static string Seen(params (int X, int Y)[] points)
    {
        using SKBitmap shot = Shot();
        // Points count from the middle with y upwards, pixels from the top left: (25, 25) is pixel
        // (985, 515). Only exact colours get a letter, so a blended edge reads as '?'.
        return string.Concat(points.Select(point => (uint)shot.GetPixel(960 + point.X, 540 - point.Y) switch
        {
            0xFFFFFFFF => 'W',
            0xFF000000 => '.',
            0xFFFF0000 => 'R',
            0xFF00FF00 => 'G',
            0xFF0000FF => 'B',
            _ => '?',
        }));
    }

    /// <summary>
    /// Left at zero, the size comes from the sprite.
    /// </summary>
    protected Image Show(Sprite? sprite, float width = 0, float height = 0) =>
        new Node("Image", Sheet) { Size = new Vector2(width, height) }.Add<Image>(image => image.Sprite = sprite);
}
