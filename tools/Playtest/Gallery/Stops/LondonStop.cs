using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>London: the arrival, its open buildings from near, its loading picture and its people at a counter.</summary>
public sealed class LondonStop : IGalleryStop
{
    private const int London = (int)EWorldType.WT_London;

    public string Name => "london";

    public void Visit(GameDriver game, Album album)
    {
        game.EnterCity(London);
        game.Seconds(3.5);
        album.Take("arrival");

        game.Restart();
        game.EnterCity(London, keys: 39);
        game.WaitForQuietMap();
        game.ReturnFromWin(40);
        game.Seconds(4);
        game.WaitForQuietMap();
        album.Take("bridge-closed");
        game.TapWhenReady("Quset");
        game.Seconds(4.7);
        album.Take("bridge-reward");

        game.Restart();
        game.EnterCity(London, keys: 89);
        game.WaitForQuietMap();
        foreach (int building in (int[])[2, 5, 6, 7, 9])
        {
            game.LookAt($"Building{building}/LevelBtnFlyPos");
            game.Seconds(1);
            album.Take($"building-{building}");
        }

        Global.JumpSceneAsync(Common.GetCitySceneName(London), isAdditive: false);
        game.WaitUntil(() => game.IsShown("LoadProgressTxt") && game.Text("LoadProgressTxt") == "60%");
        album.Take("loading");

        game.WaitUntil(() => !Global.IsJumpingScene);
        game.EnterLevel(new LevelStart(85, City: London) { Upgrades = Upgrades.Recommended });
        game.Seconds(14);
        album.Take("customers");
    }
}
