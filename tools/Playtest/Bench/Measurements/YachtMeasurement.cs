/*
 * Enters the yacht with its tasks done, zooms out and drags across it before FrameFigures
 * measures, so that the frames come after its parts have been in view.
 */
using Harborbite.Engine.Drawing;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Bench.Measurements;

/// <summary>The finished yacht, zoomed out and dragged from end to end.</summary>
public sealed class YachtMeasurement : IMeasurement
{
    private const int AllTasks = 1000;

    public string Name => "yacht";

    public IEnumerable<Figure> Measure()
    {
        using var game = new GameDriver();
        game.EnterYacht(tasksDone: AllTasks);
        game.Seconds(1);
        game.Wheel(-10, "Room1");
        game.Seconds(1);
        // Goes 1400 one way and 2100 back, which ends the pointer's way 700 beyond where it began.
        foreach (float way in new[] { 700f, 700, -700, -700, -700 })
            game.Drag(View.ScreenSize / 2, View.ScreenSize / 2 + new Vector2(way, 0));
        return FrameFigures.Measure(game);
    }
}
