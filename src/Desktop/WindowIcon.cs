using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using SkiaSharp;

namespace Harborbite.Desktop;

/// <summary>The game's picture in the title bar and the task bar.</summary>
internal static class WindowIcon
{
    private const int Side = 128;

    public static void ShowOn(GameWindow window)
    {
        if (Assets.Load<Sprite>("ui/window-icon") is not { } sprite)
            return;
        using var surface = SKSurface.Create(new SKImageInfo(Side, Side));
        using var paint = new SKPaint();
        sprite.Draw(new DrawContext(surface.Canvas, paint, Opacity: 1, PixelsPerUnit: 1), SKRect.Create(Side, Side));
        using SKImage picture = surface.Snapshot();
        window.SetIcon(picture);
    }
}
