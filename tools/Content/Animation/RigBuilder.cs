/*
 * Turns an assembled drawing and the puppet's Part, Clip, Pictures and Skin elements into a rig.
 * Build lists the parts, cuts the drawing at their groups, then makes the parts and reads the
 * clips. The order matters: pieces refer to parts by their index in the list of names, and a joint
 * can fall back on the area that its pieces cover. The clip reader is handed this object to
 * resolve paths and pictures. The lists only grow, so an instance serves for one Build.
 */
using System.Xml.Linq;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Animation;

/// <summary>Builds one puppet's rig. Its parts are those that are declared and the groups of the drawing that its clips move.</summary>
internal sealed class RigBuilder(PuppetSource source, PieceSprites sprites) : IClipTargets
{
    private const string Whole = ".";
    private const string Left = "-left";
    private const string Right = "-right";

    /// <summary>
    /// The index here is the part's number in pieces, areas and clip targets, so entries must not
    /// be reordered once pieces are cut. The whole is 0.
    /// </summary>
    private readonly List<string> names = [Whole];
    private readonly List<RigPiece> pieces = [];
    private readonly Dictionary<int, Rect> areas = [];
    private readonly Dictionary<string, XElement> groups = [];
    private LayeredDrawing drawing = null!;

    private AnimationXml Xml => source.Xml;

    /// <summary>Null after a fault.</summary>
    public Rig? Build()
    {
        if (LayeredDrawing.Assemble(source) is not { } assembled)
            return null;
        drawing = assembled;
        ListParts();
        CutPieces();
        try
        {
            // Read inside the try because a drawing without a viewBox throws, as does an unknown
            // picture of a part; both become a fault on the puppet's own element.
            Rect reach = drawing.ViewBox;
            Vector2 origin = source.Get("origin", drawing.Pivot ?? reach.Center);
            return new Rig(source.Name, [.. names.Select(name => MakePart(name, origin))], [.. pieces], origin, reach)
            {
                Clips = new ClipReader(Xml, this).Read(source.Elements("Clip")),
                Scale = source.Get("scale", 1f),
                Fade = source.Get("fade", 0f),
                Skins = source.Elements("Skin").GroupBy(skin => Xml.Need(skin, "name", ""))
                    .ToDictionary(skin => skin.Key, skin => Xml.Need(skin.Last(), "puppet", "")),
            };
        }
        catch (FormatException mistake)
        {
            Xml.Fault(source.Own, mistake.Message);
            return null;
        }
    }

    public int ResolveTarget(string path) =>
        names.Contains(path) ? names.IndexOf(path) : throw new FormatException($"\"{source.Name}\" has no part \"{path}\"");

    public string OtherSide(string path)
    {
        if (path.EndsWith(Left))
            return path[..^Left.Length] + Right;
        if (path.EndsWith(Right))
            return path[..^Right.Length] + Left;
        return path;
    }

    /// <summary>
    /// Knowing the name is not enough: pictures are numbered across the drawing, so the part itself
    /// must also have a piece with that number.
    /// </summary>
    public int ResolvePicture(int target, string name, SourcePlace place)
    {
        int picture = drawing.Pictures.IndexOf(name);
        return picture >= 0 && pieces.Exists(piece => piece.Part == target && piece.Picture == picture)
            ? picture
            : throw new FormatException($"the part \"{names[target]}\" has no picture \"{name}\"");
    }

    public bool Allows(int target, Channel channel) =>
        channel is not (Channel.Angle or Channel.Mirror) || !Xml.Get(source.OfPart(names[target], "keepsAngle"), false);

    private void ListParts()
    {
        foreach (XElement part in source.Elements("Part"))
            Xml.Allow(part, "name parent joint picture keepsAngle");
        IEnumerable<string> moved = source.Elements("Clip").Elements("Move").SelectMany(move => Xml.Get<string[]>(move, "path", []));
        IEnumerable<string> withPictures = source.Elements("Pictures").SelectMany(pictures => Xml.Get<string[]>(pictures, "parts", []));
        IEnumerable<string> declared = source.Elements("Part").SelectMany(source.NamesIn);
        // A declared part stays even without a group, to serve as a bare joint; other names count
        // only if the drawing has such a group.
        List<string> wanted = [.. declared, .. moved.Concat(withPictures).Where(name => GroupOf(name) is not null)];
        foreach (string name in wanted)
        {
            if (GroupOf(name) is { } group)
                groups[name] = group;
        }
        // The root must be among the groups, so that every shape and every group finds a part
        // above it.
        groups[Whole] = drawing.Svg;
        foreach (string name in wanted)
            AddPart(name, wanted, []);
    }

    /// <summary>Lists a part after its parents.</summary>
    private void AddPart(string name, List<string> wanted, HashSet<string> below)
    {
        if (names.Contains(name))
            return;
        string parent = ParentOf(name);
        bool isCircular = !below.Add(name);
        bool isParentKnown = parent == Whole || wanted.Contains(parent);
        if (!isCircular && isParentKnown)
            AddPart(parent, wanted, below);
        else
            Xml.Fault(
                source.OfPart(name, "parent") ?? (XObject)source.Own, $"\"{name}\" cannot follow \"{parent}\": that is no part above it");
        // Checked again because a circle may have listed the name meanwhile. If a follows b and b
        // follows a, the second visit to a reports the fault and lists it, then b is listed, and
        // the first visit must not add a twice.
        if (!names.Contains(name))
            names.Add(name);
    }

    private XElement? GroupOf(string name) => drawing.Find(name) is { Name.LocalName: "g" } group ? group : null;

    private string NameOf(XElement group) => groups.First(entry => entry.Value == group).Key;

    private string ParentOf(string name) =>
        source.OfPart(name, "parent")?.Value
        ?? (groups.TryGetValue(name, out XElement? group) ? NameOf(group.Ancestors().First(IsPart)) : Whole);

    private bool IsPart(XElement group) => groups.ContainsValue(group);

    private void CutPieces()
    {
        foreach (Piece piece in new PieceCutter(drawing.Svg, groups.Values.ToHashSet()).Cut())
        {
            int part = names.IndexOf(NameOf(piece.Group));
            (string sprite, Rect area) = sprites.Add(piece.Svg, AnimationXml.PlaceOf(source.Own));
            pieces.Add(new RigPiece(part, piece.Picture, sprite, area.Min));
            // The first piece is joined with itself; starting from an empty area would stretch the
            // result to the drawing's corner.
            areas[part] = areas.GetValueOrDefault(part, area).Union(area);
        }
    }

    private RigPart MakePart(string name, Vector2 origin)
    {
        if (name == Whole)
            return new RigPart(name, Parent: -1, origin, new Pose());
        int index = names.IndexOf(name);
        XElement group = groups.GetValueOrDefault(name) ?? new XElement("g");
        Vector2 middle = areas.TryGetValue(index, out Rect area) ? area.Center : origin;
        // The declared joint comes first, then the centre of the group's own turn, then the middle
        // of its pieces, and the origin for a part without pieces.
        Vector2 joint = Xml.Get(source.OfPart(name, "joint"), SvgTransform.CentreOfTurn(group) ?? middle);
        // Groups that are no parts have no pose, so their transforms go into the part's own,
        // innermost first: a shift by 10 inside such a group shifted by 5 rests at 15.
        Matrix3x2 transform = group.Ancestors().TakeWhile(above => !IsPart(above))
            .Aggregate(SvgTransform.Of(group), (inner, above) => inner * SvgTransform.Of(above));
        Pose rest = SvgTransform.ToPose(transform, joint) with
        {
            Shown = (string?)group.Attribute("display") != "none",
            Picture = source.OfPart(name, "picture") is { } picture ? ResolvePicture(index, picture.Value, default) : 0,
        };
        return new RigPart(name, names.IndexOf(ParentOf(name)), joint, rest);
    }
}
