using System.Diagnostics;
using Harborbite.Core.Sound;
using Harborbite.Engine.Drawing;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using SkiaSharp;

namespace Harborbite.Playtest.Bench.Measurements;

/// <summary>The first city with all its buildings open, zoomed fully out and dragged from end to end.</summary>
public sealed class MapMeasurement : IMeasurement
{
    private const double Megabyte = 1024 * 1024;
    private const int RestingFrames = 121;

    public string Name => "map";

    public IEnumerable<Figure> Measure()
    {
        using var game = new GameDriver();
        game.EnterCity(keys: 89);
        game.WaitForQuietMap();
        using var surface = SKSurface.Create(new SKImageInfo((int)View.ScreenSize.X, (int)View.ScreenSize.Y));
        Figure resting = MeasureDrawing(game, surface.Canvas);
        game.Wheel(-10, "SelBtn-1-90");
        game.Seconds(1);

        foreach (Vector2 way in new Vector2[] { new(600, 0), new(600, 0), new(0, 400), new(-600, 0), new(-300, -200) })
        {
            game.Drag(View.ScreenSize / 2, View.ScreenSize / 2 + way);
            Renderer.Draw(surface.Canvas, (int)View.ScreenSize.X, (int)View.ScreenSize.Y);
        }

        // The surf and the gulls start a sound now and then, and each is a new voice in the mixer.
        VoiceManager.ChangeSoundSet(false, changeSound: true);
        using var process = Process.GetCurrentProcess();
        return [Figure.AtMost("memory", process.WorkingSet64 / Megabyte, 500, "MB"), resting, .. FrameFigures.Measure(game)];
    }

    /// <summary>What a frame costs where no graphics card fills the pixels, at the size at which the map opens.</summary>
    private static Figure MeasureDrawing(GameDriver game, SKCanvas canvas)
    {
        double milliseconds = Timing.Median(RestingFrames, () =>
        {
            game.Frames();
            return Timing.Measure(() => Renderer.Draw(canvas, (int)View.ScreenSize.X, (int)View.ScreenSize.Y)).TotalMilliseconds;
        });
        return Figure.AtMost("drawing at rest without a graphics card", milliseconds, 28, "ms") with { IsJudged = false };
    }
}
