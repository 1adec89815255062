using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;

namespace Harborbite.Engine.Animation;

/// <summary>A layered drawing cut into parts that turn about joints, with its clips. Its points are the drawing's: y points down.</summary>
/// <param name="Parts">Every part comes after its parent; the first is the whole figure.</param>
/// <param name="Pieces">From back to front.</param>
/// <param name="Origin">The point of the drawing that lies on the puppet's object.</param>
/// <param name="Reach">The drawing's rectangle.</param>
public sealed record Rig(string Name, RigPart[] Parts, RigPiece[] Pieces, Vector2 Origin, Rect Reach) : ClipLibrary, IAsset<Rig>, IHasParts
{
    public static string Kind => "puppet";

    /// <summary>The size at which the figure is shown, as a share of the drawing's.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>The seconds in which one clip gives way to the next, unless the caller says otherwise.</summary>
    public float Fade { get; init; }

    /// <summary>By the name of each skin, the rig with the same parts whose pieces it shows.</summary>
    public Dictionary<string, string> Skins { get; init; } = [];

    public static Rig Decode(string path, byte[] data) => Decode<Rig>(data);

    public void LoadParts() => Array.ForEach(Pieces, static piece => Assets.Load<Sprite>(piece.Sprite));

    public int IndexOfPart(string name) => Array.FindIndex(Parts, part => part.Name == name);
}

/// <summary>Something that a clip can move. It follows its parent, whose index is negative for the whole figure.</summary>
public sealed record RigPart(string Name, int Parent, Vector2 Joint, Pose Rest);

/// <summary>
/// A sprite that moves with a part: always, or if <paramref name="Picture"/> is not negative only while the part shows that.
/// </summary>
public sealed record RigPiece(int Part, int Picture, string Sprite, Vector2 TopLeft);
