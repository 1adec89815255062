/*
 * Plays the way from the world map to the next city as one chain of taps and takes a picture at
 * each step. The city panel is closed again before the map is dragged or another city is tapped.
 */
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Drawing;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The way to London: the world map, the voyage, the exchange of the old city's gold, and the loading picture.</summary>
public sealed class WorldMapStop : IGalleryStop
{
    public string Name => "world";

    public void Visit(GameDriver game, Album album)
    {
        game.EnterWorldMap(keys: 90, gold: 1000);
        album.TakeAfter(1, "map");
        game.TapAndSettle("Chart/City4");
        album.Take("locked-city");
        game.TapAndSettle($"{Common.CityInfoPanel}/BG/CloseBtn");
        album.Take("asia");
        // Drags 800 units to the right, from 400 left of the screen's centre to 400 right of it.
        game.Drag(View.ScreenSize / 2 - new Vector2(400, 0), View.ScreenSize / 2 + new Vector2(400, 0), seconds: 0.5);
        album.TakeAfter(1, "europe");
        game.TapAndSettle("Chart/City1");
        album.Take("city");
        game.TapAndSettle($"{Common.CityInfoPanel}/BG/CloseBtn");

        // A plain tap, without settling, so that the voyage is still under way when its picture is
        // taken.
        game.Tap("Chart/City2");
        album.TakeAfter(2, "voyage");
        game.WaitFor(Common.LastCityGoldExchangePanel);
        album.TakeAfter(1.5, "exchange");

        Global.JumpSceneAsync(Common.GameWorldMapName);
        album.TakeLoading();
    }
}
