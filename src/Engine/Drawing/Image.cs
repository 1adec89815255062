using SkiaSharp;

namespace Harborbite.Engine.Drawing;

/// <summary>How a sprite meets a rectangle of another size.</summary>
public enum ImageFit
{
    /// <summary>Fills it; a sprite that has a rim does so in nine slices.</summary>
    Stretch,

    /// <summary>Fills it, rim and all.</summary>
    Simple,

    /// <summary>As large as fits without being distorted.</summary>
    KeepAspect,

    /// <summary>Repeated at its native size.</summary>
    Tiled,
}

/// <summary>The way in which an image appears as its fill grows. The round ones begin at the top.</summary>
public enum FillMethod
{
    LeftToRight,
    RightToLeft,
    BottomToTop,
    TopToBottom,
    Clockwise,
    CounterClockwise,
}

/// <summary>Fills its object's rectangle with a sprite, or without one with its plain colour.</summary>
public class Image : Graphic
{
    private const float HalfTurn = 180;

    /// <summary>In square units of a sprite's native size.</summary>
    private const float MaxPanelArea = 700_000;

    /// <summary>An object that has no size yet takes the sprite's.</summary>
    public Sprite? Sprite
    {
        get;
        set
        {
            field = value;
            if (Node.AnchorMin == Node.AnchorMax && Node.Size == Vector2.Zero)
                SetNativeSize();
        }
    }

    public ImageFit Fit { get; set; }

    /// <summary>The share of the image that is shown.</summary>
    public float Fill { get; set; } = 1;

    public FillMethod FillMethod { get; set; }

    /// <summary>Mirrors the picture, but not the object's children.</summary>
    public bool FlipX { get; set; }

    public bool FlipY { get; set; }

    /// <summary>Rounds the corners of a plain colour.</summary>
    public float CornerRadius { get; set; }

    /// <summary>Not told of the largest pictures, such as a city's ground: they lie behind all else and hide nothing.</summary>
    protected internal override Rect Solid
    {
        get
        {
            if (Fill < 1 || Fit != ImageFit.Stretch)
                return default;
            if (Sprite is null)
                return Node.Rect.Inset(new Insets(CornerRadius));
            Vector2 rim = Sprite.Slice.Total;
            bool isBar = (rim.X == 0) != (rim.Y == 0);
            if (isBar || Sprite.Size.X * Sprite.Size.Y > MaxPanelArea || Sprite.Solid == default)
                return default;

            // A panel's rim may be drawn smaller than it is, but never larger.
            Vector2 inset = Sprite.Solid.Min * (rim == default ? Node.Rect.Size / Sprite.Size : Vector2.One);
            return Node.Rect.Inset(new Insets(inset.X, inset.Y, inset.X, inset.Y));
        }
    }

    public void SetNativeSize() => Node.Size = Sprite?.Size ?? Node.Size;

    protected internal override void Draw(in DrawContext context)
    {
        SKRect area = Area();
        if (Fill <= 0 || area.Width <= 0 || area.Height <= 0)
            return;
        if (Fill >= 1)
        {
            Paint(context, area);
        }
        else if (FillMethod is FillMethod.Clockwise or FillMethod.CounterClockwise)
        {
            PaintSector(context, area, 0, Math.Min(Fill * 2, 1) * HalfTurn);
            if (Fill > 0.5f)
                PaintSector(context, area, HalfTurn, (Fill * 2 - 1) * HalfTurn);
        }
        else
        {
            context.Canvas.ClipRect(FilledPart(area));
            Paint(context, area);
        }
    }

    private SKRect Area()
    {
        Rect rect = Node.Rect;
        if (Fit != ImageFit.KeepAspect || Sprite is null)
            return rect.ToSkia();
        Vector2 size = Sprite.Size * Math.Min(rect.Width / Sprite.Size.X, rect.Height / Sprite.Size.Y);
        return new Rect(-Node.Pivot * size, (Vector2.One - Node.Pivot) * size).ToSkia();
    }

    private SKRect FilledPart(SKRect area) => FillMethod switch
    {
        FillMethod.LeftToRight => area with { Right = area.Left + area.Width * Fill },
        FillMethod.RightToLeft => area with { Left = area.Right - area.Width * Fill },
        FillMethod.BottomToTop => area with { Top = area.Bottom - area.Height * Fill },
        _ => area with { Bottom = area.Top + area.Height * Fill },
    };

    /// <summary>A sector of up to half a turn is what two half-planes have in common, which needs no path to be built.</summary>
    private void PaintSector(in DrawContext context, SKRect area, float from, float sweep)
    {
        SKCanvas canvas = context.Canvas;
        SKMatrix matrixBefore = canvas.TotalMatrix;
        float reach = area.Width + area.Height;
        canvas.Save();
        canvas.Translate(area.MidX, area.MidY);
        canvas.Scale(FillMethod == FillMethod.Clockwise ? 1 : -1, 1);
        canvas.RotateDegrees(from);
        canvas.ClipRect(new SKRect(0, -reach, reach, reach));
        canvas.RotateDegrees(sweep);
        canvas.ClipRect(new SKRect(-reach, -reach, 0, reach), antialias: sweep < HalfTurn);
        canvas.SetMatrix(matrixBefore);
        Paint(context, area);
        canvas.Restore();
    }

    private void Paint(in DrawContext context, SKRect area)
    {
        if (Sprite is null)
        {
            context.Tint(Color.White, Grey, Highlight);
            context.Paint.Color = Color.ToSkia(context.Opacity);
            context.Paint.IsAntialias = CornerRadius > 0 || context.Canvas.TotalMatrix.SkewX != 0;
            context.Canvas.DrawRoundRect(area, CornerRadius, CornerRadius, context.Paint);
            return;
        }

        context.Tint(Color, Grey, Highlight);
        if (FlipX || FlipY)
            context.Canvas.Scale(FlipX ? -1 : 1, FlipY ? -1 : 1, area.MidX, area.MidY);
        if (Fit == ImageFit.Tiled)
            Sprite.DrawTiled(context, area);
        else if (Fit == ImageFit.Stretch && Sprite.Slice != default)
            Sprite.DrawSliced(context, area);
        else
            Sprite.Draw(context, area);
    }
}
