using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Harborbite.Content.Art;

/// <summary>Turns SVG into the recorded drawing commands that the game loads, so that the game never parses SVG.</summary>
public static class SvgPicture
{
    /// <summary>The width and height of the drawing's viewBox.</summary>
    public static Vector2 SizeOf(XElement svg)
    {
        float[] box = Numbers((string)svg.Attribute("viewBox")!)!;
        return new Vector2(box[2], box[3]);
    }

    /// <summary>As <see cref="Record(XElement)"/>, but only if this drawing was not recorded in an earlier run.</summary>
    public static byte[] Record(XElement svg, JobCache cache) =>
        cache.GetOrMake(svg.ToString(SaveOptions.DisableFormatting), ["tools/Content/Art"], () => Record(svg))!;

    /// <summary>The same, and what the drawing covers.</summary>
    public static (byte[] Picture, DrawnParts Parts) RecordWithParts(XElement svg, JobCache cache)
    {
        byte[] result = cache.GetOrMake($"parts {svg.ToString(SaveOptions.DisableFormatting)}", ["tools/Content/Art"], () =>
        {
            byte[] picture = Record(svg);
            var parts = DrawnParts.Of(picture);
            return [.. MemoryMarshal.AsBytes(new ReadOnlySpan<DrawnParts>(in parts)), .. picture];
        })!;
        return (result[Unsafe.SizeOf<DrawnParts>()..], MemoryMarshal.Read<DrawnParts>(result));
    }

    /// <summary>A serialised <see cref="SKPicture"/> whose origin is the top left corner of the viewBox, one unit to a pixel.</summary>
    public static byte[] Record(XElement svg)
    {
        var size = SizeOf(svg);
        var sized = new XElement(svg);
        sized.SetAttributeValue("width", size.X);
        sized.SetAttributeValue("height", size.Y);
        SpellOutEndStops(sized);
        FadePaints(sized);

        using var reader = new SKSvg();
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(SKRect.Create(size.X, size.Y));
        reader.FromSvg(sized.ToString(SaveOptions.DisableFormatting))?.Playback(canvas);
        using var picture = recorder.EndRecording();
        using var data = picture.Serialize();
        return data.ToArray();
    }

    /// <summary>The numbers of a list with spaces between them; null if anything else is in it.</summary>
    internal static float[]? Numbers(string text)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return words.All(word => float.TryParse(word, out _)) ? [.. words.Select(float.Parse)] : null;
    }

    /// <summary>
    /// Fades the paint of each shape that has only one. The reader would draw the shape into a layer as large as the picture, and fade
    /// that: a city's ground would take twice as long.
    /// </summary>
    private static void FadePaints(XElement svg)
    {
        static string? Inherited(XElement shape, string name) => shape.AncestorsAndSelf().Attributes(name).FirstOrDefault()?.Value;

        foreach (XAttribute opacity in svg.Descendants().Where(element => !element.HasElements).Attributes("opacity").ToList())
        {
            XElement shape = opacity.Parent!;
            bool isFilled = Inherited(shape, "fill") != "none" && shape.Name.LocalName != "line";
            bool hasStroke = Inherited(shape, "stroke") is not (null or "none");
            if (isFilled && hasStroke)
                continue;
            string paint = isFilled ? "fill-opacity" : "stroke-opacity";
            shape.SetAttributeValue(paint, float.Parse(opacity.Value) * float.Parse(Inherited(shape, paint) ?? "1"));
            opacity.Remove();
        }
    }

    /// <summary>
    /// Serialising drops the end stops that a gradient only implies, and with them the offsets if those were evenly spaced.
    /// </summary>
    private static void SpellOutEndStops(XElement svg)
    {
        static XElement CopyAt(XElement stop, int offset) =>
            new(stop.Name, stop.Attributes().Where(attribute => attribute.Name != "offset"), new XAttribute("offset", offset));

        foreach (XElement gradient in svg.Descendants().Where(element => element.Name.LocalName.EndsWith("Gradient")).ToList())
        {
            if (gradient.Elements().FirstOrDefault() is { } first && Numbers((string?)first.Attribute("offset") ?? "") is [> 0])
                gradient.AddFirst(CopyAt(first, 0));
            if (gradient.Elements().LastOrDefault() is { } last && Numbers((string?)last.Attribute("offset") ?? "") is [< 1])
                gradient.Add(CopyAt(last, 1));
        }
    }
}
