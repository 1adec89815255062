using SkiaSharp;

namespace Harborbite.Engine.Drawing.Rasters;

/// <summary>A picture as pixels at one scale. A large one is cut into tiles, each made when it first comes into view.</summary>
internal sealed class Raster
{
    private const int MaxUntiledSide = 1024;
    private const int TileSide = 512;

    /// <summary>A tile repeats this many pixels of its neighbours, so that smoothing leaves no seam.</summary>
    private const int Gutter = 2;

    private readonly SKPicture picture;
    private readonly Tile[] tiles;
    private readonly int columns;

    public Raster(SKPicture picture, Vector2 size, float scale)
    {
        this.picture = picture;
        Scale = scale;
        Width = Math.Max(1, (int)MathF.Round(size.X * scale));
        Height = Math.Max(1, (int)MathF.Round(size.Y * scale));
        PixelsPerUnit = new Vector2(Width, Height) / size;
        Step = Math.Max(Width, Height) > MaxUntiledSide ? TileSide : MaxUntiledSide;
        columns = (Width + Step - 1) / Step;
        tiles = new Tile[columns * ((Height + Step - 1) / Step)];
    }

    public float Scale { get; }
    public int Width { get; }
    public int Height { get; }

    /// <summary>The scale along each axis, after rounding to whole pixels.</summary>
    public Vector2 PixelsPerUnit { get; }

    /// <summary>The distance from one tile to the next.</summary>
    public int Step { get; }

    /// <summary>All columns and rows of tiles.</summary>
    public SKRectI Grid => new(0, 0, columns, tiles.Length / columns);

    public bool IsTiled => tiles.Length > 1;

    /// <summary>Whether it has been chosen for drawing; until then it only records that its scale is asked for.</summary>
    public bool IsInUse { get; set; }

    public double AskedSince { get; set; }
    public double LastAsked { get; set; } = double.NegativeInfinity;

    /// <summary>Since when it has been shown much smaller than its pixels.</summary>
    public double SmallSince { get; set; }

    public double LastSmall { get; set; } = double.NegativeInfinity;

    public Tile TileAt(int column, int row) => tiles[row * columns + column] ??= new Tile(this, AreaOf(column, row));

    public void UpdateIsInUse() => IsInUse = Array.Exists(tiles, tile => tile is { IsMade: true });

    /// <summary>The pixels of an area; null where nothing is drawn, so that empty sky costs neither memory nor time.</summary>
    public SKImage? Render(SKRectI area)
    {
        var bitmap = new SKBitmap(
            new SKImageInfo(area.Width, area.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul), SKBitmapAllocFlags.ZeroPixels);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Translate(-area.Left, -area.Top);
            canvas.Scale(Width / picture.CullRect.Width, Height / picture.CullRect.Height);
            canvas.DrawPicture(picture);
        }

        using var pixels = bitmap.PeekPixels();
        if (!pixels.GetPixelSpan().ContainsAnyExcept((byte)0))
        {
            bitmap.Dispose();
            return null;
        }

        // Opaque pixels are copied to the screen in place of being blended with it.
        using var typed = pixels.WithAlphaType(pixels.ComputeIsOpaque() ? SKAlphaType.Opaque : SKAlphaType.Premul);
        return SKImage.FromPixels(typed, (_, _) => bitmap.Dispose(), null);
    }

    private SKRectI AreaOf(int column, int row) => new(
        Math.Max(0, column * Step - Gutter),
        Math.Max(0, row * Step - Gutter),
        Math.Min(Width, (column + 1) * Step + Gutter),
        Math.Min(Height, (row + 1) * Step + Gutter));
}
