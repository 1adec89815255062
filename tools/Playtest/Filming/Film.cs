using Harborbite.Engine.Text;
using Harborbite.Playtest.Driving;
using SkiaSharp;

namespace Harborbite.Playtest.Filming;

/// <summary>Pictures of a game in time, evenly spaced, which become sheets with the time under each.</summary>
/// <param name="start">The game second of the first picture.</param>
/// <param name="step">The seconds from each picture to the next.</param>
/// <param name="length">How many pictures there will be.</param>
/// <param name="area">The part of the screen to show now, in pixels from the top left.</param>
public sealed class Film(GameDriver game, double start, double step, int length, Func<SKRectI> area) : IDisposable
{
    private const int SheetWidth = 1920;
    private const int SheetHeight = 1200;
    private const int Gap = 6;
    private const int CaptionHeight = 22;

    private readonly List<(double Second, SKBitmap Picture)> pictures = [];

    /// <summary>Watches the steps until there are pictures enough, and then cuts them short.</summary>
    public void Watch(Action steps)
    {
        game.FramePlayed += TakeFrame;
        try
        {
            steps();
        }
        catch (OperationCanceledException) when (pictures.Count == length)
        {
        }
        finally
        {
            game.FramePlayed -= TakeFrame;
        }
    }

    /// <summary>Writes the sheets, and answers their files: the one named or, if there are several, FILE-1.png and so on.</summary>
    /// <param name="zero">The game second from which the captions count.</param>
    public List<string> Save(string file, int columns, double zero)
    {
        int width = (SheetWidth + Gap) / columns - Gap;
        int height = pictures is [var first, ..] ? width * first.Picture.Height / first.Picture.Width : 0;
        int rows = Math.Max(1, SheetHeight / (height + CaptionHeight));
        var sheets = pictures.Chunk(columns * rows).ToList();
        return
        [
            .. sheets.Select((sheet, index) =>
            {
                string name = sheets.Count == 1 ? file : Path.ChangeExtension(file, null) + $"-{index + 1}.png";
                using SKBitmap drawn = Draw(sheet, columns, new SKSizeI(width, height), zero);
                Snapshot.Save(drawn, name);
                return name;
            }),
        ];
    }

    public void Dispose() => pictures.ForEach(one => one.Picture.Dispose());

    private void TakeFrame()
    {
        // Half a frame early rather than late, as the frames' sum is never exact.
        if (game.SecondsPlayed < start + pictures.Count * step - GameDriver.FrameSeconds / 2)
            return;
        using SKBitmap frame = Snapshot.Take();
        SKRectI seen = area();
        var picture = new SKBitmap(seen.Width, seen.Height);
        using (var canvas = new SKCanvas(picture))
            canvas.DrawBitmap(frame, -seen.Left, -seen.Top, SKSamplingOptions.Default);
        pictures.Add((game.SecondsPlayed, picture));
        if (pictures.Count == length)
            throw new OperationCanceledException("The film is full.");
    }

    private static SKBitmap Draw(IReadOnlyList<(double Second, SKBitmap Picture)> sheet, int columns, SKSizeI tile, double zero)
    {
        int rows = (sheet.Count + columns - 1) / columns;
        var drawn = new SKBitmap(SheetWidth, rows * (tile.Height + CaptionHeight));
        using var canvas = new SKCanvas(drawn);
        using var font = new SKFont(Fonts.BuiltIn(FontWeight.SemiBold), CaptionHeight * 0.8f);
        using var ink = new SKPaint { Color = SKColors.Black, IsAntialias = true };
        var smooth = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        canvas.Clear(SKColors.White);
        foreach (var (index, (second, picture)) in sheet.Index())
        {
            (int row, int column) = Math.DivRem(index, columns);
            int x = column * (tile.Width + Gap);
            int y = row * (tile.Height + CaptionHeight);
            using SKImage image = SKImage.FromBitmap(picture);
            canvas.DrawImage(image, SKRect.Create(x, y, tile.Width, tile.Height), smooth);
            canvas.DrawText($"{second - zero:0.00}", x, y + tile.Height + CaptionHeight * 0.8f, SKTextAlign.Left, font, ink);
        }
        return drawn;
    }
}
