using Harborbite.Engine.Drawing;
using SkiaSharp;

namespace Harborbite.Content.Packing;

/// <summary>The window's icon as the file that Windows wants in a program.</summary>
internal static class ProgramIcon
{
    private const ushort Icon = 1;
    private const ushort Planes = 1;
    private const ushort BitsPerPixel = 32;
    private const int HeadBytes = 6;
    private const int EntryBytes = 16;

    private static readonly int[] sides = [16, 20, 24, 32, 40, 48, 64, 256];

    public static byte[] Draw(Sprite sprite)
    {
        byte[][] pictures = [.. sides.Select(side => DrawPng(sprite, side))];
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write((ushort)0);
        writer.Write(Icon);
        writer.Write((ushort)sides.Length);
        int place = HeadBytes + EntryBytes * sides.Length;
        foreach ((int side, byte[] picture) in sides.Zip(pictures))
        {
            // A byte that has no room for 256 says 0.
            writer.Write((byte)side);
            writer.Write((byte)side);
            writer.Write((ushort)0);
            writer.Write(Planes);
            writer.Write(BitsPerPixel);
            writer.Write(picture.Length);
            writer.Write(place);
            place += picture.Length;
        }

        foreach (byte[] picture in pictures)
            writer.Write(picture);
        return file.ToArray();
    }

    private static byte[] DrawPng(Sprite sprite, int side)
    {
        using SKImage image = sprite.ToImage(side);
        using SKData data = image.Encode(SKEncodedImageFormat.Png, quality: 100);
        return data.ToArray();
    }
}
