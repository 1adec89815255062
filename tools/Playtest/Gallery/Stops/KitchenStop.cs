/*
 * Photographs a restaurant's kitchen in four states while a slow cook works in it. Split yields
 * one stop per restaurant with its number filled in. Visit then enters a level four times with
 * other progress, upgrades and boosters, plays 14 game seconds each time and takes a picture.
 */
using Harborbite.ConfigureTable;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>Every kitchen at work: as it opens, halfway up, at its best, and with the glow of the no-burn booster.</summary>
public sealed class KitchenStop : IGalleryStop
{
    private const double WorkSeconds = 14;

    private int restaurant;

    public string Name => $"kitchen-{restaurant}";

    public IEnumerable<IGalleryStop> Split() => Places.ReadList(Places.Restaurants).Select(each => new KitchenStop { restaurant = each });

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        Show(0, Upgrades.AsSaved, "new");
        Show(2.0 / 3, Upgrades.Recommended, "grown");
        Show(1, Upgrades.Full, "full");
        Show(1, Upgrades.Full, "no-burn", EProp.EP_PropNoBurn);

        void Show(double progress, Upgrades upgrades, string name, params EProp[] boosters)
        {
            game.EnterLevel(Places.LevelOf(restaurant, progress) with { Upgrades = upgrades, Boosters = boosters });
            var cook = new Cook(game, CookSkill.Slow);
            double end = game.SecondsPlayed + WorkSeconds;
            // The end is set on the game's own clock, so this loop finishes only because Act moves
            // that clock on.
            while (game.SecondsPlayed < end)
                cook.Act();
            album.TakeWithoutDescription(name);
        }
    }
}
