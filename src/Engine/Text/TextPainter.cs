using SkiaSharp;

namespace Harborbite.Engine.Text;

/// <summary>The colours of a text. The outline's width is that of a stroke centred on the letters' edges, so half of it shows.</summary>
internal readonly record struct TextLook(SKColor Fill)
{
    public SKColor? FillBottom { get; init; }
    public SKColor Outline { get; init; }
    public float OutlineWidth { get; init; }
    public SKColor Shadow { get; init; }
    public SKPoint ShadowOffset { get; init; }
}

/// <summary>
/// Paints laid-out letters: first all shadows, then all outlines, then all fills, so that no outline cuts into a neighbour.
/// </summary>
internal sealed class TextPainter
{
    private const int ThinnestBoldWeight = 600;
    private const float UnderlineDrop = 0.11f;
    private const float UnderlineThickness = 0.07f;

    /// <summary>How far accents, tails and wide letters may reach beyond a letter's box, as a share of the font size.</summary>
    private const float Overhang = 0.25f;

    /// <summary>A panel that springs open has some thirty texts, which together would make its second frame late.</summary>
    private const int TurnsPerFrame = 8;

    private readonly SKPaint paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
    private readonly SKFont font = new() { Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true, BaselineSnap = false };
    private readonly SKTextBlobBuilder builder = new();
    private long frame = -1;
    private int turns;

    /// <summary>A rectangle that holds all that <see cref="Paint"/> touches.</summary>
    public static SKRect Bounds(TextLayout layout, in TextLook look)
    {
        var bounds = SKRect.Empty;
        foreach (ref readonly var letter in layout.Letters)
        {
            var box = SKRect.Inflate(letter.Box(letter.Size), letter.Size * Overhang, letter.Size * Overhang);
            bounds = bounds.IsEmpty ? box : SKRect.Union(bounds, box);
        }

        bounds.Inflate(look.OutlineWidth / 2 + Math.Abs(look.ShadowOffset.X), look.OutlineWidth / 2 + Math.Abs(look.ShadowOffset.Y));
        return bounds;
    }

    /// <summary>Whether a text that grows is painted anew in this frame. Else it is stretched, and asks again in the next.</summary>
    public bool TryTakeTurn(long currentFrame)
    {
        if (frame != currentFrame)
        {
            frame = currentFrame;
            turns = 0;
        }
        turns++;
        return turns <= TurnsPerFrame;
    }

    public void Paint(SKCanvas canvas, TextLayout layout, in TextLook look)
    {
        var outlineWidth = look.Outline.Alpha > 0 ? look.OutlineWidth : 0;
        if (look.Shadow.Alpha > 0)
        {
            // Through a layer, or a translucent shadow would be darker where its letters overlap.
            paint.Color = look.Shadow;
            canvas.SaveLayer(paint);
            canvas.Translate(look.ShadowOffset);
            PaintSilhouette(canvas, layout.Letters, look.Shadow.WithAlpha(byte.MaxValue), outlineWidth);
            canvas.Restore();
        }

        if (outlineWidth > 0)
            PaintSilhouette(canvas, layout.Letters, look.Outline, outlineWidth);

        paint.Style = SKPaintStyle.Fill;
        ReadOnlySpan<PlacedLetter> rest = layout.Letters;
        while (!rest.IsEmpty)
            PaintFill(canvas, TakeRun(ref rest), look);
    }

    private void PaintSilhouette(SKCanvas canvas, ReadOnlySpan<PlacedLetter> letters, SKColor color, float outlineWidth)
    {
        paint.Color = color;
        paint.Style = outlineWidth > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        paint.StrokeWidth = outlineWidth;
        while (!letters.IsEmpty)
        {
            var run = TakeRun(ref letters);
            if (run[0].Letter.Markup.Color is { Alpha: 0 })
                continue;
            PaintGlyphs(canvas, run);
            PaintUnderline(canvas, run);
        }
    }

    private void PaintFill(SKCanvas canvas, ReadOnlySpan<PlacedLetter> run, in TextLook look)
    {
        var first = run[0];
        var markup = first.Letter.Markup;
        var capitals = first.Box(first.Size * Fonts.CapitalHeight);
        using var gradient = markup.Color is null && look.FillBottom is { } bottom
            ? SKShader.CreateLinearGradient(new(0, capitals.Top), new(0, capitals.Bottom), [look.Fill, bottom], SKShaderTileMode.Clamp)
            : null;
        paint.Color = markup.Color ?? look.Fill;
        paint.Shader = gradient;
        PaintGlyphs(canvas, run);
        paint.Shader = null;
        paint.Color = markup.UnderlineColor ?? paint.Color;
        PaintUnderline(canvas, run);
    }

    private void PaintGlyphs(SKCanvas canvas, ReadOnlySpan<PlacedLetter> run)
    {
        if (run[0].Glyph.Face is not { } face)
            return;

        font.Typeface = face;
        font.Size = run[0].Size;
        font.Embolden = face.FontWeight < ThinnestBoldWeight;
        var buffer = builder.AllocateHorizontalRun(font, run.Length, run[0].Baseline);
        for (var i = 0; i < run.Length; i++)
        {
            buffer.Glyphs[i] = run[i].Glyph.Id;
            buffer.Positions[i] = run[i].X;
        }

        using var blob = builder.Build();
        canvas.DrawText(blob, 0, 0, paint);
    }

    private void PaintUnderline(SKCanvas canvas, ReadOnlySpan<PlacedLetter> run)
    {
        var first = run[0];
        var last = run[^1];
        var top = first.Baseline + first.Size * UnderlineDrop;
        if (first.Letter.Markup.Underlined && first.Glyph.Face is not null)
            canvas.DrawRect(new SKRect(first.X, top, last.X + last.Width, top + first.Size * UnderlineThickness), paint);
    }

    /// <summary>Cuts off the leading letters that share line, font and tags.</summary>
    private static ReadOnlySpan<PlacedLetter> TakeRun(scoped ref ReadOnlySpan<PlacedLetter> letters)
    {
        var first = letters[0];
        var length = 1;
        while (length < letters.Length
            && letters[length].Line == first.Line
            && letters[length].Glyph.Face == first.Glyph.Face
            && letters[length].Letter.Markup == first.Letter.Markup)
        {
            length++;
        }

        var run = letters[..length];
        letters = letters[length..];
        return run;
    }
}
