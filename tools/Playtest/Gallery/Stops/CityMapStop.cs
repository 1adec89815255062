using Harborbite.City;
using Harborbite.City.Celebrations;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;
using Harborbite.UI;
using SkiaSharp;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The first city, from its tenth key through the voyage to the opening of the second restaurant.</summary>
public sealed class CityMapStop : IGalleryStop
{
    public string Name => "map";

    public void Visit(GameDriver game, Album album)
    {
        game.EnterCity(keys: 9);
        album.TakeAfter(3.2, "levels");
        game.LookAt("Building2");
        game.Tap("KeyTips/Pos_2");
        album.TakeAfter(0.6, "locked-restaurant");
        UIManager.ClosePanel(Common.LockBuildingDialog);

        game.ReturnFromWin(10);
        album.TakeAfter(0.7, "key");
        album.TakeAfter(3, "voyage");
        game.WaitForQuietMap();
        album.TakeAfter(0.2, "ribbon");
        game.Tap("Quset");
        album.TakeAfter(0.9, "fireworks");
        album.TakeAfter(3.8, "reward");
        game.Tap(Common.BuildingRewardsPanel);
        album.TakeAfter(2.4, "new-levels");
        game.TapWhenReady("LevelSelectExitBtn");
        game.WaitUntilGone(Common.LevelSelectPanel);
        game.TapAndSettle("FlexibleBtn");
        album.Take("menu");
    }
}

/// <summary>The end of the first city: the poster of a finished restaurant, the last key, and the whole map.</summary>
public sealed class CityFinishedStop : IGalleryStop
{
    public string Name => "map-finished";

    public void Visit(GameDriver game, Album album)
    {
        game.EnterCity(keys: 89);
        CameraHandle.Instance!.UpdateMaxScreenSize(0);
        game.LookAt("Building5");
        album.TakeAfter(1, "east");
        game.LookAt("Building7");
        album.Take("west");

        game.ReturnFromWin(90);
        game.WaitFor(Common.CityPassRewardPanel);
        album.TakeAfter(4.8, "city");

        PlayerRuntimeData.sCongratulateRestaurant = 4;
        game.Tap(Common.CityPassRewardPanel);
        game.WaitUntil(() => !MainSceneManager.instance!.Entry.IsCelebrating);
        UIManager.Open(new CongratulatePassedLevel.Args(RewardsLanded: () => { }));
        game.WaitFor(Common.CongratulatePassedLevel);
        album.TakeAfter(1.5, "poster");
    }
}

/// <summary>
/// Every city that has a map and levels, whole and with all its buildings open. They also lie side by side in grey, with the festival.
/// </summary>
public sealed class CitiesStop : IGalleryStop
{
    /// <summary>The part of the screen that a whole map fills.</summary>
    private static readonly SKRect map = new(7, 63, 1913, 1017);

    public string Name => "cities";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitUntil(() => Global.GameInitialized);
        List<int> cities = [.. Places.Cities()];
        using var sheet = new GreySheet(cities.Count + 1, map, new SKSizeI(803, 401));
        foreach (int city in cities)
        {
            game.EnterCity(city, keys: CDManager.Table<LevelInfoTable>().GetCurrentCityMaxKey(city) - 1);
            game.ShowWholeMap();
            album.Take($"{city}");
            sheet.Add();
        }
        game.EnterFestival(FestivalWays.AllLevels);
        game.ShowWholeMap();
        sheet.Add();
        album.TakeSheet(sheet.Picture);
    }
}
