using Harborbite.Engine.Drawing;
using Harborbite.Playtest.Driving;
using SkiaSharp;

namespace Harborbite.Playtest.Bench;

/// <summary>Has a game make the drawing commands of every frame, as in a window, and times each frame's own work.</summary>
public sealed class FrameClock : IDisposable
{
    private const int Width = 1920;
    private const int Height = 1080;

    private readonly GameDriver game;
    private readonly Action playFrame;
    private readonly SKNoDrawCanvas nowhere = new(Width, Height);
    private readonly List<double> milliseconds = [];

    /// <param name="playFrame">Plays a frame and shows it; without this, nobody takes its drawing commands.</param>
    public FrameClock(GameDriver game, Action? playFrame = null)
    {
        this.game = game;
        this.playFrame = playFrame ?? StepAndDraw;
        game.PlayFrame = PlayFrame;
        // A player looks at the title for longer than this takes.
        HarborbiteGame.AvoidHitches().Wait();
    }

    /// <summary>Whether frames come as slowly as on a display, for a game that works ahead of them on other threads.</summary>
    public bool KeepsPace { get; init; }

    /// <summary>The slowest of the frames that these steps play; 0 if they play none.</summary>
    public Figure MeasureWorst(Action steps, double limit)
    {
        milliseconds.Clear();
        steps();
        return new Series("frames", [.. milliseconds.DefaultIfEmpty()], limit).Worst();
    }

    public void Dispose()
    {
        game.PlayFrame = null;
        nowhere.Dispose();
    }

    private void PlayFrame()
    {
        TimeSpan work = Timing.Measure(playFrame);
        milliseconds.Add(work.TotalMilliseconds);
        TimeSpan left = TimeSpan.FromSeconds(GameDriver.FrameSeconds) - work;
        if (KeepsPace && left > TimeSpan.Zero)
            Thread.Sleep(left);
    }

    private void StepAndDraw()
    {
        game.App.Step(GameDriver.FrameSeconds);
        Renderer.Draw(nowhere, Width, Height);
    }
}
