using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using SkiaSharp;

namespace Harborbite.Desktop;

/// <summary>The game's picture in the title bar and the task bar.</summary>
internal static class WindowIcon
{
    private const int Side = 128;

    /// <summary>It is drawn on another thread, so that the game's first picture does not come late by it.</summary>
    public static async Task ShowOn(GameWindow window, App app)
    {
        if (Assets.Load<Sprite>("ui/window-icon") is not { } sprite)
            return;
        SKImage picture = await Task.Run(() => sprite.ToImage(Side));
        app.Post(() =>
        {
            window.SetIcon(picture);
            picture.Dispose();
        });
    }
}
