using SkiaSharp;

namespace Harborbite.Engine.Drawing.Rasters;

/// <summary>One image of a <see cref="Raster"/>, and the pixels of the raster that it holds.</summary>
internal sealed class Tile(Raster raster, SKRectI area)
{
    private SKImage? image;
    private bool isOnCard;
    private bool hasMipmaps;
    private PixelsAhead? ahead;

    public SKRectI Area => area;
    public bool IsMade { get; private set; }

    /// <summary>The last frame that has drawn it, or had it begun.</summary>
    public long LastFrame { get; set; }

    /// <summary>What it takes, or is about to take.</summary>
    public long Bytes => image is null && ahead is null ? 0 : 4L * area.Width * area.Height;

    /// <summary>Has the pixels made on another thread, for a frame that will soon need them.</summary>
    /// <param name="again">Whether they are needed once more, for mipmaps on a graphics card.</param>
    public void RenderAhead(TaskScheduler helpers, bool again = false)
    {
        bool isNeededAgain = again && isOnCard && !hasMipmaps;
        if (ahead is null && (!IsMade || isNeededAgain))
            ahead = new PixelsAhead(() => raster.Render(area), helpers);
    }

    public void Render()
    {
        image = TakePixels();
        IsMade = true;
    }

    /// <summary>What to draw; null if it is empty. On a graphics card the pixels lie there alone, and no longer in memory too.</summary>
    /// <param name="shrunk">Whether it is drawn with mipmaps.</param>
    /// <param name="moved">Takes the pixels that are no longer needed in memory.</param>
    /// <remarks>
    /// Skia makes the mipmaps of new pixels itself, and quickly. For those that are on the card already it has OpenGL make them, which
    /// without a graphics card compiles a shader first: 30 ms in the middle of a game.
    /// </remarks>
    public SKImage? PrepareImage(GRContext? card, bool shrunk, List<SKImage> moved)
    {
        if (image is null || card is null || (isOnCard && (hasMipmaps || !shrunk)))
            return image;
        SKImage pixels = isOnCard ? TakePixels()! : image;
        if (pixels.ToTextureImage(card, shrunk) is not { } texture)
            return image;
        if (isOnCard)
            image.Dispose();
        moved.Add(pixels);
        image = texture;
        isOnCard = true;
        hasMipmaps = shrunk;
        return image;
    }

    public void Free()
    {
        ahead?.Abandon();
        image?.Dispose();
        ahead = null;
        image = null;
        IsMade = false;
        isOnCard = false;
        hasMipmaps = false;
        raster.UpdateIsInUse();
    }

    private SKImage? TakePixels()
    {
        SKImage? pixels = ahead is null ? raster.Render(area) : ahead.Take();
        ahead = null;
        return pixels;
    }
}
