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

    private readonly DrawList list = new();
    private readonly List<(DrawItem Item, Matrix3x2 ToPixels)> inView = [];
    private readonly SKPaint paint = new();
    private readonly SKRoundRect clipShape = new();
    private readonly List<(DrawItem Item, Matrix3x2 ToPixels)> newcomers = [];
    private readonly List<(DrawItem Item, Matrix3x2 ToPixels)> approaching = [];
    private readonly SKNoDrawCanvas nowhere = new(1, 1);
    private readonly Cover cover = new();
    private long pictures;
    private double lastPicture;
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
        Rect picture = new Rect(Vector2.Zero, View.ScreenSize).Transform(screenToPixels);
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
            Rect covered = item.Graphic.Bounds.Transform(toPixels);
            if (toPixels.GetDeterminant() == 0
                || (item.Clipping is not null && !covered.Overlaps(item.Clipping.Node.WorldRect.Transform(viewToPixels))))
                continue;
            if (covered.Overlaps(picture))
                inView.Add((item, toPixels));
            else if (item.View == ViewKind.World && covered.Overlaps(surroundings))
                Approach(item, toPixels);
        }
    }

    private void Approach(in DrawItem item, in Matrix3x2 toPixels)
    {
        if (item.Graphic.LastNear < pictures - 1)
            approaching.Add((item, toPixels));
        item.Graphic.LastNear = pictures;
    }

    private void DrawFrame(SKCanvas canvas, int width, int height, Predicate<Graphic>? chosen)
    {
        pictures++;
        Gather(width, height, chosen);
        SKRect picture = PictureIn(width, height);
        RasterCache rasters = Session.Get<RasterCache>();
        rasters.BeginFrame(Time.Unscaled, picture.Size.ToSizeI(), picture.Width / View.ScreenSize.X);

        cover.Find(inView, SKRectI.Round(picture));
        PrepareNewcomers(rasters, picture.Height);

        int untouched = canvas.Save();
        canvas.Clear(chosen is null ? SKColors.Black : SKColors.Transparent);
        canvas.ClipRect(picture);
        int unclipped = canvas.Save();
        Clipping? applied = null;
        for (int i = 0; i < inView.Count; i++)
        {
            (DrawItem item, Matrix3x2 toPixels) = inView[i];
            if (item.Clipping != applied)
            {
                canvas.RestoreToCount(unclipped);
                canvas.Save();
                applied = item.Clipping;
                applied?.Apply(canvas, clipShape, ScreenToPixels(width, height));
            }
            foreach (SKRectI part in cover.PartsOf(i, item.Graphic, toPixels))
                DrawPart(canvas, part, item, toPixels);
        }
        canvas.RestoreToCount(untouched);
        inView.Clear();
        rasters.EndFrame();
    }

    /// <summary>Has the pixels rendered of all that was not in the last picture, and those begun that may be in one of the next.</summary>
    private void PrepareNewcomers(RasterCache rasters, float height)
    {
        newcomers.Clear();
        float calmWay = (float)(Time.Unscaled - lastPicture) * CalmSpeed * height;
        (lastPicture, isCalm) = (Time.Unscaled, true);
        for (int i = 0; i < inView.Count; i++)
        {
            (DrawItem Item, Matrix3x2 ToPixels) seen = inView[i];
            Graphic graphic = seen.Item.Graphic;
            bool isNew = graphic.LastDrawn < pictures - 1;
            if (isNew)
                newcomers.Add(seen);
            graphic.LastDrawn = pictures;
            float way = graphic.NotePlace(seen.ToPixels);
            bool isQuick = graphic.IsLively || (!isNew && way > calmWay && way < Jump * height);
            isCalm &= !isQuick || seen.Item.Opacity * graphic.Alpha < Faint || cover.PartsOf(i, graphic, seen.ToPixels).IsEmpty;
        }

        Rehearse(newcomers, rasters);
        rasters.RenderWanted();
        Rehearse(approaching, rasters);
        rasters.BeginWanted();
    }

    /// <summary>Goes through the drawing of these graphics, so that the cache learns which pixels it takes.</summary>
    private void Rehearse(List<(DrawItem Item, Matrix3x2 ToPixels)> items, RasterCache rasters)
    {
        rasters.IsRehearsing = true;
        foreach ((DrawItem item, Matrix3x2 toPixels) in items)
            DrawItem(nowhere, item, toPixels);
        rasters.IsRehearsing = false;
    }

    private void DrawPart(SKCanvas canvas, SKRectI part, in DrawItem item, in Matrix3x2 toPixels)
    {
        int saved = canvas.Save();
        canvas.ResetMatrix();
        canvas.ClipRect(part);
        DrawItem(canvas, item, toPixels);
        canvas.RestoreToCount(saved);
    }

    private void DrawItem(SKCanvas canvas, in DrawItem item, in Matrix3x2 toPixels)
    {
        int saved = canvas.Save();
        Enter(canvas, toPixels);
        paint.Reset();
        try
        {
            item.Graphic.Draw(new DrawContext(canvas, paint, item.Opacity, MathF.Sqrt(MathF.Abs(toPixels.GetDeterminant())))
            {
                RestingZoom = item.View == ViewKind.World && Camera.Main is { } camera
                    ? View.Interface.HalfHeight / camera.RestingHalfHeight
                    : 1,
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
