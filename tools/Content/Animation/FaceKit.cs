using System.Xml.Linq;

namespace Harborbite.Content.Animation;

/// <summary>
/// Fills the empty groups of a person's head from the kit in art/people/faces: the kinds that the puppet's Face elements choose, in
/// their places and sizes.
/// </summary>
internal sealed class FaceKit(PuppetSource source, LayeredDrawing person)
{
    private const string Folder = "people/faces/";
    private const string Kinds = "pictures jaw ears marks nose eyes brows mouth";
    private const string Measures = "apart eyesUp eyesSize browsUp noseUp noseSize mouthUp mouthSize";

    /// <summary>The point about which each part is sized.</summary>
    private static readonly IReadOnlyDictionary<string, Vector2> middles = new Dictionary<string, Vector2>
    {
        ["eyes"] = new(200, 184),
        ["brows"] = new(200, 140),
        ["mouth"] = new(200, 240),
        ["nose"] = new(200, 208),
    };

    /// <summary>Does nothing for a puppet without a Face.</summary>
    public void Fill()
    {
        foreach (XElement face in source.Elements("Face"))
            source.Xml.Allow(face, $"{Kinds} {Measures}");
        person.Pictures.AddRange(source.Xml.Get<string[]>(Choice("pictures"), []));

        FillGroup("jaw", ["jaw"]);
        FillGroup("ears", ["ears"]);
        FillGroup("features", ["marks", "nose"]);
        foreach (string part in new[] { "eyes", "brows", "mouth" })
            FillGroup(part, [part]);
    }

    private XAttribute? Choice(string name) => source.Elements("Face").Attributes(name).LastOrDefault();

    private float Measure(string name, float defaultValue) => source.Xml.Get(Choice(name), defaultValue);

    /// <summary>
    /// Puts the chosen kinds below what the person's own group holds, and what shows together side by side, so that it is one piece.
    /// Ears that the hair covers need no group.
    /// </summary>
    private void FillGroup(string name, string[] parts)
    {
        if (person.Find(name) is not { } holder)
            return;
        List<XElement> groups = [];
        foreach (string part in parts)
            groups.AddRange(LoadChosen(part));
        holder.AddFirst(groups.OrderBy(LayeredDrawing.PictureOf));
    }

    /// <summary>The groups of the kit's drawings. One that is named like a picture is only shown with that.</summary>
    private List<XElement> LoadChosen(string part)
    {
        List<XElement> groups = [];
        foreach (string kind in source.Xml.Get<string[]>(Choice(part), []))
        {
            if (LayeredDrawing.Load(source.Xml, $"{Folder}{part}-{kind}", source.Elements("Face").Last()) is not { } drawing)
                continue;
            foreach (XElement named in drawing.Descendants().Where(element => LayeredDrawing.NameOf(element) is not null))
                LayeredDrawing.Rename(named, LayeredDrawing.NameOf(named)!.Split('-')[0]);
            person.Svg.Add(drawing.Elements(drawing.Name.Namespace + "defs"));
            foreach (XElement group in drawing.Elements(drawing.Name.Namespace + "g").ToList())
            {
                Place(group, part);
                int picture = person.Pictures.IndexOf(LayeredDrawing.NameOf(group)!);
                if (picture >= 0)
                    LayeredDrawing.MarkPicture(group, picture);
                group.Remove();
                groups.Add(group);
            }
        }
        return groups;
    }

    private void Place(XElement group, string part)
    {
        float size = Measure($"{part}Size", 1);
        Vector2 moved = middles.GetValueOrDefault(part) * (1 - size) - new Vector2(0, Measure($"{part}Up", 0));
        group.SetAttributeValue("transform", $"translate({moved.X} {moved.Y}) scale({size})");
        foreach (XElement side in group.Elements().Where(side => LayeredDrawing.NameOf(side) is "left" or "right"))
        {
            int direction = LayeredDrawing.NameOf(side) == "left" ? -1 : 1;
            side.SetAttributeValue("transform", $"translate({direction * Measure("apart", 0)} 0)");
        }
    }
}
