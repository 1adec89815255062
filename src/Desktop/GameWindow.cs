using Harborbite.Desktop.Surfaces;
using Harborbite.Engine.Drawing;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Harborbite.Desktop;

/// <summary>The native window: its size, icon, cursor, full screen and text entry.</summary>
internal sealed unsafe class GameWindow : IDisposable
{
    public const string Title = "Harborbite";

    private const float Aspect = 16f / 9;
    private const float ShareOfDisplay = 0.85f;
    private const int MinWidth = 640;
    private const float DefaultRefreshRate = 60;

    private readonly SDL_Cursor* handCursor;
    private bool showsHand;
    private Rect? textArea;

    public GameWindow()
    {
        SDL_SetAppMetadata(Title, appversion: null, "com.tolmira.harborbite");
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition");
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");

        // Looking for a Wayland that is not there prints errors that mean nothing to a player.
        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is null)
            SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11");

        // Without a display SDL falls back to drivers that show nothing, and the game would run unseen.
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO) || (SDL_GetCurrentVideoDriver() is "offscreen" or "dummy" or "evdev"))
            throw NoDisplay();
        if (SDL_GetCurrentVideoDriver() == "x11")
            XServer.SurviveRefusals();
        Surface = OpenGlSurface.TryOpen() ?? (IWindowSurface?)MemorySurface.TryOpen() ?? throw NoDisplay();
        SDL_SetWindowMinimumSize(Native, MinWidth, (int)(MinWidth / Aspect));
        handCursor = SDL_CreateSystemCursor(SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER);
    }

    public IWindowSurface Surface { get; }

    public SKSizeI SizeInPixels
    {
        get
        {
            int width, height;
            SDL_GetWindowSizeInPixels(Native, &width, &height);
            return new SKSizeI(width, height);
        }
    }

    /// <summary>To the units in which the system reports the pointer, which are larger than pixels on a high-density display.</summary>
    public Matrix3x2 ScreenToWindow
    {
        get
        {
            int width, height;
            SDL_GetWindowSize(Native, &width, &height);
            return Renderer.ScreenToPixels(width, height);
        }
    }

    public float RefreshRate
    {
        get
        {
            SDL_DisplayMode* mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(Native));
            return mode is not null && mode->refresh_rate > 0 ? mode->refresh_rate : DefaultRefreshRate;
        }
    }

    /// <summary>Whether the player is likely to look: the window has the keyboard, and is not wholly behind others.</summary>
    public bool IsWatched =>
        (SDL_GetWindowFlags(Native) & (SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS | SDL_WindowFlags.SDL_WINDOW_OCCLUDED))
        == SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS;

    private SDL_Window* Native => Surface.Window;

    /// <summary>A hidden 16:9 window that fills most of the display, or null if the system refuses.</summary>
    public static SDL_Window* CreateNative(SDL_WindowFlags extraFlags)
    {
        SDL_Rect room;
        float width = SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &room)
            ? MathF.Min(room.w, room.h * Aspect) * ShareOfDisplay
            : 2 * MinWidth;
        SDL_WindowFlags flags =
            SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        int sixteenths = (int)width / 16;
        return SDL_CreateWindow(Title, sixteenths * 16, sixteenths * 9, flags | extraFlags);
    }

    public void Show() => SDL_ShowWindow(Native);

    public void Hide() => SDL_HideWindow(Native);

    public void ToggleFullScreen() =>
        SDL_SetWindowFullscreen(Native, !SDL_GetWindowFlags(Native).HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN));

    public void SetIcon(SKImage picture)
    {
        SDL_Surface* icon = SDL_CreateSurface(picture.Width, picture.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888);
        var format = new SKImageInfo(picture.Width, picture.Height, SKColorType.Bgra8888, SKAlphaType.Unpremul);
        if (icon is not null && picture.ReadPixels(format, icon->pixels, icon->pitch))
            SDL_SetWindowIcon(Native, icon);
        SDL_DestroySurface(icon);
    }

    public void ShowHand(bool isShown)
    {
        if (isShown == showsHand)
            return;
        showsHand = isShown;
        SDL_SetCursor(isShown ? handCursor : SDL_GetDefaultCursor());
    }

    /// <summary>Takes typed text while there is an area, in the window's units, and has the system list its candidates beside it.</summary>
    public void AcceptText(Rect? area)
    {
        if (area == textArea)
            return;
        textArea = area;
        if (area is not { } field)
        {
            SDL_StopTextInput(Native);
            return;
        }

        var native = new SDL_Rect { x = (int)field.Min.X, y = (int)field.Min.Y, w = (int)field.Width, h = (int)field.Height };
        SDL_SetTextInputArea(Native, &native, cursor: 0);
        SDL_StartTextInput(Native);
    }

    public void Dispose()
    {
        SDL_DestroyCursor(handCursor);
        Surface.Dispose();

        // Not everything: a sound device that hangs would keep the program from ending.
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    private static StartFailure NoDisplay() =>
        new(ExitCode.NoDisplay, "Harborbite found no display to open its window on: start it from a graphical desktop.");
}
