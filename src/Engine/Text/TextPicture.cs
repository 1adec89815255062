using Harborbite.Engine.Drawing;
using SkiaSharp;

namespace Harborbite.Engine.Text;

/// <summary>
/// A text painted once at the screen's resolution. Drawing it costs one rectangle a frame, it fades as a whole (no outline shows
/// through its fill), and a panel that zooms does not have its letters rasterised anew at every step.
/// </summary>
internal sealed class TextPicture(TextPainter painter)
{
    /// <summary>A text with a longer side or more pixels, such as a scrolling page, is kept as drawing commands.</summary>
    private const int MaxSide = 4096;
    private const int MaxPixels = 2_000_000;

    /// <summary>
    /// A text may be stretched this much while it grows. Then it is painted at least as large as it most often comes to rest: the letters
    /// of a panel that springs open would be painted anew in every frame.
    /// </summary>
    private const float MaxGrowth = 1.1f;
    private const float GrowthReserve = 1.4f;

    private const float SameScale = 0.002f;
    private const int DrawsToSettle = 3;

    private SKImage? image;
    private SKPicture? page;
    private SKRect imageBounds;
    private (int Layout, TextLook Look) shown;
    private SKRect bounds;
    private float imageScale;
    private SKMatrix lastMatrix;
    private long lastFrame;
    private int drawsAtScale;
    private bool isMoving;

    /// <summary>The rectangle that the picture covers.</summary>
    public SKRect Measure(TextLayout layout, in TextLook look)
    {
        if (shown != (layout.Version, look))
        {
            Release();
            shown = (layout.Version, look);
            bounds = TextPainter.Bounds(layout, look);
        }

        return bounds;
    }

    /// <summary>Draws the layout in the canvas's present space, through the paint's alpha and colour filter.</summary>
    public void Draw(in DrawContext context, TextLayout layout, in TextLook look)
    {
        SKCanvas canvas = context.Canvas;
        SKPaint paint = context.Paint;
        Measure(layout, look);
        var matrix = canvas.TotalMatrix;
        var scale = ScaleOf(matrix);
        NoteMovement(matrix);
        if (bounds.IsEmpty || scale <= 0 || canvas.QuickReject(bounds))
            return;

        bool hasLongSide = Math.Max(bounds.Width, bounds.Height) * scale > MaxSide;
        if (hasLongSide || bounds.Width * bounds.Height * scale * scale > MaxPixels)
        {
            page ??= Record(layout, look);
            bool isUnchanged = paint.Color.Alpha == byte.MaxValue && paint.ColorFilter is null;
            canvas.DrawPicture(page, isUnchanged ? null : paint);
            return;
        }

        bool hasNewScale = drawsAtScale == DrawsToSettle && !IsSame(scale, imageScale);
        if (image is null || hasNewScale)
            Repaint(layout, look, scale);
        else if (scale > imageScale * MaxGrowth && painter.TryTakeTurn(Time.Frame))
            Repaint(layout, look, Math.Max(scale * GrowthReserve, context.RestingScale));

        bool isUpright = matrix is { SkewX: 0, SkewY: 0, ScaleX: > 0 } && IsSame(matrix.ScaleX, matrix.ScaleY);
        if (!isMoving && isUpright && IsSame(scale, imageScale))
            DrawOnWholePixels(canvas, matrix, paint);
        else
            canvas.DrawImage(image, imageBounds, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    public void Release()
    {
        image?.Dispose();
        page?.Dispose();
        image = null;
        page = null;
    }

    /// <summary>Notes how the text has moved since it was last drawn. Drawing one frame again changes nothing.</summary>
    private void NoteMovement(in SKMatrix matrix)
    {
        if (lastFrame == Time.Frame && lastMatrix == matrix)
            return;
        isMoving = matrix != lastMatrix && drawsAtScale > 0;
        drawsAtScale = IsSame(ScaleOf(matrix), ScaleOf(lastMatrix)) ? Math.Min(drawsAtScale + 1, DrawsToSettle) : 1;
        lastFrame = Time.Frame;
        lastMatrix = matrix;
    }

    private SKPicture Record(TextLayout layout, in TextLook look)
    {
        using var recorder = new SKPictureRecorder();
        painter.Paint(recorder.BeginRecording(bounds), layout, look);
        return recorder.EndRecording();
    }

    // Between two pixels the filter would soften every edge of a text that stands still.
    private void DrawOnWholePixels(SKCanvas canvas, in SKMatrix matrix, SKPaint paint)
    {
        var corner = matrix.MapPoint(imageBounds.Location);
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(image, MathF.Round(corner.X), MathF.Round(corner.Y), SKSamplingOptions.Default, paint);
        canvas.Restore();
    }

    private void Repaint(TextLayout layout, in TextLook look, float scale)
    {
        Release();
        var pixels =
            SKRectI.Ceiling(new SKRect(bounds.Left * scale, bounds.Top * scale, bounds.Right * scale, bounds.Bottom * scale), true);
        using var surface = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height));
        surface.Canvas.Translate(-pixels.Left, -pixels.Top);
        surface.Canvas.Scale(scale);
        painter.Paint(surface.Canvas, layout, look);
        image = surface.Snapshot();
        imageScale = scale;
        imageBounds = new SKRect(pixels.Left / scale, pixels.Top / scale, pixels.Right / scale, pixels.Bottom / scale);
    }

    private static float ScaleOf(in SKMatrix matrix) =>
        Math.Max(float.Hypot(matrix.ScaleX, matrix.SkewY), float.Hypot(matrix.SkewX, matrix.ScaleY));

    private static bool IsSame(float scale, float other) => Math.Abs(scale - other) <= scale * SameScale;
}
