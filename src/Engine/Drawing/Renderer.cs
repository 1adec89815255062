using Harborbite.Engine.Drawing.Rasters;
using SkiaSharp;

namespace Harborbite.Engine.Drawing;

/// <summary>Draws the loaded scenes as a 16:9 picture in the middle of a surface, with bars where that has another shape.</summary>
public sealed class Renderer : IDisposable
{
    /// <summary>How far outside the picture the world is made ready, as a share of the picture's size.</summary>
    private const float Surroundings = 0.4f;

    /// <summary>Long enough that the turning points of a slow movement are not taken for a rest.</summary>
    private const int FramesToRest = 15;

    /// <summary>What passes less than this share of the picture's height in a second looks smooth in half of the frames too.</summary>
    private const float CalmSpeed = 0.22f;

    /// <summary>What passes more than this share at once has not moved, but was put elsewhere.</summary>
    private const float Jump = 0.3f;

    /// <summary>Fainter things may move as they like.</summary>
    private const float Faint = 0.1f;

    /// <summary>Nobody misses in its first picture what is shown at less than this share of its usual size.</summary>
    private const float Tiny = 0.35f;

    /// <summary>The next picture follows soon if the last one came no longer ago than this.</summary>
    private const double SecondsInMotion = 0.1;

    private readonly DrawList list = new();
    private readonly List<SeenItem> inView = [];
    private readonly SKPaint paint = new();
    private readonly SKRoundRect clipShape = new();
    private readonly List<SeenItem> newcomers = [];
    private readonly List<SeenItem> approaching = [];
    private readonly SKNoDrawCanvas nowhere = new(1, 1);
    private readonly Cover cover = new();
    private SKCanvas? lastCanvas;
    private GRContext? card;
    private long pictureNumber;
    private double lastPicture;
    private float windowScale;
    private bool isCalm;

    /// <summary>Whether nothing in the latest picture moves so fast that every frame has to be shown.</summary>
    public static bool IsCalm => Session.Get<Renderer>().isCalm;

    /// <summary>Draws the present frame onto a surface of this many pixels.</summary>
    public static void Draw(SKCanvas canvas, int width, int height) => Session.Get<Renderer>().DrawFrame(canvas, width, height, null);

    /// <summary>Draws some graphics of the frame, on a transparent ground: for a check that asks what each adds to the picture.</summary>
    public static void DrawOnly(Predicate<Graphic> chosen, SKCanvas canvas, int width, int height) =>
        Session.Get<Renderer>().DrawFrame(canvas, width, height, chosen);

    /// <summary>From the screen's coordinates to the pixels of a surface; its inverse brings the mouse onto the screen.</summary>
    public static Matrix3x2 ScreenToPixels(float width, float height)
    {
        SKRect picture = PictureIn(width, height);
        return Matrix3x2.CreateScale(new Vector2(picture.Width, -picture.Height) / View.ScreenSize)
            * Matrix3x2.CreateTranslation(picture.Left, picture.Bottom);
    }

    public void Dispose()
    {
        paint.Dispose();
        clipShape.Dispose();
        nowhere.Dispose();
    }

    /// <summary>Sets the canvas to an object's coordinates, with y turned down.</summary>
    internal static void Enter(SKCanvas canvas, in Matrix3x2 toPixels) =>
        canvas.SetMatrix(new SKMatrix(toPixels.M11, -toPixels.M21, toPixels.M31, toPixels.M12, -toPixels.M22, toPixels.M32, 0, 0, 1));

    /// <summary>The place between the bars. It lies on whole pixels, so that a backdrop can be copied pixel for pixel.</summary>
    private static SKRect PictureIn(float width, float height)
    {
        Vector2 size = View.ScreenSize * Math.Min(width / View.ScreenSize.X, height / View.ScreenSize.Y);
        size = Vector2.Max(Vector2.One, Vector2.Round(size));
        return SKRect.Create(MathF.Floor((width - size.X) / 2), MathF.Floor((height - size.Y) / 2), size.X, size.Y);
    }

    /// <summary>Finds the graphics of which something can be seen, and those of the world that have just come near.</summary>
    private void Gather(int width, int height, Predicate<Graphic>? chosen)
    {
        Matrix3x2 screenToPixels = ScreenToPixels(width, height);
        Rect picture = View.Screen.Transform(screenToPixels);
        Rect surroundings = Rect.Around(picture.Center, picture.Size * (1 + 2 * Surroundings));
        Matrix3x2 worldToPixels = View.World.WorldToScreen * screenToPixels;
        Matrix3x2 interfaceToPixels = View.Interface.WorldToScreen * screenToPixels;

        list.Collect();
        inView.Clear();
        approaching.Clear();
        for (int i = 0; i < list.Count; i++)
        {
            DrawItem item = list[i];
            if (item.Opacity * item.Graphic.Alpha <= 0 || chosen?.Invoke(item.Graphic) == false)
                continue;
            Matrix3x2 viewToPixels = item.View == ViewKind.World ? worldToPixels : interfaceToPixels;
            Matrix3x2 toPixels = item.Graphic.Node.ToWorld * viewToPixels;
            var seen = new SeenItem(item, toPixels, item.Graphic.Bounds);
            Rect covered = seen.Covered;
            if (toPixels.GetDeterminant() == 0)
                continue;
            if (item.Clipping is not null && !covered.Overlaps(item.Clipping.Node.WorldRect.Transform(viewToPixels)))
                continue;

            if (covered.Overlaps(picture))
            {
                if (IsSpringingUp(seen))
                    AddApproaching(seen);
                else
                    inView.Add(seen);
            }
            else if (item.View == ViewKind.World && covered.Overlaps(surroundings))
            {
                AddApproaching(seen);
            }
        }
    }

    /// <summary>
    /// Whether this is the first, tiny picture of something that grows, as a panel that springs open. It is shown from the next one on, and
    /// its pixels are begun meanwhile: to make the panel has taken long enough for one frame.
    /// </summary>
    private bool IsSpringingUp(in SeenItem seen) =>
        seen.Item.View == ViewKind.Interface
        && IsNewcomer(seen.Item.Graphic) && seen.Item.Graphic.LastNear < pictureNumber - 1
        && MathF.Abs(seen.ToPixels.GetDeterminant()) < Tiny * Tiny * windowScale * windowScale
        && Time.Unscaled - lastPicture is > 0 and < SecondsInMotion;

    private void AddApproaching(in SeenItem seen)
    {
        Graphic graphic = seen.Item.Graphic;
        if (graphic.LastNear < pictureNumber - 1)
            approaching.Add(seen);
        graphic.LastNear = pictureNumber;
    }

    private void DrawFrame(SKCanvas canvas, int width, int height, Predicate<Graphic>? chosen)
    {
        pictureNumber++;
        Gather(width, height, chosen);
        SKRect picture = PictureIn(width, height);
        RasterCache rasters = Session.Get<RasterCache>();
        windowScale = picture.Width / View.ScreenSize.X;
        UpdateCard(canvas);
        rasters.BeginFrame(card, Time.Unscaled, picture.Size.ToSizeI(), windowScale);

        cover.Find(inView, SKRectI.Round(picture));
        UpdateIsCalm(picture.Height);
        PrepareNewcomers(rasters);

        int initialState = canvas.Save();
        canvas.Clear(chosen is null ? SKColors.Black : SKColors.Transparent);
        canvas.ClipRect(picture);
        int unclippedState = canvas.Save();
        Clipping? applied = null;
        for (int i = 0; i < inView.Count; i++)
        {
            SeenItem seen = inView[i];
            if (seen.Item.Clipping != applied)
            {
                canvas.RestoreToCount(unclippedState);
                canvas.Save();
                applied = seen.Item.Clipping;
                applied?.Apply(canvas, clipShape, ScreenToPixels(width, height));
            }
            foreach (SKRectI part in cover.PartsOf(i, seen))
                DrawPart(canvas, part, seen);
        }
        canvas.RestoreToCount(initialState);
        inView.Clear();
        rasters.EndFrame();
    }

    /// <summary>The graphics card behind a canvas, if there is one. To ask anew for each picture would leave garbage.</summary>
    private void UpdateCard(SKCanvas canvas)
    {
        if (canvas == lastCanvas)
            return;
        lastCanvas = canvas;
        card = canvas.Context as GRContext;
    }

    /// <summary>Finds out whether anything has moved quickly since the last picture.</summary>
    private void UpdateIsCalm(float height)
    {
        float calmDistance = (float)(Time.Unscaled - lastPicture) * CalmSpeed * height;
        lastPicture = Time.Unscaled;
        isCalm = true;
        for (int i = 0; i < inView.Count; i++)
        {
            SeenItem seen = inView[i];
            Graphic graphic = seen.Item.Graphic;
            float distance = graphic.UpdatePlace(seen);
            bool hasMovedQuickly = !IsNewcomer(graphic) && distance > calmDistance && distance < Jump * height;
            if ((graphic.IsLively || hasMovedQuickly) && IsNoticed(i, seen))
                isCalm = false;
        }
    }

    private bool IsNoticed(int index, in SeenItem seen) =>
        seen.Item.Opacity * seen.Item.Graphic.Alpha >= Faint && !cover.PartsOf(index, seen).IsEmpty;

    private bool IsNewcomer(Graphic graphic) => graphic.LastDrawn < pictureNumber - 1;

    /// <summary>Has the pixels rendered of all that was not in the last picture, and those begun that may be in one of the next.</summary>
    private void PrepareNewcomers(RasterCache rasters)
    {
        newcomers.Clear();
        foreach (SeenItem seen in inView)
        {
            if (IsNewcomer(seen.Item.Graphic))
                newcomers.Add(seen);
            seen.Item.Graphic.LastDrawn = pictureNumber;
        }

        Rehearse(newcomers, rasters);
        rasters.RenderRequested();
        Rehearse(approaching, rasters);
        rasters.PostponeRequested();
    }

    /// <summary>Goes through the drawing of these graphics, so that the cache learns which pixels it takes.</summary>
    private void Rehearse(List<SeenItem> items, RasterCache rasters)
    {
        rasters.IsRehearsing = true;
        foreach (SeenItem item in items)
            Draw(nowhere, item);
        rasters.IsRehearsing = false;
    }

    private void DrawPart(SKCanvas canvas, SKRectI part, in SeenItem seen)
    {
        int saved = canvas.Save();
        canvas.ResetMatrix();
        canvas.ClipRect(part);
        Draw(canvas, seen);
        canvas.RestoreToCount(saved);
    }

    private float RestingScaleIn(ViewKind view)
    {
        if (view == ViewKind.World && Camera.Main is { } camera)
            return windowScale * View.Interface.HalfHeight / camera.RestingHalfHeight;
        return windowScale;
    }

    private void Draw(SKCanvas canvas, in SeenItem seen)
    {
        (DrawItem item, Matrix3x2 toPixels, _) = seen;
        int saved = canvas.Save();
        Enter(canvas, toPixels);
        paint.Reset();
        try
        {
            item.Graphic.Draw(new DrawContext(canvas, paint, item.Opacity, MathF.Sqrt(MathF.Abs(toPixels.GetDeterminant())))
            {
                RestingScale = RestingScaleIn(item.View),
                IsStill = item.View == ViewKind.World && Time.Frame - item.Graphic.StillSince >= FramesToRest,
            });
        }
        catch (Exception exception)
        {
            Log.Error(exception, item.Graphic);
        }
        canvas.RestoreToCount(saved);
    }
}
