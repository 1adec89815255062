using Harborbite.Engine.Drawing;

namespace Harborbite.Kitchen.Mechanisms;

/// <summary>
/// Covers whose picture has a rim, as a cloth has, grow together where they are neighbours: one large thing lies over all that is still to
/// come, and shrinks with each upgrade.
/// </summary>
public static class SpreadCovers
{
    /// <summary>The child of a cover that is seen once it has grown.</summary>
    public const string Emblem = "Emblem";

    private static readonly Vector2 roomForEmblem = new(210, 100);

    private const float LargestEmblem = 1.7f;

    /// <summary>Edges that lie so close together count as one line.</summary>
    private const float SameLine = 14;

    /// <summary>Nothing that can be clicked fits between neighbours.</summary>
    private const float WidestGap = 56;

    public static void Join(IEnumerable<Image> covers)
    {
        foreach (var alike in covers.Where(cover => cover.Sprite is { } sprite && sprite.Slice != default).GroupBy(cover => cover.Sprite))
        {
            // Lines first, then lines of one length.
            List<Image> left = [.. alike.OrderBy(cover => cover.Node.LocalPosition.X)];
            JoinAll(left, AreBeside);
            JoinAll([.. left.Where(cover => cover.Enabled)], (one, other) => AreBeside(Turned(one), Turned(other)));
            foreach (var cover in alike.Where(cover => cover.Enabled))
                ShowEmblem(cover.Node);
        }
    }

    private static void ShowEmblem(Node cover)
    {
        Vector2 room = cover.Size / roomForEmblem;
        if (cover.Find(Emblem) is not { } emblem || Math.Min(room.X, room.Y) < 1)
            return;
        emblem.Active = true;
        emblem.Scale = new Vector2(Math.Min(Math.Min(room.X, room.Y), LargestEmblem));
    }

    private static void JoinAll(List<Image> covers, Func<Rect, Rect, bool> areNeighbours)
    {
        for (int i = 0; i < covers.Count; i++)
        {
            while (covers.FindIndex(i + 1, other => areNeighbours(PlaceOf(covers[i]), PlaceOf(other))) is >= 0 and var next)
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

    private static Rect PlaceOf(Image cover) => Rect.Around(cover.Node.LocalPosition, cover.Node.Size * cover.Node.Scale);

    private static void Lay(Image cover, Rect place)
    {
        cover.Node.LocalPosition = place.Center;
        cover.Node.Size = place.Size / cover.Node.Scale;
    }
}
