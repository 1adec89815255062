using Harborbite.ConfigureTable;
using SkiaSharp;

namespace Harborbite.Playtest.Cooking;

/// <summary>Draws a restaurant's win rates: a chart for each sub-level, a bar for each cook at each main level.</summary>
public static class CookPlot
{
    private const int Width = 1400;
    private const int ChartHeight = 200;
    private const int Margin = 60;

    private static readonly IReadOnlyList<SKColor> colors = [new(0xFF6CC04A), new(0xFF234C80), new(0xFFFFC83D), new(0xFFFF7A59)];

    public static void Save(CookReport report, string file)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, LevelTable.SubLevelCount * (ChartHeight + Margin) + Margin));
        using var font = new SKFont(SKTypeface.Default, 16);
        using var paint = new SKPaint { IsAntialias = true };
        surface.Canvas.Clear(SKColors.White);
        foreach (var (index, trial) in CookTrial.All.Index())
            Write(trial.Name, Width - 500 + index * 110, 30, colors[index]);
        foreach (var levels in report.Levels.GroupBy(level => level.subLvl))
            DrawChart([.. levels], bottom: levels.Key * (ChartHeight + Margin));

        using var picture = surface.Snapshot();
        using var png = picture.Encode();
        File.WriteAllBytes(file, png.ToArray());

        void DrawChart(List<LevelInfo> levels, float bottom)
        {
            Write($"sub-level {levels[0].subLvl}", Margin, bottom - ChartHeight - 10, SKColors.Black);
            foreach (float share in new[] { 0, 0.5f, 1 })
            {
                Write($"{share:P0}", 6, bottom - share * ChartHeight + 5, SKColors.Gray);
                surface.Canvas.DrawLine(Margin, bottom - share * ChartHeight, Width - Margin, bottom - share * ChartHeight, paint);
            }

            float step = (Width - 2f * Margin) / levels.Count;
            float bar = step / (colors.Count + 1);
            foreach (var (column, level) in levels.Index())
            {
                Write($"{level.lvl}", Margin + column * step + bar, bottom + 20, SKColors.Black);
                foreach (var (index, trial) in CookTrial.All.Index())
                {
                    float height = (float)report.Rate(trial, other => other == level) * ChartHeight;
                    paint.Color = colors[index];
                    surface.Canvas.DrawRect(Margin + column * step + index * bar, bottom - height, bar - 1, height, paint);
                }
            }
        }

        void Write(string text, float x, float y, SKColor color)
        {
            paint.Color = color;
            surface.Canvas.DrawText(text, x, y, SKTextAlign.Left, font, paint);
        }
    }
}
