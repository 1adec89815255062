using SDL;
using SkiaSharp;

namespace Harborbite.Desktop.Surfaces;

/// <summary>A native window together with a way to draw into it.</summary>
internal unsafe interface IWindowSurface : IDisposable
{
    SDL_Window* Window { get; }

    /// <summary>How the picture is made, for the log.</summary>
    string Description { get; }

    /// <summary>The canvas for the next picture, or null while the window has nothing to draw on.</summary>
    SKCanvas? Begin(int width, int height);

    void Present();

    /// <summary>Gives back what was kept for new pictures and not used for a while.</summary>
    void FreeSpares();

    /// <summary>Gives back, with the next picture, most of what only a scene that was left has needed.</summary>
    void ForgetScene();
}
