using Harborbite.Engine.Drawing.Rasters;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Harborbite.Desktop.Surfaces;

/// <summary>Draws with the graphics card, straight into the window.</summary>
internal sealed unsafe class OpenGlSurface : IWindowSurface
{
    private const int StencilBits = 8;
    private const long TextureCacheBytes = 320L * 1024 * 1024;

    /// <summary>How long a texture that nothing needs is kept for a new picture of its size.</summary>
    private const long SpareMilliseconds = 2000;

    /// <summary>What stays of a scene's textures: those of the next one come sooner with them.</summary>
    private const long SceneSpareBytes = 40L * 1024 * 1024;

    /// <summary>How many pieces of a picture OpenGL may have worked on at once.</summary>
    private const int MaxPieces = 8;

    private readonly ShaderWarmUp shaderWarmUp = new();
    private SDL_GLContextState* context;
    private GRGlInterface? functions;
    private GRContext? graphics;
    private GRBackendRenderTarget? target;
    private SKSurface? surface;
    private bool holdsOldPieces;

    private OpenGlSurface(SDL_Window* window) => Window = window;

    public SDL_Window* Window { get; }

    public string Description => "OpenGL";

    /// <summary>Opens a window with OpenGL, or answers null where there is none that serves.</summary>
    public static OpenGlSurface? TryOpen()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, StencilBits);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DEPTH_SIZE, 0);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
        if (OperatingSystem.IsMacOS())
            AskForCoreProfile();

        SDL_Window* window = GameWindow.CreateNative(SDL_WindowFlags.SDL_WINDOW_OPENGL);
        if (window is null)
            return null;
        var opened = new OpenGlSurface(window);
        if (opened.Connect())
            return opened;
        opened.Dispose();
        return null;
    }

    public SKCanvas? Begin(int width, int height)
    {
        if (target is null || target.Width != width || target.Height != height)
        {
            surface?.Dispose();
            target?.Dispose();
            var frameBuffer = new GRGlFramebufferInfo(fboId: 0, SKColorType.Rgba8888.ToGlSizedFormat());
            target = new GRBackendRenderTarget(width, height, sampleCount: 0, StencilBits, frameBuffer);
            surface = SKSurface.Create(graphics, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        }

        if (surface is not null)
            shaderWarmUp.DrawNext(surface.Canvas);
        return surface?.Canvas;
    }

    public void Present()
    {
        graphics?.Flush();
        if (holdsOldPieces)
            DropOldPieces();
        SDL_GL_SwapWindow(Window);
    }

    /// <summary>Without this, the textures of pictures that are gone would stay until the cache is full.</summary>
    public void FreeSpares() => graphics?.PurgeUnusedResources(SpareMilliseconds);

    public void ForgetScene()
    {
        if (graphics is null)
            return;
        graphics.GetResourceCacheUsage(out _, out long bytes);
        if (bytes > SceneSpareBytes)
            graphics.PurgeUnlockedResources(bytes - SceneSpareBytes, preferScratchResources: true);
        holdsOldPieces = true;
    }

    public void Dispose()
    {
        shaderWarmUp.Dispose();
        surface?.Dispose();
        target?.Dispose();
        graphics?.AbandonContext(releaseResources: true);
        graphics?.Dispose();
        functions?.Dispose();
        if (context is not null)
            SDL_GL_DestroyContext(context);
        SDL_DestroyWindow(Window);
    }

    /// <summary>Without this macOS hands out OpenGL 2.1.</summary>
    private static void AskForCoreProfile()
    {
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 2);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
    }

    /// <summary>X11 answers every name with an address, also those of EGL, which crash when they are called.</summary>
    private static nint FindFunction(string name) => name switch
    {
        FlatShaders.Replaced => FlatShaders.Send,
        _ when name.StartsWith("egl") => 0,
        _ => SDL_GL_GetProcAddress(name),
    };

    /// <summary>
    /// Without a graphics card, OpenGL draws a large picture in several pieces at once. It keeps each piece, and with it all textures that
    /// were drawn there, until it needs as many again: for the rest of the evening, if only one busy map did. So it gets as many here, all
    /// but empty, while it is still at work on the picture before them.
    /// </summary>
    private void DropOldPieces()
    {
        holdsOldPieces = false;
        var glFlush = (delegate* unmanaged<void>)FindFunction("glFlush");
        if (glFlush is null)
            return;
        using var paint = new SKPaint { Color = SKColors.Black.WithAlpha(1) };
        glFlush();
        for (int i = 0; i < MaxPieces; i++)
        {
            surface?.Canvas.DrawRect(0, 0, 1, 1, paint);
            graphics?.Flush();
            glFlush();
        }
    }

    private bool Connect()
    {
        context = SDL_GL_CreateContext(Window);
        if (context is null)
            return false;
        PixelMemory.KeepRoomForOpenGl();
        SDL_GL_SetSwapInterval(1);
        functions = GRGlInterface.Create(FindFunction);
        graphics = functions is null ? null : GRContext.CreateGl(functions);
        graphics?.SetResourceCacheLimit(TextureCacheBytes);
        return graphics is not null;
    }
}
