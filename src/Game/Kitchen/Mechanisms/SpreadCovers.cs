using Harborbite.Engine.Drawing;

namespace Harborbite.Kitchen.Mechanisms;

/// <summary>
/// Covers whose picture has a rim, as a cloth has, grow together where they are neighbours: one large thing lies over all that is still to
/// come, and shrinks with each upgrade.
/// </summary>
public static class SpreadCovers
{
    /// <summary>The child of a cover that is seen if there is room for it.</summary>
    public const string Emblem = "Emblem";

    private const float MinEmblem = 0.5f;
    private const float MaxEmblem = 1.7f;

    /// <summary>Edges that lie so close together count as one line.</summary>
    private const float SameLine = 14;

    /// <summary>Nothing that can be clicked fits between neighbours.</summary>
    private const float WidestGap = 56;

    /// <summary>The share of a large cloth under which there has to be something.</summary>
    private const float MinFilledShare = 0.45f;

    /// <summary>Between cloths that would lie on each other.</summary>
    private const float Seam = 8;

    private static readonly Vector2 roomForEmblem = new(210, 100);

    /// <summary>The soft edge of a cloth, which may touch what lies beside it.</summary>
    private static readonly Insets rim = new(20);

    /// <param name="covers">What lies in the places of all that is still to come.</param>
    /// <param name="taken">The places of all that has come. No cloth grows over them.</param>
    public static void Join(IEnumerable<Image> covers, IReadOnlyCollection<Rect> taken)
    {
        List<Image> cloths = [.. covers.Where(IsCloth).OrderBy(cloth => cloth.Node.LocalPosition.X)];
        JoinLines(cloths, AreBeside);
        JoinLines(cloths, (one, other) => AreBeside(Turned(one), Turned(other)));
        while (ClosestGroup(cloths, taken) is { } group)
        {
            Image largest = group.MaxBy(cloth => AreaOf(PlaceOf(cloth)))!;
            foreach (var other in group.Where(cloth => cloth != largest))
                Merge(cloths, largest, other);
        }
        foreach (var (index, cloth) in cloths.Index())
        {
            foreach (var other in cloths.Skip(index + 1))
                Separate(cloth, other);
            ShowEmblem(cloth.Node);
        }
    }

    public static bool IsCloth(Image cover) => cover.Sprite is { } sprite && sprite.Slice != default;

    private static void JoinLines(List<Image> cloths, Func<Rect, Rect, bool> areNeighbours)
    {
        for (int i = 0; i < cloths.Count; i++)
        {
            Image cloth = cloths[i];
            while (cloths.Skip(i + 1).FirstOrDefault(CanJoin) is { } neighbour)
                Merge(cloths, cloth, neighbour);

            bool CanJoin(Image other) => other.Sprite == cloth.Sprite && areNeighbours(PlaceOf(cloth), PlaceOf(other));
        }
    }

    private static bool AreBeside(Rect one, Rect other) =>
        Math.Abs(one.Min.Y - other.Min.Y) < SameLine && Math.Abs(one.Max.Y - other.Max.Y) < SameLine
        && Math.Max(one.Min.X, other.Min.X) - Math.Min(one.Max.X, other.Max.X) < WidestGap;

    private static Rect Turned(Rect rect) => new(new(rect.Min.Y, rect.Min.X), new(rect.Max.Y, rect.Max.X));

    /// <summary>Of all neighbours whose common place is free, those that fill most of it.</summary>
    private static List<Image>? ClosestGroup(List<Image> cloths, IReadOnlyCollection<Rect> taken)
    {
        List<Image>? closest = null;
        float maxFilled = MinFilledShare;
        foreach (var (index, one) in cloths.Index())
        {
            foreach (var other in cloths.Skip(index + 1))
            {
                var (group, place) = GroupAround(cloths, one, other);
                float filled = group.Sum(cloth => AreaOf(PlaceOf(cloth))) / AreaOf(place);
                if (filled > maxFilled && !taken.Any(place.Overlaps))
                {
                    closest = group;
                    maxFilled = filled;
                }
            }
        }
        return closest;
    }

    /// <summary>Two cloths with all others that reach into their common place, and that place.</summary>
    private static (List<Image> Group, Rect Place) GroupAround(List<Image> cloths, Image one, Image other)
    {
        List<Image> group = [one, other];
        Rect place = PlaceOf(one).Union(PlaceOf(other));
        while (cloths.Find(third => !group.Contains(third) && PlaceOf(third).Inset(rim).Overlaps(place)) is { } third)
        {
            group.Add(third);
            place = place.Union(PlaceOf(third));
        }
        return (group, place);
    }

    private static void Merge(List<Image> cloths, Image stays, Image goes)
    {
        SetPlace(stays, PlaceOf(stays).Union(PlaceOf(goes)));
        goes.Enabled = false;
        cloths.Remove(goes);
    }

    /// <summary>Two lines that lie close together share the room between them.</summary>
    private static void Separate(Image one, Image other)
    {
        bool isOneAbove = one.Node.LocalPosition.Y > other.Node.LocalPosition.Y;
        Image upper = isOneAbove ? one : other;
        Image lower = isOneAbove ? other : one;
        Rect above = PlaceOf(upper);
        Rect below = PlaceOf(lower);
        if (!above.Overlaps(below) || above.Min.Y < below.Center.Y || below.Max.Y > above.Center.Y)
            return;
        float seam = (above.Min.Y + below.Max.Y) / 2;
        SetPlace(upper, above with { Min = above.Min with { Y = seam + Seam / 2 } });
        SetPlace(lower, below with { Max = below.Max with { Y = seam - Seam / 2 } });
    }

    private static float AreaOf(Rect place) => place.Width * place.Height;

    private static Rect PlaceOf(Image cloth) => Rect.Around(cloth.Node.LocalPosition, cloth.Node.Size * cloth.Node.Scale);

    private static void SetPlace(Image cloth, Rect place)
    {
        cloth.Node.LocalPosition = place.Center;
        cloth.Node.Size = place.Size / cloth.Node.Scale;
    }

    private static void ShowEmblem(Node cloth)
    {
        Vector2 room = cloth.Size / roomForEmblem;
        float scale = Math.Min(room.X, room.Y);
        if (scale < MinEmblem || cloth.Find(Emblem) is not { } emblem)
            return;
        emblem.Active = true;
        emblem.Scale = new Vector2(Math.Min(scale, MaxEmblem));
    }
}
