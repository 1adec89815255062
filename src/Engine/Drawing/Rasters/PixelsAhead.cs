using SkiaSharp;

namespace Harborbite.Engine.Drawing.Rasters;

/// <summary>Pixels that are made on another thread. A frame that needs them before that has begun makes them itself.</summary>
internal sealed class PixelsAhead
{
    private readonly Lazy<SKImage?> pixels;
    private readonly Task rendering;
    private volatile bool isAbandoned;

    public PixelsAhead(Func<SKImage?> render, TaskScheduler helpers)
    {
        pixels = new Lazy<SKImage?>(render);
        rendering = Task.Factory.StartNew(
            () => isAbandoned ? null : pixels.Value, CancellationToken.None, TaskCreationOptions.DenyChildAttach, helpers);
    }

    public SKImage? Take() => pixels.Value;

    /// <summary>They are not begun any more, or freed once they are done.</summary>
    public void Abandon()
    {
        isAbandoned = true;
        rendering.ContinueWith(
            _ =>
            {
                if (pixels.IsValueCreated)
                    pixels.Value?.Dispose();
            },
            TaskScheduler.Default);
    }
}
