using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Harborbite.Engine.Drawing.Rasters;
using Harborbite.Engine.Loading;
using SkiaSharp;

namespace Harborbite.Engine.Drawing;

/// <summary>The measures of a sprite.</summary>
/// <param name="Size">The native size, in canvas units.</param>
/// <param name="Slice">The rim that keeps its size when the sprite is stretched.</param>
/// <param name="Pivot">The point that lies on a world object's position, as shares of the size from the lower left.</param>
public readonly record struct SpriteShape(Vector2 Size, Insets Slice, Vector2 Pivot)
{
    /// <summary>The part of the native size, from the lower left, that a drawing covers with more than soft shadows.</summary>
    public Rect Ink { get; init; }

    /// <summary>The part in which nothing shows through: as far from each side as from the others, and empty if there is none.</summary>
    public Rect Solid { get; init; }

    public Edges Edges { get; init; }
}

/// <summary>What a drawing shows when it is enlarged.</summary>
public enum Edges
{
    Sharp,

    /// <summary>Nothing new, like a glow or a ray of light: it can be stretched.</summary>
    Soft,
}

/// <summary>A drawing that can be shown at any size. It is turned into pixels when, and as large as, it is shown.</summary>
public sealed class Sprite(string name, SKPicture picture, SpriteShape shape) : IAsset<Sprite>
{
    public Sprite(string name, SKPicture picture)
        : this(name, picture, new SpriteShape(new Vector2(picture.CullRect.Width, picture.CullRect.Height), default, new Vector2(0.5f)))
    {
    }

    public static string Kind => "sprite";

    /// <summary>The last part of the path.</summary>
    public string Name => name;

    /// <summary>The native size, in canvas units.</summary>
    public Vector2 Size => shape.Size;

    /// <summary>The rim that keeps its size when the sprite is stretched.</summary>
    public Insets Slice => shape.Slice;

    /// <summary>The point that lies on a world object's position, as shares of the size from the lower left.</summary>
    public Vector2 Pivot => shape.Pivot;

    /// <summary>The part of the native size, from the lower left, that is drawn on. Only the content's drawings know it.</summary>
    public Rect Ink => shape.Ink;

    /// <inheritdoc cref="SpriteShape.Solid"/>
    public Rect Solid => shape.Solid;

    internal Edges Edges => shape.Edges;

    /// <summary>Whether its outline lies within the picture, so that it is smooth however the picture's own edges are drawn.</summary>
    private bool HasClearRim => Ink.Min.X >= 1 && Ink.Min.Y >= 1 && Ink.Max.X <= Size.X - 1 && Ink.Max.Y <= Size.Y - 1;

    internal SKPicture Picture => picture;

    private static int HeadLength => Unsafe.SizeOf<SpriteShape>();

    public static Sprite Decode(string path, byte[] data) =>
        new(Path.GetFileNameWithoutExtension(path), SKPicture.Deserialize(data.AsSpan(HeadLength)), MemoryMarshal.Read<SpriteShape>(data));

    /// <summary>A picture file such as a downloaded photo; null if it is missing or not a picture.</summary>
    public static Sprite? FromFile(string path)
    {
        using SKData? bytes = SKData.Create(path);
        using SKImage? image = bytes is null ? null : SKImage.FromEncodedData(bytes);
        if (image is null)
            return null;
        using var recorder = new SKPictureRecorder();
        recorder.BeginRecording(SKRect.Create(image.Width, image.Height))
            .DrawImage(image, 0, 0, new SKSamplingOptions(SKFilterMode.Linear));
        return new Sprite(Path.GetFileNameWithoutExtension(path), recorder.EndRecording());
    }

    /// <summary>The bytes of a sprite: its measures, then a serialised picture.</summary>
    public static byte[] Encode(SpriteShape shape, ReadOnlySpan<byte> picture) =>
        [.. MemoryMarshal.AsBytes(new ReadOnlySpan<SpriteShape>(in shape)), .. picture];

    /// <summary>The shape of a sprite that need not be decoded for it.</summary>
    public static SpriteShape ShapeOf(byte[] data) => MemoryMarshal.Read<SpriteShape>(data);

    /// <summary>The bytes of the same sprite with another native size.</summary>
    public static byte[] Enlarge(byte[] data, float by)
    {
        SpriteShape shape = MemoryMarshal.Read<SpriteShape>(data);
        (float left, float top, float right, float bottom) = shape.Slice;
        SpriteShape enlarged = shape with
        {
            Size = shape.Size * by,
            Slice = new Insets(left * by, top * by, right * by, bottom * by),
            Ink = new Rect(shape.Ink.Min * by, shape.Ink.Max * by),
            Solid = new Rect(shape.Solid.Min * by, shape.Solid.Max * by),
        };
        return Encode(enlarged, data.AsSpan(HeadLength));
    }

    /// <summary>A square picture of it, which any thread may ask for.</summary>
    public SKImage ToImage(int side)
    {
        using var surface = SKSurface.Create(new SKImageInfo(side, side));
        surface.Canvas.Scale(side / picture.CullRect.Width, side / picture.CullRect.Height);
        surface.Canvas.DrawPicture(picture);
        return surface.Snapshot();
    }

    /// <summary>Draws the whole sprite into a rectangle of the context's canvas, with the context's paint.</summary>
    public void Draw(in DrawContext context, SKRect into)
    {
        var brush = new SpriteBrush(context, this, new Vector2(into.Width, into.Height) / Size);
        brush.DrawWhole(into);
    }

    /// <summary>Draws the sprite in nine slices. Where the rectangle is too small for the rim, the whole rim shrinks.</summary>
    public void DrawSliced(in DrawContext context, SKRect into)
    {
        int saved = context.Canvas.Save();
        if (context.Canvas.TotalMatrix.SkewX != 0 && !HasClearRim)
        {
            // Slices have hard edges, so that they meet without a seam. When they are turned, a soft clip gives them their outline.
            context.Canvas.ClipRect(into, antialias: true);
            into.Inflate(1 / context.PixelsPerUnit, 1 / context.PixelsPerUnit);
        }

        float rim = RimScale(new Vector2(into.Width, into.Height));
        ReadOnlySpan<float> fromX = [0, Slice.Left, Size.X - Slice.Right, Size.X];
        ReadOnlySpan<float> fromY = [0, Slice.Top, Size.Y - Slice.Bottom, Size.Y];
        ReadOnlySpan<float> toX = [into.Left, into.Left + Slice.Left * rim, into.Right - Slice.Right * rim, into.Right];
        ReadOnlySpan<float> toY = [into.Top, into.Top + Slice.Top * rim, into.Bottom - Slice.Bottom * rim, into.Bottom];

        var brush = new SpriteBrush(context, this, new Vector2(rim));
        for (int y = 0; y < 3; y++)
        {
            for (int x = 0; x < 3; x++)
                brush.Draw(new SKRect(fromX[x], fromY[y], fromX[x + 1], fromY[y + 1]), new SKRect(toX[x], toY[y], toX[x + 1], toY[y + 1]));
        }
        context.Canvas.RestoreToCount(saved);
    }

    /// <summary>Fills the rectangle with copies at native size, from its upper left corner.</summary>
    public void DrawTiled(in DrawContext context, SKRect into)
    {
        var brush = new SpriteBrush(context, this, Vector2.One);
        for (float top = into.Top; top < into.Bottom; top += Size.Y)
        {
            for (float left = into.Left; left < into.Right; left += Size.X)
            {
                var part = new SKSize(Math.Min(Size.X, into.Right - left), Math.Min(Size.Y, into.Bottom - top));
                brush.Draw(SKRect.Create(part), SKRect.Create(new SKPoint(left, top), part));
            }
        }
    }

    /// <summary>A bar that is sliced along one axis only scales its ends with its thickness, so that they stay round.</summary>
    private float RimScale(Vector2 room)
    {
        Vector2 rim = Slice.Total;
        if (rim.Y == 0)
            return Math.Min(room.X / rim.X, room.Y / Size.Y);
        if (rim.X == 0)
            return Math.Min(room.Y / rim.Y, room.X / Size.X);
        return Math.Min(1, Math.Min(room.X / rim.X, room.Y / rim.Y));
    }
}
