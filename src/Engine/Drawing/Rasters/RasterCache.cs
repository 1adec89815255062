using SkiaSharp;

namespace Harborbite.Engine.Drawing.Rasters;

/// <summary>Decides at which scale each picture is turned into pixels, and keeps those pixels within a budget.</summary>
/// <remarks>
/// Scales come in steps counted from the window's own, so a picture at its native size is drawn pixel for pixel. A new step is only
/// made once it has been asked for steadily: a picture that grows or pulses is stretched from the pixels it has.
/// </remarks>
internal sealed class RasterCache : IDisposable
{
    private const float StepsPerDoubling = 2;

    /// <summary>The share of a step by which pixels may be enlarged before the next step is asked for.</summary>
    private const float Slack = 0.3f;

    private const int LowestStep = -10;
    private const int HighestStep = 8;
    private const double SteadySeconds = 0.3;
    private const float MostEnlargement = 1.6f;

    /// <summary>A tiled picture shown much smaller than its pixels would bring all of its tiles into view.</summary>
    private const float MostReductionOfTiles = 1.9f;

    private const long BaseBudget = 48 << 20;
    private const int BudgetInScreens = 6;

    private readonly Dictionary<Sprite, Raster?[]> rasters = [];
    private readonly List<Tile> made = [];
    private float windowScale = 1;
    private double now;
    private double before;
    private long frame;

    public RasterCache()
    {
        PixelMemory.ReturnWhenFreed();
        Scenes.Unloaded += _ => Clear();
    }

    public long Bytes { get; private set; }
    public long Budget { get; private set; }

    /// <summary>How many images have been rendered so far.</summary>
    public int Renderings { get; private set; }

    /// <param name="view">The size of the picture on the screen.</param>
    /// <param name="scale">The pixels of the screen to one pixel of the art.</param>
    public void BeginFrame(double time, SKSizeI view, float scale)
    {
        if (scale != windowScale)
            Clear();
        windowScale = scale;
        Budget = BaseBudget + 4L * view.Width * view.Height * BudgetInScreens;
        (before, now) = (now, time);
        frame++;
    }

    /// <summary>Frees what was drawn longest ago until the budget holds; never what this frame has shown.</summary>
    public void EndFrame()
    {
        if (Bytes <= Budget)
            return;
        made.Sort(static (a, b) => b.LastFrame.CompareTo(a.LastFrame));
        while (Bytes > Budget && made[^1].LastFrame < frame)
        {
            Free(made[^1]);
            made.RemoveAt(made.Count - 1);
        }
    }

    /// <summary>The raster to draw from when one unit of the sprite covers <paramref name="shown"/> pixels.</summary>
    public Raster Choose(Sprite sprite, float shown)
    {
        if (!rasters.TryGetValue(sprite, out var steps))
            rasters[sprite] = steps = new Raster?[HighestStep - LowestStep + 1];

        int step = Math.Clamp((int)MathF.Ceiling(MathF.Log2(shown / windowScale) * StepsPerDoubling - Slack), LowestStep, HighestStep);
        var ideal = At(sprite, steps, step);
        if (ideal.IsInUse)
            return ideal;

        if (ideal.LastAsked < before)
            ideal.AskedSince = now;
        ideal.LastAsked = now;
        var chosen = now - ideal.AskedSince >= SteadySeconds ? ideal : StandIn(sprite, steps, step, shown) ?? ideal;
        chosen.IsInUse = true;
        return chosen;
    }

    /// <summary>The tile's pixels, rendered now if need be; null if it is empty.</summary>
    public SKImage? ImageOf(Tile tile)
    {
        tile.LastFrame = frame;
        if (!tile.IsMade)
        {
            tile.Render();
            Keep(tile);
        }

        return tile.Image;
    }

    /// <summary>
    /// Renders the missing tiles of these columns and rows side by side, so that scrolling to a new row does not stutter.
    /// </summary>
    public void Provide(Raster raster, SKRectI range)
    {
        List<Tile>? missing = null;
        for (int row = range.Top; row < range.Bottom; row++)
        {
            for (int column = range.Left; column < range.Right; column++)
            {
                if (raster.TileAt(column, row) is { IsMade: false } tile)
                    (missing ??= []).Add(tile);
            }
        }

        if (missing is null)
            return;
        Parallel.ForEach(missing, static tile => tile.Render());
        foreach (Tile tile in missing)
            Keep(tile);
    }

    public void Clear()
    {
        made.ForEach(Free);
        made.Clear();
        rasters.Clear();
    }

    public void Dispose() => Clear();

    /// <summary>Pixels good enough while the scale may still be changing.</summary>
    private Raster? StandIn(Sprite sprite, Raster?[] steps, int step, float shown)
    {
        for (int larger = step + 1; larger <= HighestStep; larger++)
        {
            if (steps[larger - LowestStep] is { IsInUse: true } raster && Suits(raster, shown))
                return raster;
        }

        for (int smaller = step - 1; smaller >= LowestStep; smaller--)
        {
            if (steps[smaller - LowestStep] is { IsInUse: true } raster && Suits(raster, shown))
                return raster;
        }

        // What first appears small is most often about to grow to its native size. Tiles are too costly to be made on a guess.
        return step < 0 && At(sprite, steps, 0) is { IsTiled: false } native ? native : null;
    }

    private static bool Suits(Raster raster, float shown) =>
        shown <= raster.Scale * MostEnlargement && (!raster.IsTiled || raster.Scale <= shown * MostReductionOfTiles);

    private Raster At(Sprite sprite, Raster?[] steps, int step) =>
        steps[step - LowestStep] ??= new Raster(sprite.Picture, sprite.Size, windowScale * MathF.Pow(2, step / StepsPerDoubling));

    private void Keep(Tile tile)
    {
        made.Add(tile);
        Bytes += tile.Bytes;
        Renderings++;
    }

    private void Free(Tile tile)
    {
        Bytes -= tile.Bytes;
        tile.Free();
    }
}
