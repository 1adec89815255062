using System.Globalization;
using Harborbite.City.Ship;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Tweens;

namespace Harborbite.Content.Cities;

/// <summary>Turns the legs of a description into the route that the ship reads.</summary>
internal static class ShipRoute
{
    /// <summary>Half the ship's width: the water that it needs on every side.</summary>
    private const float Clearance = 60;

    /// <summary>The room that the ship takes among boats and rocks: half its length, and the water before and behind its hull.</summary>
    private static readonly Vector2 berth = new(140, 75);

    private const int Samples = 200;

    /// <summary>What the ship takes up with its sign, and half a bubble around that.</summary>
    private static readonly Rect moored = new(new Vector2(-250, -390), new Vector2(250, 150));

    public static ShipPathItem Of(CityDescription city)
    {
        int[] stations = [0, .. city.Restaurants];
        var route = new ShipPathItem { WorldType = city.Id, StartShopID = stations[1] };
        Vector2 origin = InWorld(city.Leg[0].Through[0]);
        int angle = AngleOf(InWorld(city.Leg[0].Through[1]) - origin);
        foreach ((int station, LegDescription leg) in stations.Zip(city.Leg))
        {
            Vector2[] points = [.. leg.Through.Skip(station == 0 ? 1 : 0).Select(InWorld)];
            route.Paths.Add(new PathItem
            {
                ID = station,
                OriginPos = Text(origin),
                OriginAngleZ = angle,
                OriginNormalizedTime = leg.Seconds.ToString(CultureInfo.InvariantCulture),
                Path = string.Join(';', points.Select(Text)),
            });
            angle = AngleOf(points[^1] - (points.Length > 1 ? points[^2] : origin));
            origin = points[^1];
        }

        route.LastPos = Text(origin);
        route.LastAngleZ = angle;
        return route;
    }

    /// <summary>For each leg that touches land, its number and the first place at which it does.</summary>
    public static IEnumerable<(int Leg, Vector2 At)> Groundings(CityDescription city, MapGround ground)
    {
        Vector2[] sides = [Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY];
        Zone land = ground[MapGround.Land];
        for (int leg = 0; leg < city.Leg.Count; leg++)
        {
            IEnumerable<Vector2> aground = WayOf(city, leg).Where(at => sides.Any(side => land.Contains(at + side * Clearance)));
            foreach (Vector2 first in aground.Take(1))
                yield return (leg + 1, first);
        }
    }

    /// <summary>For each boat and each rock that the ship would run through, its picture and the place.</summary>
    public static IEnumerable<(string Picture, Vector2 At)> Collisions(CityDescription city, MapGround ground, Func<string, Vector2> sizeOf)
    {
        Vector2[] way = [.. city.Leg.Index().SelectMany(leg => WayOf(city, leg.Index))];
        IEnumerable<(string Picture, float Length, IEnumerable<Vector2> Places)> afloat =
        [
            .. city.Traveller.Where(boat => !boat.Flies)
                .Select(boat => (boat.Picture, sizeOf(boat.Picture).X * boat.Scale, PointsOf(boat.Route))),
            .. city.Prop.Where(prop => !prop.Flat).Select(prop => (prop.Name, 0f, prop.At.AsEnumerable())),
        ];
        Zone land = ground[MapGround.Land];
        foreach ((string picture, float length, IEnumerable<Vector2> places) in afloat)
        {
            IEnumerable<Vector2> hits = places.Where(place => !land.Contains(place) && way.Any(at => IsInBerth(place - at, length)));
            foreach (Vector2 first in hits.Take(1))
                yield return (picture, first);
        }
    }

    /// <summary>The bubbles that would hang before the ship where it lies between two legs.</summary>
    public static IEnumerable<Vector2> BubblesBeforeShip(CityDescription city) => city.Bubbles
        .Where(bubble => city.Leg.Take(city.Restaurants.Count()).Any(leg => moored.Contains(bubble - leg.Through[^1])));

    private static bool IsInBerth(Vector2 distance, float length) => (distance / (berth + new Vector2(length / 2, 0))).Length() < 1;

    private static IEnumerable<Vector2> WayOf(CityDescription city, int leg) =>
        PointsOf(leg == 0 ? city.Leg[0].Through : city.Leg[leg].Through.Prepend(city.Leg[leg - 1].Through[^1]));

    private static IEnumerable<Vector2> PointsOf(IEnumerable<Vector2> places)
    {
        var way = new Spline(places);
        return Enumerable.Range(0, Samples + 1).Select(sample => way.At((float)sample / Samples));
    }

    private static Vector2 InWorld(Vector2 place) => MapDescription.OnCanvas(place) / View.PixelsPerUnit;

    private static int AngleOf(Vector2 way) => (int)MathF.Round(ShipHeading.VectorAngle(way));

    private static string Text(Vector2 point) => FormattableString.Invariant($"{point.X},{point.Y},0");
}
