using SkiaSharp;

namespace Harborbite.Desktop.Surfaces;

/// <summary>
/// Draws one stroke of each kind below the game's first pictures, where nobody sees it. OpenGL compiles code for every new kind, and
/// without a graphics card that takes 10 to 20 ms: in the midst of play it would make a frame late.
/// </summary>
internal sealed class ShaderWarmUp : IDisposable
{
    /// <summary>The game's own first pictures are not to come late by it.</summary>
    private const int PicturesBefore = 3;

    private const byte Faded = 128;
    private static readonly byte[] opacities = [byte.MaxValue, Faded];

    /// <summary>Code is compiled apart for pictures whose width or height is a power of two.</summary>
    private static readonly int[] sides = [16, 17];

    private readonly SKPaint paint = new();
    private readonly SKColorFilter tint =
        SKColorFilter.CreateColorMatrix([0.5f, 0, 0, 0, 0, 0, 0.5f, 0, 0, 0, 0, 0, 0.5f, 0, 0, 0, 0, 0, 1, 0]);
    private readonly List<SKImage> images = [];
    private readonly Queue<Action<SKCanvas>> strokes = [];
    private int pictures;

    public ShaderWarmUp()
    {
        Add(canvas => canvas.DrawRect(1, 1, 20, 20, paint));
        Add(canvas => canvas.DrawRoundRect(1, 1, 20, 20, 5, 5, paint), isSmooth: true);
        Add(canvas => canvas.DrawCircle(20, 20, 10, paint), isSmooth: true);
        foreach (int width in sides)
        {
            foreach (int height in sides)
                AddImage(width, height);
        }
    }

    /// <summary>Draws the next stroke, if there is one left.</summary>
    public void DrawNext(SKCanvas canvas)
    {
        pictures++;
        if (pictures <= PicturesBefore || !strokes.TryDequeue(out Action<SKCanvas>? stroke))
            return;
        stroke(canvas);
        canvas.Flush();
    }

    public void Dispose()
    {
        images.ForEach(image => image.Dispose());
        tint.Dispose();
        paint.Dispose();
    }

    private void AddImage(int width, int height)
    {
        using var pixels = new SKBitmap(width, height);
        pixels.Erase(SKColors.White.WithAlpha(Faded));
        var image = SKImage.FromBitmap(pixels);
        images.Add(image);
        var smoothing = new SKSamplingOptions(SKFilterMode.Linear);
        var target = SKRect.Create(1, 1, 1.5f * width, 1.5f * height);
        Add(canvas => canvas.DrawImage(image, 1, 1, default, paint));
        foreach (SKColorFilter? filter in new[] { null, tint })
        {
            Add(canvas => canvas.DrawImage(image, target, smoothing, paint), filter: filter);
            Add(canvas =>
            {
                canvas.RotateDegrees(5);
                canvas.DrawImage(image, target, smoothing, paint);
            }, isSmooth: true, filter);
        }
    }

    /// <summary>Adds a stroke in each opacity.</summary>
    private void Add(Action<SKCanvas> stroke, bool isSmooth = false, SKColorFilter? filter = null)
    {
        foreach (byte opacity in opacities)
        {
            strokes.Enqueue(canvas =>
            {
                paint.Color = SKColors.White.WithAlpha(opacity);
                paint.IsAntialias = isSmooth;
                paint.ColorFilter = filter;
                int initialState = canvas.Save();
                stroke(canvas);
                canvas.RestoreToCount(initialState);
            });
        }
    }
}
