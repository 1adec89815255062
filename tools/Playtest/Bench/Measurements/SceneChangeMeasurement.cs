using Harborbite.Core;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Bench.Measurements;

/// <summary>Loads the title in place of itself, again and again.</summary>
public sealed class SceneChangeMeasurement : IMeasurement
{
    public string Name => "scenes";

    public IEnumerable<Figure> Measure()
    {
        using var game = new GameDriver();
        game.WaitForTitle();
        return SceneChangeFigures.Of(() =>
        {
            SceneLoad load = Scenes.Load("StartUp");
            game.WaitUntil(() => load.IsDone);
            game.Seconds(1);
        });
    }
}
