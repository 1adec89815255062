/*
 * Turns a report's records into one PNG of bar charts. Save is the way in: it groups the records
 * by the chart that ChartOf picks, has DrawChart paint each group, then encodes the surface and
 * writes it to the file. Write and Fill set the colour of one shared paint, so the order of the
 * drawing calls matters.
 */
using Harborbite.ConfigureTable;
using Harborbite.Content.Tables.Levels;
using Harborbite.Engine.Text;
using SkiaSharp;

namespace Harborbite.Playtest.Balance;

/// <summary>
/// Draws a restaurant's rhythm: how often each row is lost, over its band, for the keys, the third stars and the rows between.
/// </summary>
public sealed class CookPlot : IDisposable
{
    private const int Width = 1400;
    private const int ChartHeight = 220;
    private const int Margin = 70;

    /// <summary>Where the columns are narrower than this, only every fifth is numbered.</summary>
    private const int NumberWidth = 24;

    private static readonly SKColor bandColor = new(0xFFE3EEDC);
    private static readonly SKColor openingColor = new(0xFF6CC04A);

    /// <summary>By a row's mark: none, hard, very hard.</summary>
    private static readonly IReadOnlyList<SKColor> markColors = [new(0xFF234C80), new(0xFFFFA726), new(0xFFE53935)];

    /// <summary>
    /// A chart at position p stands on y = p * 290 and its title lies 232 above that. The extra
    /// margin in the height leaves room for the lowest chart's column numbers.
    /// </summary>
    private readonly SKSurface surface =
        SKSurface.Create(new SKImageInfo(Width, LevelTable.SubLevelCount * (ChartHeight + Margin) + Margin));
    private readonly SKFont font = new(Fonts.BuiltIn(FontWeight.SemiBold), 16);
    private readonly SKPaint paint = new() { IsAntialias = true };

    public static void Save(CookReport report, string file)
    {
        using var plot = new CookPlot();
        plot.surface.Canvas.Clear(SKColors.White);
        foreach (var chart in report.Records.GroupBy(ChartOf))
            plot.DrawChart(chart.Key.Title, [.. chart], bottom: chart.Key.Position * (ChartHeight + Margin));
        using var picture = plot.surface.Snapshot();
        using var png = picture.Encode();
        File.WriteAllBytes(file, png.ToArray());
    }

    public void Dispose()
    {
        paint.Dispose();
        font.Dispose();
        surface.Dispose();
    }

    private static (int Position, string Title) ChartOf(RowRecord record)
    {
        // The first match wins, and a row that is neither between nor a third star falls to the
        // keys' chart.
        if (record.Band.IsBetween)
            return (2, "Rows between: tries lost");
        if (record.Band == Band.ThirdStar)
            return (3, "Third stars: tries lost");
        return (1,
            "Keys: tries lost. Green is the opening, played by the slow cook; orange is marked hard, red very hard; pale is the band");
    }

    private void DrawChart(string title, List<RowRecord> records, float bottom)
    {
        Write(title, Margin, bottom - ChartHeight - 12, SKColors.Black);
        // The records share 1260 pixels: 50 of them get 25.2 each and are all numbered, 60 get 21
        // and only levels divisible by five are.
        float step = (Width - 2f * Margin) / records.Count;
        foreach (var (column, record) in records.Index())
        {
            float left = Margin + column * step;
            // Bars show losses, so the band is turned over: wins of 0.6 to 0.8 become losses of
            // 0.2 to 0.4.
            Fill(left, step, 1 - record.Band.MaxWins, 1 - record.Band.MinWins, bandColor);
            // The band's own cook must have played the row before it is drawn; without a rate this
            // throws.
            double lost = 1 - record.Rate(CookTrial.Of(record.Band))!.Value;
            Fill(left + step / 4, step / 2, 0, lost, record.Band == Band.Opening ? openingColor : markColors[record.Row.diff]);
            if (step >= NumberWidth || record.Row.lvl % 5 == 0)
                Write($"{record.Row.lvl}", left + step / 2 - 9, bottom + 20, SKColors.Black);
        }
        foreach (float share in new[] { 0, 0.5f, 1 })
        {
            Write($"{share:P0}", 10, bottom - share * ChartHeight + 5, SKColors.Gray);
            // The line is grey because Write has just left that colour in the paint.
            surface.Canvas.DrawLine(Margin, bottom - share * ChartHeight, Width - Margin, bottom - share * ChartHeight, paint);
        }

        void Fill(float left, float width, double from, double to, SKColor color)
        {
            paint.Color = color;
            // Canvas y grows downwards, so the larger share gives the top edge: 0.2 to 0.4 starts
            // 88 above the bottom and is 44 high.
            surface.Canvas.DrawRect(left, bottom - (float)to * ChartHeight, width, (float)(to - from) * ChartHeight, paint);
        }
    }

    private void Write(string text, float x, float y, SKColor color)
    {
        paint.Color = color;
        surface.Canvas.DrawText(text, x, y, SKTextAlign.Left, font, paint);
    }
}
