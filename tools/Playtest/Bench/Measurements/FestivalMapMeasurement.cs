using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Bench.Measurements;

/// <summary>The festival's map with every building awake, and snow falling over it.</summary>
public sealed class FestivalMapMeasurement : IMeasurement
{
    public string Name => "festival";

    public IEnumerable<Figure> Measure()
    {
        using var game = new GameDriver();
        game.EnterFestival(FestivalWays.MainLevels);
        game.Seconds(2);
        return FrameFigures.Measure(game);
    }
}
