/*
 * Looks for the worst frame in things that a process does for the first time: playing a level,
 * showing its results, and moving about a map. Each class starts a game and a FrameClock, brings
 * the game to the moment in question, and only then passes the action to MeasureWorst. Loading
 * that comes before that moment is therefore left out of the figure.
 */
using Harborbite.City.Levels;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Level;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Bench.Measurements;

/// <summary>
/// The first level of a newly started process: the last one of the kitchen with the most ingredients, played by the cook.
/// </summary>
public sealed class LevelHitchMeasurement : IMeasurement
{
    public string Name => "hitches-level";

    /// <summary>
    /// Whatever is compiled or loaded on first use costs its time once in a process, so another
    /// sample needs a new process.
    /// </summary>
    public int ColdProcesses => 3;

    public IEnumerable<Figure> Measure()
    {
        using var game = new GameDriver();
        using var clock = new FrameClock(game);
        game.WaitForTitle();
        // Counts the ingredient rows of each region. The next line looks kitchens up by their key,
        // so it throws if a kitchen has no ingredients here.
        var ingredients = CDManager.Table<IngredientInfoTable>().IngredientInfos.Values.CountBy(row => row.region).ToDictionary();
        LevelStart busiest = Places.LastLevelOfEachKitchen().MaxBy(kitchen => ingredients[kitchen.Key]).Value;
        Global.JumpSceneAsync((busiest with { Upgrades = Upgrades.Full }).Prepare());
        // Waits until there is work for the cook, which keeps the change of scene out of the
        // measured play.
        game.WaitUntil(() => Cook.IsNeeded);
        return [clock.MeasureWorst(() => new Cook(game, CookSkill.Good).Play(), limit: 20)];
    }
}

/// <summary>The first results that a newly started process shows: those of a level won and of a level lost.</summary>
public sealed class ResultHitchMeasurement : IMeasurement
{
    private const int Gold = 900;

    public string Name => "hitches-result";

    public int ColdProcesses => 3;

    public IEnumerable<Figure> Measure()
    {
        using var game = new GameDriver();
        using var clock = new FrameClock(game) { KeepsPace = true };
        game.WaitForTitle();
        // The won level runs first, so the lost one is measured in a process that has already
        // shown a result.
        return [MeasureEnd(game, clock, Gold, Common.GameWinPanel), MeasureEnd(game, clock, gold: 0, Common.WaitFinishPanel)];
    }

    /// <summary>
    /// The level's goal stays at the constant 900 whatever is passed as gold: earning 900 reaches
    /// it, and earning 0 misses it.
    /// </summary>
    private static Figure MeasureEnd(GameDriver game, FrameClock clock, int gold, string panel)
    {
        game.EnterLevel(new LevelStart(20)
        {
            Change = level =>
            {
                level.goals = new Goals { gold = Gold };
                level.limits = new Limits { timer = 4 };
            },
        });
        PlayerLevelData.CurEarnGolds = gold;
        // Measuring starts before the panel is awaited, so the frames in which it appears are
        // included.
        game.Seconds(2);
        return clock.MeasureWorst(
            () =>
            {
                game.WaitFor(panel);
                game.Seconds(4);
            },
            limit: 33);
    }
}

/// <summary>The first map of a newly started process, while it is dragged about and its panels open.</summary>
public sealed class MapHitchMeasurement : IMeasurement
{
    private const int Keys = 85;

    /// <summary>
    /// The drags add up to zero, so the pointer's ways cancel out over the whole round.
    /// </summary>
    private static readonly IReadOnlyList<Vector2> drags =
        [new(900, 0), new(900, 0), new(0, 500), new(0, -500), new(-900, 0), new(-900, 0)];

    public string Name => "hitches-map";

    public int ColdProcesses => 3;

    public IEnumerable<Figure> Measure()
    {
        using var game = new GameDriver();
        using var clock = new FrameClock(game) { KeepsPace = true };
        game.PrepareCity(city: 1, Keys);
        Global.JumpToLastSelectCity();
        game.WaitForScene(Common.GetCitySceneName(1));
        game.WaitForQuietMap();
        return [clock.MeasureWorst(() => LookAround(game), limit: 50)];
    }

    private static void LookAround(GameDriver game)
    {
        // Each of these panels is closed again with the back key before the map is dragged; the
        // shop, opened last, stays open.
        foreach (string button in (string[])[LevelBtn.NameOf(1, Keys + 1), "StarBGImg"])
        {
            game.TapAndSettle(button);
            game.Press(Key.Back);
            game.Seconds(1);
        }
        // Centres each drag on the screen: a way of 900 runs from 450 left of the middle to 450
        // right of it.
        foreach (Vector2 way in drags)
            game.Drag((View.ScreenSize - way) / 2, (View.ScreenSize + way) / 2, seconds: 0.6);
        game.TapAndSettle("ShopBtn");
    }
}
