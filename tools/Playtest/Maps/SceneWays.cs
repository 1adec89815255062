/*
 * Finds the kind of a scene from its name and hands over to the short cut for that kind. Each way
 * starts from the title, so it can't be used to go on from a map.
 */
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Maps;

/// <summary>Any scene by its name, as a player finds it who has come that far.</summary>
public static class SceneWays
{
    private const int KeysOnTheWay = 25;
    private const int TasksOnTheWay = 20;

    /// <summary>Scenes that show something without a player. All others need a save that leads there.</summary>
    public static bool StandsAlone(string scene) => SceneKinds.Of(scene) is SceneKind.Title or SceneKind.Loading or SceneKind.Other;

    /// <summary>
    /// Title, loading and other scenes have no case here, so for them the game stays at the title.
    /// </summary>
    public static void EnterScene(this GameDriver game, string scene)
    {
        game.WaitForTitle();
        switch (SceneKinds.Of(scene))
        {
            case SceneKind.Level:
                // What follows the prefix must be a number, or the parse throws.
                int restaurant = int.Parse(scene[Common.GameScenePreName.Length..]);
                game.EnterLevel(Places.LevelOf(restaurant) with { Upgrades = Upgrades.Recommended });
                break;
            case SceneKind.City:
                // Throws if no city has a scene of this name.
                game.EnterCity(Places.Cities().First(city => Common.GetCitySceneName(city) == scene), KeysOnTheWay);
                game.DismissOffers();
                break;
            case SceneKind.FestivalMap:
                game.EnterFestival();
                game.DismissOffers();
                break;
            case SceneKind.FestivalFloor:
                // The festival is begun and its map opened before the jump to the deck.
                game.EnterFestival();
                game.ComeToFullDeck();
                break;
            case SceneKind.Yacht:
                // The bare scene name means floor 1; with "2" after it, floor 2.
                string floor = scene[Common.YachtSceneName.Length..];
                game.EnterYacht(TasksOnTheWay, floor is "" ? 1 : int.Parse(floor));
                break;
            case SceneKind.WorldMap:
                game.EnterWorldMap(KeysOnTheWay);
                break;
        }
    }
}
