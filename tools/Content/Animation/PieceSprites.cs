using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using System.Xml.Linq;
using Harborbite.Content.Art;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using SkiaSharp;

namespace Harborbite.Content.Animation;

/// <summary>Makes a trimmed sprite of each piece of a puppet. Pieces that look alike, such as a shared mouth, are one sprite.</summary>
internal sealed class PieceSprites(ContentBuild build)
{
    /// <summary>No drawing reaches further from its corner.</summary>
    private const int Reach = 8192;

    /// <summary>Clear pixels around a piece, so that its edge is smooth when it is turned.</summary>
    private const int Margin = 2;

    private const int NameLength = 16;
    private const int AreaBytes = 4 * sizeof(float);

    private readonly ConcurrentDictionary<string, Lazy<Rect>> areas = new();

    /// <summary>The sprite's path and the part of the drawing that it covers.</summary>
    public (string Sprite, Rect Area) Add(XElement svg, SourcePlace place)
    {
        svg.SetAttributeValue("viewBox", $"{-Reach} {-Reach} {2 * Reach} {2 * Reach}");
        string text = svg.ToString(SaveOptions.DisableFormatting);
        string path = "puppets/" + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)))[..NameLength];
        var area = new Lazy<Rect>(() =>
        {
            byte[] made = build.Cache.GetOrMake(text, ["tools/Content/Art", "tools/Content/Animation"], () => Trim(svg))!;
            build.Add<Sprite>(path, made[AreaBytes..], place);
            return MemoryMarshal.Read<Rect>(made);
        });
        return (path, areas.GetOrAdd(path, area).Value);
    }

    /// <summary>The area, and after it the sprite.</summary>
    private static byte[] Trim(XElement svg)
    {
        using SKPicture whole = SKPicture.Deserialize(SvgPicture.Record(svg));
        using var recorder = new SKPictureRecorder();

        // A recording with a bounding hierarchy shrinks its rectangle to what was drawn.
        whole.Playback(recorder.BeginRecording(whole.CullRect, useRTree: true));
        using SKPicture measured = recorder.EndRecording();
        SKRectI drawn = SKRectI.Ceiling(SKRect.Inflate(measured.CullRect, Margin, Margin), outwards: true);

        SKCanvas canvas = recorder.BeginRecording(SKRect.Create(drawn.Width, drawn.Height));
        canvas.Translate(-drawn.Left, -drawn.Top);
        whole.Playback(canvas);
        using SKPicture trimmed = recorder.EndRecording();
        using SKData data = trimmed.Serialize();

        var area = new Rect(new Vector2(drawn.Left - Reach, drawn.Top - Reach), new Vector2(drawn.Right - Reach, drawn.Bottom - Reach));
        byte[] sprite = Sprite.Encode(new SpriteShape(area.Size, default, new Vector2(0.5f)), data.AsSpan());
        return [.. MemoryMarshal.AsBytes(new ReadOnlySpan<Rect>(in area)), .. sprite];
    }
}
