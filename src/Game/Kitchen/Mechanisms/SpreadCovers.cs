using Harborbite.Engine.Drawing;

namespace Harborbite.Kitchen.Mechanisms;

/// <summary>
/// Covers whose picture has a rim, as a cloth has, grow together where they are neighbours: one large thing lies over all that is still to
/// come, and shrinks with each upgrade.
/// </summary>
public static class SpreadCovers
{
    /// <summary>The child of a cover that is seen once that has grown.</summary>
    public const string Emblem = "Emblem";

    private const float LargestEmblem = 1.7f;

    /// <summary>Edges that lie so close together count as one line.</summary>
    private const float SameLine = 14;

    /// <summary>Nothing that can be clicked fits between neighbours.</summary>
    private const float WidestGap = 56;

    /// <summary>Between cloths that would lie on each other.</summary>
    private const float Seam = 8;

    private static readonly Vector2 roomForEmblem = new(210, 100);

    public static void Join(IEnumerable<Image> covers)
    {
        List<Image> left = [.. covers.Where(cover => cover.Sprite is { } sprite && sprite.Slice != default)
            .OrderBy(cover => cover.Node.LocalPosition.X)];
        JoinAll(left, AreBeside);
        JoinAll(left, (one, other) => AreBeside(Turned(one), Turned(other)));
        foreach (var (index, cover) in left.Index())
        {
            foreach (var other in left.Skip(index + 1))
                Part(cover, other);
            ShowEmblem(cover.Node);
        }
    }

    private static void JoinAll(List<Image> covers, Func<Rect, Rect, bool> areNeighbours)
    {
        for (int i = 0; i < covers.Count; i++)
        {
            while (covers.FindIndex(i + 1, other =>
                other.Sprite == covers[i].Sprite && areNeighbours(PlaceOf(covers[i]), PlaceOf(other))) is >= 0 and var next)
            {
                Lay(covers[i], PlaceOf(covers[i]).Union(PlaceOf(covers[next])));
                covers[next].Enabled = false;
                covers.RemoveAt(next);
            }
        }
    }

    private static bool AreBeside(Rect one, Rect other) =>
        Math.Abs(one.Min.Y - other.Min.Y) < SameLine && Math.Abs(one.Max.Y - other.Max.Y) < SameLine
        && Math.Max(one.Min.X, other.Min.X) - Math.Min(one.Max.X, other.Max.X) < WidestGap;

    private static Rect Turned(Rect rect) => new(new(rect.Min.Y, rect.Min.X), new(rect.Max.Y, rect.Max.X));

    /// <summary>Two lines that lie close together share the room between them.</summary>
    private static void Part(Image one, Image other)
    {
        var (upper, lower) = one.Node.LocalPosition.Y > other.Node.LocalPosition.Y ? (one, other) : (other, one);
        Rect above = PlaceOf(upper), below = PlaceOf(lower);
        if (!above.Overlaps(below) || above.Min.Y < below.Center.Y || below.Max.Y > above.Center.Y)
            return;
        float seam = (above.Min.Y + below.Max.Y) / 2;
        Lay(upper, above with { Min = above.Min with { Y = seam + Seam / 2 } });
        Lay(lower, below with { Max = below.Max with { Y = seam - Seam / 2 } });
    }

    private static Rect PlaceOf(Image cover) => Rect.Around(cover.Node.LocalPosition, cover.Node.Size * cover.Node.Scale);

    private static void Lay(Image cover, Rect place)
    {
        cover.Node.LocalPosition = place.Center;
        cover.Node.Size = place.Size / cover.Node.Scale;
    }

    private static void ShowEmblem(Node cover)
    {
        Vector2 room = cover.Size / roomForEmblem;
        float scale = Math.Min(room.X, room.Y);
        if (scale < 1 || cover.Find(Emblem) is not { } emblem)
            return;
        emblem.Active = true;
        emblem.Scale = new Vector2(Math.Min(scale, LargestEmblem));
    }
}
