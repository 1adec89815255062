/*
 * Steps a busy scene and holds its cost against limits. Untimed frames run first; then each timed
 * frame is stepped and sent to a canvas that fills no pixels, which gives the milliseconds and the
 * garbage. A last series draws to a real surface and divides the renderer's time by that of
 * replaying the same commands from a recording. Medians keep single slow frames from deciding.
 */
using System.Diagnostics;
using Harborbite.Engine.Drawing;
using Harborbite.Playtest.Driving;
using SkiaSharp;

namespace Harborbite.Playtest.Bench;

/// <summary>The cost of a frame of <see cref="BusyScene"/>, and what the renderer adds to the drawing commands themselves.</summary>
public sealed class FrameMeasurement : IMeasurement
{
    private const int Width = 1920;
    private const int Height = 1080;
    private const int WarmUpFrames = 1200;
    private const int TimedFrames = 600;
    private const int DrawnFrames = 30;

    public string Name => "frame";

    public IEnumerable<Figure> Measure()
    {
        using var game = new GameDriver(new DriverOptions { Begin = BusyScene.Build });
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height));
        using var nowhere = new SKNoDrawCanvas(Width, Height);
        void Step() => game.App.Step(GameDriver.FrameSeconds);

        // Issues every drawing command but fills no pixel: all that a frame costs before the graphics card takes over.
        void Frame()
        {
            Step();
            Renderer.Draw(nowhere, Width, Height);
        }

        // Costs that come only with first use, such as compiling code, are paid here rather than
        // in the samples.
        for (int i = 0; i < WarmUpFrames; i++)
            Frame();
        double[] frames = new double[TimedFrames];
        // Read after the array is made, so that the array's own bytes do not count: the limit is
        // 0.
        long allocated = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < frames.Length; i++)
        {
            long start = Stopwatch.GetTimestamp();
            Frame();
            frames[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;

        double[] ratios = new double[DrawnFrames];
        for (int i = 0; i < ratios.Length; i++)
        {
            Step();
            using SKPicture commands = Record();
            // No step lies between recording, drawing and replay, so both times are for the same
            // frame and the machine's speed largely cancels out: 6.5 ms against 5 ms gives 1.3.
            ratios[i] = TimeOf(() => Renderer.Draw(surface.Canvas, Width, Height)) / TimeOf(() => commands.Playback(surface.Canvas));
        }

        // Lets the driver fail on whatever was logged or missed meanwhile.
        game.Frames();
        return
        [
            Figure.AtMost("update and draw preparation", Median(frames), 3, "ms"),
            Figure.AtMost("garbage", (double)allocated / TimedFrames, 0, "bytes a frame"),
            Figure.AtMost("drawing", Median(ratios), 1.3, "times a bare replay"),
        ];
    }

    private static SKPicture Record()
    {
        using var recorder = new SKPictureRecorder();
        Renderer.Draw(recorder.BeginRecording(SKRect.Create(Width, Height)), Width, Height);
        return recorder.EndRecording();
    }

    private static TimeSpan TimeOf(Action work)
    {
        long start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start);
    }

    /// <summary>
    /// With an even count this is the upper of the two middle values: index 300 of 600 sorted
    /// frames.
    /// </summary>
    private static double Median(double[] values) => values.Order().ElementAt(values.Length / 2);
}
