using System.Xml.Linq;
using Harborbite.Content.Art;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Animation;

/// <summary>A puppet's SVG with all that it borrows from other files worked in, and in its own colours.</summary>
internal sealed class LayeredDrawing
{
    private readonly PuppetSource source;

    private LayeredDrawing(PuppetSource source, XElement svg)
    {
        this.source = source;
        Svg = svg;
    }

    public XElement Svg { get; }

    /// <summary>The names that picture tracks can use.</summary>
    public List<string> Pictures { get; } = [];

    /// <exception cref="FormatException">The drawing has none.</exception>
    public Rect ViewBox => Values.Numbers((string?)Svg.Attribute("viewBox") ?? "") is [var x, var y, var width, var height]
        ? new Rect(new Vector2(x, y), new Vector2(x + width, y + height))
        : throw new FormatException("expected a drawing with a viewBox");

    public Vector2? Pivot => Xml.Get<Vector2?>(Svg, "data-pivot", null);

    private AnimationXml Xml => source.Xml;

    /// <summary>Null after a fault.</summary>
    public static LayeredDrawing? Assemble(PuppetSource source)
    {
        if (Load(source.Xml, source.Get("art", source.Name), source.Own, source.Get<string?>("variant", null)) is not { } svg)
            return null;
        var drawing = new LayeredDrawing(source, svg);
        foreach (XElement add in source.Elements("Add"))
            drawing.Add(add);
        foreach (XElement pictures in source.Elements("Pictures"))
            drawing.AddPictures(pictures);
        new FaceKit(source, drawing).Fill();
        string[] unwanted = source.Get<string[]>("without", []);
        svg.Descendants().Where(element => unwanted.Contains(NameOf(element))).Remove();
        drawing.Repaint();
        return drawing;
    }

    /// <summary>An element's id without the file's name in front.</summary>
    public static string? NameOf(XElement element) => element.Annotation<Label>()?.Name;

    /// <summary>The index of the picture to which an element belongs; negative if it is always shown.</summary>
    public static int PictureOf(XElement element) =>
        element.AncestorsAndSelf().Select(above => above.Annotation<PictureMark>()).FirstOrDefault(mark => mark is not null)?.Index ?? -1;

    /// <summary>Has an element and all in it shown only with this picture.</summary>
    public static void MarkPicture(XElement element, int index) => element.AddAnnotation(new PictureMark(index));

    public static void Rename(XElement element, string name)
    {
        element.RemoveAnnotations<Label>();
        element.AddAnnotation(new Label(name));
    }

    public XElement? Find(string name) => Find(Svg, name);

    private static XElement? Find(XElement svg, string name) =>
        svg.Descendants().FirstOrDefault(element => NameOf(element) == name && element.Parent!.Name.LocalName != "defs");

    /// <summary>Null after a fault, which is reported where the drawing was asked for.</summary>
    /// <param name="variant">One of the pictures that are derived from the file; null for the first.</param>
    public static XElement? Load(AnimationXml xml, string art, XElement reference, string? variant = null)
    {
        string file = xml.Build.PathOf($"art/{art}.svg");
        if (!File.Exists(file))
        {
            xml.Fault(reference, $"there is no drawing \"art/{art}.svg\"");
            return null;
        }
        IReadOnlyList<Variant> variants = new ArtSource(xml.Build, file).Derive();
        XElement? svg = variants.FirstOrDefault(derived => variant is null || derived.Name == variant)?.Svg;
        if (svg is null && variants.Count > 0)
            xml.Fault(reference, $"variant: expected one of {string.Join(", ", variants.Select(derived => derived.Name))}");
        if (svg is null)
            return null;
        svg.AddAnnotation(file);
        AddLabels(svg, prefix: Path.GetFileName(art) + "-");
        return svg;
    }

    private static void AddLabels(XElement svg, string prefix)
    {
        foreach (XAttribute id in svg.Descendants().Attributes("id"))
            id.Parent!.AddAnnotation(new Label(id.Value.StartsWith(prefix) ? id.Value[prefix.Length..] : id.Value));
    }

    /// <summary>Moves an element itself, with its label; adding one that still has a parent would add a bare copy.</summary>
    private static void Move(XElement element, XElement into)
    {
        element.Remove();
        into.Add(element);
    }

    private void Add(XElement add)
    {
        Xml.Allow(add, "art");
        if (Load(Xml, Xml.Need(add, "art", ""), add) is not { } other)
            return;
        foreach (XElement layer in other.Elements().ToList())
            Move(layer, Svg);
    }

    /// <summary>Gives each part the group of its name from every file that has one.</summary>
    private void AddPictures(XElement element)
    {
        Xml.Allow(element, "parts art names");
        foreach (string name in Xml.Need<string[]>(element, "names", []))
        {
            if (Load(Xml, Xml.Need(element, "art", "") + name, element) is not { } other)
                continue;
            Pictures.Add(name);
            Svg.Add(other.Elements(other.Name.Namespace + "defs"));
            foreach (string part in Xml.Need<string[]>(element, "parts", []))
            {
                if (Find(part) is not { } holder)
                {
                    Xml.Fault(element, $"the drawing of \"{source.Name}\" has no group \"{part}\"");
                }
                else if (Find(other, part) is { } picture)
                {
                    picture.RemoveAnnotations<Label>();
                    MarkPicture(picture, Pictures.Count - 1);
                    Move(picture, holder);
                }
            }
        }
    }

    /// <summary>The first value of a palette's name is the colour as drawn, the last the one to show.</summary>
    private void Repaint()
    {
        Dictionary<string, string> colors = new(StringComparer.OrdinalIgnoreCase);
        List<XAttribute> all = [.. Svg.Descendants().Attributes()];
        foreach (IGrouping<XName, XAttribute> entry in source.Elements("Palette").Attributes().GroupBy(attribute => attribute.Name))
        {
            XAttribute drawn = entry.First();
            XAttribute wanted = entry.Last();
            if (!all.Exists(attribute => attribute.Value.Equals(drawn.Value, StringComparison.OrdinalIgnoreCase)))
                Xml.Fault(drawn, $"{entry.Key}: nothing in \"{source.Name}\" is drawn in {drawn.Value}");
            if (wanted.Value != "none")
                Xml.Check<Color>(wanted);
            colors[drawn.Value] = wanted.Value;
        }
        foreach (XAttribute attribute in all)
            attribute.Value = colors.GetValueOrDefault(attribute.Value, attribute.Value);
    }

    private sealed record Label(string Name);

    private sealed record PictureMark(int Index);
}
