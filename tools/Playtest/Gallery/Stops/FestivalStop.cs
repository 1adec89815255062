/*
 * Shows the festival's map in three states, with a restart before the second and third. The first
 * run wins levels 1 and 2 as they are watched, the second enters with the first half won and opens
 * a gift box, and the third enters with the levels won and looks at the buildings. The jump at the
 * end starts the festival's scene again to catch its loading picture.
 */
using Harborbite.City.Levels;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using SkiaSharp;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The festival's map at its beginning, half way and at its end, a gift box that opens, and its loading picture.</summary>
public sealed class FestivalStop : IGalleryStop
{
    /// <summary>
    /// Names the box to open as well as the levels won, so it must be a level that has a gift box.
    /// </summary>
    private const int HalfWay = 11;

    public string Name => "festival";

    public void Visit(GameDriver game, Album album)
    {
        game.EnterFestival();
        album.TakeAfter(1, "beginning");
        game.WinFestivalLevel(1);
        // Follows the win directly, because a wait in between would lose the first frames.
        album.TakeStrip("waking", SKRectI.Create(660, 340, 460, 460), [0.1, 0.6, 0.8, 1, 1.4, 2.4]);

        // No other win makes so many devices better.
        album.Take("better-kitchen");

        game.WinFestivalLevel(2);
        album.TakeAfter(2.5, "better-rack");

        game.TapWhenReady("ReturnBtn");
        game.WaitFor("ChristmasBtn");
        game.WaitForQuietMap();
        game.DismissOffers();
        album.Take("entry");

        game.Restart();
        // Levels 1 to 11 count as won, which leaves 12 as the next one, the level tapped below.
        game.EnterFestival(Enumerable.Range(1, HalfWay));
        album.TakeAfter(1, "half-way");
        game.TapWhenReady($"Box_{HalfWay}/TouchPad");
        album.TakeAfter(0.5, "gift");
        game.WaitFor(Common.RewardsPanel);
        album.TakeAfter(2, "gift-content");
        game.TapWhenReady(Common.RewardsPanel);
        // The rewards cover the map, so the level button can be tapped only once they are gone.
        game.WaitUntilGone(Common.RewardsPanel);
        game.TapWhenReady(LevelBtn.NameOf(FestivalWays.Map, HalfWay + 1));
        game.WaitFor(Common.LevelSelectPanel);
        album.TakeAfter(1, "level");

        game.Restart();
        game.EnterFestival(FestivalWays.AllLevels);
        album.TakeAfter(3, "end");
        foreach (string building in (string[])["toys", "rink", "market"])
        {
            game.LookAt($"Buildings/{building}/animation");
            album.TakeAfter(1, building);
        }

        game.ShowWholeMap();
        album.Take("whole");

        // Nothing waits for the jump to finish, since the picture has to be taken while it is
        // loading.
        Global.JumpActivitySceneAsync(FestivalWays.Map);
        album.TakeLoading();
    }
}
