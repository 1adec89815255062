/*
 * Shows the end of the whole journey: the last key, the celebration, the next star on the finished
 * map, the poster and the world map. Earlier progress is granted and not played, and ReturnFromWin
 * then supplies the wins that set off what is pictured. The steps build on one another, since the
 * finished map needs the celebration to be over.
 */
using Harborbite.City;
using Harborbite.City.Celebrations;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Journey;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The last key of the last city, its celebration, and what is left to do afterwards.</summary>
public sealed class JourneysEndStop : IGalleryStop
{
    /// <summary>
    /// The level must be the last one of that city, or its win would not finish the city.
    /// </summary>
    private const int LastCity = (int)EWorldType.WT_WorldNum, LastLevel = 90;

    public string Name => "journeys-end";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        // The cities before the last are finished and the last is entered at level 89, so that the
        // win of level 90 brings the final key.
        game.FinishCities(LastCity - 1);
        game.EnterCity(LastCity, LastLevel - 1);
        PlayerRuntimeData.EnableWorldMapCity(LastCity);
        game.WaitForQuietMap();
        game.ReturnFromWin(LastLevel);
        album.TakeAfter(1.6, "last-key");
        game.WaitFor(Common.CityPassRewardPanel);
        album.TakeAfter(1, "gift");
        album.TakeAfter(5, "celebration");
        game.TapWhenReady(Common.CityPassRewardPanel);
        // The celebration outlasts the tap on its gift, and would still cover the map.
        game.WaitUntil(() => !MainSceneManager.instance!.Entry.IsCelebrating);
        album.TakeAfter(2, "finished-map");

        game.ReturnFromWin(LastLevel, subLevel: 2);
        game.WaitFor(Common.LevelSelectPanel);
        album.TakeAfter(1, "next-star");
        UIManager.ClosePanel(Common.LevelSelectPanel);
        // The restaurant is set before the poster opens. The callback is empty because nothing
        // here waits for the rewards.
        PlayerRuntimeData.sCongratulateRestaurant = Common.CanUnlockMaxShopID;
        UIManager.Open(new CongratulatePassedLevel.Args(RewardsLanded: () => { }));
        game.WaitFor(Common.CongratulatePassedLevel);
        album.TakeAfter(1.5, "poster");

        Global.JumpSceneAsync(Common.GameWorldMapName);
        // The jump only starts the change of scene, so the picture has to wait for the world map
        // to be there.
        game.WaitForScene(Common.GameWorldMapName);
        album.TakeAfter(1.5, "world");
    }
}
