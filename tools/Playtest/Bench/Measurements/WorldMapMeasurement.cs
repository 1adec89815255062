using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Bench.Measurements;

/// <summary>The globe with its landmarks and the ship.</summary>
public sealed class WorldMapMeasurement : IMeasurement
{
    public string Name => "world";

    public IEnumerable<Figure> Measure()
    {
        using var game = new GameDriver();
        game.EnterWorldMap(keys: 90);
        return FrameFigures.Of(game);
    }
}
