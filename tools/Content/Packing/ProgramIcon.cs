/*
 * Draws one sprite at several sizes as PNG and wraps the pictures in the icon container of each
 * system. DrawForWindows writes a head, a table of entries and then the pictures, while DrawForMac
 * nests one chunk per size in an outer chunk. Both get their pictures from DrawPng and build the
 * whole file in memory.
 */
using System.Buffers.Binary;
using System.Text;
using Harborbite.Engine.Drawing;
using SkiaSharp;

namespace Harborbite.Content.Packing;

/// <summary>The window's icon as the files that Windows and macOS want in a program.</summary>
internal static class ProgramIcon
{
    private const ushort Icon = 1;
    private const ushort Planes = 1;
    private const ushort BitsPerPixel = 32;
    /// <summary>
    /// Three ushorts make up the head; an entry is four single bytes, two ushorts and two ints,
    /// which gives 16. The offsets rest on both numbers, so they must change along with the writes
    /// below.
    /// </summary>
    private const int HeadBytes = 6;
    private const int EntryBytes = 16;

    private static readonly int[] sides = [16, 20, 24, 32, 40, 48, 64, 256];

    /// <summary>What macOS calls its sizes, up to the one for the sharpest screens.</summary>
    private static readonly (string Kind, int Side)[] macSides =
        [("icp4", 16), ("icp5", 32), ("ic07", 128), ("ic08", 256), ("ic09", 512), ("ic10", 1024)];

    public static byte[] DrawForWindows(Sprite sprite)
    {
        // The pictures are drawn before anything is written, because each entry states its
        // picture's length and offset.
        byte[][] pictures = [.. sides.Select(side => DrawPng(sprite, side))];
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write((ushort)0);
        writer.Write(Icon);
        writer.Write((ushort)sides.Length);
        // The first picture follows the whole table: 6 + 16 * 8 = 134 bytes from the start. Each
        // later one begins where the one before it ends.
        int offset = HeadBytes + EntryBytes * sides.Length;
        foreach ((int side, byte[] picture) in sides.Zip(pictures))
        {
            // A byte that has no room for 256 says 0.
            writer.Write((byte)side);
            writer.Write((byte)side);
            writer.Write((ushort)0);
            writer.Write(Planes);
            writer.Write(BitsPerPixel);
            writer.Write(picture.Length);
            writer.Write(offset);
            offset += picture.Length;
        }

        // The pictures must follow in the order of their entries, without gaps, or the offsets
        // point to the wrong bytes.
        foreach (byte[] picture in pictures)
            writer.Write(picture);
        return file.ToArray();
    }

    public static byte[] DrawForMac(Sprite sprite) =>
        Chunk("icns", [.. macSides.SelectMany(size => Chunk(size.Kind, DrawPng(sprite, size.Side)))]);

    /// <summary>A name, the whole length, and the content.</summary>
    private static byte[] Chunk(string kind, byte[] content)
    {
        byte[] length = new byte[sizeof(int)];
        // The length counts the name and itself too, so 100 bytes of content give 4 + 4 + 100 =
        // 108, highest byte first.
        BinaryPrimitives.WriteInt32BigEndian(length, kind.Length + length.Length + content.Length);
        return [.. Encoding.ASCII.GetBytes(kind), .. length, .. content];
    }

    private static byte[] DrawPng(Sprite sprite, int side)
    {
        using SKImage image = sprite.ToImage(side);
        using SKData data = image.Encode(SKEncodedImageFormat.Png, quality: 100);
        return data.ToArray();
    }
}
