using SkiaSharp;

namespace Harborbite.Engine.Drawing;

/// <summary>Repeats its sprite and rolls it to the left without a seam, like ground that passes by.</summary>
public sealed class RollingImage : Image
{
    private float rolled;

    /// <summary>Sprites a second.</summary>
    public float Speed { get; set; }

    protected override void Update(float seconds) => rolled = (rolled + Speed * seconds) % 1;

    protected internal override void Draw(in DrawContext context)
    {
        if (Sprite is null)
            return;
        SKRect area = Node.Rect.ToSkia();
        context.Canvas.ClipRect(area);
        context.Tint(Color, Grey, Highlight);
        Sprite.DrawTiled(context with { IsStill = context.IsStill && Speed == 0 }, area with { Left = area.Left - rolled * Sprite.Size.X });
    }
}
