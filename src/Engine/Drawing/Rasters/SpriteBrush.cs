using SkiaSharp;

namespace Harborbite.Engine.Drawing.Rasters;

/// <summary>Draws parts of one sprite, from the pixels that suit the canvas's present matrix.</summary>
internal readonly ref struct SpriteBrush
{
    /// <summary>A picture no further than this from the screen's own pixels is copied, not smoothed.</summary>
    private const float PixelTolerance = 0.05f;

    /// <summary>By how much a raster's size may differ from the picture's, which need not be whole pixels.</summary>
    private const float MaxRounding = 0.51f;

    private readonly SKCanvas canvas;
    private readonly SKPaint paint;
    private readonly RasterCache cache;
    private readonly Raster? raster;
    private readonly SKMatrix matrix;
    private readonly SKSamplingOptions smoothing;
    private readonly Vector2 size;
    private readonly bool isStill;

    /// <param name="scale">The canvas's units to one unit of the sprite.</param>
    public SpriteBrush(in DrawContext context, Sprite sprite, Vector2 scale)
    {
        canvas = context.Canvas;
        paint = context.Paint;
        size = sprite.Size;
        isStill = context.IsStill;
        cache = Session.Get<RasterCache>();
        matrix = canvas.TotalMatrix;
        Vector2 shown = scale * new Vector2(float.Hypot(matrix.ScaleX, matrix.SkewY), float.Hypot(matrix.SkewX, matrix.ScaleY));
        if (!(shown.X > 0 && shown.Y > 0))
            return;
        float largest = Math.Max(shown.X, shown.Y);
        raster = cache.Choose(sprite, largest, context.RestingScale);
        SKMipmapMode mipmaps = cache.TryUseMipmaps(raster, largest) ? SKMipmapMode.Linear : SKMipmapMode.None;
        smoothing = new SKSamplingOptions(SKFilterMode.Linear, mipmaps);
        paint.IsAntialias = false;
    }

    private bool IsUpright => matrix.SkewX == 0 && matrix.SkewY == 0;

    public void DrawWhole(SKRect into)
    {
        // Only an outer edge may be softened: between slices or tiles it would show as a seam.
        if (!IsUpright && raster is { IsTiled: false })
            paint.IsAntialias = true;
        Draw(SKRect.Create(size.X, size.Y), isStill ? OnWholePixels(into) : into);
    }

    /// <param name="part">In the sprite's units, from its upper left corner.</param>
    public void Draw(SKRect part, SKRect into)
    {
        if (raster is null || part.Width <= 0 || part.Height <= 0 || into.Width <= 0 || into.Height <= 0)
            return;
        Vector2 density = raster.PixelsPerUnit;
        var pixels = new SKRect(part.Left * density.X, part.Top * density.Y, part.Right * density.X, part.Bottom * density.Y);
        SKSamplingOptions sampling = MatchesScreen(pixels, into) ? default : smoothing;
        if (!raster.IsTiled)
        {
            DrawTile(raster.TileAt(0, 0), pixels, into, sampling);
        }
        else if (!cache.IsRehearsing)
        {
            // Tiles need no rehearsal: those in view are always made side by side.
            DrawTiles(raster, pixels, into, sampling);
        }
    }

    private static SKRect Map(SKRect rect, SKRect from, SKRect to)
    {
        float x = to.Width / from.Width;
        float y = to.Height / from.Height;
        return new SKRect(
            to.Left + (rect.Left - from.Left) * x,
            to.Top + (rect.Top - from.Top) * y,
            to.Left + (rect.Right - from.Left) * x,
            to.Top + (rect.Bottom - from.Top) * y);
    }

    private static bool IsWhole(float pixels) => Math.Abs(pixels - MathF.Round(pixels)) < PixelTolerance;

    private void DrawTiles(Raster tiled, SKRect pixels, SKRect into, SKSamplingOptions sampling)
    {
        SKRect seen = Map(SKRect.Intersect(into, canvas.LocalClipBounds), into, pixels);
        seen.Intersect(SKRect.Create(tiled.Width, tiled.Height));
        int step = tiled.Step;
        var range = new SKRectI(
            (int)seen.Left / step, (int)seen.Top / step, (int)MathF.Ceiling(seen.Right / step), (int)MathF.Ceiling(seen.Bottom / step));
        cache.Provide(tiled, range);
        for (int row = range.Top; row < range.Bottom; row++)
        {
            for (int column = range.Left; column < range.Right; column++)
            {
                Tile tile = tiled.TileAt(column, row);
                SKRect piece = SKRect.Intersect(pixels, SKRect.Create(column * step, row * step, step, step));
                SKRect place = Map(piece, pixels, into);
                piece.Offset(-tile.Area.Left, -tile.Area.Top);
                DrawTile(tile, piece, place, sampling);
            }
        }
    }

    private void DrawTile(Tile tile, SKRect piece, SKRect into, SKSamplingOptions sampling)
    {
        if (cache.UseTile(tile, shrunk: sampling.Mipmap != SKMipmapMode.None) is { } image)
            canvas.DrawImage(image, piece, into, sampling, paint);
    }

    /// <summary>Moves a picture that has as many pixels as it covers by less than one, so that it can be copied.</summary>
    private SKRect OnWholePixels(SKRect into)
    {
        if (raster is null || !IsUpright)
            return into;
        bool hasOtherWidth = Math.Abs(into.Width * matrix.ScaleX - raster.Width) > MaxRounding;
        bool hasOtherHeight = Math.Abs(into.Height * matrix.ScaleY - raster.Height) > MaxRounding;
        if (hasOtherWidth || hasOtherHeight)
            return into;
        float left = MathF.Floor(into.Left * matrix.ScaleX + matrix.TransX + 0.5f);
        float top = MathF.Floor(into.Top * matrix.ScaleY + matrix.TransY + 0.5f);
        return SKRect.Create(
            (left - matrix.TransX) / matrix.ScaleX, (top - matrix.TransY) / matrix.ScaleY,
            raster.Width / matrix.ScaleX, raster.Height / matrix.ScaleY);
    }

    private bool MatchesScreen(SKRect pixels, SKRect into) =>
        IsUpright
        && Math.Abs(into.Width * matrix.ScaleX - pixels.Width) < PixelTolerance
        && Math.Abs(into.Height * matrix.ScaleY - pixels.Height) < PixelTolerance
        && IsWhole(into.Left * matrix.ScaleX + matrix.TransX - pixels.Left)
        && IsWhole(into.Top * matrix.ScaleY + matrix.TransY - pixels.Top);
}
