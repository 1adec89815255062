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

    public string Name => "map";

    public IEnumerable<Figure> Measure()
    {
        using var game = new GameDriver();
        game.EnterCity(keys: 89);
        game.WaitForQuietMap();
        game.Wheel(-10, "SelBtn-1-90");
        game.Seconds(1);

        using var surface = SKSurface.Create(new SKImageInfo((int)View.ScreenSize.X, (int)View.ScreenSize.Y));
        foreach (Vector2 way in new Vector2[] { new(600, 0), new(600, 0), new(0, 400), new(-600, 0), new(-300, -200) })
        {
            game.Drag(View.ScreenSize / 2, View.ScreenSize / 2 + way);
            Renderer.Draw(surface.Canvas, (int)View.ScreenSize.X, (int)View.ScreenSize.Y);
        }

        // The surf and the gulls start a sound now and then, and each is a new voice in the mixer.
        VoiceManager.ChangeSoundSet(false, changeSound: true);
        using var process = Process.GetCurrentProcess();
        return [Figure.AtMost("memory", process.WorkingSet64 / Megabyte, 500, "MB"), .. FrameFigures.Of(game)];
    }
}
