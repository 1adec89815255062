/*
 * Brings the game to the festival's full deck, lets two seconds pass so that the arrival is not
 * measured, and hands it to FrameFigures.
 */
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Bench.Measurements;

/// <summary>The yacht's festival deck with all its decorations.</summary>
public sealed class FestivalDeckMeasurement : IMeasurement
{
    public string Name => "festival-deck";

    public IEnumerable<Figure> Measure()
    {
        using var game = new GameDriver();
        game.EnterFestival();
        game.ComeToFullDeck();
        game.Seconds(2);
        return FrameFigures.Measure(game);
    }
}
