using System.Globalization;
using Harborbite.City.Ship;
using Harborbite.Engine.Drawing;

namespace Harborbite.Content.Cities;

/// <summary>Turns the legs of a description into the route that the ship reads.</summary>
internal static class ShipRoute
{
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

        (route.LastPos, route.LastAngleZ) = (Text(origin), angle);
        return route;

        Vector2 InWorld(Vector2 place) => city.OnCanvas(place) / View.PixelsPerUnit;
    }

    private static int AngleOf(Vector2 way) => (int)MathF.Round(ShipHeading.VectorAngle(way));

    private static string Text(Vector2 point) => FormattableString.Invariant($"{point.X},{point.Y},0");
}
