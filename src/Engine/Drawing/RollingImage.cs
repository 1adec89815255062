using SkiaSharp;

namespace Harborbite.Engine.Drawing;

/// <summary>Repeats its sprite and rolls it to the left without a seam, like ground that passes by.</summary>
public sealed class RollingImage : Image
{
    private float rolled;

    /// <summary>Sprites a second.</summary>
    public float Speed { get; set; }

    /// <summary>Lies over the sprite, in a colour of its own.</summary>
    public Sprite? Overlay { get; set; }

    public Color OverlayColor { get; set; } = Color.White;

    /// <summary>Whether the overlay rolls along, or stands still.</summary>
    public bool IsOverlayRolling { get; set; }

    protected internal override Rect Solid => default;

    protected internal override bool IsLively => Speed != 0;

    protected override void Update(float seconds) => rolled = (rolled + Speed * seconds) % 1;

    protected internal override void Draw(in DrawContext context)
    {
        context.Canvas.ClipRect(Node.Rect.ToSkia());
        DrawLayer(context, Sprite, Color, rolled);
        DrawLayer(context, Overlay, OverlayColor, IsOverlayRolling ? rolled : 0);
    }

    private void DrawLayer(in DrawContext context, Sprite? layer, Color color, float offset)
    {
        if (layer is null)
            return;
        SKRect area = Node.Rect.ToSkia();
        context.Tint(color, Grey, Highlight);
        layer.DrawTiled(context with { IsStill = context.IsStill && Speed == 0 }, area with { Left = area.Left - offset * layer.Size.X });
    }
}
