using Harborbite.Engine.Drawing;
using Harborbite.Playtest.Driving;
using SkiaSharp;

namespace Harborbite.Playtest.Bench;

/// <summary>What a frame costs in whatever a game is showing. Meant for scenes in which things move but nothing new happens.</summary>
public static class FrameFigures
{
    private const int Width = 1920;
    private const int Height = 1080;
    private const int WarmUpFrames = 1200;
    private const int Frames = 600;
    private const int Drawings = 31;

    /// <summary>One frame in sixty has something new: a count-down shows its next second.</summary>
    private const double QuietShare = 0.97;

    public static IReadOnlyList<Figure> Measure(GameDriver game)
    {
        using SKCanvas nowhere = CreateCanvas();
        void PrepareFrame() => Prepare(game, nowhere);

        Repeat(WarmUpFrames, PrepareFrame);
        double milliseconds = Timing.Median(Frames, () => Timing.Measure(PrepareFrame).TotalMilliseconds);
        return
        [
            Figure.AtMost("update and draw preparation", milliseconds, 3, "ms"),
            MeasureGarbage(PrepareFrame, QuietShare),
            Figure.AtMost("drawing", CompareWithReplay(game), 1.3, "times a bare replay"),
            Figure.AtLeast("play in memory", MeasureSpeed(game), 100, "times real time"),
        ];
    }

    /// <summary>Only what a frame leaves behind.</summary>
    /// <param name="quiet">The share of the frames in which surely nothing new happens.</param>
    public static Figure MeasureGarbage(GameDriver game, double quiet)
    {
        using SKCanvas nowhere = CreateCanvas();
        void PrepareFrame() => Prepare(game, nowhere);

        Repeat(WarmUpFrames, PrepareFrame);
        return MeasureGarbage(PrepareFrame, quiet);
    }

    /// <summary>Takes every drawing command but fills no pixel: all that a frame costs before the graphics card takes over.</summary>
    private static SKNoDrawCanvas CreateCanvas() => new(Width, Height);

    private static void Prepare(GameDriver game, SKCanvas nowhere)
    {
        game.Frames();
        Renderer.Draw(nowhere, Width, Height);
    }

    private static void Repeat(int count, Action frame)
    {
        for (int i = 0; i < count; i++)
            frame();
    }

    private static double MeasureSpeed(GameDriver game) =>
        Frames * GameDriver.FrameSeconds / Timing.Measure(() => game.Frames(Frames)).TotalSeconds;

    /// <summary>What a frame leaves behind in which nothing new happens.</summary>
    private static Figure MeasureGarbage(Action frame, double quiet)
    {
        long[] garbage = new long[Frames];
        for (int i = 0; i < Frames; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            frame();
            garbage[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        return Figure.AtMost("garbage", garbage.Order().ElementAt((int)(Frames * quiet)), 0, "bytes a frame");
    }

    /// <summary>Draws each frame twice into the same pixels: through the renderer, and from a recording of its commands.</summary>
    private static double CompareWithReplay(GameDriver game)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height));
        using var recorder = new SKPictureRecorder();
        return Timing.Median(Drawings, () =>
        {
            game.Frames();
            TimeSpan drawing = Timing.Measure(() => Renderer.Draw(surface.Canvas, Width, Height));
            Renderer.Draw(recorder.BeginRecording(SKRect.Create(Width, Height)), Width, Height);
            using SKPicture commands = recorder.EndRecording();
            return drawing / Timing.Measure(() => commands.Playback(surface.Canvas));
        });
    }
}
