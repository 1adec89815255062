/*
 * Measures the world map twice in one game: first at rest, through FrameFigures, then while a
 * pressed pointer circles over the globe. The order matters, because the pointer is still pressed
 * when the second measurement ends.
 */
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using SkiaSharp;

namespace Harborbite.Playtest.Bench.Measurements;

/// <summary>The world map with a new city in reach: while the globe turns, and at rest.</summary>
public sealed class WorldMapMeasurement : IMeasurement
{
    private const int TurningFrames = 600;
    private const float CircleOfPointer = 200;
    private const float TurnOfPointer = 0.05f;

    public string Name => "world";

    public IEnumerable<Figure> Measure()
    {
        using var game = new GameDriver();
        game.EnterWorldMap(keys: 90);
        game.Seconds(2);
        return [.. FrameFigures.Measure(game), MeasureTurning(game)];
    }

    /// <summary>The player drags it in circles, so that it faces another way in every frame.</summary>
    private static Figure MeasureTurning(GameDriver game)
    {
        int width = (int)View.ScreenSize.X;
        int height = (int)View.ScreenSize.Y;
        using var nowhere = new SKNoDrawCanvas(width, height);
        Globe globe = game.Find<Globe>("Globe");
        float angle = 0;
        Input.Feed.Press(View.ScreenSize / 2);
        game.Frames();
        // These two moves are not timed: the first takes the pointer 200 from the centre out to
        // its circle, while later ones go only about 10.
        MovePointer();
        MovePointer();
        double milliseconds = Timing.Median(TurningFrames, () => Timing.Measure(() =>
        {
            Vector2 before = globe.Facing;
            MovePointer();
            Renderer.Draw(nowhere, width, height);
            // A globe that stood still would give a figure for the wrong thing, so the measurement
            // fails instead.
            if (globe.Facing == before)
                throw game.Failure("The globe does not turn.");
        }).TotalMilliseconds);
        return Figure.AtMost("a frame while it turns", milliseconds, 3, "ms");

        void MovePointer()
        {
            // In radians: the 600 timed frames turn the pointer by 30, nearly five circles.
            angle += TurnOfPointer;
            (float y, float x) = MathF.SinCos(angle);
            Input.Feed.Move(View.ScreenSize / 2 + CircleOfPointer * new Vector2(x, y));
            game.Frames();
        }
    }
}
