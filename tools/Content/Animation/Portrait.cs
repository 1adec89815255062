using System.Xml.Linq;
using Harborbite.Content.Art;
using Harborbite.Engine.Drawing;

namespace Harborbite.Content.Animation;

/// <summary>Makes the profile picture of a person: the puppet at rest, cut to head and shoulders, before a backdrop of its own.</summary>
internal static class Portrait
{
    private const int Side = 180;
    private const int Corner = 24;

    /// <summary>Brings the head of any person into the picture.</summary>
    private const string Framing = "scale(.5) translate(-20 4)";

    /// <summary>What people hold would hide them, and moods are not for a portrait.</summary>
    private static readonly string[] leftOut =
        ["leg-left", "leg-right", "forearm-left", "forearm-right", "flush", "vein", "steam-left", "steam-right", "star-left", "star-right"];

    /// <summary>Adds the picture of a puppet that has a <c>portrait</c>: the upper and the lower colour of the backdrop.</summary>
    public static void Make(PuppetSource source)
    {
        if (source.Own.Attribute("portrait") is not { } mark || LayeredDrawing.Assemble(source) is not { } person)
            return;
        if (mark.Value.Split(' ') is not [var above, var below] || !HexColour.IsColour(above) || !HexColour.IsColour(below))
        {
            source.Xml.Fault(mark, "portrait: expected the upper and the lower colour of the backdrop");
            return;
        }
        string name = source.Name.Split('/')[^1];
        XElement svg = Frame(Pose(source, person), above, below);
        var shape = new SpriteShape(new Vector2(Side), default, new Vector2(0.5f));
        source.Xml.Build.Add<Sprite>(
            $"portraits/{name}", Sprite.Encode(shape, SvgPicture.Record(svg, source.Xml.Build.Cache)), AnimationXml.PlaceOf(mark));
    }

    /// <summary>Leaves only the faces at rest, and lets the arms hang.</summary>
    private static XElement Pose(PuppetSource source, LayeredDrawing person)
    {
        foreach (string part in leftOut)
            person.Find(part)?.Remove();
        foreach (string arm in new[] { "arm-left", "arm-right" })
            person.Find(arm)?.SetAttributeValue("transform", null);
        foreach (string part in new[] { "eyes", "brows", "mouth", "features" })
        {
            int atRest = source.OfPart(part, "picture") is { } picture ? person.Pictures.IndexOf(picture.Value) : 0;
            person.Find(part)?.Elements().Where(face => LayeredDrawing.PictureOf(face) != atRest).Remove();
        }
        return person.Svg;
    }

    private static XElement Frame(XElement person, string above, string below)
    {
        XNamespace svg = person.Name.Namespace;
        XElement Stop(int offset, string colour) =>
            new(svg + "stop", new XAttribute("offset", offset), new XAttribute("stop-color", colour));
        XElement Square(XAttribute look) => new(svg + "rect", new XAttribute("width", Side), new XAttribute("height", Side), look);

        return new XElement(
            svg + "svg",
            new XAttribute("viewBox", $"0 0 {Side} {Side}"),
            new XElement(
                svg + "defs",
                new XElement(
                    svg + "linearGradient", new XAttribute("id", "backdrop"), new XAttribute("x2", 0), new XAttribute("y2", 1),
                    Stop(0, above), Stop(1, below)),
                new XElement(svg + "clipPath", new XAttribute("id", "frame"), Square(new XAttribute("rx", Corner)))),
            new XElement(
                svg + "g",
                new XAttribute("clip-path", "url(#frame)"),
                Square(new XAttribute("fill", "url(#backdrop)")),
                new XElement(svg + "g", new XAttribute("transform", Framing), person.Elements())));
    }
}
