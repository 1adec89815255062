using Harborbite.Engine.Drawing;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using SkiaSharp;

namespace Harborbite.Playtest.Bench.Measurements;

/// <summary>The world map with a new city in reach: while the globe turns, and at rest.</summary>
public sealed class WorldMapMeasurement : IMeasurement
{
    private const int TurningFrames = 600;

    public string Name => "world";

    public IEnumerable<Figure> Measure()
    {
        using var game = new GameDriver();
        game.EnterWorldMap(keys: 90);
        game.Seconds(2);
        return [.. FrameFigures.Of(game), Turning(game)];
    }

    private static Figure Turning(GameDriver game)
    {
        (int width, int height) = ((int)View.ScreenSize.X, (int)View.ScreenSize.Y);
        using var nowhere = new SKNoDrawCanvas(width, height);
        Globe globe = game.Find<Globe>("Globe");
        double milliseconds = Timing.Median(TurningFrames, () => Timing.Of(() =>
        {
            globe.Facing += Vector2.UnitX;
            game.Frames();
            Renderer.Draw(nowhere, width, height);
        }).TotalMilliseconds);
        return Figure.AtMost("a frame while it turns", milliseconds, 3, "ms");
    }
}
