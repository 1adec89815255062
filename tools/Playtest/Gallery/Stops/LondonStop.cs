using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>London, and the opening of its bridge.</summary>
public sealed class LondonStop() : CityVisit(EWorldType.WT_London, "london", 2, 5, 6, 7, 9)
{
    public override void Visit(GameDriver game, Album album)
    {
        base.Visit(game, album);

        game.Restart();
        game.EnterCity(City, keys: 39);
        game.WaitForQuietMap();
        game.ReturnFromWin(40);
        game.Seconds(4);
        game.WaitForQuietMap();
        album.Take("bridge-closed");
        game.TapWhenReady("Quset");
        game.Seconds(4.7);
        album.Take("bridge-reward");
    }
}
