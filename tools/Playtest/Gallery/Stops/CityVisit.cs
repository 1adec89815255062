/*
 * One shared walk for the later cities, which differ only in their world, picture name and list of
 * buildings. It pictures the arrival in a new city, restarts to show it almost finished, catches
 * the loading picture during a scene change, and ends in the city's last level.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>A later city: the arrival, some open buildings from near, its loading picture and its people at a counter.</summary>
public abstract class CityVisit(EWorldType city, string name, params int[] buildings) : IGalleryStop
{
    private const double ArrivalSeconds = 3.5;

    public string Name => name;

    private int City => (int)city;

    public void Visit(GameDriver game, Album album)
    {
        game.EnterCity(City);
        game.Seconds(ArrivalSeconds);
        album.Take("arrival");

        int lastLevel = CDManager.Table<LevelInfoTable>().GetCurrentCityMaxKey(City);
        game.Restart();
        // One key short of the city's maximum: were that 90, the game would start with 89.
        game.EnterCity(City, keys: lastLevel - 1);
        game.WaitForQuietMap();
        foreach (int building in buildings)
        {
            game.LookAt($"Building{building}/LevelBtnFlyPos");
            album.TakeAfter(1, $"building-{building}");
        }

        // The jump leads to the city's own scene and serves only to show the loading picture. That
        // has to be taken while the jump runs, and the level may be entered only once it is over.
        Global.JumpSceneAsync(Common.GetCitySceneName(City), isAdditive: false);
        album.TakeLoading();

        game.WaitUntil(() => !Global.IsJumpingScene);
        game.EnterLevel(new LevelStart(lastLevel, City: City) { Upgrades = Upgrades.Recommended });
        album.TakeAfter(14, "customers");
    }
}

/// <summary>
/// The numbers name map nodes: 2 looks at Building2/LevelBtnFlyPos and gives "building-2".
/// </summary>
public sealed class HongKongStop() : CityVisit(EWorldType.WT_HongKong, "hong-kong", 2, 5, 6, 8, 9);

public sealed class VeniceStop() : CityVisit(EWorldType.WT_Venice, "venice", 2, 3, 5, 6, 9);

public sealed class JapanStop() : CityVisit(EWorldType.WT_Japan, "japan", 2, 5, 6, 8, 10);

public sealed class ParisStop() : CityVisit(EWorldType.WT_Paris, "paris", 2, 3, 5, 7, 8);

public sealed class HawaiiStop() : CityVisit(EWorldType.WT_Hawaii, "hawaii", 2, 4, 5, 6, 9);

public sealed class MunichStop() : CityVisit(EWorldType.WT_Munich, "munich", 2, 4, 5, 7, 9);

public sealed class BangkokStop() : CityVisit(EWorldType.WT_Bangkok, "bangkok", 2, 4, 5, 7, 9);
