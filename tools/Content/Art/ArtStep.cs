/*
 * Compiles the drawings in parallel, then adds the aliases. Each drawing gets its own ArtSource,
 * so the threads share only the build and its cache, which must bear concurrent calls. The
 * variants are recorded, measured, checked for cuts and added as sprites. Aliases have to come
 * last, because they look up sprites by path.
 */
using System.Xml.Linq;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Art;

/// <summary>Compiles the drawings of content/art, with all that is derived from them, into sprites.</summary>
public sealed class ArtStep : ContentStep
{
    internal const string Folder = "art";

    public override void Run(ContentBuild build)
    {
        Parallel.ForEach(build.Files(Folder, "*.svg"), file => Compile(build, file));
        AddAliases(build, build.PathOf($"{Folder}/aliases.csv"));
    }

    private static void Compile(ContentBuild build, string file)
    {
        string[] folders = build.NameBelow(Folder, file).Split('/')[..^1];

        // Bases are only parts of other drawings, and people become puppets.
        if (folders is [.., "base"] or ["people", ..])
            return;
        foreach (Variant variant in new ArtSource(build, file).Derive())
        {
            // The folder "master" is left out of the path: folders "city" and "master" with the
            // variant "hall-2" give "city/hall-2".
            string path = string.Join('/', folders.Where(folder => folder != "master").Append(variant.Name));
            (byte[] picture, DrawnParts parts) = SvgPicture.RecordWithParts(variant.Svg, build.Cache);
            // A cut is reported as a fault, but the sprite is still added.
            foreach (string side in FrameCheck.FindCuts(variant.Svg, parts, build.Cache))
                build.Fault(new SourcePlace(file, 1), $"its viewBox cuts the drawing off at the {side}; {FrameCheck.OpenMark} allows it");
            SpriteShape shape = ShapeOf(variant.Svg) with { Ink = parts.Ink, Solid = parts.Solid };
            build.Add<Sprite>(path, Sprite.Encode(shape, picture), new SourcePlace(file));
        }
    }

    /// <summary>
    /// Parses the marks on the root without checking them, which relies on ArtSource giving no
    /// variants when a mark is malformed.
    /// </summary>
    private static SpriteShape ShapeOf(XElement svg)
    {
        Vector2 size = SvgPicture.SizeOf(svg);
        Insets slice = svg.Attribute("data-slice") is { } insets ? Values.Parse<Insets>(insets.Value) : default;
        Vector2 pivot = svg.Attribute("data-pivot") is { } point ? Values.Parse<Vector2>(point.Value) : size / 2;
        Edges edges = svg.Attribute("data-edges") is { } kind ? Values.Parse<Edges>(kind.Value) : Edges.Sharp;
        // The mark measures y downwards, the shape upwards and as a share of the size: in a
        // drawing of 200 by 100, the pivot 50 80 becomes (0.25, 0.2).
        return new SpriteShape(size, slice, new Vector2(pivot.X, size.Y - pivot.Y) / size) { Edges = edges };
    }

    private static void AddAliases(ContentBuild build, string table)
    {
        string[] lines = File.Exists(table) ? File.ReadAllLines(table) : [];
        // Starts after the head; a missing table has no lines and so adds nothing.
        for (int i = 1; i < lines.Length; i++)
        {
            var place = new SourcePlace(table, i + 1);
            if (lines[i].Split(',') is not [{ Length: > 0 } path, var picture, var factor] || !TryReadScale(factor, out float scale))
                build.Fault(place, "expected a path, a picture and a scale, which may be empty");
            else if (build.Find<Sprite>(picture) is { } original)
                build.Add<Sprite>(path, Sprite.Enlarge(original.Data, scale), place);
            else
                build.Fault(place, $"there is no sprite \"{picture}\"");
        }
    }

    /// <summary>Reads a number above 0; an empty cell is 1.</summary>
    private static bool TryReadScale(string text, out float scale)
    {
        // Stands for an empty cell, where TryParse is not reached; "1.5" overwrites it, and "0",
        // "-2" or "x" make the result false.
        scale = 1;
        return text == "" || (float.TryParse(text, out scale) && scale > 0);
    }
}
