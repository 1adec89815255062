using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Home;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The world map of a player who has finished the first city, and the exchange of its gold.</summary>
public sealed class WorldMapStop : IGalleryStop
{
    public string Name => "world";

    public void Visit(GameDriver game, Album album)
    {
        game.EnterCity(keys: 90);
        game.WaitForQuietMap();
        PlayerRuntimeData.PlayerGolds(1000, IsInc: false);
        ExchangeLastCityGoldManager.Instance.BeginActiveByCityID(2);
        UIManager.OpenPanel(Common.LastCityGoldExchangePanel);
        game.Seconds(1.5);
        album.Take("exchange");

        Global.JumpSceneAsync(Common.GameWorldMapName);
        game.TapWhenReady("Chart/City3");
        game.Seconds(0.4);
        album.Take("map");
    }
}
