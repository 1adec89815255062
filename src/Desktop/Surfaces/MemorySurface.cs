using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Harborbite.Desktop.Surfaces;

/// <summary>Draws with the processor and copies each picture into the window: the way out where there is no OpenGL.</summary>
internal sealed unsafe class MemorySurface : IWindowSurface
{
    private SDL_Surface* pixels;
    private SKSurface? surface;

    private MemorySurface(SDL_Window* window) => Window = window;

    public SDL_Window* Window { get; }

    public string Description => "the processor, as there is no OpenGL";

    public static MemorySurface? TryOpen()
    {
        // Left alone, SDL would show the pixels through the OpenGL that has just failed. Wayland and macOS have no other way.
        if (SDL_GetCurrentVideoDriver() is "x11" or "windows")
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
        SDL_Window* window = GameWindow.CreateNative(extraFlags: 0);
        return window is null ? null : new MemorySurface(window);
    }

    public SKCanvas? Begin(int width, int height)
    {
        if (pixels is null || pixels->w != width || pixels->h != height)
        {
            ReleasePixels();
            pixels = SDL_CreateSurface(width, height, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888);
            if (pixels is not null)
                surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888), pixels->pixels, pixels->pitch);
        }

        return surface?.Canvas;
    }

    public void Present()
    {
        SDL_Surface* shown = SDL_GetWindowSurface(Window);
        if (shown is not null && SDL_BlitSurface(pixels, null, shown, null))
            SDL_UpdateWindowSurface(Window);
    }

    public void FreeSpares()
    {
    }

    public void ForgetScene()
    {
    }

    public void Dispose()
    {
        ReleasePixels();
        SDL_DestroyWindow(Window);
    }

    private void ReleasePixels()
    {
        surface?.Dispose();
        surface = null;
        SDL_DestroySurface(pixels);
        pixels = null;
    }
}
