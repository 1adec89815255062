using Harborbite.City;
using Harborbite.City.Bubbles;
using Harborbite.City.Decorations;
using Harborbite.City.Levels;
using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.UI;

namespace Harborbite.Playtest.Seeing;

/// <summary>
/// Looks at each car, boat and bird of a map where its way begins and ends. Unless it goes back there, it is gone from one frame to the
/// next, so it has to be off the map or behind a part of it.
/// </summary>
public static class TrafficWatch
{
    /// <summary>Some pixels of anything that is hidden show between leaves.</summary>
    private const float Hidden = 0.08f;

    public static IReadOnlyList<string> Inspect(int city)
    {
        using var game = new GameDriver();
        game.WaitForTitle();
        game.EnterCity(city, CDManager.Table<LevelInfoTable>().GetCurrentCityMaxKey(city) - 1);
        game.WaitForQuietMap();
        ClearView();
        game.Seconds(1);
        return [.. Scenes.FindAll<MapTraveller>().Where(one => one.WayBack == WayBack.None)
            .SelectMany(one => Inspect(game, one)).Select(flaw => $"city {city}: {flaw}")];
    }

    /// <summary>Signs and bars come and go, so nothing can hide behind them.</summary>
    private static void ClearView()
    {
        UIManager.HidePanelsInCity();
        IEnumerable<Component> signs =
            [.. Scenes.FindAll<Events.Map.EventEdges>(), .. Scenes.FindAll<LevelBtn>(), .. Scenes.FindAll<ThePop>()];
        foreach (Node sign in signs.Select(sign => sign.Node).Append(Scenes.Find("Tellurion")!))
            sign.Active = false;
    }

    private static IEnumerable<string> Inspect(GameDriver game, MapTraveller traveller)
    {
        traveller.Speed = 0;
        foreach ((string end, float travelled) in new[] { ("begins", 0), ("ends", traveller.RouteLength) })
        {
            traveller.Travelled = travelled;
            game.Frames();
            CameraHandle.Instance!.MoveToTarget(traveller.Node, 0);
            game.Frames();
            if (Sight.Measure([traveller.Node]) is { Share: > Hidden } sighting)
                yield return $"{traveller.Node.Child<Image>("Picture").Sprite!.Name} {end} its way in view: {sighting}";
        }
    }
}
