using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Drawing;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Evening;

/// <summary>Somewhere that a player goes, and what he does there for a while.</summary>
internal sealed record Stop(string Name, Action Arrive, Action Stay);

/// <summary>All places of the game, for a player who has them all.</summary>
internal sealed class Tour(GameDriver game)
{
    private const string Kitchen = "kitchen-";
    private const int AllTasks = 1000;
    private const int YachtFloors = 2;
    private const double LookSeconds = 0.5;
    private const double CookSeconds = 1;

    /// <summary>Asked once the tables are loaded.</summary>
    public List<Stop> Stops() =>
    [
        .. Places.Cities().Select(city => new Stop($"city-{city}", () => ComeToCity(city), LookAround)),
        .. Places.Restaurants().Select(number => new Stop($"{Kitchen}{number}", () => Jump(Places.LevelOf(number).Prepare()), Serve)),
        .. Enumerable.Range(1, YachtFloors)
            .Select(floor => new Stop($"yacht-{floor}", () => game.EnterYacht(AllTasks, floor: floor), LookAround)),
        new("festival", () => game.EnterFestival(FestivalWays.MainLevels), LookAround),
        new("festival-deck", game.ComeToFullDeck, LookAround),
        new("world", () => Jump(Common.GameWorldMapName), LookAround),
    ];

    public static bool IsKitchen(Stop stop) => stop.Name.StartsWith(Kitchen);

    private void ComeToCity(int city)
    {
        game.PrepareCity(city, CDManager.Table<LevelInfoTable>().GetCurrentCityMaxKey(city));
        Jump(Common.GetCitySceneName(city));
    }

    /// <summary>Through the loading screen, as players come everywhere.</summary>
    private void Jump(string scene)
    {
        Global.JumpSceneAsync(scene);
        game.WaitForScene(scene);
    }

    private void LookAround()
    {
        game.Seconds(LookSeconds);
        foreach (float way in (float[])[900, -900, -900])
            game.Drag((View.ScreenSize - new Vector2(way, 0)) / 2, (View.ScreenSize + new Vector2(way, 0)) / 2, seconds: 0.2);
        game.Seconds(LookSeconds);
    }

    private void Serve()
    {
        game.WaitUntil(() => Cook.IsNeeded);
        var cook = new Cook(game, CookSkill.Good);
        double end = game.SecondsPlayed + CookSeconds;
        while (game.SecondsPlayed < end && Cook.IsNeeded)
            cook.Act();
    }
}
