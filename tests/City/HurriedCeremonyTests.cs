/*
 * Plays the way from a block's last key to the next level's panel twice, in a new game each time,
 * once with a click every 4 seconds and once every 0.6. Play times both halves with Wait, which
 * clicks at one spot of the screen until its condition holds.
 */
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Tests.City;

public sealed class HurriedCeremonyTests
{
    private const int LastKey = 10;

    /// <summary>From the last key of a block to the scissors, and from there to the panel of the next level.</summary>
    [Fact]
    public void Clicks_hurry_the_way_to_a_new_restaurant_and_its_opening()
    {
        (double Scissors, double Level) patient = Play(clickEvery: 4), hasty = Play(clickEvery: 0.6);
        Assert.True(hasty.Scissors < 5 && hasty.Level < 6, $"{hasty}, where a patient player takes {patient}");
    }

    private static (double Scissors, double Level) Play(double clickEvery)
    {
        using var game = new GameDriver();
        game.EnterCity(keys: LastKey - 1);
        game.ReturnFromWin(LastKey);
        double scissors = Wait(() => game.CanTap(MapWays.Scissors));
        game.Tap(MapWays.Scissors);
        return (scissors, Wait(() => game.IsShown(Common.LevelSelectPanel)));

        double Wait(Func<bool> isThere)
        {
            double start = game.SecondsPlayed;
            double nextClick = start + clickEvery;
            while (!isThere())
            {
                if (game.SecondsPlayed >= nextClick)
                {
                    // Counted on from the planned time and not from now, so that a click that
                    // comes a little late does not slow the rhythm: 0.6, 1.2, 1.8 seconds after
                    // the start.
                    nextClick += clickEvery;
                    game.TapAt(new Vector2(960, 1060));
                }
                game.Frames();
            }
            return Math.Round(game.SecondsPlayed - start, 1);
        }
    }
}
