using SkiaSharp;

namespace Harborbite.Engine.Drawing.Rasters;

/// <summary>Decides at which scale each picture is turned into pixels, and keeps those pixels within a budget.</summary>
/// <remarks>
/// Scales come in steps counted from the one that the window and a resting camera give, so a picture at its native size is drawn
/// pixel for pixel. A new step is only made once it has been asked for steadily: a picture that grows or pulses is stretched from the
/// pixels it has.
/// </remarks>
internal sealed class RasterCache : IDisposable
{
    private const float StepsPerDoubling = 2;

    /// <summary>The share of a step by which pixels may be enlarged before the next step is asked for.</summary>
    private const float Slack = 0.3f;

    private const int MinStep = -10;
    private const int MaxStep = 8;
    private const double SteadySeconds = 0.3;

    /// <summary>By then, whatever has come to rest has pixels of its own size.</summary>
    private const double SecondsToMipmaps = 2 * SteadySeconds;

    /// <summary>When the pixels for a steady scale are begun, so that they are there when it is their turn.</summary>
    private const double AheadSeconds = 0.1;

    private const float MaxEnlargement = 1.6f;

    /// <summary>Plain smoothing skips pixels of a picture shown smaller than this.</summary>
    private const float MipmapsBelow = 0.5f;

    /// <summary>A tiled picture shown much smaller than its pixels would bring all of its tiles into view.</summary>
    private const float MaxTileReduction = 1.9f;

    private const long BaseBudget = 48 << 20;
    private const int BudgetInScreens = 6;

    private readonly Dictionary<(Sprite Sprite, float Native), Raster?[]> rasters = [];

    /// <summary>All that are made or begun.</summary>
    private readonly List<Tile> held = [];

    private readonly List<Tile> requested = [];
    private readonly List<Tile> neededSoon = [];
    private readonly List<Tile> shrinking = [];
    private List<SKImage> movedToCard = [];

    /// <summary>Works ahead on few cores, as the frames that come meanwhile need the others.</summary>
    private readonly TaskScheduler helpers =
        new ConcurrentExclusiveSchedulerPair(TaskScheduler.Default, Math.Max(1, Environment.ProcessorCount / 4)).ConcurrentScheduler;

    private GRContext? card;
    private float windowScale = 1;
    private double now;
    private double before;
    private long frame;
    private bool isSceneNew;

    public RasterCache()
    {
        Scenes.Unloaded += _ => SceneUnloaded();
    }

    /// <summary>What all pictures take, with those that are only begun.</summary>
    public long Bytes
    {
        get
        {
            long bytes = 0;
            foreach (Tile tile in held)
                bytes += tile.Bytes;
            return bytes;
        }
    }

    public long Budget { get; private set; }

    /// <summary>Whether nothing is drawn at present, and only what drawing would need is asked for.</summary>
    public bool IsRehearsing { get; set; }

    /// <summary>How many images have been rendered so far.</summary>
    public int Renderings { get; private set; }

    /// <param name="graphicsCard">Where the frame is drawn, if not into memory.</param>
    /// <param name="view">The size of the picture on the screen.</param>
    /// <param name="scale">The pixels of the screen to one pixel of the art.</param>
    public void BeginFrame(GRContext? graphicsCard, double time, SKSizeI view, float scale)
    {
        if (scale != windowScale || graphicsCard != card)
            Clear();
        windowScale = scale;
        card = graphicsCard;
        Budget = BaseBudget + 4L * view.Width * view.Height * BudgetInScreens;
        before = now;
        now = time;
        frame++;
    }

    /// <summary>
    /// Begins on other threads what a later frame may need, and frees what was drawn longest ago until the budget holds; never what this
    /// frame has shown.
    /// </summary>
    public void EndFrame()
    {
        if (isSceneNew)
        {
            // What is only near this picture goes too, so it is begun when the next one asks for it again.
            FreeUnseen();
            isSceneNew = false;
        }
        else
        {
            foreach (Tile tile in neededSoon)
                BeginRendering(tile);
            foreach (Tile tile in shrinking)
                tile.RenderAhead(helpers, again: true);
        }

        neededSoon.Clear();
        shrinking.Clear();
        if (movedToCard.Count > 0)
            FreeMovedToCard();
        KeepWithinBudget();
    }

    /// <summary>The raster to draw from when one unit of the sprite covers <paramref name="shown"/> pixels.</summary>
    /// <param name="native">The same for a sprite that its view shows at its native size while it rests.</param>
    public Raster Choose(Sprite sprite, float shown, float native)
    {
        if (!rasters.TryGetValue((sprite, native), out var steps))
        {
            steps = new Raster?[MaxStep - MinStep + 1];
            rasters[(sprite, native)] = steps;
        }

        int highest = sprite.Edges == Edges.Soft ? 0 : MaxStep;
        int step = Math.Clamp((int)MathF.Ceiling(MathF.Log2(shown / native) * StepsPerDoubling - Slack), MinStep, highest);
        var ideal = GetOrAddRaster(sprite, steps, step, native);
        if (ideal.IsInUse)
            return ideal;

        if (ideal.LastAsked < before)
            ideal.AskedSince = now;
        ideal.LastAsked = now;
        double steady = now - ideal.AskedSince;
        Raster chosen = ideal;
        if (steady < SteadySeconds)
            chosen = ChooseStandIn(sprite, steps, step, shown, native) ?? ideal;
        if (chosen != ideal && steady >= AheadSeconds && !ideal.IsTiled)
            neededSoon.Add(ideal.TileAt(0, 0));
        chosen.IsInUse = true;
        return chosen;
    }

    /// <summary>
    /// Whether pixels are to be drawn with mipmaps at the size shown. A panel that springs open or shrinks away is gone from the small
    /// sizes before anybody could see the difference, and mipmaps for all of its pictures would make the frame late.
    /// </summary>
    public bool TryUseMipmaps(Raster raster, float shown)
    {
        if (shown >= raster.Scale * MipmapsBelow)
            return false;
        if (raster.LastSmall < before)
            raster.SmallSince = now;
        raster.LastSmall = now;
        double small = now - raster.SmallSince;
        if (card is not null && small is >= SteadySeconds and < SecondsToMipmaps && !raster.IsTiled)
            shrinking.Add(raster.TileAt(0, 0));
        return small >= SecondsToMipmaps;
    }

    /// <summary>
    /// Renders side by side what a rehearsal has asked for. One after the other, the pictures of a customer who walks in, or of a panel
    /// that opens, would make their first frame late.
    /// </summary>
    public void RenderRequested()
    {
        if (requested.Count == 0)
            return;
        Parallel.ForEach(requested, static tile => tile.Render());
        requested.ForEach(AddRendered);
        requested.Clear();
    }

    /// <summary>Leaves for the end of the frame what a rehearsal has asked for, as only a later frame may need it.</summary>
    public void PostponeRequested()
    {
        neededSoon.AddRange(requested);
        requested.Clear();
    }

    /// <summary>The tile's pixels, rendered now if need be; null if it is empty.</summary>
    /// <param name="shrunk">Whether they are drawn with mipmaps.</param>
    public SKImage? UseTile(Tile tile, bool shrunk)
    {
        tile.LastFrame = frame;
        if (IsRehearsing)
        {
            if (!tile.IsMade && !requested.Contains(tile))
                requested.Add(tile);
            return null;
        }

        if (!tile.IsMade)
        {
            tile.Render();
            AddRendered(tile);
        }

        return tile.PrepareImage(card, shrunk, movedToCard);
    }

    /// <summary>
    /// Renders the missing tiles of these columns and rows side by side, and begins those around them: scrolling is not to stutter.
    /// </summary>
    public void Provide(Raster raster, SKRectI range)
    {
        SKRectI around = SKRectI.Intersect(SKRectI.Inflate(range, 1, 1), raster.Grid);
        for (int row = around.Top; row < around.Bottom; row++)
        {
            for (int column = around.Left; column < around.Right; column++)
            {
                Tile tile = raster.TileAt(column, row);
                if (tile.IsMade)
                    continue;
                if (range.Contains(column, row))
                    requested.Add(tile);
                else
                    neededSoon.Add(tile);
            }
        }

        RenderRequested();
    }

    public void Clear()
    {
        held.ForEach(static tile => tile.Free());
        held.Clear();
        rasters.Clear();
    }

    public void Dispose() => Clear();

    /// <summary>
    /// The pictures of the old scene go at once. What is still to be seen stays until the next picture, which may show it too: the loading
    /// screen outlives the scene before it, and has pictures in common with the title.
    /// </summary>
    private void SceneUnloaded()
    {
        FreeUnseen();
        isSceneNew = true;
    }

    /// <summary>Frees all that the latest picture did not show.</summary>
    private void FreeUnseen()
    {
        held.FindAll(tile => !tile.IsMade || tile.LastFrame < frame).ForEach(static tile => tile.Free());
        held.RemoveAll(static tile => !tile.IsMade);
        foreach ((var key, Raster?[] steps) in rasters)
        {
            for (int i = 0; i < steps.Length; i++)
            {
                steps[i]?.UpdateIsInUse();
                if (steps[i] is { IsInUse: false })
                    steps[i] = null;
            }
            if (Array.TrueForAll(steps, static raster => raster is null))
                rasters.Remove(key);
        }
    }

    /// <summary>Pixels good enough while the scale may still be changing.</summary>
    private static Raster? ChooseStandIn(Sprite sprite, Raster?[] steps, int step, float shown, float native)
    {
        for (int larger = step + 1; larger <= MaxStep; larger++)
        {
            if (steps[larger - MinStep] is { IsInUse: true } raster && Suits(raster, shown))
                return raster;
        }

        for (int smaller = step - 1; smaller >= MinStep; smaller--)
        {
            if (steps[smaller - MinStep] is { IsInUse: true } raster && Suits(raster, shown))
                return raster;
        }

        // What first appears small is most often about to grow to its native size. Tiles are too costly to be made on a guess.
        if (step >= 0)
            return null;
        Raster resting = GetOrAddRaster(sprite, steps, 0, native);
        return resting.IsTiled ? null : resting;
    }

    private static bool Suits(Raster raster, float shown) =>
        shown <= raster.Scale * MaxEnlargement && (!raster.IsTiled || raster.Scale <= shown * MaxTileReduction);

    private static Raster GetOrAddRaster(Sprite sprite, Raster?[] steps, int step, float native) =>
        steps[step - MinStep] ??= new Raster(sprite.Picture, sprite.Size, native * MathF.Pow(2, step / StepsPerDoubling));

    private void BeginRendering(Tile tile)
    {
        if (tile.IsMade)
            return;
        tile.LastFrame = frame;
        tile.RenderAhead(helpers);
        AddHeld(tile);
    }

    private void AddRendered(Tile tile)
    {
        AddHeld(tile);
        Renderings++;
    }

    private void AddHeld(Tile tile)
    {
        if (!held.Contains(tile))
            held.Add(tile);
    }

    /// <summary>To give the pixels of a whole scene back to the system would make its first frame late.</summary>
    private void FreeMovedToCard()
    {
        List<SKImage> free = movedToCard;
        movedToCard = [];
        Task.Run(() => free.ForEach(static pixels => pixels.Dispose()));
    }

    private void KeepWithinBudget()
    {
        long bytes = Bytes;
        if (bytes <= Budget)
            return;
        held.Sort(static (a, b) => b.LastFrame.CompareTo(a.LastFrame));
        while (bytes > Budget && held[^1].LastFrame < frame)
        {
            Tile oldest = held[^1];
            bytes -= oldest.Bytes;
            oldest.Free();
            held.RemoveAt(held.Count - 1);
        }
    }
}
