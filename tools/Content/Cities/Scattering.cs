using SkiaSharp;

namespace Harborbite.Content.Cities;

/// <summary>
/// The ground that something stands on: a diamond that reaches so far to the left and right, and half as far up and down.
/// </summary>
internal readonly record struct Footprint(Vector2 Middle, float Reach)
{
    private static readonly Vector2[] rim = [new(0, 0), new(-1, 0), new(1, 0), new(0, -0.5f), new(0, 0.5f),
        new(-0.5f, -0.25f), new(0.5f, -0.25f), new(-0.5f, 0.25f), new(0.5f, 0.25f)];

    /// <summary>The slab that a building is drawn on.</summary>
    public static Footprint Of(PlacedBuilding building) =>
        new(building.At - new Vector2(0, 190 * building.Scale), 300 * building.Scale);

    public static Footprint Behind(PlacedBuilding building) =>
        new(building.At - new Vector2(0, 430 * building.Scale), 300 * building.Scale);

    public bool Touches(Footprint other) =>
        Math.Abs(Middle.X - other.Middle.X) + 2 * Math.Abs(Middle.Y - other.Middle.Y) < Reach + other.Reach;

    public bool Touches(Zone zone) => HasPoint(zone, inside: true);

    public bool LiesIn(Zone zone) => !HasPoint(zone, inside: false);

    /// <summary>Whether a box covers some of it.</summary>
    public bool IsUnder(SKRect box) => Touches(new Footprint(Vector2.Clamp(Middle, new(box.Left, box.Top), new(box.Right, box.Bottom)), 0));

    private bool HasPoint(Zone zone, bool inside)
    {
        foreach (Vector2 point in rim)
        {
            if (zone.Contains(Middle + point * Reach) == inside)
                return true;
        }
        return false;
    }
}

/// <summary>Carries out a map's scatter rules. Chance is a function of the place, so every build gives the same town.</summary>
internal sealed class Scattering(MapDescription map, MapGround ground, Func<string, Vector2> sizeOf)
{
    /// <summary>Props stand on a lattice of diamonds that are twice as wide as this.</summary>
    private const int Step = 14;

    /// <summary>How near a prop has to be to what it stands beside.</summary>
    private const float Gap = 30;

    /// <summary>A prop's picture reaches this far below its footprint.</summary>
    private const float PictureMargin = 10;

    /// <summary>The room of the world map's button and of the merchant.</summary>
    private const float SignReach = 170;

    /// <summary>What no picture may cover.</summary>
    private readonly List<Footprint> sights =
        [.. map.Buildings.Select(Footprint.Of), .. map.Signs.Select(sign => new Footprint(sign, SignReach))];

    /// <summary>At first only the ground behind each building, so that its outline stands free.</summary>
    private readonly List<Footprint> taken = [.. map.Buildings.Select(Footprint.Behind)];

    public List<Prop> ScatterAround(IEnumerable<Prop> placed)
    {
        foreach (Prop prop in placed)
        {
            float reach = sizeOf(prop.Name).X * prop.Scale / 2;
            taken.Add(new Footprint(prop.Place - new Vector2(0, reach / 2), reach));
            sights.Add(taken[^1]);
        }
        List<Prop> scattered = [];
        foreach ((int number, ScatterRule rule) in map.Scatter.Index())
            scattered.AddRange(Fill(rule, number));
        return scattered;
    }

    private static IEnumerable<Vector2> Lattice() =>
        from row in Enumerable.Range(0, (int)MapDescription.Size.Y * 2 / Step + 8)
        from column in Enumerable.Range(0, (int)MapDescription.Size.X / (2 * Step) + 1)
        select new Vector2((2 * column + row % 2) * Step, row * Step / 2);

    /// <summary>From 0 to below 1, and always the same for a place and a question.</summary>
    private static float Chance(Vector2 place, int question)
    {
        uint mixed = (uint)place.X * 0x9E3779B1 ^ (uint)place.Y * 0x85EBCA77 ^ (uint)question * 0xC2B2AE3D;
        mixed = (mixed ^ mixed >> 15) * 0x2C1B3C6D;
        mixed = (mixed ^ mixed >> 12) * 0x297A2D39;
        return (mixed >> 8) / (float)(1 << 24);
    }

    private List<Prop> Fill(ScatterRule rule, int number)
    {
        List<Prop> props = [];
        List<Vector2> filled = [];
        IEnumerable<Vector2> places = PlacesFor(rule);
        if (rule.Beside is null)
            places = places.OrderBy(place => Chance(place, number));
        foreach (Vector2 place in places)
        {
            var footprint = new Footprint(place, rule.Room);
            if (IsCrowded(footprint, filled, rule.Apart))
                continue;
            Prop prop = MakeProp(rule, place);
            if (HidesSomething(prop))
                continue;
            props.Add(prop);
            filled.Add(place);
            taken.Add(footprint);
        }
        return props;
    }

    private bool IsCrowded(Footprint footprint, List<Vector2> filled, float apart) =>
        filled.Exists(other => Vector2.Distance(other, footprint.Middle) < apart) || taken.Exists(footprint.Touches);

    /// <summary>The places of the lattice whose ground suits a rule.</summary>
    private IEnumerable<Vector2> PlacesFor(ScatterRule rule)
    {
        Zone land = ground[MapGround.Land];
        Zone? zone = rule.In == MapGround.Water ? null : ground[rule.In];
        Zone? beside = rule.Beside is null ? null : ground[rule.Beside];
        List<Zone> off = [.. rule.Off.Select(name => ground[name]), ground[MapGround.Promenade]];
        if (ground.Has(MapGround.Streets))
            off.Add(ground[MapGround.Streets]);

        foreach (Vector2 place in Lattice())
        {
            var footprint = new Footprint(place, rule.Room);
            bool isInside = zone is null ? !footprint.Touches(land) : zone.Contains(place) && footprint.LiesIn(land);
            if (!isInside || off.Exists(footprint.Touches))
                continue;
            if (beside is null || new Footprint(place, rule.Room + Gap).Touches(beside))
                yield return place;
        }
    }

    private static Prop MakeProp(ScatterRule rule, Vector2 place) => new()
    {
        Name = rule.Props[(int)(Chance(place, -1) * rule.Props.Count)],
        X = place.X,
        Y = place.Y + rule.Room / 2 + PictureMargin,
        Scale = MathF.Round(float.Lerp(rule.Scale.X, rule.Scale.Y, MathF.Floor(Chance(place, -2) * 3) / 2), 2),
    };

    private bool HidesSomething(Prop prop)
    {
        // The corners of a picture are empty.
        Vector2 size = sizeOf(prop.Name) * prop.Scale * new Vector2(0.75f, 0.92f);
        var picture = new SKRect(prop.X - size.X / 2, prop.Y - size.Y, prop.X + size.X / 2, prop.Y - PictureMargin);
        return ground[MapGround.Promenade].Overlaps(picture) || sights.Exists(sight => sight.IsUnder(picture));
    }
}
