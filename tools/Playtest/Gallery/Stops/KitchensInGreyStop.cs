using Harborbite.Playtest.Driving;
using SkiaSharp;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>
/// All kitchens on one sheet, small, in grey and before the upgrades that bring emblems. Each has to be told from the others by its plan.
/// </summary>
public sealed class KitchensInGreyStop : IGalleryStop
{
    private const int Columns = 2;
    private const int Gap = 6;

    /// <summary>The part of the screen below the bar.</summary>
    private static readonly SKRect room = new(0, 90, Snapshot.FullWidth, 1080);

    private static readonly SKSizeI tile = new(640, 330);

    private static readonly float[] greyScale =
    [
        0.3f, 0.59f, 0.11f, 0, 0,
        0.3f, 0.59f, 0.11f, 0, 0,
        0.3f, 0.59f, 0.11f, 0, 0,
        0, 0, 0, 1, 0,
    ];

    public string Name => "kitchens-in-grey";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForTitle();
        List<int> restaurants = Places.Restaurants();
        int rows = (restaurants.Count + Columns - 1) / Columns;
        using var sheet = new SKBitmap(Columns * (tile.Width + Gap) - Gap, rows * (tile.Height + Gap) - Gap);
        using var canvas = new SKCanvas(sheet);
        canvas.Clear(SKColors.White);
        using var grey = new SKPaint { ColorFilter = SKColorFilter.CreateColorMatrix(greyScale) };
        foreach (var (index, restaurant) in restaurants.Index())
        {
            game.EnterLevel(Places.LevelOf(restaurant));
            using SKBitmap frame = Snapshot.Take();
            using SKImage picture = SKImage.FromBitmap(frame);
            var (row, column) = Math.DivRem(index, Columns);
            canvas.DrawImage(picture, room,
                SKRect.Create(column * (tile.Width + Gap), row * (tile.Height + Gap), tile.Width, tile.Height),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), grey);
        }
        album.TakeSheet(sheet);
    }
}
