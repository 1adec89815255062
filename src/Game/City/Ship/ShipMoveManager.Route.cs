/*
 * Answers where the ship lies, which way it points and how long its legs take, from a JSON table
 * of routes. The table is read at the first question and then kept. Route picks the entry of
 * CurrentCityID, so the answers drawn from it change with that city. PlaceOf and SecondsOf turn
 * the table's texts into vectors and seconds, and give the agreed values where a leg or route is
 * missing.
 */
using System.Globalization;
using System.Text.Json;
using Harborbite.Core.Utilities;
using Harborbite.Engine.Loading;

namespace Harborbite.City.Ship;

// The questions about the city's route. Where it has no answer, a place is Common.InvalidVector2, an angle NoAngle and a time NoTime.
public sealed partial class ShipMoveManager
{
    public const float NoAngle = -10000;
    public const float NoTime = -1;

    /// <summary>
    /// A missing asset gives an empty table, which is kept as well. Two routes with the same
    /// WorldType would make ToDictionary throw.
    /// </summary>
    private Dictionary<int, ShipPathItem> ShipPathDic => field ??= ReadRoutes().ToDictionary(route => route.WorldType);

    private ShipPathItem? Route => ShipPathDic.GetValueOrDefault(CurrentCityID);

    /// <summary>The leg that leaves a station.</summary>
    public PathItem? GetShipPathItem(int station) => Route?.Paths.Find(leg => leg.ID == station);

    public Vector2 GetOriginPos(int station) => PlaceOf(GetShipPathItem(station)?.OriginPos);

    public float GetOriginLocalAngle(int station) => GetShipPathItem(station)?.OriginAngleZ ?? NoAngle;

    public float GetOriginNormalizedTime(int station) => SecondsOf(GetShipPathItem(station)?.OriginNormalizedTime);

    public List<Vector2>? GetShipPath(int station) => GetShipPathItem(station) switch
    {
        null => null,
        { Path: "" } => [],
        var leg => [.. leg.Path.ToVector3s().Select(point => point.AsVector2())],
    };

    public Vector2 GetLastPos(int station) => GetShipPath(station) is [.., var last] ? last : Common.InvalidVector2;

    public Vector2 GetShipEndPos() => PlaceOf(Route?.LastPos);

    public float GetShipEndAngle() => Route?.LastAngleZ ?? NoAngle;

    public int GetStartShopID(int city) => ShipPathDic.GetValueOrDefault(city)?.StartShopID ?? Sea;

    public float GetEndNormalizedTime() => SecondsOf(Route?.LastNormalizedTime);

    public float GetFirstOriginNormalizedTime() => SecondsOf(Route?.Paths.FirstOrDefault()?.OriginNormalizedTime);

    /// <summary>The points of the legs from one station to another.</summary>
    public List<Vector2> GetCombinShipPath(int from, int to) => [.. Stations(from, to).SelectMany(station => GetShipPath(station) ?? [])];

    /// <summary>
    /// A station without a leg reports NoTime, which is -1; the floor of 0 keeps it from shortening
    /// the sum.
    /// </summary>
    public float GetCombinDuration(int from, int to) => Stations(from, to).Sum(station => Math.Max(0, GetOriginNormalizedTime(station)));

    private static List<ShipPathItem> ReadRoutes()
    {
        TextAsset? json = Assets.Load<TextAsset>(ShipPath.AssetPath);
        return json is null ? [] : JsonSerializer.Deserialize<ShipPath>(json.Text)?.ShipPaths ?? [];
    }

    /// <summary>
    /// The end is left out, because a leg belongs to the station that it leaves: from 1 to 4 gives
    /// 1, 2 and 3. An end at or before the start gives none.
    /// </summary>
    private static IEnumerable<int> Stations(int from, int to) => Enumerable.Range(from, Math.Max(0, to - from));

    private static Vector2 PlaceOf(string? text) => text?.ToVector3().AsVector2() ?? Common.InvalidVector2;

    /// <summary>
    /// The invariant culture reads "2.5" alike on a machine that writes decimals with a comma.
    /// </summary>
    private static float SecondsOf(string? text) => text is null ? NoTime : float.Parse(text, CultureInfo.InvariantCulture);
}
