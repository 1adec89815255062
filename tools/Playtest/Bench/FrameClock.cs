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
    private readonly SKNoDrawCanvas nowhere = new(Width, Height);
    private readonly List<double> milliseconds = [];

    public FrameClock(GameDriver game)
    {
        this.game = game;
        game.PlayFrame = () => milliseconds.Add(Timing.Of(StepAndDraw).TotalMilliseconds);
    }

    /// <summary>The slowest of the frames that these steps play.</summary>
    public Figure WorstOf(Action steps, double limit)
    {
        milliseconds.Clear();
        steps();
        string name = $"worst of {milliseconds.Count} frames, {milliseconds.Count(frame => frame > limit)} of them too slow,";
        return Figure.AtMost(name, milliseconds.Max(), limit, "ms") with { IsJudged = false };
    }

    public void Dispose()
    {
        game.PlayFrame = null;
        nowhere.Dispose();
    }

    private void StepAndDraw()
    {
        game.App.Step(GameDriver.FrameSeconds);
        Renderer.Draw(nowhere, Width, Height);
    }
}
