using Harborbite.Playtest.Driving;
using SkiaSharp;

namespace Harborbite.Playtest.Gallery;

/// <summary>Small pictures in grey, two in a row, on which each place has to be told from the others by its plan alone.</summary>
/// <param name="count">How many there will be.</param>
/// <param name="area">The part of the screen that each shows.</param>
/// <param name="tile">The size to which it shrinks.</param>
public sealed class GreySheet(int count, SKRect area, SKSizeI tile) : IDisposable
{
    private const int Columns = 2;
    private const int Gap = 6;

    private static readonly float[] greyScale =
    [
        0.3f, 0.59f, 0.11f, 0, 0,
        0.3f, 0.59f, 0.11f, 0, 0,
        0.3f, 0.59f, 0.11f, 0, 0,
        0, 0, 0, 1, 0,
    ];

    private int added;

    public SKBitmap Picture { get; } =
        new(Columns * (tile.Width + Gap) - Gap, (count + Columns - 1) / Columns * (tile.Height + Gap) - Gap);

    /// <summary>Adds the present frame.</summary>
    public void Add()
    {
        using var canvas = new SKCanvas(Picture);
        if (added == 0)
            canvas.Clear(SKColors.White);
        using SKBitmap frame = Snapshot.Take();
        using SKImage image = SKImage.FromBitmap(frame);
        using var grey = new SKPaint { ColorFilter = SKColorFilter.CreateColorMatrix(greyScale) };
        (int row, int column) = Math.DivRem(added, Columns);
        added++;
        canvas.DrawImage(image, area,
            SKRect.Create(column * (tile.Width + Gap), row * (tile.Height + Gap), tile.Width, tile.Height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), grey);
    }

    public void Dispose() => Picture.Dispose();
}
